#include "screen.hpp"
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

} // namespace

TEST(Pages, LookAsDesigned) {
    struct {
        const char* page;
        double most;
    } cases[] = {{"home", 1.5}, {"battle", 2.5}};
    for (auto& [page, most] : cases) {
        Image design = Image::read(SOURCE_DIR "/tests/engine/pages/" + std::string(page) + ".png");
        double d = difference(TestScreen().load(page).shot(page), design);
        printf("%s %.2f\n", page, d);
        EXPECT_LT(d, most) << page;
        TestScreen large(1440, 2560);
        large.load(page), large.shot(page + std::string("-large"));
    }
}

TEST(Pages, List) {
    TestScreen screen;
    screen.load("list").shot();
    screen.shot("list", 0.4);
}
