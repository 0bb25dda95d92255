#include "resources/tweens/tweener.hpp"
#include "engine/io/files.hpp"
#include "engine/io/folders.hpp"
#include "engine/template.hpp"
#include "resources/loading/looks.hpp"
#include "resources/tweens/easing_curve.hpp"
#include "resources/tweens/tq_tween_calculator.hpp"
#include "support/logged.hpp"
#include "support/screen.hpp"
#include <cmath>
#include <gtest/gtest.h>

namespace {

/// What the sequences below move and call.
class Curtain : public Component {
public:
    static void describe(Describe<Curtain> d) {
        d.field("height", &Curtain::height).field("color", &Curtain::color).operation("ring", &Curtain::ring);
    }
    float height = 7;
    engine::Color color;
    std::string rung;
    void ring(std::string bell, int times) {
        rung += bell + std::to_string(times) + " ";
        if (bell == "gone") throw std::runtime_error("there is no such bell");
    }
};

} // namespace
COMPONENT(Curtain)

namespace {

struct Sequences : testing::Test {
    /// A template with these sequences, which `world` shows.
    void make(const std::string& sequences) {
        const engine::Template stage("Stage\n  + Curtain\n  + Tweener\n" + sequences + "\n  Rope\n    + Curtain\n",
                                     "stage.tpl");
        Object* made = stage.make(world.root());
        tweener = made->get<Tweener>(), curtain = made->get<Curtain>(), rope = made->find("Rope")->get<Curtain>();
        world.step(0);
    }
    void step(double seconds) {
        for (int quarters = int(seconds * 4 + 0.5); quarters-- > 0;) world.step(0.25);
    }

    engine::World world;
    Tweener* tweener = nullptr;
    Curtain *curtain = nullptr, *rope = nullptr;
};

} // namespace

