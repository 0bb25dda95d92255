#include "engine/play/animator.hpp"
#include "engine/play/tween.hpp"
#include "engine/template.hpp"
#include "engine/world.hpp"
#include <gtest/gtest.h>

using namespace engine;

namespace {

/// What a timeline can write and call.
class Lamp : public Component {
public:
    static void describe(Describe<Lamp> d) {
        d.field("glow", &Lamp::glow).field("color", &Lamp::color).field("picture", &Lamp::picture);
        d.operation("tell", &Lamp::tell).operation("leave", &Lamp::leave);
    }
    float glow = 0.5f;
    Color color;
    std::string picture;
    std::string told;
    void tell(std::string what) { told += what + " "; }
    void leave() { object()->destroy(); }
};

struct Play : testing::Test {
    World world;
    Object* object = world.root().create("Dialog");
    Lamp* lamp = object->add<Lamp>();
    Animator* animate(const char* text) {
        auto a = object->add<Animator>();
        a->setMotion(std::make_shared<Motion>(Motion::read(text, "test.motion")));
        return a;
    }
    void step(double seconds, int times = 1) {
        while (times--) world.step(seconds);
    }
};

} // namespace
COMPONENT(Lamp)

TEST(Ease, CurvesPassTheirKnownPoints) {
    struct {
        const char* name;
        float quarter, half;
    } curves[] = {
        {"linear", 0.25f, 0.5f},          {"inQuad", 0.0625f, 0.25f},           {"outCubic", 0.578125f, 0.875f},
        {"inOutQuart", 0.03125f, 0.5f},   {"outSine", 0.3826834f, 0.7071068f},  {"outBack", 0.8174097f, 1.0876975f},
        {"inOutBack", -0.0996818f, 0.5f}, {"outBounce", 0.4726563f, 0.765625f}, {"outElastic", 0.9116117f, 1.015625f},
        {"spring", 0.663337f, 1.05102f},  {"inCirc", 0.0317542f, 0.1339746f},   {"inExpo", 0.0055243f, 0.03125f},
    };
    for (auto& c : curves) {
        Ease kind;
        ASSERT_TRUE(readText(c.name, kind)) << c.name;
        EXPECT_NEAR(ease(kind, 0.25f), c.quarter, 1e-5) << c.name;
        EXPECT_NEAR(ease(kind, 0.5f), c.half, 1e-5) << c.name;
        EXPECT_NEAR(ease(kind, 1), 1, 1e-5) << c.name;
    }
    Ease kind;
    EXPECT_FALSE(readText("outQuadro", kind));
}

TEST_F(Play, DialogOpensAndClosesByItsParameterAndTellsWhenItHas) {
    object->create("Window");
    auto a = animate(R"(
state Closed
state Open 0.2 when bShow from Closed
  Window scale 0:0.5 0.2:1
  . glow 0:0 0.2:1
  . picture 0:dark 0.1:lit
  0.2 tell open
state Close 0.1 when !bShow from Open
  . glow 0:1 0.1:0
  0.1 tell closed
state Gone 0 after Close end
  0 tell gone)");
    std::string entered;
    int left = 0;
    a->entered.subscribe(object, [&](const std::string& s) { entered += s + " "; });
    a->left.subscribe(object, [&] { ++left; });
    step(0.05);
    EXPECT_EQ(a->state(), "Closed");
    EXPECT_EQ(lamp->glow, 0.5f) << "nothing has written it yet";

    a->set("bShow", true);
    step(0.05, 2);
    EXPECT_FLOAT_EQ(lamp->glow, 0.5f);
    EXPECT_FLOAT_EQ(object->find("Window")->scale().x, 0.75f);
    EXPECT_EQ(lamp->picture, "lit");
    EXPECT_FALSE(a->finished());
    step(0.05, 3);
    EXPECT_TRUE(a->finished());
    EXPECT_EQ(lamp->glow, 1);
    EXPECT_EQ(lamp->told, "open ");

    a->set("bShow", false);
    step(0.05, 5);
    EXPECT_EQ(lamp->told, "open closed gone ");
    EXPECT_EQ(entered, "Base Layer.Closed Base Layer.Open Base Layer.Close Base Layer.Gone ");
    EXPECT_EQ(left, 1);
}

