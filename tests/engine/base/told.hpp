#pragma once
#include "engine/engine.hpp"
#include "engine/world.hpp"
#include "support/logged.hpp"
#include <functional>
#include <gtest/gtest.h>

/// What happened, word by word, since it was asked last.
inline std::string told;
inline std::string tell(std::string word) {
    told += told.empty() ? word : " " + word;
    return word;
}
inline std::string heard() { return std::exchange(told, {}); }

/// Tells when it goes: a routine's local.
struct Local {
    std::string name;
    explicit Local(std::string n) : name(std::move(n)) {}
    Local(const Local&) = delete;
    ~Local() { tell("~" + name); }
};

/// Tells its hooks, and does what the test wants in them.
struct Actor : engine::Component {
    static void describe(engine::Describe<Actor> d);
    int number = 0;
    engine::Handle<Actor> other;
    engine::Handle<engine::Object> place;
    std::vector<engine::Handle<Actor>> friends;
    std::function<void(std::string hook)> acts;

    void hook(const std::string& name) {
        tell(name + std::to_string(number));
        if (acts) acts(name);
    }
    void onCreate() override { hook("create"); }
    void onEnable() override { hook("enable"); }
    void onStart() override { hook("start"); }
    void onUpdate() override { hook("update"); }
    void onDisable() override { hook("disable"); }
    void onDestroy() override { hook("destroy"); }
};

struct WorldTest : testing::Test {
    WorldTest() { told.clear(); }
    Logged logged;
    engine::World world;

    Actor* actor(int number = 0, engine::Object* parent = nullptr) {
        auto* a = (parent ? *parent : world.root()).create("actor" + std::to_string(number))->add<Actor>();
        a->number = number;
        return a;
    }
    /// An owner that tells nothing of itself but its end.
    Actor* owner(int number = 0) {
        Actor* a = actor(number);
        a->setEnabled(false);
        heard();
        return a;
    }
    void step(double seconds = 0.1, int frames = 1) {
        while (frames--) world.step(seconds);
    }
};
