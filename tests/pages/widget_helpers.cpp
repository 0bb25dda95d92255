#include "engine/template.hpp"
#include "engine/ui/pointer.hpp"
#include "engine/world.hpp"
#include "pages/helpers/tq_ui_slide_scroller.hpp"
#include "pages/helpers/tq_util_label_string_setter.hpp"
#include "pages/helpers/tq_util_touch_callbacks.hpp"
#include "pages/helpers/tq_util_widget_event_listener.hpp"
#include <cmath>
#include <gtest/gtest.h>

namespace {

struct Widgets : testing::Test {
    engine::World world;
    Object* object = world.root().create("widget");
    void frames(int n, double seconds = 0.1) {
        while (n--) world.step(seconds);
    }
};

} // namespace

TEST_F(Widgets, ALongTapIsHeldInItsPlace) {
    auto* on = object->add<TQUtil_WidgetEventListener>();
    int taps = 0;
    WidgetEventlistenerGestureExtentions::LongTapObservable(*on, 0.5, 5).subscribe(on, [&] { ++taps; });
    struct {
        const char* situation;
        int frames; ///< held
        std::vector<Vec2> drags;
        int taps;
    } cases[] = {
        {"let go too early", 4, {}, 0},
        {"held", 7, {}, 1},
        {"dragged 6 units in all", 7, {{3, 0}, {3, 0}}, 0},
        {"dragged there and back", 7, {{3, 0}, {-3, 0}}, 1},
    };
    for (auto& c : cases) {
        taps = 0;
        on->onPress(true);
        for (auto& step : c.drags) frames(1), on->onDrag(step);
        frames(c.frames);
        on->onPress(false);
        frames(3);
        EXPECT_EQ(taps, c.taps) << c.situation;
    }
}

TEST_F(Widgets, ASlideTellsItsAngleOnce) {
    auto* on = object->add<TQUtil_WidgetEventListener>();
    std::vector<int> angles;
    WidgetEventlistenerGestureExtentions::OneShotRepeatSlideAngleObservable(*on, 20).subscribe(
        on, [&](float angle) { angles.push_back(int(std::lround(angle))); });
    for (Vec2 step : {Vec2{-10, 0}, {10, 0}, {0, 10}, {0, -10}}) {
        on->onPress(true), on->onPress(true); // a second press doesn't double what is dragged
        const auto before = angles.size();
        on->onDrag(step), on->onDrag(step);
        EXPECT_EQ(angles.size(), before) << "20 units aren't more than 20";
        on->onDrag(step);
        frames(2);
    }
    EXPECT_EQ(angles, (std::vector{0, 180, 90, 90}));
}

TEST_F(Widgets, ALabelSettlesOnItsNumber) {
    struct {
        TQUtil_LabelStringSetter::TYPE type;
        int value;
        std::vector<std::string> texts;
    } cases[] = {
        {TQUtil_LabelStringSetter::TYPE::DIRECT, 42, {"42"}},
        {TQUtil_LabelStringSetter::TYPE::COUNT_UP, 5, {"0", "1", "2", "3", "4", "5"}},
        {TQUtil_LabelStringSetter::TYPE::COUNT_UP,
         100,
         {"0", "10", "20", "30", "40", "50", "60", "70", "80", "90", "100"}},
        {TQUtil_LabelStringSetter::TYPE::SINGLE_DIGIT, 205, {"1", "2", "3", "4", "5", "05", "105", "205"}},
        {TQUtil_LabelStringSetter::TYPE::SINGLE_DIGIT, 0, {"0"}},
    };
    for (auto& c : cases) {
        Object* o = world.root().create("number");
        auto* label = o->add<engine::UILabel>();
        auto* setter = o->add<TQUtil_LabelStringSetter>();
        setter->SetUp(c.value, c.type);
        std::vector<std::string> texts;
        for (int i = 0; i < 20; ++i) {
            frames(1);
            if (texts.empty() || texts.back() != label->text()) texts.push_back(label->text());
        }
        EXPECT_EQ(texts, c.texts);
        EXPECT_TRUE(setter->IsComplete());
    }
}

TEST_F(Widgets, DragsAndFlicksAreTold) {
    auto* finger = world.root().add<engine::Pointer>();
    auto* drag = object->add<TQUtil_DragCallback>();
    std::vector<float> told;
    drag->callback = [&](Vec2 way) { told.push_back(way.y); };
    drag->onPress(true), drag->onDrag({0, 60}), drag->onDrag({0, 60});
    EXPECT_EQ(told, (std::vector{120.f}));
    drag->onDrag({0, 81});
    EXPECT_EQ(told.back(), 101) << "20 of the first stayed";
    drag->onPress(false);
    EXPECT_EQ(told.size(), 2u) << "it was taken away";
    finger->press({}), finger->release(), frames(1);
    drag->onDrag({0, 81}), drag->onPress(false);
    EXPECT_EQ(told.back(), 81) << "a flick";
    drag->onPress(true), drag->onPress(false);
    EXPECT_EQ(told.size(), 3u) << "a tap after it isn't one";
}

TEST_F(Widgets, PagesSlideToTheNearest) {
    engine::Template scroller("Scroller\n  + TQUISlideScroller _scrollTarget=@Pages _maxPage=3\n  Pages", "test");
    Object* made = scroller.make(world.root());
    auto* slides = made->get<TQUISlideScroller>();
    auto x = [&] { return made->find("Pages")->position().x; };
    struct {
        float drag, held, rest;
    } cases[] = {{-900, -900, -640}, {-5000, -1280, -1280}, {5000, 0, 0}, {-300, -300, 0}};
    for (auto& c : cases) {
        slides->onPress(true), slides->onDrag({c.drag, 0});
        frames(3);
        EXPECT_FLOAT_EQ(x(), c.held);
        slides->onPress(false);
        frames(60, 0.03);
        EXPECT_NEAR(x(), c.rest, 1);
    }
}
