#include "engine/ui/event.hpp"
#include "engine/log.hpp"
#include <algorithm>

namespace engine {

static Handle<Component> telling;
Component* UICalls::teller() { return telling.get(); }

void UICalls::tell(Component& widget, Function<void()> rest) const {
    auto before = std::exchange(telling, &widget);
    for (auto& call : std::vector(_calls)) // an operation may change the list
        if (call.target) guarded([&] { call.target->type().call(*call.target, call.operation); });
    rest();
    telling = before;
}

/// "@Object.Operation": of the first component there that offers it.
static bool read(std::string_view text, Object& root, Handle<Component>& target, std::string& operation) {
    auto dot = text.rfind('.');
    Handle<Object> object;
    if (dot == text.npos || !typeOf<Handle<Object>>().read(&object, text.substr(0, dot), root)) return false;
    operation = text.substr(dot + 1);
    for (auto& c : object->components()) {
        auto& offered = c->type().operations;
        if (std::any_of(offered.begin(), offered.end(), [&](auto& o) { return o.name == operation; }))
            return target = c.get(), true;
    }
    return false;
}

Type UICalls::type() {
    Type type;
    type.copy = [](const void* from, void* to) {
        auto& copies = static_cast<UICalls*>(to)->_calls;
        copies.clear();
        for (auto& call : static_cast<const UICalls*>(from)->_calls)
            if (Component* target = call.target ? detail::twinOf(call.target.get()) : nullptr)
                copies.push_back({target, call.operation});
    };
    type.read = [](void* to, std::string_view text, Object& root) {
        auto& calls = static_cast<UICalls*>(to)->_calls;
        calls.clear();
        while (!text.empty()) {
            auto end = std::min(text.find(','), text.size());
            Call call;
            if (!read(text.substr(0, end), root, call.target, call.operation)) return false;
            calls.push_back(std::move(call));
            text.remove_prefix(std::min(end + 1, text.size()));
        }
        return true;
    };
    return type;
}

} // namespace engine
