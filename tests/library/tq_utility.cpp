#include "core/util/tq_utility.hpp"
#include "engine/scenes.hpp"
#include "library/shipped.hpp"
#include "logged.hpp"
#include "net/system_error_manager.hpp"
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
        EXPECT_EQ(later, frames >= 3) << frames;
    }
}

TEST(TQUtility, FrameTimesComeFromTheNextFrameOn) {
    engine::World world;
    std::vector<float> heard;
    Handle<Object> owner = world.root().create("owner");
    owner->run([&]() -> Routine {
        co_await nextFrame(); // within a frame
        TQUtility::deltaTimeUpdate().subscribe(owner.get(), [&](float t) { heard.push_back(t); });
    });
    for (double t : {0.5, 0.25, 0.125}) world.step(t);
    owner->destroy();
    world.step(1);
    EXPECT_THAT(heard, ElementsAre(0.25f, 0.125f));
}

TEST(TQUtility, OnlyTextsAreTakenFromJson) {
    EXPECT_THAT(TQUtility::ParseJSONtoDictionary(R"({"a": "x", "b": 1, "c": {"d": "y"}, "e": null})"),
                ElementsAre(Pair("a", "x")));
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
    EXPECT_EQ(engine::files::read(f.path), "one");
    EXPECT_EQ(f.scenes.active(), "boot") << "no answer is no reason to leave";
}

TEST(TQUtility, AFileThatCantBeWrittenBringsUpTheMaintenanceScreen) {
    Fetching f;
    f.ship("file", "bytes");
    f.path = f.shipped.root + "/cache/" + std::string(300, 'x');
    f.fetch("file");
    EXPECT_NE(f.error, "");
    EXPECT_EQ(f.scenes.active(), "maintenance");
    EXPECT_EQ(SystemErrorManager::Title, "エラー");
    EXPECT_THAT(SystemErrorManager::Message, testing::StartsWith("ファイルパスが不正です。\n\nお手数ですが"));

    SystemErrorManager::Message = "of another fault";
    f.fetch("file");
    EXPECT_EQ(SystemErrorManager::Message, "of another fault") << "the screen is there already";
}
