#include "core/records/ref.hpp"
#include <cstdlib>
#include <cxxabi.h>
#include <stdexcept>
#include <string>

void records::absent(const std::type_info& type) {
    const std::unique_ptr<char, decltype(&std::free)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr),
                                                           &std::free);
    throw std::out_of_range(std::string("absent: ") + (name ? name.get() : type.name()));
}
