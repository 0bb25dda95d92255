#include "resources/loading/tq_asset_bundle_loader.hpp"
#include "core/cipher/digest.hpp"
#include "engine/io/clock.hpp"
#include "resources/loading/text_asset.hpp"
#include "resources/loading/tq_data_parser_bundle_info.hpp"
#include "support/logged.hpp"
#include "support/loopback.hpp"
#include "support/started.hpp"
#include <gtest/gtest.h>

using Loader = TQAssetBundleLoader;
using Mode = Loader::BundleLoadMode;

namespace {

/// Packages with a text each, on a server that can stall.
struct Packages : testing::Test {
    Packages() {
        Loader::Instance().allForceUnload();
        client.world.step(1);
        web.server.new_task_queue = [] { return new httplib::ThreadPool(16); };
        web.server.Get("/(.*)", [this](const httplib::Request& request, httplib::Response& to) {
            ++fetched;
            ++running;
            most = std::max<int>(most, running);
            web.stall();
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
            --running;
            auto found = files.find(request.matches[1]);
            found == files.end() ? void(to.status = 404) : to.set_content(found->second, "application/octet-stream");
        });
        web.start();
    }
    ~Packages() override {
        Loader::Instance().allForceUnload();
        client.world.step(1);
    }

    /// Publishes a package with one text. Returns its hash.
    std::string publish(const std::string& name, const std::string& text, const std::string& entry = "Words.txt") {
        const std::string path = client.root + "/package";
        engine::files::remove(path);
        {
            engine::Database db(path, {}, true);
            db.run("PRAGMA synchronous = OFF");
            db.run("CREATE TABLE sqlar(name TEXT PRIMARY KEY, mode INT, mtime INT, sz INT, data BLOB)");
            db.run("INSERT INTO sqlar VALUES (?, 33188, 0, ?, ?)", {entry, std::to_string(text.size()), text});
        }
        files[name] = engine::files::read(path);
        return digest::sha256(files[name]);
    }

    /// A load under way: what came of it.
    struct Load {
        std::string text;
        int error = 0;
        bool ended() const { return !text.empty() || error; }
    };
    std::shared_ptr<Load> load(const std::string& name, const std::string& hash, Mode mode = Mode::CacheOrDownload,
                               Scope* owner = nullptr) {
        auto load = std::make_shared<Load>();
        Loader::Instance().countUpRequest(name);
        Loader::Instance()
            .loadBundle(web.at("/" + name), name, mode, hash)
            .subscribe(
                owner ? owner : &all,
                [load](auto& bundle) {
                    auto words = bundle->LoadAsset("Words").template as<TextAsset>();
                    load->text = words ? words->text : "nothing";
                },
                [load](const engine::Error& e) {
                    try {
                        std::rethrow_exception(e);
                    } catch (const TQSystemException& x) {
                        load->error = x.ErrorCode;
                    }
                });
        return load;
    }
    /// Game time runs so many times faster than the server's.
    template <class Test> bool within(double seconds, Test test, double speed = 1) {
        const double begin = engine::realTime();
        for (double now = begin; !test() && now < begin + seconds;) {
            usleep(500);
            const double next = engine::realTime();
            client.world.step((next - now) * speed);
            now = next;
        }
        return test();
    }
    Load wait(std::shared_ptr<Load> load) {
        EXPECT_TRUE(within(5, [&] { return load->ended(); }));
        return *load;
    }

    Started client;
    Logged log;
    std::map<std::string, std::string> files;
    std::atomic<int> fetched = 0, running = 0, most = 0;
    Loopback web;
    Scope all{client.system};
};

} // namespace

TEST_F(Packages, AreFetchedOnceForAllWhoAsk) {
    const std::string hash = publish("one", "紙");
    auto first = load("one", hash), second = load("one", hash);
    EXPECT_EQ(wait(first).text, "紙");
    EXPECT_EQ(wait(second).text, "紙");
    EXPECT_EQ(fetched, 1);
    EXPECT_TRUE(Loader::Instance().isStored("one", hash));

    auto& loader = Loader::Instance();
    loader.countDownRequest("one"), loader.countDownRequest("one");
    loader.countUpRequest("one"); // the next page wants it too
    client.world.step(0.1);
    EXPECT_TRUE(loader.isHoldBundle("one"));
    loader.countDownRequest("one");
    client.world.step(0.1);
    EXPECT_FALSE(loader.isHoldBundle("one"));
    EXPECT_EQ(loader.requestCount("one"), 0);

    EXPECT_EQ(wait(load("one", hash)).text, "紙") << "from the device this time";
    EXPECT_EQ(fetched, 1);

    const std::string fresh = publish("fresh", "新");
    EXPECT_EQ(wait(load("fresh", fresh, Mode::DownloadOnly)).text, "新");
    EXPECT_TRUE(loader.isStored("fresh", fresh)) << "the next start needn't ask for it";
}

TEST_F(Packages, FiveDownloadsRunAtOnce) {
    std::vector<std::shared_ptr<Load>> loads;
    web.stalls = true;
    for (int i = 0; i < 8; ++i) {
        const std::string name = "many" + std::to_string(i);
        loads.push_back(load(name, publish(name, name)));
    }
    within(1, [&] { return running == 5; });
    int count;
    EXPECT_EQ(Loader::Instance().getProgressSum(count), 0);
    EXPECT_EQ(count, 5);
    web.stalls = false;
    for (int i = 0; i < 8; ++i) EXPECT_EQ(wait(loads[i]).text, "many" + std::to_string(i));
    EXPECT_EQ(most, 5);
    EXPECT_EQ(Loader::Instance().getProgressPercent(), 0);
}

