#pragma once
#include "core/records/record.hpp"
#include <any>
#include <map>
#include <stdexcept>
#include <typeindex>

/// What the pages of one place leave for one another: values by name, and one value of each type. They are shared,
/// never copied, and stay until they are overwritten or the store goes.
class TQStackHelper {
    template <class T> static constexpr bool isShared = requires { typename T::element_type; };

public:
    /// Keeps a record by its type: `set<FormationInfo>(info)`.
    template <class T> void set(std::shared_ptr<T> param) { _stackParam[typeid(T)] = Ref<T>(std::move(param)); }
    template <class T>
        requires(!isShared<T>)
    void set(T param) {
        set(std::make_shared<T>(std::move(param)));
    }
    /// Keeps a value or a record by name.
    template <class T> void set(const std::string& key, std::shared_ptr<T> param) {
        _stackStrkeyParam[key] = Ref<T>(std::move(param));
    }
    template <class T>
        requires(!isShared<T>)
    void set(const std::string& key, T param) {
        set(key, std::make_shared<T>(std::move(param)));
    }
    void set(const std::string& key, const char* text) { set(key, std::string(text)); }
    void set(const std::string& key, std::nullptr_t) { _stackStrkeyParam.erase(key); }

    /// The value of this type, or none.
    template <class T> Ref<T> get() const { return as<T>(_stackParam, std::type_index(typeid(T))); }
    /// The value of this name, or none. Throws when it is of another type.
    template <class T> Ref<T> get(const std::string& key) const { return as<T>(_stackStrkeyParam, key); }

private:
    template <class T, class K> static Ref<T> as(const std::map<K, std::any>& values, const K& key) {
        auto found = values.find(key);
        if (found == values.end()) return nullptr;
        if (auto* value = std::any_cast<Ref<T>>(&found->second)) return *value;
        throw std::runtime_error("a kept value is of another type than the one asked for");
    }
    std::map<std::string, std::any> _stackStrkeyParam;
    std::map<std::type_index, std::any> _stackParam;
};
