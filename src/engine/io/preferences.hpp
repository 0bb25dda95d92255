#pragma once
#include <map>
#include <string>
#include <variant>

namespace engine {

/// Small settings by key, kept in one file, and beside it as they were before the last change. A key has a text or a
/// number: the one set last.
class Preferences {
public:
    /// Reads the file, or the one before when it is damaged. What is damaged is kept under another name. Without either
    /// all begins empty.
    explicit Preferences(std::string path);

    bool has(const std::string& key) const { return _entries.count(key); }
    std::string text(const std::string& key, std::string otherwise = {}) const;
    int number(const std::string& key, int otherwise = 0) const;
    void set(const std::string& key, std::string text);
    void set(const std::string& key, int number);
    void remove(const std::string& key);
    void clear();

    /// Writes the file, when something changed: all or nothing. Throws `FileError`; the changes are kept for the next.
    void flush();

private:
    bool read(const std::string& path);
    std::string former() const;
    template <class V> void change(const std::string& key, V value);
    std::string _path;
    std::map<std::string, std::variant<int, std::string>> _entries;
    bool _changed = false;
};

} // namespace engine