TEST_F(Packages, WhatIsBrokenEndsWithItsNumberAndALaterTryWorks) {
    auto first = load("late", "", Mode::TempOrDownload), second = load("late", "", Mode::TempOrDownload);
    EXPECT_EQ(wait(first).error, 12002) << "the server has none";
    EXPECT_EQ(wait(second).error, 12001) << "nor for who waited with it";
    const std::string hash = publish("late", "来た");
    files["late"][files["late"].size() / 2] ^= 1;
    EXPECT_EQ(wait(load("late", hash)).error, 12002) << "changed on its way";
    publish("late", "来た");
    EXPECT_EQ(wait(load("late", hash)).text, "来た");
    EXPECT_EQ(wait(load("../late", hash)).error, 12002);

    for (auto mode : {Mode::TempOrDownload, Mode::CacheOrDownload})
        for (auto damage : {"", "no package"}) {
            Loader::Instance().allForceUnload();
            client.world.step(0.1);
            const std::string path = client.root + "/cache/packages/late/" + hash;
            engine::files::makeFolder(engine::files::folderOf(path));
            engine::files::write(path, damage);
            EXPECT_EQ(wait(load("late", hash, mode)).error, 12002) << damage;
            EXPECT_EQ(wait(load("late", hash, mode)).text, "来た") << damage;
        }
}

TEST_F(Packages, OneWithADamagedFileInsideIsFetchedAgainAtTheNextStart) {
    const std::string hash = publish("worn", "紙");
    EXPECT_EQ(wait(load("worn", hash)).text, "紙");
    engine::Database(client.root + "/cache/packages/worn/" + hash).run("UPDATE sqlar SET sz = sz + 1");
    EXPECT_FALSE(Loader::Instance().getHoldBundle("worn")->LoadAsset("Words"));
    EXPECT_TRUE(Loader::Instance().isStored("worn", hash)) << "the rest of it still serves";
    Loader::Instance().forceUnload("worn");
    client.world.step(0.1);
    Loader::Instance().holdStored("worn", hash); // for the next page
    Loader::expire(12'960'000);                  // as each start does, also one within the same process
    client.world.step(0.1);
    EXPECT_EQ(wait(load("worn", hash)).text, "紙");
}

TEST_F(Packages, WhatOneNeedsIsFetchedBeforeIt) {
    const std::string folder = "signed/" + TQResourceManager::TargetPlatform(), paper = publish("paper", "紙"),
                      lantern = publish("lantern", "灯");
    TQResourceBuildSettings::Instance()->SubBundleHeaderName = "manifest";
    publish(folder + "manifest",
            R"({"paper": {"hash": ")" + paper + R"(", "needs": []}, "lantern": {"hash": ")" + lantern +
                R"(", "needs": ["paper"]}})",
            "AssetBundleManifest.json");
    for (std::string name : {"paper", "lantern"}) {
        files[folder + "/" + name] = files[name], files[folder + name] = files[name];
        engine::Database db(client.root + "/content/streaming/main_resource_info");
        TQDBQueryExtensions::Insert(db, "BUNDLE_INFO_MST", TQDataParser_BundleInfo::Instance().Columns(),
                                    {name, name, "2", "", "0", "1"}, false);
    }
    client.row({"RES_ID_LANTERN", "Words", "", "lantern", "0", "", "0"});
    client.open();
    TQGameSettings::Instance()->assetBundleMainProjectURL[ENVIRONMENT_KIND::LOCAL] = web.at("/");
    std::string text;
    client.system->run([&]() -> Routine {
        co_await TQResourceManager::Instance()->LoadSettingManifestAsObservable("", "signed");
        text = (*co_await TQResourceManager::LoadResourceAsObservable<TextAsset>("RES_ID_LANTERN", true))->text;
    });
    EXPECT_TRUE(within(5, [&] { return !text.empty(); }));
    EXPECT_EQ(text, "灯");
    EXPECT_TRUE(Loader::Instance().isStored("paper", paper));
}

TEST_F(Packages, ASilentServerIsAskedAgain) {
    web.stalls = true;
    auto slow = load("slow", publish("slow", "遅い"));
    EXPECT_TRUE(within(2, [&] { return fetched == 2; }, 50)) << "5 seconds of silence and 5 of pause";
    web.stalls = false;
    EXPECT_EQ(wait(slow).text, "遅い");
}

TEST_F(Packages, AServerThatStaysSilentIsGivenUp) {
    web.stalls = true;
    auto never = load("never", publish("never", "無"));
    within(5, [&] { return never->ended(); }, 50);
    EXPECT_EQ(never->error, Loader::BundleLoadException::GET_BUNDLE);
}

TEST_F(Packages, ANewVersionTakesThePlaceOfTheOneThatIsHeld) {
    const std::string old = publish("units", "古");
    EXPECT_EQ(wait(load("units", old)).text, "古");
    EXPECT_EQ(wait(load("units", publish("units", "新"))).text, "新");
    EXPECT_FALSE(Loader::Instance().isStored("units", old)) << "else the device fills up";
}

TEST_F(Packages, WhoWaitsGoesOnWhenTheFirstGivesUp) {
    web.stalls = true;
    Scope page(client.system);
    auto leads = load("shared", publish("shared", "共"), Mode::CacheOrDownload, &page), waits = load("shared", "");
    within(1, [&] { return running == 1; });
    page.end();
    web.stalls = false;
    EXPECT_EQ(wait(waits).text, "共");
    EXPECT_FALSE(leads->ended());
}
