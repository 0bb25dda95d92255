// Stacked pages as a player sees and taps them. The pictures are kept in build/shots.
#include "engine/io/files.hpp"
#include "engine/play/animator.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "pages/question.hpp"
#include "pages/tq_ui_page_base.hpp"
#include "support/screen.hpp"
#include "support/test_manager.hpp"
#include <gtest/gtest.h>
#include <sstream>

namespace {

// Takes the place of the real page classes, so that the built layouts can be opened, shown and
// tapped without their own logic.
struct ShownPage : TQUIPageBase {
    // Shared by all pages, so the text also tells which page got a tap:
    // "UIPageCommon_YesNoDialog.btOk ".
    inline static std::string clicks;
    static void describe(Describe<ShownPage> d) { d.operation("TriggerCallback", &ShownPage::TriggerCallback); }
    void TriggerCallback() {} // its motion has ended
    Routine UIInit() override {
        // Only the page opened by question() has such a sender; the others keep the texts of their
        // templates.
        if (auto question = GetSenderObject<YesNoSender>()) {
            object()->find("_titleLabel")->get<engine::UILabel>()->setText(question->_title);
            object()->find("_messageLabel")->get<engine::UILabel>()->setText(question->_message);
        }
        // Keeps the page initialising for a while, so that next() can check that nothing of it is
        // visible yet.
        co_await seconds(0.5);
    }
    void OnShowStart() override {
        if (auto* animator = get<engine::Animator>()) animator->set("bShow", 1);
    }
    void UIButtonClicked(engine::UIButton& button) override {
        clicks += name() + "." + button.name() + " ";
        // Closes before it answers, so the page is already on its way out when the waiting code
        // goes on. Any button but btOk counts as a no.
        if (auto question = GetSenderObject<YesNoSender>()) Close(), question->Answer(button.name() == "btOk");
    }
};

const std::string resources = BUILD_DIR "/content/resources/";

/// A page as it was built, with a class that only shows it in place of its own, and without what moves by itself.
std::string built(const std::string& name) {
    // The first line stays as it is and ShownPage goes right below it. For UIPageTitle_Main, lines
    // that start with "  + UIPageTitle_Main" are dropped, and so is any line that adds a
    // MovieObject, at whatever depth.
    std::istringstream lines(engine::files::read(resources + "templates/" + name + ".tpl"));
    std::string page;
    std::getline(lines, page);
    page += "\n  + ShownPage\n";
    for (std::string line; std::getline(lines, line);)
        if (!line.starts_with("  + " + name) && line.find("+ MovieObject") == line.npos) page += line + "\n";
    return page;
}

} // namespace
COMPONENT(ShownPage)

TEST(PagePictures, PagesLieAboveThoseTheyCoverAndTakeTheirTouches) {
    TestScreen screen;
    TestTemplates templates;
    Watched::templates = &templates;
    const auto motion = engine::files::read(resources + "motions/dialog.motion");
    engine::Motion::offer("dialog", engine::Motion::read(motion, "dialog"));
    const char* const ids[] = {"UIPageTitle_Main", "UIPageCommon_ConfirmMigrationCode", "UIPageCommon_ChageApDialog"};
    for (auto id : ids) templates.addText(id, built(id));
    // The question is opened by this id, but its page keeps the name from its template, which is
    // the one seen in clicks.
    templates.addText("RES_ID_UIPAGECOMMON_YESNODIALOG", built("UIPageCommon_YesNoDialog"));
    auto* pages = screen.world.root().create("place")->add<Tested<TQUIContentManager>>();

    // Starts with the empty screen and gains a picture for each page, so it holds five in the end:
    // empty, title, two dialogs, question.
    std::vector<engine::Image> seen{screen.shot()};
    auto next = [&](const std::string& what) {
        screen.frames(5);
        // Five frames after the opening, the screen must still match the last picture to the
        // pixel.
        EXPECT_EQ(screen.shot().pixels, seen.back().pixels) << what << " is seen before it is ready";
        screen.frames(45);
        EXPECT_NE(screen.shot().pixels, seen.back().pixels) << what << " isn't seen";
        seen.push_back(screen.picture);
        screen.keep("stacked-" + std::to_string(seen.size() - 1));
    };
    for (auto id : ids) {
        EXPECT_TRUE(pages->PageOpen(id, {.stack = true}));
        next(id);
    }
    bool yes = false;
    pages->run(
        [&]() -> Routine { yes = co_await question(pages->CurrentPage(), "100ジェムを使います。\nよろしいですか？"); });
    next("the question");

    const engine::Vec2 begins{0, -390}, recovers{131, -136}; // buttons of the title, and of the two dialogs on top
    screen.tap(begins);
    EXPECT_EQ(ShownPage::clicks, "") << "the title lies below";
    // The question closes on the first tap, and the second must reach neither it nor the dialog
    // below.
    screen.tap(recovers), screen.tap(recovers);
    EXPECT_EQ(ShownPage::clicks, "UIPageCommon_YesNoDialog.btOk ") << "the second tap comes while it closes";
    EXPECT_TRUE(yes);
    // Goes back from the last picture but one and stops before the empty screen, which makes three
    // rounds: upper dialog, lower dialog, title. The question has closed itself, so the first
    // round only compares; BackPage() then uncovers the picture for the next round, and isn't
    // called once the title is in front.
    for (auto covered = seen.rbegin() + 1; covered + 1 != seen.rend(); ++covered) {
        screen.frames(60);
        EXPECT_EQ(screen.shot().pixels, covered->pixels) << "what was covered comes back as it was";
        if (!pages->IsCurrent({ids[0]})) pages->BackPage();
    }
    screen.tap(begins);
    EXPECT_TRUE(ShownPage::clicks.ends_with(" UIPageTitle_Main.btNext "));
}
