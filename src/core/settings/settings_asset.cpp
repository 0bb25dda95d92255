/*
 * Finds a shipped settings file, parses it and hands it to the caller's reader. Failures end in
 * the log and a false, after which SettingsAsset keeps no instance and tries again at its next
 * use.
 */
#include "core/settings/settings_asset.hpp"
#include "core/settings/amend.hpp"
#include "core/settings/tq_folder_manager.hpp"
#include "core/tq_debug.hpp"
#include "engine/io/files.hpp"
#include "engine/io/folders.hpp"
#include <nlohmann/json.hpp>

void (*settings::amend)(const std::string&, nlohmann::ordered_json&) = nullptr;

std::string settings::assetsFolder() { return *TQFolderManager::GetAssetsFolderPath(DIRECTORY_ENUM::SETTINGS); }
std::string settings::resFolder() { return *TQFolderManager::GetResFolderPath(DIRECTORY_ENUM::SETTINGS); }

bool settings::load(const std::string& name, const std::function<void(const nlohmann::ordered_json&)>& read) {
    const std::string path = engine::folders().content + "/resources/" + resFolder() + "/" + name + ".json";
    try {
        auto json = nlohmann::ordered_json::parse(engine::files::read(path));
        // Before read, so that the reader takes the changed values; null unless somebody sets it.
        if (amend) amend(name, json);
        read(json);
        return true;
    } catch (const engine::FileError& e) {
        TQDebug::LogError(e.what());
    } catch (const std::exception& e) {
        // The parser's message doesn't name the file, so the path goes before it. What read throws
        // also ends here.
        TQDebug::LogError(path + ": " + e.what());
    }
    return false;
}
