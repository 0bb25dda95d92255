/*
 * Looks at the content as it is built: puppets dressed in the shipped looks stand in a grid of
 * eight by five, and a picture of them is kept. put() makes a cell and asks for its look, which
 * arrives later; look() comes last, as it waits for the looks, takes the picture and counts the
 * cells that differ. By that count the tests tell whether units, motions and moments of a motion
 * can be told apart.
 */
#include "engine/io/files.hpp"
#include "engine/io/folders.hpp"
#include "engine/ui/label.hpp"
#include "resources/minis/image_changer.hpp"
#include "resources/minis/mini_character_controller.hpp"
#include "resources/minis/sprite_figure.hpp"
#include "support/logged.hpp"
#include "support/screen.hpp"
#include <fmt/core.h>
#include <fmt/format.h>
#include <gtest/gtest.h>
#include <nlohmann/json.hpp>
#include <set>

// The mini characters as they ship. build/shots/minis-*.png shows them, for people.

namespace {

const std::string content = BUILD_DIR "/content";

/// Figures in rows, each as large as on a page.
struct ShippedMinis : testing::Test {
    static constexpr int across = 8, rows = 5, width = 270, height = 284;
    // Five rows of 284 are 1420 pixels for the 1136 units of a page, so one pixel is 0.8 units.
    static constexpr float pixel = 1136.f / (rows * height); ///< in page units

    TestScreen screen{across * width, rows* height};
    Logged log;
    Object* page = nullptr;

    ShippedMinis() {
        engine::folders().content = content;
        page = screen.make(
            "Page\n  + UIPanel\n  back\n    + UISprite atlas=CommonUIAtlas sprite=white color=#6a4a8c size=2000,1136");
    }

    // A cell is scaled by pixel, so one unit inside it is one pixel of the picture. Places run
    // from left to right, then down; from 40 on they lie below the screen, and look() doesn't
    // count them. The 2. in rows / 2. keeps the half of the odd five.
    SpriteFigure* put(int place, const std::string& unit, const std::string& caption) {
        Object* cell =
            engine::Template(
                fmt::format("cell pos={},{},0 scale={},{},1\n  name pos=0,-14,0\n    + UILabel text={} fontSize=17",
                            ((place % across + 0.53) - across / 2) * width * pixel,
                            (rows / 2. - (place / across + 0.89)) * height * pixel, pixel, pixel, caption),
                "cell")
                .make(*page);
        Object* made =
            engine::Template(engine::files::read(content + "/resources/templates/puppet.tpl"), "puppet").make(*cell);
        made->setScale({0.5f, 0.5f, 0.5f});
        auto figure = SpriteFigure::Find(*made);
        const std::string path = content + "/resources/minis/I" + unit;
        made->add<ImageChanger>()->ReplaceImage(figure, engine::assets::textureFrom(path + "_tex.png"),
                                                engine::files::read(path + "_uv.json"));
        return figure;
    }

    /// Waits for all looks, and keeps the picture. Gives how many cells show something that no other does.
    std::size_t look(const std::string& name) {
        for (auto changer : page->all<ImageChanger>()) {
            for (int i = 0; i < 200 && !changer->IsComplete(); ++i) screen.world.step(0);
            EXPECT_TRUE(changer->IsComplete());
        }
        auto& shot = screen.shot();
        screen.keep("minis-" + name);
        EXPECT_EQ(log.lines, std::vector<std::string>());
        const int count = std::min<int>(page->all<SpriteFigure>().size(), across * rows);
        // The sum of green against the bare corner stands for a cell: 0 means that nothing shows,
        // and cells with equal sums count as one.
        std::set<long> seen;
        for (int place = 0; place < count; ++place) {
            long sum = 0;
            for (int y = 0; y < height - 36; ++y) // without its caption
                for (int x = 0; x < width; ++x)
                    sum += shot.at(place % across * width + x, place / across * height + y)[1] - shot.at(0, 0)[1];
            if (sum) seen.insert(sum);
        }
        return seen.size();
    }
};

struct ShippedMini : ShippedMinis, testing::WithParamInterface<const char*> {};

// The share runs from the first frame to the last and is cut to a whole frame: 0.62 of the way
// from 0 to 3 is frame 1.
void hold(SpriteFigure& figure, int motion, float share) {
    auto& played = figure.motions().at(motion);
    figure.play(motion, 0, int((played.last - played.first) * share), 0);
}

} // namespace

TEST_F(ShippedMinis, EveryUnitShowsAsItself) {
    const auto world = nlohmann::json::parse(engine::files::read(content + "/server/world.json"));
    int place = 0;
    for (auto& unit : world["units"]) put(place++, unit["FILE_PATH"], unit["FILE_PATH"]);
    EXPECT_EQ(look("cast"), std::min(place, across * rows));
}

TEST_P(ShippedMini, HasEveryMotion) {
    using Controller = MiniCharacterController;
    // This holds while the values run from 0 without a gap up to this last one. More than 40
    // wouldn't fit the grid.
    constexpr int count = int(Controller::MOTION_TYPE::PRESENT_UNIVERSAL_AFTER) + 1;
    const std::string unit = GetParam();
    for (int motion = 0; motion < count; ++motion) {
        auto figure = put(motion, unit, "-");
        auto controller = figure->object()->add<Controller>();
        controller->onStart();
        controller->ChangeMotion(Controller::MOTION_TYPE(motion), Controller::TIMES_PLAY::LOOP);
        ASSERT_GE(figure->playing(), 0) << motion;
        figure->object()->parent()->below<engine::UILabel>()->setText(figure->motions()[figure->playing()].name);
        // Motions 16, 19, 22 and so on are held early, the others later; the check below needs a
        // different picture from each.
        hold(*figure, figure->playing(), motion > 13 && motion % 3 == 1 ? 0.32f : 0.62f);
    }
    EXPECT_EQ(look("motions-" + unit), count);
}
INSTANTIATE_TEST_SUITE_P(JointedAndWhole, ShippedMini, testing::Values("kagura", "tanuki"),
                         [](auto& info) { return info.param; });

TEST_F(ShippedMinis, TheyReallyMove) {
    const std::pair<const char*, const char*> strips[rows] = {{"fumi", "idl_myp"},
                                                              {"tsubame", "win"},
                                                              {"kagura", "present_premium_2"},
                                                              {"oribe", "dwn"},
                                                              {"tiger", "present_normal_after"}};
    for (int place = 0; place < across * rows; ++place) {
        auto [unit, motion] = strips[place / across];
        auto figure = put(place, unit, motion);
        // Column 0 asks for the pose at 1/16 of the motion and column 7 for that at 15/16, so a
        // strip spans nearly all of it.
        hold(*figure, figure->indexOf(motion), (place % across + 0.5f) / across);
    }
    EXPECT_GE(look("strips"), across * rows - 2);
}
