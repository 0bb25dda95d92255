#include "app/app_custom_behaviour.hpp"
#include "engine/world.hpp"
#include "resources/tweens/observable_tweener.hpp"
#include <gtest/gtest.h>
#include <vector>

namespace {

struct Card : AppCustomBehaviour {
    static void describe(Describe<Card> d) { d.base<AppCustomBehaviour>().operation("land", &Card::land); }
    void land() { ++landings; }
    int landings = 0;
};

} // namespace
COMPONENT(Card)

TEST(ObservableTweener, TellsAValueEachFrameOfThePlayersClockAndEndsAfterTheLast) {
    const struct {
        float seconds;
        bool reversed;
        std::vector<float> values;
    } cases[] = {
        {1, false, {2.5, 5, 7.5, 10}}, {1, true, {7.5, 5, 2.5, 0}}, {0.3f, false, {8.3333f, 10}}, {0, false, {10}}};
    for (auto& [time, reversed, values] : cases) {
        engine::World world;
        auto* card = world.root().create("card")->add<Card>();
        card->frames().scale = 0;
        world.step(0.25);
        std::vector<float> told;
        bool ended = false;
        auto tween = ObservableTweener::FloatTweener(0, 10, time, TQTweenCalculator::EaseType::linear, reversed);
        card->run([&]() -> Routine {
            co_await tween.tap([&](float value) { told.push_back(value); });
            ended = true;
        });
        for (std::size_t frame = 1; frame < values.size(); ++frame) world.step(0.25);
        EXPECT_FALSE(ended);
        ASSERT_EQ(told.size(), values.size());
        for (std::size_t i = 0; i < values.size(); ++i) EXPECT_NEAR(told[i], values[i], 1e-3);
        world.step(0.25), world.step(0.25);
        EXPECT_TRUE(ended);
        EXPECT_EQ(told.size(), values.size());
    }
}

TEST(AppCustomBehaviour, CountsItsMovesUntilItIsThere) {
    engine::World world;
    auto* card = world.root().create("card")->add<Card>();
    card->Tween_MoveTarget({100, 0, 0}, 1, engine::Ease::Linear);
    world.step(0.5);
    card->Tween_MoveTarget({0, 40, 7}, 1, engine::Ease::Linear);
    world.step(0.75);
    EXPECT_EQ(card->getTweenActiveCount(), 2);
    world.step(0.75);
    EXPECT_FALSE(card->isTweenActive());
    EXPECT_EQ(card->object()->position(), (Vec3{0, 40, 0}));

    card->Tween_MoveTarget({}, 1, engine::Ease::Linear, "land");
    EXPECT_FALSE(card->isTweenActive());
    world.step(1.5);
    EXPECT_EQ(card->landings, 1);
}
