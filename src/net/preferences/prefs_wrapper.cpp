#include "net/preferences/prefs_wrapper.hpp"
#include "engine/io/folders.hpp"
#include "engine/io/preferences.hpp"
#include <optional>

namespace {

/// The store in the application's folder. A test that moves the folder finds another store.
engine::Preferences& store() {
    static std::string where;
    static std::optional<engine::Preferences> open;
    const std::string path = engine::folders().data + "/preferences";
    if (!open || where != path) open.emplace(where = path);
    return *open;
}

bool waits = false; ///< set while an action saves

} // namespace

void PrefsWrapper::SetString(const std::string& key, const std::string& text) { store().set(key, text); }
std::string PrefsWrapper::GetString(const std::string& key, const std::string& otherwise) {
    return store().text(key, otherwise);
}
void PrefsWrapper::SetInt(const std::string& key, int number) { store().set(key, number); }
int PrefsWrapper::GetInt(const std::string& key, int otherwise) { return store().number(key, otherwise); }
bool PrefsWrapper::HasKey(const std::string& key) { return store().has(key); }
void PrefsWrapper::DeleteKey(const std::string& key) { store().remove(key); }
void PrefsWrapper::DeleteAll() { store().clear(); }
void PrefsWrapper::Save() {
    if (!waits) store().flush();
}
void PrefsWrapper::withNextSave(const std::function<void()>& action) {
    const struct Waiting {
        Waiting() { waits = true; }
        ~Waiting() { waits = false; }
    } waiting;
    action();
}
