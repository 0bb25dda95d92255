#pragma once
#include "core/game.hpp"
#include "engine/utf8.hpp"

struct TypedText {
    std::string typed, rest;
};

/// A text as it is typed: nothing at once, then one more character each frame.
inline Observable<TypedText> typedText(std::string text) {
    return engine::stream<TypedText>([text = std::move(text)](engine::Out<TypedText> out) -> Routine {
        out({"", text});
        for (std::string_view rest = text; !rest.empty();) {
            co_await nextFrame();
            engine::takeCharacter(rest);
            out({text.substr(0, text.size() - rest.size()), std::string(rest)});
        }
    });
}
