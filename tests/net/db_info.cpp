#include "net/database/db_info.hpp"
#include "engine/io/clock.hpp"
#include "engine/io/sealed.hpp"
#include "engine/scenes.hpp"
#include "net/causes.hpp"
#include "support/logged.hpp"
#include "support/loopback.hpp"
#include "support/started.hpp"
#include <gmock/gmock.h>

using TQLib::DBInfo;

namespace {

/// A client that fetches its databases from a server.
struct Databases : testing::Test {
    Databases() {
        web.server.Get("/db/(.*)/(.*)", [this](const httplib::Request& request, httplib::Response& to) {
            if (++fetched == mendedBy) web.stalls = false;
            const std::string version = request.matches[1], name = request.matches[2];
            if (version == "lost") return void(to.status = 404);
            std::string body = engine::files::read(client.root + "/content/streaming/" + name);
            if (version == "damaged") body.replace(0, 40, 40, 'x');
            if (version == "another") body = engine::files::read(client.root + "/content/streaming/userdata");
            if (!sealedWith.empty()) body = engine::Seal(sealedWith).close(body);
            if (!slow && !web.stalls) return to.set_content(body, "application/octet-stream");
            to.set_content_provider(body.size(), "application/octet-stream",
                                    [this, body](std::size_t at, std::size_t length, httplib::DataSink& sink) {
                                        if (at > body.size() / 2) web.stall();
                                        if (slow) std::this_thread::sleep_for(std::chrono::milliseconds(10));
                                        return sink.write(body.data() + at, std::min(length, body.size() / 40));
                                    });
        });
        web.start();
        settings().dbURL[ENVIRONMENT_KIND::LOCAL] = web.at("/db/");
        for (auto name : {"boot", "maintenance"}) scenes.offer(name, [](Object&) {});
    }
    static TQGameSettings& settings() { return *TQGameSettings::Instance(); }
    DBInfo& info(const std::string& name) { return TQDBManager::Instance().GetDBInfo(name); }

    /// 0 for an open database, else the error's number. Game time runs so many times faster than the server's.
    int connect(const std::string& name, const std::string& version, double speed = 1) {
        std::optional<int> result;
        info(name).ConnectDBAsObservable(version).subscribe(
            &world.root(), [&](auto& db) { result = db == info(name).DB() ? 0 : -1; },
            [&](const engine::Error& e) {
                why = withCauses(e);
                try {
                    std::rethrow_exception(e);
                } catch (const TQSystemException& x) {
                    result = x.ErrorCode;
                }
            });
        seconds = 0;
        for (double now = engine::realTime(), end = now + 20; !result && now < end;) {
            usleep(500);
            const double before = std::exchange(now, engine::realTime());
            const double frame = std::min((now - before) * speed, 0.5); // a busy machine's pause is no silence
            seconds += frame;
            world.step(frame);
        }
        return result.value_or(-2);
    }
    bool readable(const std::string& name) {
        int rows = 0;
        info(name).DB()->run("SELECT name FROM sqlite_master", {}, [&](auto&) { ++rows; });
        return rows > 0;
    }

    Started client;
    std::atomic<int> fetched = 0;
    int mendedBy = 0; ///< the request with which a silent line speaks again
    std::atomic<bool> slow = false;
    Loopback web;
    Logged log;
    engine::World world;
    engine::Scenes scenes{world};
    double seconds = 0;
    std::string why;        ///< the last one failed
    std::string sealedWith; ///< the password of what is published
};

} // namespace

TEST_F(Databases, AVersionIsFetchedOnce) {
    EXPECT_EQ(connect("applidata", "12"), 0);
    EXPECT_TRUE(readable("applidata"));
    EXPECT_EQ(connect("applidata", "12"), 0);
    EXPECT_EQ(fetched, 1);
    EXPECT_EQ(connect("applidata", "13"), 0);
    EXPECT_EQ(fetched, 2);
    EXPECT_FALSE(info("applidata").IsExistsCopyDB("12")) << "each update would leave one behind";
    EXPECT_EQ(connect("applidata", ""), 0) << "without a version: what ships with the client";
    EXPECT_EQ(fetched, 2);
}

