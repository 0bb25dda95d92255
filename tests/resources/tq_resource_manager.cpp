#include "resources/loading/tq_resource_manager.hpp"
#include "net/database/tq_db_settings.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "resources/loading/text_asset.hpp"
#include "resources/loading/tq_asset_bundle_loader.hpp"
#include "resources/loading/tq_data_parser_builder.hpp"
#include "support/logged.hpp"
#include "support/loopback.hpp"
#include "support/started.hpp"
#include <filesystem>
#include <gtest/gtest.h>
#include <set>

namespace {

constexpr auto atlas = "texture Icons.png 1\ngem 0 0 2 2\nheart 2 0 2 2";

/// Some pictures: an atlas with two of them, and one that stands alone.
struct Pictures : testing::Test {
    Pictures() {
        engine::Image four(4, 2);
        client.ship("Back.png", "");
        client.ship("Icons.atlas", atlas);
        for (auto name : {"/Back.png", "/Icons.png"}) four.write(client.root + "/content/resources" + name);
        client.row({"RES_ID_GEM", "gem", "", "", "0", "ICONS", "1"});
        client.row({"RES_ID_ENGINE_SPRITE_GEM", "gem", "", "", "0", "ICONS", "2"});
        client.row({"RES_ID_ENGINE_SPRITE_LOST", "lost", "", "", "0", "ICONS", "2"});
        client.row({"RES_ID_NO_ATLAS", "gem", "", "", "0", "BACK", "1"});
        client.row({"RES_ID_LOST_ATLAS", "gem", "", "", "0", "LOST", "1"});
        client.row({"RES_ID_ODD", "gem", "", "", "0", "ICONS", "0"});
        client.open();
        sprite = client.world.root().create("sprite")->add<engine::UISprite>();
        texture = client.world.root().create("texture")->add<engine::UITexture>();
    }
    /// The number of the error that a load ends with, or 0.
    template <class T> int result(const Observable<T>& load) {
        std::optional<int> result;
        load.subscribe(
            client.system, [&] { result = 0; },
            [&](const engine::Error& e) {
                try {
                    std::rethrow_exception(e);
                } catch (const TQSystemException& x) {
                    result = x.ErrorCode;
                }
            });
        client.stepUntil([&] { return result.has_value(); });
        return result.value_or(-1);
    }

    Started client;
    Logged log;
    engine::UISprite* sprite;
    engine::UITexture* texture;
};

} // namespace

TEST_F(Pictures, ComeToTheirWidgets) {
    sprite->setEnabled(false);
    TQResourceManager::SetSprite("res_id_gem", sprite, true);
    EXPECT_EQ(sprite->sprite(), "gem");
    ASSERT_TRUE(sprite->atlas());
    EXPECT_TRUE(sprite->atlas()->find("heart"));
    EXPECT_EQ(sprite->size(), (Vec2{2, 2}));
    EXPECT_TRUE(sprite->enabled());
    TQResourceManager::LoadImage("RES_ID_BACK", {}, texture, true);
    EXPECT_EQ(texture->size(), (Vec2{2, 1})) << "two pixels a page unit";

    auto pair = SpritePair{sprite->atlas(), "gem"};
    EXPECT_FALSE(pair.SetSprite(*sprite)) << "it shows that already";
    sprite->setSprite(nullptr, "gem");
    EXPECT_TRUE(pair.SetSprite(*sprite)) << "another atlas may have the same name";
}

TEST_F(Pictures, AToolBuildsItsTablesBesideTheGames) {
    auto& ids = TQDataParser_BuilderResIDInfo::Instance();
    auto& databases = TQDBSettings::Instance()->dbInfoList;
    databases.push_back(std::make_unique<TQLib::DBInfo>(ids.DBName(), true, true));
    engine::Database(client.root + "/content/streaming/" + ids.DBName(), {}, true).run("CREATE TABLE NOTES (TEXT)");
    bool isOpen = false;
    TQDBManager::Instance().ConnectDB(client.system, ids.DBName(), "1", [&](auto) { isOpen = true; });
    ASSERT_TRUE(client.stepUntil([&] { return isOpen; }));

    ids.CreateTable();
    ids.InsertColumn(TQDataParser_ResIDInfo::Instance().Parse("RES_ID", "RES_ID_GEM")->Revert());
    EXPECT_EQ(ids.ParseList().size(), 1u);
    EXPECT_FALSE(TQDataParser_BuilderBundleInfo::Instance().HasTable());
    databases.pop_back();
}

