#pragma once
#include "app/account_manager.hpp"
#include "app/boot_scene.hpp"
#include "core/ui/tq_ui_system_manager.hpp"
#include "engine/io/clock.hpp"
#include "engine/io/folders.hpp"
#include "engine/scenes.hpp"
#include "engine/screen.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/input.hpp"
#include "engine/ui/label.hpp"
#include "library/shipped.hpp"
#include "local_server.hpp"
#include "resources/looks.hpp"
#include "resources/tq_system_manager.hpp"

/// Somebody with the whole game in hand, and a server of his own. He finds things by their names and touches them.
class Player : Shipped {
public:
    /// `content`: what his device has. With that of "/content/client" it downloads the rest.
    explicit Player(const std::string& content = "/content") {
        engine::folders().content = std::filesystem::absolute(BUILD_DIR + content);
        auto& settings = *TQGameSettings::Instance();
        for (auto* urls : {&settings.apiBaseURL, &settings.apiLongPollingURL, &settings.dbURL,
                           &settings.assetBundleMainProjectURL, &settings.versionInfoJsonURL})
            if (std::string& url = (*urls)[ENVIRONMENT_KIND::LOCAL]; url.starts_with("http://127.0.0.1"))
                url = server.url + url.substr(url.find('/', 7) + 1);
        prepareLooks();
        offerAppScenes(scenes);
        start();
    }
    /// The game begins anew, with what this device has stored.
    void start() { scenes.load("boot"), screen.frames(1); }

    /// Plays on until it holds, `most` seconds of the game at most; longer where the server's answers are slow to come.
    template <class F> bool until(F test, double most = 60) {
        const double begin = engine::realTime();
        for (double t = 0; t < most || engine::realTime() - begin < 40; t += 1 / 30.) {
            if (test()) return true; // asked once: it may touch something
            screen.frames(1), usleep(300);
        }
        return false;
    }

    void plays(double seconds) {
        for (double t = 0; t < seconds; t += 1 / 30.) screen.frames(1), usleep(300);
    }

    /// The page in front of a manager's others, or none while it is on its way.
    static TQUIContentBase* front(TQUIContentManager& pages) {
        return pages.IsStateIdle() ? pages.CurrentPage().get() : nullptr;
    }
    /// Is this page in front, and free?
    bool sees(const std::string& name) {
        auto system = TQSystemManager::IsInit() ? TQUISystemManager::Instance() : nullptr;
        auto* place = system ? front(system->CacheStackManager()) : nullptr;
        auto* pages = place ? place->get<TQUIContentManager>() : nullptr;
        auto* page = pages ? front(*pages) : nullptr;
        return page && page->name() == name && page->IsTouchEnable();
    }
    bool waitsFor(const std::string& name, double most = 60) {
        return until([&] { return sees(name); }, most);
    }
    /// Opens a dialog to which no button leads yet.
    bool open(const std::string& resID) {
        auto& screens = TQUISystemManager::Instance()->CacheStackManager();
        return screens.CurrentPage()->get<TQUIContentManager>()->PageOpenOverFrame(resID);
    }
    /// Is a system dialog there?
    bool isAsked() {
        auto* dialogs = screen.world.root().find("MaskDialogs");
        auto* page = dialogs ? front(*dialogs->get<TQUIContentManager>()) : nullptr;
        return page && page->IsTouchEnable();
    }

    /// Touches what has this name and can be seen: of several, the one on top.
    bool tap(const std::string& name) {
        std::vector<engine::Object*> found;
        collect(screen.world.root(), name, found);
        for (auto* object : found) {
            auto at = object->worldPosition();
            auto there = screen.pointer.objectsAt({at.x, at.y});
            if (there.empty() || there.front() != object) continue;
            screen.tap({at.x, at.y});
            return true;
        }
        return false;
    }
    /// Types in place of what stood there.
    void type(const std::string& text) {
        screen.pointer.key(engine::Key::SelectAll), screen.pointer.type(text), screen.frames(2);
    }
    std::string text(const std::string& label) {
        std::vector<engine::Object*> found;
        collect(screen.world.root(), label, found);
        return found.empty() ? "" : found.back()->get<engine::UILabel>()->text();
    }
    /// Keeps what he sees as build/shots/NAME.png.
    void look(const std::string& name) { screen.shot(0.05), screen.keep(name); }

    LocalServer server;
    TestScreen screen;
    engine::Scenes scenes{screen.world};

private:
    static void collect(engine::Object& below, const std::string& name, std::vector<engine::Object*>& found) {
        if (!below.active()) return;
        if (below.name == name) found.push_back(&below);
        for (auto& child : below.children()) collect(*child, name, found);
    }
};
