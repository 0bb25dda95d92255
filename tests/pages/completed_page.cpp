/*
 * Feeds a three-line page description and a class table to the Python template tool, loads the
 * template that it prints into a test screen, and checks the page that comes out. Each stage reads
 * what the one before it wrote into the shipped folder, so the order is fixed: class table and
 * page text, tool, template, screen.
 */
#include "engine/io/files.hpp"
#include "engine/io/folders.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "resources/loading/looks.hpp"
#include "support/screen.hpp"
#include "support/shipped.hpp"
#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

using namespace engine;

namespace {

/// A page as its author has just written it: a class, and nothing drawn yet.
class UIPageSample_Main : public Component {
public:
    static void describe(Describe<UIPageSample_Main> d) {
        d.field("_greetingLabel", &UIPageSample_Main::_greetingLabel)
            .field("_btnPresent", &UIPageSample_Main::_btnPresent);
    }
    Handle<UILabel> _greetingLabel;
    Handle<UIButton> _btnPresent;
};

} // namespace
COMPONENT(UIPageSample_Main)

TEST(CompletedPage, ThreeLinesShowAndWork) {
    Shipped shipped;
    auto classes = nlohmann::json::parse(files::read(BUILD_DIR "/classes.json"));
    // Extends the build's own table with the two fields that describe() registers. The page text
    // names neither of them.
    classes["UIPageSample_Main"] = {{"_greetingLabel", "UILabel"}, {"_btnPresent", "UIButton"}};
    files::write(shipped.root + "/classes.json", classes.dump());
    files::write(shipped.root + "/sample.page", "= UIPageSample_Main \"見本\"\nbtNo\nbtOk\n");
    const std::string tool = "/usr/bin/python3 -B " SOURCE_DIR "/tools/content/templates.py ";
    // Nothing below makes sense without sample.tpl, so a tool that exits with anything but 0 ends
    // the test here.
    ASSERT_EQ(std::system((tool + shipped.root + "/classes.json " + shipped.root + "/sample.page >" + shipped.root +
                           "/sample.tpl")
                              .c_str()),
              0);

    folders().content = BUILD_DIR "/content";
    TestScreen screen;
    prepareLooks();
    auto page = screen.make(files::read(shipped.root + "/sample.tpl"))->get<UIPageSample_Main>();
    ASSERT_TRUE(page && page->_greetingLabel && page->_btnPresent) << files::read(shipped.root + "/sample.tpl");
    EXPECT_EQ(page->_btnPresent->name(), "_btnPresent");
    for (auto name : {"btNo", "btOk"}) {
        auto button = page->object()->find(name);
        ASSERT_TRUE(button && button->get<UIButton>()) << name;
        // The page text gives the buttons no wording, so a label that isn't empty shows that the
        // template filled one in.
        EXPECT_NE(button->below<UILabel>()->text(), "");
    }
    screen.shot();
    screen.keep("sample");
}
