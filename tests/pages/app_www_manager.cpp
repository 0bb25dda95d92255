#include "core/records/all.hpp"
#include "core/system_error_manager.hpp"
#include "net/causes.hpp"
#include "net/preferences/tq_util_data_recorder.hpp"
#include "pages/calls/forget_preloads.hpp"
#include "support/logged.hpp"
#include "support/online.hpp"
#include "support/started.hpp"
#include <gmock/gmock.h>
#include <nlohmann/json.hpp>

using testing::HasSubstr;
using GachaList = API_gacha_getList::result;
using Small = API_lobi_getExid::result; ///< for many calls at once

TEST(AppWWWManager, EveryEndpointAnswersInEveryForm) {
    Online online;
    int called = 0;
    for (auto form : {"json", "msgpack", "tqproto"}) {
        online.server.always(std::string("made ") + form);
        for (auto& info : AppWWWManager::apiInfoList()) {
            if (!info.ParserType) continue;
            auto& type = info.ParserType();
            auto result = online.call(type, {});
            ASSERT_TRUE(result) << info.APIPath << " " << form << ": " << online.failed;
            auto sent = Json::parse(online.server.last())["result"];
            ASSERT_EQ(records::write(result.get(), type), sent) << info.APIPath << " " << form;
            ++called;
        }
    }
    EXPECT_EQ(called, 151 * 3);
}

TEST(AppWWWManager, EveryFailureHasItsNumber) {
    const struct {
        const char* order;
        int code;
    } all[] = {
        {"status=500", 100}, {"cut", 100},     {"stall", 101},      {"silent", 101}, {"blank", 102},
        {"message", 104},    {"garbage", 105}, {"code=3002", 3002}, {"code=99", 99},
    };
    Online online;
    for (auto& [order, code] : all) {
        online.client->_timeoutSec = code == 101 ? 0.3 : 10;
        online.server.next(std::string("made ") + order);
        EXPECT_FALSE(online.call<GachaList>()) << order;
        EXPECT_EQ(online.failed, code) << order;
        EXPECT_FALSE(SystemErrorManager::IsMaintenance()) << order;
    }
    online.server.always("made");
    EXPECT_TRUE(online.call<GachaList>()) << "the next call works again";
}

TEST(AppWWWManager, SomeFailuresEndTheGame) {
    for (auto [order, title] :
         {std::pair{"maintenance", "メンテナンス中"}, {"stop", "アカウント停止"}, {"", "ログインできません"}}) {
        Online online;
        Logged log;
        online.server.next(order);
        EXPECT_FALSE(online.call<API_unit_getList::result>()) << "the last one: nobody calls without an account";
        EXPECT_TRUE(SystemErrorManager::IsMaintenance());
        EXPECT_EQ(SystemErrorManager::Title, title);
        EXPECT_EQ(log.count("errorMessage '" + SystemErrorManager::Message + "'"), 1);
    }
}

TEST(AppWWWManager, KeepsWhatComesWithAnAnswer) {
    Online online;
    online.id = 7;
    online.server.always("made token=first");
    ASSERT_TRUE(online.call<GachaList>());
    online.server.next("made token=second message");
    EXPECT_FALSE(online.call<GachaList>());
    EXPECT_EQ(TQUtil_DataRecorder::loadStringData("AppWWWManager_API_TOKEN"), "second") << "a refusal brings one too";
    std::string renewed;
    online.client->onCallApiCompleted = [&](auto&, auto&, auto& header) { renewed = header.newToken; };
    online.server.next("made token=second"); // which the server hands only to whoever didn't send it
    ASSERT_TRUE(online.call<GachaList>());
    EXPECT_EQ(renewed, "") << "each call sends the newest";

    online.server.next("made code=1011");
    EXPECT_FALSE(online.call<GachaList>());
    EXPECT_EQ(TQUtil_DataRecorder::loadStringData("AppWWWManager_API_TOKEN"), "") << "else no restart would help";
}

TEST(AppWWWManager, AsksOnceToRestartForDataThatTheVersionListHas) {
    Online online;
    online.client->object()->add<TestSystem>();
    Logged log;
    ScriptedDialog::script = "yy";
    auto lists = [](const std::string& data) {
        engine::files::write(engine::folders().content + "/streaming/version.json",
                             R"([{"AppVer": "99.99.99", "DBVer": ")" + data + "\"}]");
    };
    online.server.always("made version=2");
    lists(online.version);
    online.call<GachaList>();
    EXPECT_TRUE(
        online.within(5, [&] { return log.count("names DBVer 2, the version list has " + online.version) == 1; }));
    EXPECT_EQ(ScriptedDialog::shown, "") << "a restart would be in vain";

    lists("2");
    online.world.step(601);
    online.call<API_unit_getList::result>();
    online.within(0.1, [] { return false; });
    EXPECT_EQ(ScriptedDialog::shown, "") << "this endpoint isn't one that tells";
    online.call<GachaList>();
    online.call<GachaList>();
    EXPECT_TRUE(online.within(5, [&] { return online.restarts == 1; }));
    EXPECT_EQ(ScriptedDialog::shown, "新しいリソースがあります。\nアプリを再起動します。|");
}

