#include "app/start/boot_scene.hpp"
#include "core/settings/secrets.hpp"
#include "core/settings/tq_game_settings.hpp"
#include "core/settings/tq_resource_build_settings.hpp"
#include "core/tq_custom_behaviour.hpp"
#include "core/util/tq_utility.hpp"
#include "engine/draw/image.hpp"
#include "engine/io/crash_trace.hpp"
#include "engine/io/folder_lock.hpp"
#include "engine/io/folders.hpp"
#include "engine/io/location.hpp"
#include "engine/io/notifications.hpp"
#include "engine/log.hpp"
#include "engine/scenes.hpp"
#include "engine/window/application.hpp"
#include "engine/window/window.hpp"
#include "net/database/tq_db_settings.hpp"
#include "net/preferences/prefs_wrapper.hpp"
#include "resources/loading/looks.hpp"
#include <cstdlib>
#include <filesystem>

/// What the command line says.
struct Wishes {
    int width = 0, height = 0; ///< of the window; 0: the usual size, as far as it fits
    bool hurries = false;      ///< to the title's first picture, and then it ends
    std::string town;          ///< where this machine's town is, if not where the settings say

    explicit Wishes(const std::vector<std::string>& words) {
        for (auto& word : words)
            if (word == "-hurry-to-title")
                hurries = true;
            else if (word.starts_with("-town="))
                town = word.substr(6);
            else if (std::sscanf(word.c_str(), "-window=%4dx%4d", &width, &height) != 2 || std::min(width, height) < 1)
                throw std::invalid_argument("usage: mirvek [-window=WIDTHxHEIGHT] [-town=ADDRESS] [-hurry-to-title]");
    }
};

/// Without its settings nothing may be written. The log has said what is wrong with them.
static void requireSettings() {
    Secrets::Get();
    if (!TQGameSettings::Instance() || !TQResourceBuildSettings::Instance() || !TQDBSettings::Instance())
        throw std::runtime_error("the game can't start with these settings");
}

/// The graphics driver maps its cache of shaders into memory. Where the disk has no room for that, the first shader
/// would end the process without a word.
static void spareFullDisk() {
    constexpr std::uintmax_t roomForCache = 4 << 20;
    std::error_code fault;
    auto place = std::filesystem::path(engine::folders().cache).parent_path(); // the driver's lies there too
    while (!exists(place, fault) && place.has_relative_path()) place = place.parent_path();
    const auto room = space(place, fault);
    if (!fault && room.available < roomForCache) setenv("MESA_SHADER_CACHE_DISABLE", "true", false);
}

int main(int count, char** words) {
    engine::traceCrashes();
    try {
        const Wishes wishes({words + 1, words + count});
        engine::folders() = engine::Folders::usual("mirvek");
        requireSettings();
        if (!wishes.town.empty()) TQGameSettings::Instance()->moveServer(wishes.town);
        const engine::FolderLock account(engine::folders().data); // two would write over each other's
        if (account.isTaken())
            throw std::runtime_error(
                "the game runs already. For a second player, give XDG_DATA_HOME and XDG_CACHE_HOME other folders");
        PrefsWrapper::HasKey(""); // an account that can't be read just now ends the start, and isn't begun anew
        engine::location() = std::make_unique<engine::FixedLocation>(engine::Location::Place{35.0f, 135.75f});
        prepareLooks();
        spareFullDisk();
        const std::string title = "ミルベクダルボラ";
        engine::notifications() = std::make_unique<engine::DesktopNotifications>(title);
        engine::Window window(title, wishes.width, wishes.height);
        window.setIcon(engine::Image::read(engine::folders().content + "/resources/textures/window-icon.png"));
        engine::Application app;
        TQUtility::readScreen = [&app] { return app.screenshot(); };
        app.quitting.subscribe(&app.pointer, [] { TQCustomBehaviour::OnApplicationQuit(); });
        engine::Scenes scenes(app.world);
        offerAppScenes(scenes);
        if (wishes.hurries) hurryToTitle(scenes, app);
        scenes.load("boot");
        window.run(app);
    } catch (const std::exception& e) {
        engine::logError(e.what());
        return 1;
    }
}
