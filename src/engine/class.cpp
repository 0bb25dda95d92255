#include "engine/class.hpp"
#include "engine/describe.hpp"
#include "engine/log.hpp"
#include <cstring>
#include <map>

namespace engine {

void Component::describe(Describe<Component>) {}

static std::map<std::string_view, const Class*>& classes() {
    static std::map<std::string_view, const Class*> all;
    return all;
}
void Class::offer(const Class& c) { classes()[c.name] = &c; }

const Class* Class::find(std::string_view name) {
    auto found = classes().find(name);
    return found == classes().end() ? nullptr : found->second;
}

std::vector<const Class*> Class::all() {
    std::vector<const Class*> all;
    for (auto& [name, known] : classes()) all.push_back(known);
    return all;
}

const Field* Class::field(std::string_view name) const {
    for (auto& f : fields)
        if (name == f.name) return &f;
    return nullptr;
}

bool Class::call(Component& c, std::string_view name, const std::string_view* arguments, std::size_t count) const {
    const Operation* best = nullptr;
    for (auto& o : operations)
        if (name == o.name && (!best || o.parameters == count)) best = &o;
    return best && best->call(c, arguments, count);
}

void Class::copyFields(const void* from, void* to) const {
    for (auto& f : fields)
        if (f.type->plain)
            std::memcpy(f.in(to), f.in(from), f.type->plain);
        else
            f.type->copy(f.in(from), f.in(to));
}

bool callOperation(Object& object, std::string_view operation, std::string_view argument, std::string_view from) {
    bool called = false;
    auto& all = object.components();
    for (std::size_t i = 0; i < all.size(); ++i) try {
            called |= all[i]->type().call(*all[i], operation, &argument, argument.empty() ? 0 : 1);
        } catch (...) {
            called = true;
            report(std::current_exception());
        }
    if (!called)
        logError(object.name + ": " + std::string(from) + " calls " + std::string(operation) +
                 ", which nobody there offers");
    return called;
}

bool writeFloats(Component& component, const Field& field, const float* values, int count) {
    if (field.type->floats != count) return false;
    std::memcpy(field.in(&component), values, std::size_t(count) * sizeof *values);
    component.onWritten();
    return true;
}

} // namespace engine
