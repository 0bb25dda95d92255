#include "engine/class.hpp"
#include "engine/component.hpp"
#include "engine/io/files.hpp"
#include <cstdlib>
#include <cxxabi.h>
#include <nlohmann/json.hpp>

// classes FILE: writes what templates can set on each component, {class: {field: the class that it refers to, or ""}}.
// The content tool completes pages with it. A file that would stay the same isn't touched, so that nothing is made
// anew. Classes of the engine are told without what they refer to: their looks say that.

namespace {

std::string nameOf(const std::type_info& type) {
    std::unique_ptr<char, decltype(&std::free)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr),
                                                     std::free);
    return name.get();
}

} // namespace

int main(int, char** arguments) {
    auto all = nlohmann::json::object();
    for (auto type : engine::Class::all()) {
        std::unique_ptr<engine::Component> made(type->make());
        auto& component = *made;
        const bool ofEngine = nameOf(typeid(component)).starts_with("engine::");
        auto& fields = all[type->name] = nlohmann::json::object();
        for (auto& field : type->fields) {
            std::string target = field.type->target && !ofEngine ? nameOf(*field.type->target) : "";
            fields[field.name] = target.substr(target.rfind(':') + 1);
        }
    }
    const std::string file = arguments[1], text = all.dump(1) + "\n";
    if (!engine::files::exists(file) || engine::files::read(file) != text) engine::files::write(file, text);
}
