/*
 * Checks waiting, frame timing, JSON reading, random generators, file fetching, image combining
 * and screenshots. What depends on time is driven by stepping an engine world by hand and looking
 * at the results afterwards. The file tests share a fixture that sets up a world with two scenes,
 * ships files, fetches them into one path and keeps the outcome in two fields.
 */
#include "core/util/tq_utility.hpp"
#include "core/system_error_manager.hpp"
#include "engine/draw/color.hpp"
#include "engine/draw/texture.hpp"
#include "engine/scenes.hpp"
#include "support/logged.hpp"
#include "support/shipped.hpp"
#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::Pair;

TEST(TQUtility, AConditionThatHoldsActsAtOnceAndOnlyOnce) {
    engine::World world;
    int now = 0, later = 0, frames = 0;
    TQUtility::waitConditionsComplete(&world.root(), [] { return true; }, [&] { ++now; });
    EXPECT_EQ(now, 1);
    TQUtility::waitConditionsComplete(&world.root(), [&] { return frames >= 3; }, [&] { ++later; });
    while (frames < 6) {
        ++frames;
        world.step(0.1);
        // later is compared with the condition as 0 or 1, so a second call in frames 4 to 6 would
        // fail here.
        EXPECT_EQ(later, frames >= 3) << frames;
    }
}

TEST(TQUtility, FrameTimesComeFromTheNextFrameOn) {
    engine::World world;
    std::vector<float> heard;
    Handle<Object> owner = world.root().create("owner");
    owner->run([&]() -> Routine {
        // Puts the subscription inside the step of 0.5, whose time must then not be heard;
        // listening starts with 0.25.
        co_await nextFrame(); // within a frame
        TQUtility::deltaTimeUpdate().subscribe(owner.get(), [&](float t) { heard.push_back(t); });
    });
    for (double t : {0.5, 0.25, 0.125}) world.step(t);
    owner->destroy();
    world.step(1);
    EXPECT_THAT(heard, ElementsAre(0.25f, 0.125f));
}

TEST(TQUtility, OnlyTextsAreTakenFromJson) {
    // Members keep the order of the text, z before a, and an empty text counts; numbers, null and
    // nested objects are dropped.
    EXPECT_THAT(TQUtility::ParseJSONtoDictionary(R"({"z": "", "a": "x", "b": 1, "c": {"d": "y"}, "e": null})"),
                ElementsAre(Pair("z", ""), Pair("a", "x")));
    for (auto text : {"[]", "", "{\"a\": \"x\"", "7"})
        EXPECT_THROW(TQUtility::ParseJSONtoDictionary(text), std::invalid_argument) << text;
}

TEST(TQUtility, GeneratorsOfOneThreadFollowOneAnother) {
    auto a = TQUtility::GetThreadSafeRandom(), b = TQUtility::GetThreadSafeRandom();
    EXPECT_NE(a.Next(), b.Next());
}

namespace {

/// A client that fetches into `path`, with scenes to leave for.
struct Fetching {
    // Members are built in this order: path needs shipped.root, and scenes needs the world.
    Shipped shipped;
    Logged log;
    engine::World world;
    engine::Scenes scenes{world};
    std::string path = shipped.root + "/cache/below/copy", error;
    bool told = false;

    Fetching() {
        for (auto name : {"boot", "maintenance"}) scenes.offer(name, [](Object&) {});
        scenes.load("boot");
        world.step(0.1);
    }
    void fetch(const std::string& name) {
        told = false, error.clear();
        TQUtility::copyByteDataFromStreamingAssets(name, path)
            .subscribe(
                &world.root(), [&] { told = true; },
                [&](auto& e) {
                    try {
                        std::rethrow_exception(e);
                    } catch (const std::exception& x) {
                        error = x.what();
                    }
                });
        // Steps until one of the two outcomes arrives, at most 200 times. The sleep lets real time
        // pass as well, about 0.2 s in all, since a step only moves the world's own time.
        for (int i = 0; i < 200 && !told && error.empty(); ++i) world.step(0.01), usleep(1000);
    }
    void ship(const std::string& name, std::string_view bytes) {
        engine::files::write(shipped.root + "/content/streaming/" + name, bytes);
    }
};

} // namespace

TEST(TQUtility, AFetchedFileReplacesTheOldOneOnlyAsAWhole) {
    Fetching f;
    f.ship("first", "one"), f.ship("empty", "");
    f.fetch("first");
    EXPECT_TRUE(f.told);
    EXPECT_EQ(engine::files::read(f.path), "one");
    f.fetch("empty");
    EXPECT_EQ(f.error, "0バイトのデータです");
    f.fetch("missing");
    EXPECT_NE(f.error, "");
    // Still the first file's content: neither the empty nor the missing one touched it.
    EXPECT_EQ(engine::files::read(f.path), "one");
    EXPECT_EQ(f.scenes.active(), "boot") << "no answer is no reason to leave";
}

