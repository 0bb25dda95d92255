#pragma once
#include "engine/function.hpp"
#include "engine/type.hpp"
#include <initializer_list>

namespace engine {

/// The texts that data hands to an operation.
using Arguments = std::initializer_list<std::string_view>;

/// Something that data may call on a component.
struct Operation {
    const char* name;
    std::size_t parameters;
    /// False when an argument doesn't fit: then nothing was called. Missing ones are empty or 0.
    Function<bool(Component&, const std::string_view* arguments, std::size_t count)> call;
};

/// A class as data knows it: what it offers by name. Nothing else can be reached.
struct Class {
    std::string name;
    Component* (*make)() = nullptr;
    bool updates = false; ///< it has an `onUpdate`
    std::vector<Field> fields;
    std::vector<Operation> operations;

    const Field* field(std::string_view name) const;

    /// Calls an operation by name; of several with that name, the one with as many parameters.
    /// False when the class offers none, or when an argument doesn't fit.
    bool call(Component&, std::string_view operation, const std::string_view* arguments, std::size_t count) const;
    bool call(Component& c, std::string_view operation, Arguments arguments = {}) const {
        return call(c, operation, arguments.begin(), arguments.size());
    }
    bool call(Component& c, std::string_view operation, std::string_view argument) const {
        return call(c, operation, &argument, 1);
    }

    void copyFields(const void* from, void* to) const;

    /// The component class of that name, or none.
    static const Class* find(std::string_view name);
    /// All component classes, by their names.
    static std::vector<const Class*> all();
    static void offer(const Class&);
};

/// Calls an operation by name on every component of the object that offers it. False, and a line in the log that says
/// for what (`from`), when none does.
bool callOperation(Object&, std::string_view operation, std::string_view argument, std::string_view from);

/// Writes a field by name, for tweens: false when it hasn't so many numbers.
bool writeFloats(Component&, const Field&, const float* values, int count);

} // namespace engine
