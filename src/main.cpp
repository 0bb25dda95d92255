#include "app/start/boot_scene.hpp"
#include "core/tq_custom_behaviour.hpp"
#include "core/util/tq_utility.hpp"
#include "engine/draw/image.hpp"
#include "engine/io/folders.hpp"
#include "engine/log.hpp"
#include "engine/scenes.hpp"
#include "engine/window/application.hpp"
#include "engine/window/window.hpp"
#include "resources/loading/looks.hpp"
#include "core/settings/secrets.hpp"

int main(int count, char** words) {
    try {
        engine::folders() = engine::Folders::usual("mirvek");
        Secrets::Get(); // without them nothing may be written
        prepareLooks();
        engine::Window window("ミルベクダルボラ", 480, 852);
        engine::Application app;
        TQUtility::readScreen = [&app] { return app.screenshot(); };
        app.quitting.subscribe(&app.pointer, [] { TQCustomBehaviour::OnApplicationQuit(); });
        engine::Scenes scenes(app.world);
        offerAppScenes(scenes);
        if (count > 1 && words[1] == std::string_view("-hurry-to-title")) hurryToTitle(scenes, app);
        scenes.load("boot");
        window.run(app);
    } catch (const std::exception& e) {
        engine::logError(e.what());
        return 1;
    }
}
