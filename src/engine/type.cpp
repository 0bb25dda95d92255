#include "engine/type.hpp"
#include "engine/class.hpp"
#include "engine/describe.hpp"
#include <charconv>
#include <cmath>

namespace engine {

template <class N> static bool readNumber(std::string_view text, N& value) {
    auto end = text.data() + text.size();
    auto result = std::from_chars(text.data(), end, value);
    return result.ec == std::errc() && result.ptr == end && std::isfinite(value);
}

/// "1,2,3" to so many numbers.
static bool readNumbers(std::string_view text, std::initializer_list<float*> values) {
    std::size_t left = values.size();
    for (float* value : values) {
        auto end = --left ? text.find(',') : text.size();
        if (end == text.npos || !readNumber(text.substr(0, end), *value)) return false;
        text.remove_prefix(left ? end + 1 : end);
    }
    return true;
}

bool readText(std::string_view text, bool& value) { return (value = text == "true") || text == "false"; }
bool readText(std::string_view text, int& value) { return readNumber(text, value); }
bool readText(std::string_view text, unsigned& value) { return readNumber(text, value); }
bool readText(std::string_view text, std::int64_t& value) { return readNumber(text, value); }
bool readText(std::string_view text, float& value) { return readNumber(text, value); }
bool readText(std::string_view text, double& value) { return readNumber(text, value); }
bool readText(std::string_view text, std::string& value) {
    value = text;
    return true;
}
bool readText(std::string_view text, Vec2& v) { return readNumbers(text, {&v.x, &v.y}); }
bool readText(std::string_view text, Vec3& v) { return readNumbers(text, {&v.x, &v.y, &v.z}); }

bool detail::readReference(std::string_view text, Object& root, Object*& object, std::string_view& type) {
    if (!text.starts_with('@')) return false;
    text.remove_prefix(1);
    auto colon = text.find(':');
    type = colon == text.npos ? std::string_view() : text.substr(colon + 1);
    text = text.substr(0, colon);
    for (object = &root; object;) {
        const auto slash = text.find('/');
        if (const auto name = text.substr(0, slash); object->name != name) object = object->find(name);
        if (slash == text.npos) break;
        text.remove_prefix(slash + 1);
    }
    return object;
}

} // namespace engine