TEST(AppWWWManager, EveryCallerHearsOneOutcome) {
    const struct {
        const char* order;
        int code;
    } ways[] = {{"stall", 101},   {"cut", 100},     {"silent", 101},     {"code=2001", 2001},
                {"token=new", 0}, {"version=9", 0}, {"status=503", 100}, {"blank", 102}};
    Online online;
    std::vector<int> heard[200];
    for (int i = 0; i < 200; ++i) {
        const auto [order, code] = i % 3 ? ways[4] : ways[i / 3 % 8];
        // The others take as long as this machine needs for them all.
        online.client->_timeoutSec = code == 101 ? 1 : 60;
        online.client->callWebAPIAsObservable<Small>({{"order", std::string("made ") + order}})
            .subscribe(
                online.client, [&, i] { heard[i].push_back(0); },
                [&, i](const engine::Error& e) { heard[i].push_back(Online::codeOf(e)); });
    }
    EXPECT_TRUE(online.within(60, [&] { return std::ranges::none_of(heard, &std::vector<int>::empty); }));
    online.within(0.3, [] { return false; });
    for (int i = 0; i < 200; ++i) EXPECT_EQ(heard[i], std::vector{i % 3 ? 0 : ways[i / 3 % 8].code}) << "call " << i;
}

TEST(AppWWWManager, MaintenanceTellsEveryCallerToo) {
    Online online;
    struct Caller : engine::Owner {
        explicit Caller(engine::Frames& f) : _frames(f) {}
        engine::Frames& frames() override { return _frames; }
        engine::Frames& _frames;
    } caller(online.world.frames); // it survives the change of scenes, unlike a page
    int outcomes[200] = {};
    auto call = [&](int i) {
        // A call ends with its value or an error; one that isn't sent any more ends without either.
        online.client->callWebAPIAsObservable<Small>({{"order", i % 3 ? "made" : "made maintenance"}})
            .subscribe(&caller, [] {}, [&, i] { ++outcomes[i]; }, [&, i] { ++outcomes[i]; });
    };
    for (int i = 0; i < 200; ++i) call(i);
    EXPECT_TRUE(online.within(60, [&] { return !std::ranges::count(outcomes, 0); }));
    EXPECT_EQ(std::ranges::count(outcomes, 1), 200);
    EXPECT_TRUE(SystemErrorManager::IsMaintenance());
}

TEST(AppWWWManager, PreloadsForWhoeverComesWithTheSameFields) {
    Online online;
    online.server.always("made");
    int sent = 0;
    online.client->onCallApiCompleted = [&](auto&...) { ++sent; };
    std::vector<Ref<GachaList>> got;
    auto take = [&](const Ref<GachaList>& list) { got.push_back(list); };

    online.client->CallPreloadAPI<GachaList>({{"div", 1}});
    online.client->CallPreloadAPI<GachaList>({{"div", 1}});
    online.client->PreloadCacheOrWWWCall<GachaList>({{"div", 1}}, take);
    online.client->PreloadCacheOrWWWCall<GachaList>({{"div", 1}}, take);
    EXPECT_EQ(online.client->LoadingCount(), 1);
    ASSERT_TRUE(online.within(10, [&] { return got.size() == 2; }));
    EXPECT_EQ(got[0], got[1]) << "both waited for the same";
    EXPECT_EQ(sent, 1);
    EXPECT_FALSE(online.client->IsProcessAPI<GachaList>()) << "it is handed out once";

    online.client->CallPreloadAPI<GachaList>({{"div", 1}});
    ASSERT_TRUE(online.within(10, [&] { return sent == 2; }));
    online.client->PreloadCacheOrWWWCall<GachaList>({{"div", 2}}, take);
    ASSERT_TRUE(online.within(10, [&] { return got.size() == 3; }));
    EXPECT_EQ(sent, 3) << "what was preloaded for others doesn't fit";
}

