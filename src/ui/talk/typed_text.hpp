#pragma once
#include "core/game.hpp"
#include "engine/utf8.hpp"

/// A text as it is typed: nothing at once, then one more character each frame.
inline Observable<std::string> typedText(std::string text) {
    return engine::stream<std::string>([text = std::move(text)](engine::Out<std::string> out) -> Routine {
        out({});
        for (std::string_view rest = text; !rest.empty();) {
            co_await nextFrame();
            engine::takeCharacter(rest);
            out(text.substr(0, text.size() - rest.size()));
        }
    });
}