TEST(TQUtility, ShippedFilesAreFoundInAnyFolder) {
    Fetching f;
    // A blank, %, # and ? would break a URL if the path were put into it unescaped. ship() still
    // writes below the old folder, so the file is written by hand here.
    engine::folders().content += "/a b% 遊#?";
    engine::files::makeFolder(engine::folders().content + "/streaming");
    engine::files::write(engine::folders().content + "/streaming/file", "here");
    f.fetch("file");
    EXPECT_EQ(f.error, "");
    EXPECT_EQ(engine::files::read(f.path), "here");
}

TEST(TQUtility, AFileThatCantBeWrittenBringsUpTheMaintenanceScreen) {
    Fetching f;
    f.ship("file", "bytes");
    // Common file systems allow 255 bytes in a name, so 300 make the write fail.
    f.path = f.shipped.root + "/cache/" + std::string(300, 'x');
    f.fetch("file");
    EXPECT_NE(f.error, "");
    EXPECT_EQ(f.scenes.active(), "maintenance");
    EXPECT_EQ(SystemErrorManager::Title, "エラー");
    EXPECT_THAT(SystemErrorManager::Message, testing::StartsWith("ファイルパスが不正です。\n\nお手数ですが"));

    // A marker: a second failure must leave the text of the screen already shown.
    SystemErrorManager::Message = "of another fault";
    f.fetch("file");
    EXPECT_EQ(SystemErrorManager::Message, "of another fault") << "the screen is there already";
}

TEST(TQUtility, TexturesAreCombined) {
    auto filled = [](int width, int height, std::array<std::uint8_t, 4> rgba) {
        engine::Image image(width, height);
        for (std::size_t i = 0; i < image.pixels.size(); ++i) image.pixels[i] = rgba[i % 4];
        return std::make_shared<engine::Texture>(image);
    };
    auto pixel = [](const engine::Image& image, int x, int y) {
        return std::vector<int>(image.at(x, y), image.at(x, y) + 4);
    };
    auto red = filled(4, 2, {255, 0, 0, 255}), shade = filled(2, 4, {0, 0, 255, 51});

    auto sum = [](engine::Color a, engine::Color b) { return engine::Color{a.r + b.r, a.g + b.g, a.b + b.b, 1}; };
    // The result is 4 by 4 and row 3 is its bottom. Red fills rows 2 and 3, shade columns 0 and 1,
    // so (0, 3) gets both, (0, 0) shade alone and (3, 0) neither, which stays transparent.
    const engine::Image joined = TQUtility::combineTextureFromPixelOverride(sum, {red, shade})->read();
    EXPECT_THAT(pixel(joined, 0, 3), ElementsAre(255, 0, 255, 255)) << "they share their lower left";
    EXPECT_THAT(pixel(joined, 0, 0), ElementsAre(0, 0, 255, 255));
    EXPECT_THAT(pixel(joined, 3, 0), ElementsAre(0, 0, 0, 0));

    const engine::Image drawn = TQUtility::combineTextureFromRenderTexture({red, shade})->read();
    EXPECT_EQ(drawn.width * 10 + drawn.height, 44);
    // Centred, red fills rows 1 and 2, shade columns 1 and 2. Shade's alpha is 51 / 255 = 0.2, so
    // red keeps 255 * 0.8 = 204 and blue gets 255 * 0.2 = 51.
    EXPECT_THAT(pixel(drawn, 2, 1), ElementsAre(204, 0, 51, 255)) << "both lie in the middle";
    EXPECT_THAT(pixel(drawn, 3, 1), ElementsAre(255, 0, 0, 255));
    EXPECT_THAT(pixel(drawn, 2, 0), ElementsAre(0, 0, 255, 51)) << "and neither is stretched";
    EXPECT_THROW(TQUtility::combineTextureFromRenderTexture({}), std::invalid_argument);
}

TEST(TQUtility, AScreenshotIsTakenAtTheFramesEnd) {
    engine::World world;
    int drawn = 0;
    std::shared_ptr<engine::Texture> shot;
    // The width counts the drawings so far: 1 means that the shot came after this frame's drawing,
    // though it was asked for before the counter subscribed.
    TQUtility::readScreen = [&] { return engine::Image(drawn, 2); };
    TQUtility::CaptureScreenshot().subscribe(&world.root(), [&](auto& taken) { shot = taken; });
    world.drawing.subscribe(&world.root(), [&] { ++drawn; });
    EXPECT_FALSE(shot);
    world.step(0.1);
    // The hook outlives the test, while its lambda refers to a local variable.
    TQUtility::readScreen = {};
    ASSERT_TRUE(shot);
    EXPECT_EQ(shot->width(), 1);
    EXPECT_EQ(*shot->read().at(0, 1), 255);
    EXPECT_EQ(*shot->read().at(0, 0), 0);
}