TEST(AppWWWManager, APreloadThatFailsAsksOnlyWhoWaitsForIt) {
    Online online;
    online.server.always("made status=503");
    const APIParameters fields;
    online.client->CallPreloadAPI<GachaList>(fields);
    ASSERT_TRUE(online.within(20, [&] { return AppWWWManager::GetRetryCount() == 2; })) << "tried again after 5 s";
    const std::string id = *fields.find("request_id");
    online.client->onCallApiCompleted = [&](auto&, auto& sent, auto&) {
        EXPECT_EQ(*sent.find("request_id"), id) << "what the server has done for it already is told now";
    };
    EXPECT_EQ(ScriptedDialog::shown, "");

    ScriptedDialog::script = "yy";
    Ref<GachaList> got;
    online.client->PreloadCacheOrWWWCall<GachaList>({}, [&](auto& list) { got = list; });
    ASSERT_TRUE(online.within(20, [&] { return ScriptedDialog::script.size() < 2; }));
    online.server.always("made");
    EXPECT_TRUE(online.within(20, [&] { return bool(got); }));
    EXPECT_EQ(AppWWWManager::GetRetryCount(), 0);
    EXPECT_EQ(online.client->LoadingCount(), 0);
}

TEST(AppWWWManager, WhatNobodyWaitsForEndsWithItsScreen) {
    Online online;
    int sent = 0;
    online.client->onCallApiCompleted = [&](auto&...) { ++sent; };
    online.server.always("made");
    online.client->CallPreloadAPI<GachaList>();
    ASSERT_TRUE(online.within(10, [&] { return sent == 1; }));
    forgetPreloads();
    EXPECT_FALSE(online.client->IsProcessAPI<GachaList>()) << "the next visit hears anew";

    for (auto order : {"made status=503", "made silent"}) {
        online.server.always(order);
        online.client->CallPreloadAPI<GachaList>();
        online.within(1, [] { return AppWWWManager::GetRetryCount() > 0; });
        forgetPreloads();
        EXPECT_EQ(online.client->LoadingCount(), 0) << "the next screen can be touched";
        EXPECT_EQ(AppWWWManager::GetRetryCount(), 0);
    }

    online.server.always("made");
    Ref<GachaList> got;
    online.client->PreloadCacheOrWWWCall<GachaList>({}, [&](auto& list) { got = list; });
    forgetPreloads();
    EXPECT_TRUE(online.within(10, [&] { return bool(got); })) << "somebody waits";
}

TEST(AppWWWManager, SaysNoSecretWhateverGoesWrong) {
    Online online;
    Logged log;
    online.id = 31415, online.password = "Pa55word";
    for (auto answer : {"made token=T0ken", R"(made result={"gachaPageList":"Pa55word"})"}) {
        online.server.next(answer);
        ASSERT_TRUE(online.call<GachaList>());
    }

    std::string said;
    auto listen = [&](const engine::Error& e) { said += withCauses(e) + "\n"; };
    for (auto order :
         {"status=500", "cut", "silent", "blank", "garbage", "json garbage", "message", "result=null", "code=9001"}) {
        online.client->_timeoutSec = order == std::string("silent") ? 0.3 : 10;
        bool ended = false;
        online.client
            ->callWebAPIAsObservable<GachaList>({{"order", std::string("made ") + order}, {"takeOverCode", "C0de"}})
            .subscribe(online.client, [] {}, [&](const engine::Error& e) { listen(e), ended = true; });
        EXPECT_TRUE(online.within(10, [&] { return ended; })) << order;
    }
    // Without a handler of his own, what a caller misses is logged; what a page waits for is asked about.
    online.server.always("made json garbage");
    online.client->callWebAPIAsObservable<GachaList>().subscribe(online.client);
    online.client->PreloadCacheOrWWWCall<GachaList>({}, [](auto&) {});
    online.within(5, [] { return !ScriptedDialog::shown.empty(); });
    online.server.always("stop");
    online.call<GachaList>();

    for (auto& line : log.lines) said += line + "\n";
    said += ScriptedDialog::shown;
    EXPECT_THAT(said, HasSubstr("通信エラーが発生しました")) << "something was said at all";
    EXPECT_THAT(said, HasSubstr("appli/gacha/getList.json: 127.0.0.1:")) << "and what was asked, and who it was";
    EXPECT_THAT(said, HasSubstr(": 500 Internal Server Error")) << "and why";
    EXPECT_THAT(said, HasSubstr(": what came is no answer of a game server"));
    EXPECT_THAT(said, HasSubstr(": authFlg 1, errorMessage 'できませんでした。'"));
    EXPECT_THAT(said, HasSubstr("appli/gacha/getList.json: the answer has no \"result\""));
    EXPECT_THAT(said, testing::ContainsRegex("gachaPageList expects a list [(].*/appli/gacha/getList.json[)]"));
    for (auto secret : {"Pa55word", "T0ken", "C0de", "31415", "id=", "pass="})
        EXPECT_THAT(said, testing::Not(HasSubstr(secret)));
}
