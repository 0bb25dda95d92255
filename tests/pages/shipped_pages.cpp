#include "engine/io/files.hpp"
#include "engine/io/folders.hpp"
#include "engine/play/animator.hpp"
#include "engine/ui/label.hpp"
#include "resources/loading/looks.hpp"
#include "support/contact_sheet.hpp"
#include "support/screen.hpp"
#include <algorithm>
#include <gtest/gtest.h>

using namespace engine;

// Every page that ships can be made and seen. build/shots/pages-N.png shows them side by side, for people.

namespace {

const std::string folder = BUILD_DIR "/content/resources/templates/";

/// Writes what code will write into the labels that wait for it.
void write(Object& page) {
    for (auto label : page.all<UILabel>()) {
        const std::string& name = label->name();
        if (!label->text().empty()) continue;
        label->setText(name.find("itle") != name.npos   ? "おしらせ"
                       : name.starts_with("_message")   ? "灯りが届きました。\n受けとりますか？"
                       : name.find("Name") != name.npos ? "灯守りのユイ"
                       : name.find("ID") != name.npos   ? "10024871"
                                                        : "3/10");
    }
}

} // namespace

TEST(ShippedPages, CanAllBeShown) {
    folders().content = BUILD_DIR "/content";
    TestScreen screen(ContactSheet::width, ContactSheet::height);
    prepareLooks();
    ContactSheet sheet("pages");
    for (auto& name : files::list(folder)) {
        if (name.starts_with("UIScreen") && name != "UIScreenMaintenance.tpl") continue;
        if (name == "UIMaskBoards.tpl") continue;                                        // they lie beside the page
        if (name.starts_with("UIPageTutorial_") && name.ends_with("Talk.tpl")) continue; // clear until they talk
        if (name == "UIPageGacha_Result.tpl") continue;                                  // it begins all white
        const std::string text = files::read(folder + name);
        Object* below = nullptr;
        if (!name.starts_with("UI") || text.find("+ UITexture texture=") == text.npos) // it lies over another page
            below = screen.make(files::read(folder + "UIPageTitle_Main.tpl"));
        Object* host = screen.make("Host\n  + UIPanel depth=1\n");
        Object* page = nullptr;
        ASSERT_NO_THROW(page = Template(text, name).make(*host)) << name;
        write(*page);
        if (auto animator = page->get<Animator>()) animator->set("bShow", 1);
        screen.shot(0.1);
        const Image& seen = screen.shot(0.3);
        EXPECT_FALSE(std::all_of(seen.pixels.begin(), seen.pixels.end(), [&](auto p) { return p == 0 || p == 255; }))
            << name << " shows nothing";
        if (name.starts_with("UI")) sheet.add(seen);
        host->destroy();
        if (below) below->destroy();
    }
}
