#include "engine/io/preferences.hpp"
#include "engine/io/files.hpp"
#include "engine/log.hpp"
#include <nlohmann/json.hpp>

namespace engine {

using nlohmann::json;

Preferences::Preferences(std::string path) : _path(std::move(path)) {
    if (!files::exists(_path)) return;
    const std::string bytes = files::read(_path);
    try {
        const json all = json::from_msgpack(bytes); // which keeps any bytes in a text
        for (auto& [key, value] : all.get_ref<const json::object_t&>())
            if (value.is_string())
                _entries[key] = value.get<std::string>();
            else
                _entries[key] = value.get<int>();
    } catch (const std::exception& e) {
        logError("preferences begin anew: " + std::string(e.what()));
        _entries.clear();
        files::move(_path, _path + ".broken");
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
    files::write(_path, bytes);
    _changed = false;
}

} // namespace engine