TEST_F(Pictures, WhatCantBeShownHasItsNumber) {
    using M = TQResourceManager;
    EXPECT_EQ(result(M::LoadSpritePairAsObservable("RES_ID_GEM")), 0);
    EXPECT_EQ(result(M::LoadEngineSpriteObservable("RES_ID_ENGINE_SPRITE_GEM")), 0);
    EXPECT_EQ(result(M::LoadEngineSpriteObservable("RES_ID_BACK")), 0);
    EXPECT_EQ(result(M::LoadSpritePairAsObservable("RES_ID_NO_ATLAS")), 13006);
    EXPECT_EQ(result(M::LoadSpritePairAsObservable("RES_ID_LOST_ATLAS")), 13006);
    EXPECT_EQ(result(M::LoadSpritePairAsObservable("RES_ID_ENGINE_SPRITE_GEM")), 13007);
    EXPECT_EQ(result(M::LoadEngineSpriteObservable("RES_ID_ODD")), 13007);
    EXPECT_EQ(result(M::LoadEngineSpriteObservable("RES_ID_ENGINE_SPRITE_LOST")), 13008);
    EXPECT_EQ(result(M::LoadEngineSpriteObservable("RES_ID_ICONS")), 13009);
    EXPECT_EQ(result(M::SetSpriteAsObservable("RES_ID_UNKNOWN", sprite)), 13010);
    EXPECT_EQ(sprite->sprite(), "");
    EXPECT_EQ(result(M::LoadResourceAsObservable<engine::Texture>("RES_ID_ICONS")), 13004) << "an atlas is no texture";
}

TEST_F(Pictures, GetObjectCallsBackOnceWhateverHappens) {
    int called = 0, given = 0;
    auto callback = [&](const std::string&, auto loaded) { ++called, given += bool(loaded); };
    TQResourceManager::GetObject<engine::Texture>(client.system, "RES_ID_BACK", callback);
    EXPECT_EQ(called * 10 + given, 11);
    TQResourceManager::GetObject<engine::Texture>(client.system, "RES_ID_ICONS", callback);
    TQResourceManager::GetObject(client.system, "RES_ID_UNKNOWN", callback);
    EXPECT_EQ(called * 10 + given, 31);
    TQResourceManager::GetObject<SpritePair>(client.system, "RES_ID_GEM", callback);
    TQResourceManager::GetObject<engine::Atlas>(client.system, "RES_ID_GEM", callback);
    TQResourceManager::GetObject<Sprite>(client.system, "RES_ID_BACK", callback);
    EXPECT_EQ(called * 10 + given, 64);
    TQResourceManager::GetObject<engine::Texture>(client.system, "RES_ID_BACK", [&](auto&, auto) {
        ++called;
        throw std::runtime_error("the callback's own");
    });
    EXPECT_EQ(called, 7);
    EXPECT_EQ(log.count("the callback's own"), 1);
}

TEST(ResourceTable, ARowThatCantBeReadIsLeftOutAndNamed) {
    Started client;
    Logged log;
    client.ship("Words.txt", "hello");
    client.row({"RES_ID_ODD", "odd", "", "", "0", "", "x"});
    client.open();
    EXPECT_TRUE(TQResourceManager::HasResourceID("RES_ID_WORDS"));
    EXPECT_FALSE(TQResourceManager::HasResourceID("RES_ID_ODD"));
    EXPECT_EQ(log.count("RES_ID_INFO_MST: the row RES_ID=RES_ID_ODD is left out: 'x' is no whole number"), 1);
}

TEST_F(Pictures, CanBeHadWithinAFrame) {
    int ready = 0;
    std::exception_ptr error;
    auto wait = [&](const char* id) -> Routine {
        try {
            co_await TQResourceManager::Instance()->synchronizedReady(id, [&] { ++ready; });
        } catch (...) {
            error = std::current_exception();
        }
    };
    client.system->run(wait("RES_ID_BACK"));
    EXPECT_EQ(ready, 1);
    EXPECT_TRUE(TQResourceManager::synchronizedLoad<engine::Texture>("RES_ID_BACK"));
    EXPECT_FALSE(TQResourceManager::synchronizedLoad<TextAsset>("RES_ID_BACK"));
    client.system->run(wait("RES_ID_UNKNOWN"));
    EXPECT_EQ(ready, 1);
    EXPECT_TRUE(error) << "whoever waits learns that there is nothing";
}

TEST_F(Pictures, SomeStayForGood) {
    auto manager = TQResourceManager::Instance();
    manager->SetEternalyCacheResID("RES_ID_ICONS");
    EXPECT_EQ(result(TQResourceManager::LoadSpritePairAsObservable("RES_ID_GEM")), 0);
    EXPECT_TRUE(manager->GetCacheResource<engine::Atlas>("Icons"));
    engine::files::remove(client.root + "/content/resources/Icons.atlas");
    EXPECT_EQ(result(TQResourceManager::LoadSpritePairAsObservable("RES_ID_GEM")), 0);
    manager->CacheClear();
    EXPECT_EQ(result(TQResourceManager::LoadSpritePairAsObservable("RES_ID_GEM")), 13006);
}

// ---- the built content, as it ships and as it is downloaded

namespace {

const std::string built = std::filesystem::absolute(BUILD_DIR "/content");

struct Built : testing::Test {
    Built() {
        system = world.root().create("AppManager")->add<TestSystem>();
        system->object()->add<TQResourceManager>();
    }
    ~Built() override { TQDBManager::Instance().CloseAll(), TQAssetBundleLoader::Instance().allForceUnload(); }

    template <class Test> bool within(double seconds, Test test) {
        for (int i = 0; i < seconds * 2000 && !test(); ++i, usleep(200)) world.step(0.001);
        return test();
    }
    bool ends(Routine routine) {
        auto running = system->run(std::move(routine));
        return within(60, [&] { return !running; });
    }