TEST_F(Play, PlayActsAtOnceAndLayersBlendByWeight) {
    auto a = animate(R"(
layer Body
state Idle 1 loop
state Hit 0.4
  . glow 0:0.2 0.4:0.2
layer Poison 0
state None
state Pulse 2 loop
  . color 0:#00ff00)");
    step(0.1);
    a->play("Hit");
    EXPECT_EQ(lamp->glow, 0.2f);
    EXPECT_EQ(a->state(), "Hit");
    EXPECT_EQ(a->progress(), 0);
    step(0.1);
    a->play("Hit");
    EXPECT_NEAR(a->progress(), 0.25f, 1e-6) << "what is under way goes on";
    a->restart("Hit");
    EXPECT_EQ(a->progress(), 0);

    a->play("Pulse", 1);
    EXPECT_EQ(lamp->color.r, 1);
    a->setWeight(1, 0.25f);
    step(0.1);
    EXPECT_FLOAT_EQ(lamp->color.r, 0.75f);
    a->setWeight(1, 0);
    step(0.1, 25);
    EXPECT_EQ(lamp->color.r, 1);
    EXPECT_TRUE(a->loops(1));
    EXPECT_GT(a->progress(1), 1);

    a->play("Missing");
    EXPECT_TRUE(a->finished()) << "nobody waits for a motion that was never drawn";

    a->setEnabled(false);
    lamp->glow = 0.9f;
    step(0.1, 3);
    EXPECT_EQ(lamp->glow, 0.9f);
}

TEST_F(Play, WhatARoutineMakesIsDrawnAsItsMotionBegins) {
    std::vector<float> drawn;
    world.drawing.subscribe(lamp, [&] {
        if (object->get<Animator>()) drawn.push_back(object->position().x);
    });
    auto appears = [&]() -> Routine {
        co_await nextFrame();
        animate("layer Base\nstate In 1\n  . position.x 0:-100 1:0\n  0 tell begins");
    };
    lamp->run(appears());
    while (drawn.size() < 3) {
        EXPECT_EQ(lamp->told, drawn.size() < 2 ? "" : "begins ") << "what it calls has started by then";
        step(0.25);
    }
    EXPECT_EQ(drawn, (std::vector<float>{-100, -75, -50}));
}

TEST_F(Play, AnEventMayDestroyItsObjectAndEveryRoundOfALoopTells) {
    auto a = animate("state Beat 0.1 loop\n 0.05 tell tick");
    step(0.1, 3);
    EXPECT_EQ(lamp->told, "tick tick tick ");
    a->destroy();
    animate("state Bye 0.1\n 0.1 leave\n 0.1 tell late");
    Handle<Object> o = object;
    step(0.1);
    EXPECT_FALSE(o);
}

TEST(Motion, NamesTheLineThatItCantRead) {
    struct {
        const char *text, *what;
    } faults[] = {
        {"state A 1\n  . glow 0:1 0:2", "x.motion:2: can't read '. glow 0:1 0:2'"},
        {". glow 0:1", "x.motion:1: can't read '. glow 0:1'"},
        {"\nstate A 1 loops", "x.motion:2: can't read 'state A 1 loops'"},
        {"state A\n  . glow 0:1:outQuadro", "x.motion:2: can't read '. glow 0:1:outQuadro'"},
    };
    for (auto& f : faults) try {
            Motion::read(f.text, "x.motion");
            ADD_FAILURE() << f.text;
        } catch (const std::runtime_error& e) {
            EXPECT_STREQ(e.what(), f.what);
        }
}

TEST_F(Play, AlphaIsThatOfTheColourWhereNothingElseHasOne) {
    Tween::begin(object, "alpha", 1, 0);
    step(0.5, 3);
    EXPECT_FLOAT_EQ(lamp->color.a, 0);
}

TEST_F(Play, ATweenTurnsTowardsANewEndAndTellsAllWhoWait) {
    int arrived = 0;
    auto go = [&](float x, float seconds) {
        Tween::begin(object, "position", seconds, Vec3{x, 0, 0})->finished.subscribe(object, [&] { ++arrived; });
    };
    go(100, 0.2f);
    step(0.1);
    EXPECT_FLOAT_EQ(object->position().x, 50);
    go(0, 0.2f);
    step(0.1);
    EXPECT_FLOAT_EQ(object->position().x, 25);
    EXPECT_EQ(arrived, 0);
    step(0.1);
    EXPECT_EQ(object->position().x, 0);
    EXPECT_EQ(arrived, 2);
    EXPECT_FALSE(object->get<Tween>());
    go(70, 0);
    EXPECT_EQ(object->position().x, 70) << "no time: at once";
    step(0.1);
    EXPECT_EQ(arrived, 3);
}

TEST_F(Play, AFaderPlaysBothWaysAndAPulseForGood) {
    Template fader("Fader\n  + Lamp\n  + Tween property=color.a from=0 to=1 seconds=0.5 ease=linear style=once\n",
                   "fader");
    Object* o = fader.make(world.root());
    auto tween = o->get<Tween>();
    int ends = 0;
    tween->finished.subscribe(o, [&] { ++ends; });
    tween->play();
    EXPECT_EQ(o->get<Lamp>()->color.a, 0);
    step(0.25);
    EXPECT_FLOAT_EQ(o->get<Lamp>()->color.a, 0.5f);
    tween->playBack();
    step(0.25);
    EXPECT_EQ(ends, 1);
    tween->playBack();
    step(0.25);
    EXPECT_EQ(ends, 2) << "it was there already, and says so";

    Tween::begin(object, "glow", 1, 1, Ease::Linear, Tween::Style::PingPong);
    step(0.25, 7);
    EXPECT_FLOAT_EQ(lamp->glow, 0.625f);
}
