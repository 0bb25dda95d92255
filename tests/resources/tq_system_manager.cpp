#include "resources/loading/tq_system_manager.hpp"
#include "net/causes.hpp"
#include "support/loopback.hpp"
#include "support/started.hpp"
#include <gmock/gmock.h>

using testing::AllOf, testing::HasSubstr, testing::Not;

TEST(TQSystemManager, TakesTheVersionOfThisBuild) {
    Started client;
    std::string list;
    Loopback web;
    web.server.Get("/list", [&](const httplib::Request&, httplib::Response& to) {
        web.stall();
        to.set_content(list, "application/json");
    });
    web.start();
    auto& settings = *TQGameSettings::Instance();
    settings.BundleVersion = "1.2.0";

    std::string why;
    /// The database's version, or the number of the error.
    auto fetch = [&](double frame = 0.01) {
        std::string result;
        client.system->GetVersionInfoObservable().subscribe(
            client.system, [&](auto& info) { result = info.DBVer; },
            [&](const engine::Error& e) {
                why = withCauses(e);
                try {
                    std::rethrow_exception(e);
                } catch (const TQSystemException& x) {
                    result = std::to_string(x.ErrorCode);
                }
            });
        for (int i = 0; i < 3000 && result.empty(); ++i, usleep(500)) client.world.step(frame);
        return result;
    };
    auto entry = [](const char* app, const char* db) {
        return std::string(R"({"AppVer": ")") + app + R"(", "DBVer": ")" + db +
               R"(", "MainProjBundleSigneture": null})";
    };

    settings.versionInfoJsonURL[ENVIRONMENT_KIND::LOCAL] = web.at("/lost");
    EXPECT_EQ(fetch(), "11003");
    EXPECT_THAT(why, HasSubstr("/lost: 404 Not Found"));
    EXPECT_EQ(TQSystemManager::getVersionInfo(), nullptr);
    const std::pair<std::string, const char*> wrong[] = {
        {"", "versionInfoJsonURL"},
        {"https://me:Pa55word@localhost:1/list?key=Pa55word", "localhost:1/list: Failed to connect"},
        {"https" + web.at("/list").substr(4), "/list: "},
    };
    for (auto& [address, told] : wrong) {
        settings.versionInfoJsonURL[ENVIRONMENT_KIND::LOCAL] = address;
        EXPECT_EQ(fetch(), "11003") << address;
        EXPECT_THAT(why, AllOf(HasSubstr(told), Not(HasSubstr("Pa55word"))));
    }
    settings.versionInfoJsonURL[ENVIRONMENT_KIND::LOCAL] = web.at("/list");
    struct Case {
        std::string text, result, told{};
    };
    const Case cases[] = {
        {"[" + entry("99.99.99", "any") + "," + entry("1.2.0", "ours") + "," + entry("1.2.0", "later") + "]", "ours"},
        {R"([7, {"AppVer": 1}, )" + entry("1.2.0", "ours") + "]", "ours"},
        {"[" + std::string(200'000, '[') + std::string(200'000, ']') + "," + entry("1.2.0", "ours") + "]", "ours"},
        {"[" + entry("1.2", "short") + "," + entry(" 1.2.0", "blank") + "," + entry("99.99.99", "any") + "]", "any"},
        {"[" + entry("1.2.1", "other") + "]", "11001", "/list has no 1.2.0"},
        {"[]", "11001"},
        {entry("1.2.0", "ours"), "11002", "must be a list"},
        {"[7]", "11002"},
        {"[" + entry("1.2.0", "a/b") + "]", "11002", "DBVer"},
        {R"([{"AppVer": "1.2.0", "ResProjBundleSigneture": "a/../b"}])", "11002"},
        {R"([{"AppVer": "1.2.0", "MainProjBundleSigneture": "a?b"}])", "11002"},
        {"<html>", "11002", "/list: "},
    };
    for (auto& [text, result, told] : cases) {
        list = text;
        EXPECT_EQ(fetch(), result) << text;
        EXPECT_THAT(why, HasSubstr(told));
    }
    EXPECT_EQ(TQSystemManager::getVersionInfo()->DBVer, "any") << "the last good one stays";
    web.stalls = true;
    EXPECT_EQ(fetch(1), "11003") << "a server that falls silent";
}
