#pragma once
#include "engine/type_of.hpp"
#include <tuple>

namespace engine {

/// Names what data may read, write and call of a class, once for templates, copies, tweens, clips and events:
///
///     void AboutPage::describe(Describe<AboutPage> d) {
///         d.base<Page>()
///             .field("_labelVersion", &AboutPage::_labelVersion)
///             .operation("OnClickYes", &AboutPage::OnClickYes);
///     }
template <class T> class Describe {
public:
    explicit Describe(Class& c) : _class(c) {}
    template <class D>
        requires std::is_base_of_v<T, D>
    Describe(Describe<D> derived) : _class(derived._class) {}

    /// All that the base class names.
    template <class B> Describe& base() {
        B::describe(*this);
        return *this;
    }
    template <class C, class M> Describe& field(const char* name, M C::* member) {
        // Where the member lies in any T: seen from an address that is never read.
        const T* any = reinterpret_cast<const T*>(0x1000);
        auto place = reinterpret_cast<const char*>(&(any->*member)) - start(any);
        _class.fields.push_back({name, unsigned(place), &typeOf<M>()});
        return *this;
    }
    /// Data hands the arguments in as texts. A routine is run on the component.
    template <class C, class R, class... A> Describe& operation(const char* name, R (C::*f)(A...)) {
        _class.operations.push_back(
            {name, sizeof...(A), [f](Component& c, const std::string_view* texts, std::size_t count) {
                 std::tuple<std::decay_t<A>...> values{};
                 if (!std::apply([&](auto&... value) { return detail::readAll(texts, count, *c.object(), value...); },
                                 values))
                     return false;
                 std::apply(
                     [&](auto&... value) {
                         if constexpr (std::is_same_v<R, Routine>)
                             c.run((static_cast<T&>(c).*f)(value...));
                         else
                             (static_cast<T&>(c).*f)(value...);
                     },
                     values);
                 return true;
             }});
        return *this;
    }

private:
    template <class> friend class Describe;
    static const char* start(const T* any) {
        if constexpr (std::is_base_of_v<Component, T>)
            return reinterpret_cast<const char*>(static_cast<const Component*>(any));
        else
            return reinterpret_cast<const char*>(any);
    }
    Class& _class;
};

namespace detail {

template <class T> constexpr bool hasUpdate =
    !requires { requires std::is_same_v<decltype(&T::onUpdate), void (Component::*)()>; };

template <class T> Class describeClass(const char* name) {
    Class c;
    c.name = name;
    c.make = []() -> Component* { return new T; };
    c.updates = hasUpdate<T>;
    T::describe(Describe<T>(c));
    return c;
}

} // namespace detail

/// One line in the class's .cpp, outside of any namespace and before its first use there, gives it its name:
/// `COMPONENT(AboutPage)`.
#define COMPONENT(T)                                                                                                   \
    template <> const engine::Class& engine::classOf<T>() {                                                            \
        static const Class c = engine::detail::describeClass<T>(#T);                                                   \
        return c;                                                                                                      \
    }                                                                                                                  \
    static const bool offered##T = (engine::Class::offer(engine::classOf<T>()), true);

} // namespace engine
