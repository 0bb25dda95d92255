#include "engine/ui/event.hpp"
#include "engine/log.hpp"
#include <algorithm>

namespace engine {

static Handle<Component> telling;
Component* UICalls::teller() { return telling.get(); }

void UICalls::tell(Component& widget, Function<void()> rest) const {
    auto before = std::exchange(telling, &widget);
    for (auto& call : std::vector(_calls)) // an operation may change the list
        if (call.target) callOperation(*call.target, call.operation, {}, widget.name());
    rest();
    telling = before;
}

Type UICalls::type() {
    Type type;
    type.copy = [](const void* from, void* to) {
        auto& copies = static_cast<UICalls*>(to)->_calls;
        copies.clear();
        for (auto& call : static_cast<const UICalls*>(from)->_calls)
            if (Object* target = call.target ? detail::twinOf(call.target.get()) : nullptr)
                copies.push_back({target, call.operation});
    };
    type.read = [](void* to, std::string_view text, Object& root) {
        auto& calls = static_cast<UICalls*>(to)->_calls;
        calls.clear();
        while (!text.empty()) {
            auto one = text.substr(0, text.find(','));
            text.remove_prefix(std::min(one.size() + 1, text.size()));
            auto dot = one.rfind('.');
            if (dot == one.npos) return false;
            auto& call = calls.emplace_back(Call{{}, std::string(one.substr(dot + 1))});
            if (!typeOf<Handle<Object>>().read(&call.target, one.substr(0, dot), root)) return false;
        }
        return true;
    };
    return type;
}

} // namespace engine
