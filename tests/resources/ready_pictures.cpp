#include "engine/draw/ready_picture.hpp"
#include "engine/draw/texture.hpp"
#include "support/logged.hpp"
#include "support/screen.hpp"
#include "support/shipped.hpp"
#include <gtest/gtest.h>

using namespace engine;

TEST(ReadyPictures, LookLikeTheirPicturesAndAreDoneWithoutWhenBroken) {
    Shipped place;
    TestScreen screen;
    Logged log;
    Texture::halves = true;
    auto seen = [&](const std::string& name, const char* half) {
        const std::string built = BUILD_DIR "/content/resources/textures/",
                          to = place.root + "/ready/" + name + ".half";
        files::write(place.root + "/" + name + ".png", files::read(built + "logo.png"));
        files::makeFolder(place.root + "/ready");
        if (half) files::write(to, *half ? half : files::read(built + "ready/logo.half"));
        auto picture = assets::textureFrom(place.root + "/" + name + ".png");
        auto* page = screen.make("page\n  + UIPanel\n  + UITexture size=680,370 texture=" + name);
        const Image shot = screen.shot();
        page->destroy();
        return shot.pixels;
    };
    const auto halvedHere = seen("none", nullptr), halvedBefore = seen("built", "");
    EXPECT_TRUE(ReadyPicture::of(place.root + "/built.png", true));
    int most = 0;
    for (std::size_t i = 0; i < halvedHere.size(); ++i)
        most = std::max(most, std::abs(halvedHere[i] - halvedBefore[i]));
    EXPECT_LE(most, 2);
    EXPECT_TRUE(log.lines.empty());

    EXPECT_TRUE(seen("broken", "1360 740 0\nnothing") == halvedHere);
    EXPECT_EQ(log.count("broken.half"), 1);
    Texture::halves = false;
}
