#include "engine/io/preferences.hpp"
#include "engine/io/files.hpp"
#include "engine/log.hpp"
#include <fmt/format.h>
#include <nlohmann/json.hpp>
#include <zlib.h>

namespace engine {

using nlohmann::json;

namespace {

/// Takes the entries of one map as they are read, with any bytes in a text. The library's reader needs the stack for
/// what lies in one another: so it ends where a map or a list begins inside.
template <class Entries> class Reader : public nlohmann::json_sax<json> {
public:
    explicit Reader(Entries& to) : _to(to) {}

    bool start_object(std::size_t) override { return !std::exchange(_isInside, true); }
    bool key(std::string& key) override { return _key = std::move(key), true; }
    bool string(std::string& text) override { return take(std::move(text)); }
    bool number_integer(std::int64_t n) override { return take(int(n)); }
    bool number_unsigned(std::uint64_t n) override { return take(int(n)); }
    bool number_float(double, const std::string&) override { return false; }
    bool boolean(bool) override { return false; }
    bool end_object() override { return true; }
    bool start_array(std::size_t) override { return false; }
    bool end_array() override { return false; }
    bool binary(json::binary_t&) override { return false; }
    bool null() override { return false; }
    bool parse_error(std::size_t, const std::string&, const json::exception& e) override {
        throw std::runtime_error(e.what());
    }

private:
    template <class V> bool take(V value) {
        _to[_key] = std::move(value);
        return _isInside;
    }
    Entries& _to;
    std::string _key;
    bool _isInside = false;
};

/// A line before the entries: without it a flipped bit makes another name or value of them.
std::string checksum(std::string_view entries) {
    return fmt::format("{:08x}\n", crc32(0, reinterpret_cast<const Bytef*>(entries.data()), uInt(entries.size())));
}

/// Older versions wrote them alone. They begin with no letter or digit.
std::string checked(std::string bytes) {
    if (bytes.empty() || bytes[0] & 0x80) return bytes;
    const std::string line = bytes.substr(0, bytes.find('\n') + 1);
    bytes.erase(0, line.size());
    if (line != checksum(bytes)) throw std::runtime_error("its checksum is another");
    return bytes;
}

} // namespace

Preferences::Preferences(std::string path) : _path(std::move(path)) { _changed = !read(_path) && read(former()); }

std::string Preferences::former() const { return _path + ".former"; }

bool Preferences::read(const std::string& path) {
    if (!files::exists(path)) return false;
    const std::string bytes = files::read(path);
    try {
        Reader reader(_entries);
        if (!json::sax_parse(checked(bytes), &reader, json::input_format_t::msgpack))
            throw std::runtime_error("an entry is neither a text nor a number");
        return true;
    } catch (const std::exception& e) {
        logError(path + " is damaged, and kept as " + path + ".broken: " + e.what());
        _entries.clear();
        files::move(path, path + ".broken");
        return false;
    }
}

std::string Preferences::text(const std::string& key, std::string otherwise) const {
    auto at = _entries.find(key);
    auto* text = at == _entries.end() ? nullptr : std::get_if<std::string>(&at->second);
    return text ? *text : otherwise;
}

int Preferences::number(const std::string& key, int otherwise) const {
    auto at = _entries.find(key);
    auto* number = at == _entries.end() ? nullptr : std::get_if<int>(&at->second);
    return number ? *number : otherwise;
}

template <class V> void Preferences::change(const std::string& key, V value) {
    auto [at, isNew] = _entries.try_emplace(key);
    if (!isNew && at->second == decltype(at->second)(value)) return;
    at->second = std::move(value);
    _changed = true;
}
void Preferences::set(const std::string& key, std::string text) { change(key, std::move(text)); }
void Preferences::set(const std::string& key, int number) { change(key, number); }

void Preferences::remove(const std::string& key) { _changed |= _entries.erase(key) > 0; }

void Preferences::clear() {
    _changed |= !_entries.empty();
    _entries.clear();
}

void Preferences::flush() {
    if (!_changed) return;
    json all = json::object();
    for (auto& [key, value] : _entries) std::visit([&](auto& v) { all[key] = v; }, value);
    std::string bytes;
    json::to_msgpack(all, bytes);
    if (auto folder = files::folderOf(_path); !folder.empty()) files::makeFolder(folder);
    // A kill between these leaves the former file at least.
    const std::string next = _path + ".next";
    files::write(next, checksum(bytes) + bytes);
    if (files::exists(_path)) files::move(_path, former());
    files::move(next, _path);
    _changed = false;
}

} // namespace engine
