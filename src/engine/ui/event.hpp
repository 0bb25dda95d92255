#pragma once
#include "engine/describe.hpp"
#include "engine/subject.hpp"

namespace engine {

/// Operations of an object's components that a template names: `clicked=@Page.OnClickYes`, several with commas between.
class UICalls {
public:
    bool empty() const { return _calls.empty(); }
    void clear() { _calls.clear(); }

    /// Calls them for a widget, and then the rest of what hears it.
    void tell(Component& widget, Function<void()> rest) const;
    /// The widget that is telling now.
    static Component* teller();

    static Type type(); ///< for descriptions

private:
    struct Call {
        Handle<Object> target;
        std::string operation;
    };
    std::vector<Call> _calls;
};

/// What a widget tells: its handlers, in their order, and the operations that its template names. Handlers get the
/// widget, if they want it, and fall silent with their owners.
template <class W> class UIEvent : public Subject<Handle<W>> {
public:
    /// Does nobody hear it?
    bool empty() const { return _calls.empty() && !this->heard(); }
    /// Takes all handlers away.
    void clear() { _calls.clear(), this->silence(); }
    /// This handler in place of all others.
    template <class F> void set(Owner* owner, F handler) {
        clear();
        this->subscribe(owner, std::move(handler));
    }

    void tell(W& widget) {
        _calls.tell(widget, [this, &widget] { this->next(&widget); });
    }
    /// The widget whose event of this kind is being told now: "which button was it?"
    static W* teller() { return dynamic_cast<W*>(UICalls::teller()); }

private:
    friend struct detail::TypeOf<UIEvent>;
    UICalls _calls;
};

template <class W> struct detail::TypeOf<UIEvent<W>> {
    static Type make() {
        Type type = UICalls::type();
        static const auto calls = type;
        type.copy = [](const void* from, void* to) {
            calls.copy(&static_cast<const UIEvent<W>*>(from)->_calls, &static_cast<UIEvent<W>*>(to)->_calls);
        };
        type.read = [](void* to, std::string_view text, Object& root) {
            return calls.read(&static_cast<UIEvent<W>*>(to)->_calls, text, root);
        };
        return type;
    }
};

} // namespace engine
