#include "engine/io/random.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/panel.hpp"
#include "support/screen.hpp"
#include <cmath>
#include <gtest/gtest.h>

using namespace engine;

namespace {

/// The mean difference of two pictures' colours, of 255.
double difference(const Image& a, const Image& b) {
    if (a.width != b.width || a.height != b.height) return 255;
    double sum = 0;
    for (std::size_t i = 0; i < a.pixels.size(); ++i)
        if (i % 4 < 3) sum += std::abs(a.pixels[i] - b.pixels[i]);
    return sum / (a.pixels.size() / 4 * 3);
}

/// The mean colours of 40 by 71 boxes.
Image coarse(const Image& fine) {
    Image boxes(40, 71);
    for (int y = 0; y < boxes.height; ++y)
        for (int x = 0; x < boxes.width; ++x)
            for (int channel = 0; channel < 3; ++channel) {
                int sum = 0, count = 0;
                for (int v = y * fine.height / 71; v < (y + 1) * fine.height / 71; ++v)
                    for (int u = x * fine.width / 40; u < (x + 1) * fine.width / 40; ++u)
                        sum += fine.at(u, v)[channel], ++count;
                boxes.at(x, y)[channel] = sum / count;
            }
    return boxes;
}

} // namespace

TEST(Pages, LookAsDesigned) {
    struct {
        std::string page;
        double most;
    } cases[] = {{"home", 1.5}, {"battle", 2.5}};
    for (auto& [page, most] : cases) {
        TestScreen screen;
        screen.load(page).shot();
        screen.keep(page);
        EXPECT_LT(difference(screen.picture, Image::read(SOURCE_DIR "/tests/engine/pages/" + page + ".png")), most)
            << page;
    }
}

TEST(Pages, LookTheSameOnALargeScreen) {
    for (std::string page : {"home", "battle", "list"}) {
        auto picture = [&](int width, int height) {
            TestScreen screen(width, height);
            seedRandom(1);
            screen.load(page).shot(0.3);
            if (width > 640) screen.keep(page + "-large");
            return screen.picture;
        };
        EXPECT_LT(difference(coarse(picture(640, 1136)), coarse(picture(1440, 2560))), 2) << page;
    }
}

TEST(Pages, AScrolledListIsMovedNotPainted) {
    TestScreen screen;
    screen.load("list").shot(0.3);
    screen.keep("list");
    auto panel = screen.world.root().find("Rows")->get<UIPanel>();
    unsigned face = screen.at(-204, 44); // in the third row
    int painted = screen.canvas.painted;
    panel->object()->setPosition({0, 250, 0}), panel->setClip(panel->clipSize(), {0, -200});
    screen.shot(2);
    EXPECT_EQ(screen.at(-204, 94), face);
    EXPECT_EQ(screen.canvas.painted, painted + 2) << "only the sparks fly, and the movie moves";
}
