#include "app/boot_scene.hpp"
#include "engine/io/folders.hpp"
#include "engine/log.hpp"
#include "engine/scenes.hpp"
#include "engine/window/application.hpp"
#include "engine/window/window.hpp"
#include "resources/looks.hpp"

int main() {
    try {
        engine::folders() = engine::Folders::usual("mirvek");
        prepareLooks();
        engine::Window window("ミルベクダルボラ", 480, 852);
        engine::Application app;
        engine::Scenes scenes(app.world);
        offerAppScenes(scenes);
        scenes.load("boot");
        window.run(app);
    } catch (const std::exception& e) {
        engine::logError(e.what());
        return 1;
    }
}
