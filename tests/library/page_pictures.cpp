// What stacked pages look like. The pictures are kept in build/shots.
#include "core/ui/tq_ui_page_base.hpp"
#include "engine/play/animator.hpp"
#include "engine/screen.hpp"
#include "library/test_manager.hpp"
#include <gtest/gtest.h>

namespace {

struct ShownPage : TQUIPageBase {
    Routine UIInit() override { co_await nextFrame(); }
    void OnShowStart() override {
        if (auto* animator = get<engine::Animator>()) animator->set("bShow", 1);
    }
    void UIButtonClicked(engine::UIButton&) override {}
};

/// A page as it was built, with a class that only shows it.
std::string built(const std::string& name) {
    std::ifstream file(BUILD_DIR "/content/resources/templates/" + name + ".tpl");
    std::stringstream text;
    text << file.rdbuf();
    std::string page = text.str();
    return page.insert(page.find('\n') + 1, "  + ShownPage\n");
}

} // namespace
COMPONENT(ShownPage)

TEST(PagePictures, EachPageLiesAboveThoseItCovers) {
    TestScreen screen;
    TestTemplates templates;
    Watched::templates = &templates;
    const char* const ids[] = {"UIPageTitle_Main", "UIPageCommon_ConfirmMigrationCode", "UIPageCommon_ChageApDialog",
                               "UIPageCommon_YesNoDialog"};
    for (auto id : ids) templates.addText(id, built(id));
    auto* pages = screen.world.root().create("place")->add<Tested<TQUIContentManager>>();
    std::vector<engine::Image> seen;
    for (auto id : ids) {
        EXPECT_TRUE(pages->PageOpen(id, {.stack = true}));
        screen.frames(30);
        seen.push_back(screen.shot());
        screen.keep("stacked-" + std::to_string(seen.size()));
        EXPECT_TRUE(seen.size() < 2 || seen.back().pixels != seen[seen.size() - 2].pixels) << id << " isn't to be seen";
    }
    for (auto covered = seen.rbegin() + 1; covered != seen.rend(); ++covered) {
        pages->BackPage();
        screen.frames(30);
        EXPECT_EQ(screen.shot().pixels, covered->pixels) << "what a page covered comes back as it was";
    }
}