TEST_F(Databases, WhatIsBrokenEndsWithItsNumberAndALaterTryWorks) {
    EXPECT_EQ(connect("applidata", "lost"), DBInfo::DataBaseOpenException::GET_FAILED);
    EXPECT_THAT(why, testing::HasSubstr("/db/lost/applidata: 404 Not Found"));
    EXPECT_EQ(connect("applidata", "../../data"), DBInfo::DataBaseOpenException::GET_FAILED);
    EXPECT_THAT(why, testing::HasSubstr("'../../data'"));
    EXPECT_EQ(connect("applidata", "damaged"), DBInfo::DataBaseOpenException::OPEN_FAILED);
    EXPECT_EQ(connect("applidata", "another"), DBInfo::DataBaseOpenException::OPEN_FAILED);
    EXPECT_FALSE(engine::files::exists(info("applidata").GetCopyedDBDirectory()));
    EXPECT_EQ(connect("applidata", "12"), 0);

    info("applidata").CloseDB();
    std::string hollow = engine::files::read(info("applidata").GetCopyedDBPath("12"));
    std::fill(hollow.begin() + 4096, hollow.end(), 0);
    const std::string another = engine::files::read(client.root + "/content/streaming/userdata");
    const std::string broken[] = {"", "SQLite format 3", "no database at all", hollow, another};
    for (auto& content : broken) { // as a full disk or a bad card leaves them
        engine::files::write(info("applidata").GetCopyedDBPath("12"), content);
        EXPECT_EQ(connect("applidata", "12"), 0) << content;
        EXPECT_NO_THROW(info("applidata").DB()->run("SELECT * FROM TALK_CHARA_INFO_MASTER"));
    }
}

TEST_F(Databases, OnlySilenceEndsAFetch) {
    slow = true;
    EXPECT_EQ(connect("applidata", "12", 40), 0);
    EXPECT_GT(seconds, 10) << "a slow line takes its time";
    EXPECT_EQ(fetched, 1);

    slow = false, web.stalls = true, mendedBy = 3;
    EXPECT_EQ(connect("applidata", "13", 30), 0);
    EXPECT_EQ(fetched, 3) << "a silent one is given up after 10 seconds and tried again 5 seconds later";
    EXPECT_GT(seconds, 15);
}

TEST_F(Databases, ThePlayersOwnIsNeverLost) {
    EXPECT_EQ(connect("userdata", "12"), 0);
    info("userdata").DB()->run("INSERT INTO RECORD_TBL VALUES ('mine', 'kept')");
    const std::string path = info("userdata").GetCopyedDBPath("12"),
                      beside = engine::files::folderOf(path) + "/appSaveData.json";
    engine::files::write(beside, "a battle under way");
    EXPECT_EQ(connect("userdata", "13"), 0);
    EXPECT_EQ(fetched, 1);
    std::string value;
    info("userdata").DB()->run("SELECT RECORD_VALUE FROM RECORD_TBL", {}, [&](auto& row) { value = row.text(0); });
    EXPECT_EQ(value, "kept");

    info("userdata").CloseDB();
    engine::files::write(path, "damaged, but perhaps not all of it");
    EXPECT_EQ(connect("userdata", "13"), 0);
    EXPECT_EQ(engine::files::read(path + ".broken"), "damaged, but perhaps not all of it");
    EXPECT_EQ(engine::files::read(beside), "a battle under way");
}

TEST_F(Databases, OpenWithAPasswordAndWithoutAndASwitchFetchesThemAnew) {
    using Failure = DBInfo::DataBaseOpenException;
    struct Case {
        std::string published, given; ///< passwords
        int result = 0;
        const char* told = "";
    };
    const Case cases[] = {
        {"", ""},
        {"secret", "secret"},
        {"", "other", Failure::OPEN_FAILED, "isn't sealed"},
        {"secret", "other", Failure::OPEN_FAILED, "its password is another"},
        {"secret", "", Failure::OPEN_FAILED, "no password for it"},
        {"", ""},
    };
    for (auto& [published, given, result, told] : cases) {
        sealedWith = published;
        settings().dbSecurityPass = given, settings().dbEncrypt = !given.empty();
        EXPECT_EQ(connect("applidata", "12"), result) << published << " " << given;
        if (result) EXPECT_THAT(why, testing::AllOf(testing::HasSubstr(told), testing::HasSubstr("applidata")));
        if (!result) EXPECT_TRUE(readable("applidata"));
        if (!given.empty() && !result)
            EXPECT_EQ(engine::files::read(info("applidata").GetCopyedDBPath("12")).find("TALK_CHARA"),
                      std::string::npos);
        if (!result) EXPECT_EQ(connect("userdata", "12"), 0) << "the player's own stays, whatever the rest needs";
    }
    info("userdata").DB()->run("INSERT INTO RECORD_TBL VALUES ('mine', 'kept')");
    EXPECT_NE(scenes.active(), "maintenance");
}
