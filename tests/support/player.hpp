#pragma once
#include "app/account_manager.hpp"
#include "app/start/boot_scene.hpp"
#include "engine/io/clock.hpp"
#include "engine/scenes.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/input.hpp"
#include "engine/ui/label.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "resources/loading/tq_system_manager.hpp"
#include "support/local_server.hpp"
#include "support/screen.hpp"
#include "support/shipped.hpp"
#include <functional>

/// Somebody with the whole game in hand, and a server of his own. He finds things by their names and touches them.
///
/// The game's time stands still while the server answers or a picture is decoded: a busy machine plays the same game as
/// an idle one. Nothing is drawn until he looks.
class Player : Shipped {
public:
    /// `content`: what his device has. With that of "/content/client" it downloads the rest.
    /// `served`: the folder that the server hands out from.
    explicit Player(const std::string& content = "/content", const std::string& served = BUILD_DIR "/content");
    ~Player();

    /// The game begins anew, with what this device has stored.
    void start();
    /// He puts his device down and starts the game on the one of this name, which is new when he never had it. The
    /// first one is "first".
    void takes(const std::string& device);

    /// Gives this device an account that has the tutorial behind it, without a page. The game starts anew.
    void registers(const std::string& name = "ユイ");
    /// The short way to the home page: registers when he has no account, and goes through the title.
    /// `setUps`: what the town arranges for him first, "own gem 500, ram; wait 1d".
    bool goesHome(const std::string& setUps = {});

    /// Plays on until it holds, `most` seconds of the game at most. It is asked once a frame, and may touch something.
    bool until(const std::function<bool()>& test, double most = 60);
    void plays(double seconds);
    /// How many real seconds the game waits for the server. With 0 he sees what is shown while it is silent.
    double patience = 10;

    /// The page in front of a manager's others, or none while it is on its way.
    static TQUIContentBase* front(TQUIContentManager& pages);
    /// The name of the page that is in front and free; empty when there is none.
    std::string page();
    bool sees(const std::string& name) { return page() == name; }
    bool waitsFor(const std::string& name, double most = 60);
    /// Opens a dialog to which no button leads yet.
    bool open(const std::string& resID);
    /// Is a system dialog there?
    bool isAsked();

    /// Touches what has this name and can be seen: of several, the one on top.
    bool tap(const std::string& name);
    /// The same at a place. He reads what has come up there, and lets his finger rest first if it must. Who taps on
    /// without looking does so with `screen.tap`.
    void tap(Vec2 at);
    /// By a double click.
    bool tapTwice(const std::string& name) { return tap(name) && (screen.tap(screen.pointer.position()), true); }
    /// Types in place of what stood there.
    void type(const std::string& text);
    /// What the last label of this name says; empty when none is shown.
    std::string text(const std::string& label);
    /// Is something of this name shown?
    bool finds(const std::string& name);
    /// Keeps what he sees as build/shots/NAME.png.
    void look(const std::string& name);

    LocalServer server;
    TestScreen screen;
    engine::Scenes scenes{screen.world};

private:
    void frame();
    void rests(Vec2 at);
    void putDown();
    bool _silent = false; ///< the server has outlasted his patience
};