TEST_F(Sequences, MoveValuesOfTheirTemplateAndCallWhatItOffers) {
    make(R"(
    - sequences name=Open
      - nodes property=height from=0 to=10 duration=1
      - nodes target=@Rope property=height to=1 startTime=1 duration=2 ease=inQuad
      - events time=1.5 method=ring arguments=bell,2
      - events time=2 method=ring arguments=gone
      - events time=2 method=explode
    - sequences name=Open
      - nodes property=color from=#00000000 to=#ffffffff duration=1)");
    bool ended = false;
    tweener->run([&]() -> Routine {
        co_await tweener->PlayAndEndWait("Open");
        ended = true;
    });
    EXPECT_EQ(curtain->height, 0) << "its start is there at once, so that nobody sees a flash";
    step(0.5);
    EXPECT_FLOAT_EQ(curtain->height, 5);
    EXPECT_FLOAT_EQ(curtain->color.a, 0.5f);
    EXPECT_FLOAT_EQ(rope->height, 7);
    step(1.5);
    EXPECT_FLOAT_EQ(curtain->height, 10);
    EXPECT_FLOAT_EQ(rope->height, 5.5f) << "from where it was";
    EXPECT_EQ(curtain->rung, "bell2 gone0 ");
    EXPECT_TRUE(tweener->IsPlaying("Open"));
    EXPECT_FALSE(ended);
    step(1.5);
    EXPECT_FLOAT_EQ(rope->height, 1);
    EXPECT_TRUE(ended);
    EXPECT_EQ(curtain->rung, "bell2 gone0 ");
}

TEST_F(Sequences, EndAsTheyAreWrapped) {
    struct {
        const char* wrap;
        float after[4]; ///< 1.25, 1.75, 2.5 and 3.5 seconds
        int rings;
    } cases[] = {
        {"clampForever", {10, 10, 10, 10}, 1},
        {"once", {0, 0, 0, 0}, 1},
        {"loop", {0, 5, 0, 10}, 3},
        {"pingPong", {10, 5, 0, 10}, 3},
    };
    for (auto& c : cases) {
        make("    - sequences playAutomatically=true wrap=" + std::string(c.wrap) + R"(
      - nodes property=height from=0 to=10 duration=1
      - events time=1 method=ring arguments=end)");
        std::vector<float> seen;
        for (double wait : {1.25, 0.5, 0.75, 1.}) step(wait), seen.push_back(curtain->height);
        EXPECT_EQ(seen, std::vector<float>(c.after, c.after + 4)) << c.wrap;
        EXPECT_EQ(int(curtain->rung.size()) / 5, c.rings) << c.wrap;
        tweener->object()->destroy();
    }
}

TEST_F(Sequences, CallWhatWaitsAtTheirVeryEnd) {
    for (auto wrap : {"clampForever", "once", "loop", "pingPong"}) {
        make("    - sequences playAutomatically=true wrap=" + std::string(wrap) + R"(
      - nodes property=height to=10 duration=0.9
      - events time=0.9 method=ring arguments=end)");
        for (int i = 0; i < 60; ++i) world.step(1 / 60.); // whose sum is a hair less than 0.9 at its end
        EXPECT_EQ(curtain->rung, "end0 ") << wrap;
        tweener->object()->destroy();
    }
}

TEST_F(Sequences, StopWhereTheyAreOrSkipToTheEnd) {
    make(R"(
    - sequences name=Open wrap=pingPong
      - nodes property=height from=0 to=10 duration=1
      - nodes property=width to=3)");
    Logged log;
    tweener->Play("Open"), step(0.5), tweener->Stop("Open"), step(1);
    EXPECT_EQ(curtain->height, 5);
    EXPECT_EQ(log.count("width"), 1);
    tweener->Skip("Open");
    EXPECT_EQ(curtain->height, 10);
    EXPECT_FALSE(tweener->IsPlaying("Open"));
    tweener->Play("open"), tweener->Skip("Close");
    EXPECT_FALSE(tweener->IsPlaying("open"));
    EXPECT_FALSE(tweener->run(tweener->PlayAndEndWait("Close"))) << "nobody waits for what isn't there";
}

TEST_F(Sequences, MoveNothingInPlaceOfATargetThatIsGone) {
    make("    - sequences name=Open\n      - nodes target=@Rope property=height from=0 to=1 duration=1");
    rope->object()->destroy();
    tweener->Play("Open");
    step(1.5);
    EXPECT_EQ(curtain->height, 7);
    EXPECT_FALSE(tweener->IsPlaying("Open"));
}

TEST(ShippedSequences, APageFadesInAndOut) {
    engine::folders().content = BUILD_DIR "/content";
    TestScreen screen;
    prepareLooks();
    Object* page =
        screen.make(engine::files::read(BUILD_DIR "/content/resources/templates/UIPageCommon_LoadSequence.tpl"));
    auto* tweener = page->get<Tweener>();
    ASSERT_TRUE(tweener);
    const engine::Property alpha(*page, "alpha");
    tweener->Play("Seq0");
    EXPECT_EQ(alpha.get()[0], 0);
    for (int i = 0; i < 20; ++i) page->world()->step(1. / 30);
    EXPECT_EQ(alpha.get()[0], 1);
    tweener->Play("Seq99");
    for (int i = 0; i < 20; ++i) page->world()->step(1. / 30);
    EXPECT_EQ(alpha.get()[0], 0);
}

TEST(TQTweenCalculator, GivesValuesOnTheirWay) {
    using T = TQTweenCalculator::EaseType;
    struct {
        T type;
        float at, value;
    } cases[] = {
        {T::none, 0.5f, 10},
        {T::linear, 0.5f, 15},
        {T::linear, 2, 20},
        {T::easeInQuad, 0.5f, 12.5f},
        {T::easeInQuad, 2, 50},
        {T::easeOutElastic, 0, 10},
        {T::easeInElastic, 1, 20},
        {T::easeOutBounce, 0.5f, 17.65625f},
        {T::easeInExpo, 1, 20},
        {T::easeInOutBack, 0.5f, 15},
        {T(33), 1, 10},
        {T(-1), 1, 10},
    };
    Logged log;
    for (auto& c : cases)
        EXPECT_NEAR(TQTweenCalculator::easingFromType(c.type, 10, 20, c.at), c.value, 1e-4f) << int(c.type);
    EXPECT_EQ(log.count("nothing this type."), 2);
    EXPECT_FLOAT_EQ(TQTweenCalculator::easingFromType(0, 1, 1, 4, T::linear), 0.25f);
    EXPECT_TRUE(std::isnan(TQTweenCalculator::easingFromType(0, 1, 0, 0, T::easeOutBounce))) << "no time: no crash";
    EXPECT_FLOAT_EQ(TQTweenCalculator::easeOutQuad(10, 20, 0.5f), 17.5f);
    EXPECT_NEAR(EasingCurve::Punch(2, 0.075f), 1.1892f, 1e-4f);
    EXPECT_FLOAT_EQ(TQTweenCalculator::clerp(350, 10, 0.5f), 360);
    EXPECT_FLOAT_EQ(TQTweenCalculator::clerp(10, 350, 0.5f), 0);
}