    /// Starts a client that ships without packages: `web` has them.
    void startWithout(Loopback& web) {
        web.server.set_mount_point("/", built + "/server");
        web.start();
        engine::folders().content = built + "/client";
        auto& settings = *TQGameSettings::Instance();
        settings.versionInfoJsonURL[ENVIRONMENT_KIND::LOCAL] = web.at("/version.json");
        settings.dbURL[ENVIRONMENT_KIND::LOCAL] = web.at("/db/");
        settings.assetBundleMainProjectURL[ENVIRONMENT_KIND::LOCAL] = web.at("/packages/");
        EXPECT_TRUE(settings.enableAssetBundle);
        ASSERT_TRUE(ends([](Built* t) -> Routine {
            auto version = co_await t->system->GetVersionInfoObservable();
            co_await TQDBManager::Instance().ConnectAllDBAsObservable(version->DBVer);
            co_await TQResourceManager::Instance()->LoadSettingManifestAsObservable(version->MainProjBundleSigneture,
                                                                                    version->ResProjBundleSigneture);
        }(this)));
        system->ready();
    }

    /// Loads one of each kind of resource from each place, and all pictures in atlases. Returns how many ids there are.
    int loadSome() {
        std::set<std::string> places;
        std::vector<Resource> held;
        int all = 0, left = 0;
        for (auto& row : TQDataParser_ResIDInfo::Instance().ParseList()) {
            ++all;
            const std::string ending = std::filesystem::path(row->_resourcePath).extension();
            if (ending == ".png" && !places.insert(row->_bundleName).second) continue;
            ++left;
            TQResourceManager::LoadResourceObjectAsObservable(row->_resId)
                .subscribe(
                    system, [&](const Resource& loaded) { --left, held.push_back(loaded); },
                    [&, id = row->_resId](const engine::Error&) { --left, ADD_FAILURE() << id; });
        }
        EXPECT_TRUE(within(60, [&] { return !left; })) << left << " loads never end";
        world.step(0.1); // their packages close
        return all;
    }

    Shipped shipped;
    engine::World world;
    TestSystem* system;
};

} // namespace

TEST_F(Built, EveryIdHasItsFile) {
    engine::folders().content = built;
    ASSERT_TRUE(ends(system->AwaitableUpdateData({})));
    system->ready();
    for (auto& row : TQDataParser_ResIDInfo::Instance().ParseList())
        if (row->_packType == TQParsedInfo_ResIDInfo::None)
            EXPECT_NE(ResourceFiles::builtIn().find(row->_resourcePath), "") << row->_resId;
    EXPECT_GT(loadSome(), 300);
}

TEST_F(Built, ComesFromPackagesToo) {
    Loopback web;
    std::atomic<int> packages = 0;
    web.server.set_logger([&](const httplib::Request& r, auto&) { packages += r.path.starts_with("/packages"); });
    startWithout(web);
    EXPECT_GT(loadSome(), 300);
    EXPECT_GE(packages, 6) << "two manifests, and packages";
    for (auto& row : TQDataParser_BundleInfo::Instance().ParseList()) {
        if (row->_bundleName == "music" || row->_bundleName == "voices") continue;
        EXPECT_TRUE(TQResourceManager::Instance()->isDownloadedBundle(row)) << row->_bundleName;
    }
    Logged log;
    for (int project : {2, 7}) {
        auto row = std::make_shared<TQParsedInfo_BundleInfo>();
        row->_bundleName = "misspelt", row->_parentBundle = project;
        EXPECT_TRUE(TQResourceManager::Instance()->isDownloadedBundle(row)) << "nobody could ever fetch it";
    }
    EXPECT_EQ(log.count("misspelt"), 2);
}

TEST_F(Built, MusicThatComesTooLateIsNotPlayed) {
    Loopback web;
    startWithout(web);
    system->object()->add<TQAudioManager>();
    auto current = &TQAudioManager::GetCurrentBGMResID;
    TQAudioManager::Play("RES_ID_BGM_HOME"), world.step(0.1);
    TQAudioManager::Play("RES_ID_BGM_SHOP");
    ASSERT_EQ(current(), "RES_ID_BGM_HOME") << "the shop's is on its way";
    TQAudioManager::Play("RES_ID_BGM_HOME");
    EXPECT_FALSE(within(1, [&] { return current() != "RES_ID_BGM_HOME"; })) << "the player is home again";
    TQAudioManager::Play("RES_ID_BGM_SHOP");
    EXPECT_TRUE(within(10, [&] { return current() == "RES_ID_BGM_SHOP"; }));
}

TEST_F(Built, MusicThatComesToASilentPageIsNotPlayed) {
    Loopback web;
    startWithout(web);
    system->object()->add<TQAudioManager>();
    TQAudioManager::Play("RES_ID_BGM_SHOP"), TQAudioManager::StopAllAtType(AUDIO_TYPE::BGM);
    EXPECT_FALSE(within(1, [] { return TQAudioManager::GetCurrentBGMResID() != ""; }));
}
