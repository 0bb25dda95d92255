// The small components that a template may carry.
#include "core/tq_debugger.hpp"
#include "core/util/jumpable_stack_debug.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/panel.hpp"
#include "pages/helpers/tq_util_owner_object_holder.hpp"
#include "pages/helpers/tq_util_touch_callbacks.hpp"
#include "pages/helpers/ui_label_color_setter.hpp"
#include "pages/helpers/ui_object_enable_setter.hpp"
#include "pages/helpers/widget_util_scalable_ui_root.hpp"
#include "support/screen.hpp"
#include <gtest/gtest.h>

namespace {

// One page carries the helpers, and "@leader" and the like bind a helper to another object of the
// same template. The tests change what is followed, step some frames and read the followers. They
// find the parts by name, so the template and the tests must change together.
struct TemplateHelpers : testing::Test {
    TestScreen screen{320, 700};
    Object* page = screen.make(R"(
UIRoot
  + UIPanel depth=5
  + WidgetUtilScalableUIRoot
  + TQDebugger isDisplayFPS=false
  + UIObjectEnableSetter _object=@tinted,@link
  leader
    + UIWidget depth=10
    + TQUtil_OwnerObjectHolder _target=@UIRoot:TQDebugger
    layered
      + UIWidget
      + TQUtil_SetSortingLayer layerName=leader OrderInLayer=3
  tinted
    + UIWidget
    + TQUtil_WidgetColorSync _targetWidget=@leader
  faded
    + UIWidget
    + TQUtil_SpriteColorSync _targetRenderer=@leader _alphaOnly=true
  sparks
    + TQUtil_SetRenderQueueByWidgetWidget _targetWidget=@leader _offsetParam=2 _checkChield=true
    spark
      + UIWidget
  stage
    + UIPanel
    + TQUtil_SetRenderQueueByWidgetPanel _offsetParam=1
    + TQUtil_2DCameraAdjastUIRoot
  held pos=0,300,0
    + UIWidget size=200,100
    + UIButton
    + TQUtil_HoldPressBtn _intervalAction=0
    caption
      + UILabel text=OK
      + UILabelColorSetter
  link pos=0,-300,0
    + UILabel text="[url=there]somewhere[/url]" fontSize=40 size=400,60
    + UITouchArea
    + TQUtil_ClickLabelCallback
)");

    template <class T = engine::UIWidget> T& part(const char* name) { return *page->find(name)->get<T>(); }
};

} // namespace

TEST_F(TemplateHelpers, FollowWhatTheyAreToldTo) {
    // Lets the helpers take up the starting values first: `layered` gets its depth here, 10 + 3 =
    // 13.
    screen.frames(2);
    const engine::Color red{1, 0, 0, 0.5f};
    part("leader").setColor(red);
    part("leader").setDepth(20);
    page->get<engine::UIPanel>()->setDepth(8);
    page->setScale({2, 2, 1});
    part<engine::UIButton>("held").setEnabled(false);
    page->get<UIObjectEnableSetter>()->SetObjectDeActive(1);
    // The list holds two objects, counted from 0: 1 is `link`, and 2 lies past the end and must
    // change nothing.
    page->get<UIObjectEnableSetter>()->SetObjectDeActive(2);
    screen.frames(2);

    // Offsets are added to the new values: `spark` has 20 + 2 = 22 and `stage` 8 + 1 = 9.
    // `layered` keeps its 13, where following would give 23. `faded` takes over the alpha alone
    // and stays white.
    const std::pair<const char*, bool> results[] = {
        {"a colour", part("tinted").color() == red},
        {"an alpha", part("faded").color() == engine::Color{1, 1, 1, 0.5f}},
        {"a widget's depth", part("spark").depth() == 22},
        {"a panel's depth", part<engine::UIPanel>("stage").depth() == 9},
        {"a layer, once", part("layered").depth() == 13},
        {"a scale", page->find("stage")->scale().x == 2},
        {"a button", part("caption").color() == COLOR_CODE_LIST::LABEL_CENTER_OFF},
        {"a listed object", !page->find("link")->active() && page->find("tinted")->active()},
        {"an owner", part<TQUtil_OwnerObjectHolder>("leader").Target() == TQDebugger::Instance().get()},
        {"a setting", !TQDebugger::Instance()->isDisplayFPS},
        {"the screen", page->get<WidgetUtilScalableUIRoot>()->ratio() == 0.5f},
    };
    for (auto [what, isFollowed] : results) EXPECT_TRUE(isFollowed) << what;
}

TEST_F(TemplateHelpers, TellOfHoldsAndLinks) {
    std::string told;
    auto& held = part<TQUtil_HoldPressBtn>("held");
    held.SetActionHoldPress([&] { told += "held "; });
    held.SetActionRelease([&] { told += "released "; });
    part<TQUtil_ClickLabelCallback>("link")._callback = [&](auto& link) { told += link; };
    screen.frames(1);
    // This is where `held` lies. With an interval of 0, five frames of holding must tell of it
    // once.
    screen.pointer.press({0, 300});
    screen.frames(5);
    screen.pointer.release();
    screen.frames(1);
    screen.tap({0, -300});
    EXPECT_EQ(told, "held released there");
}

// The ray is given as start and direction, so it ends at (-100 + 200, 0 + 100, 0 + 50) = (100,
// 100, 50). A child placed at the strip's full length along its own x axis must come out there,
// which checks length and rotation together.
TEST_F(TemplateHelpers, ADebugLineLiesBetweenItsPointsForItsTime) {
    JumpableStackDebug::DrawRay(*page, {-100, 0, 0}, {200, 100, 50}, {1, 0, 0, 1}, 0.5);
    const auto& strip = part("strip");
    Object* end = strip.object()->create("end");
    end->setPosition({strip.size().x, 0, 0});
    EXPECT_LT((end->worldPosition() - Vec3{100, 100, 50}).length(), 0.1f);
    screen.frames(10);
    // The 0.5 seconds run out between the 10th and the 20th frame. The strip is looked up by name,
    // since the reference above doesn't outlive it.
    EXPECT_TRUE(page->find("strip"));
    screen.frames(10);
    EXPECT_FALSE(page->find("strip"));
}
