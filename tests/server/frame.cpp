#include "core/cipher/tq_encrypt.hpp"
#include "core/records/common.hpp"
#include "core/records/pvp.hpp"
#include "core/records/session.hpp"
#include "core/records/user.hpp"
#include "engine/io/database.hpp"
#include "support/town_client.hpp"
#include <atomic>
#include <gmock/gmock.h>
#include <httplib.h>
#include <random>
#include <thread>

namespace {

using BuyAp = API_user_recoveryAp::result;
using GlobalInfo = API_common_getGlobalInfo::result;

int apOf(TownClient& client) { return client.call<GlobalInfo>()->globalInfo->CURRENT_EXPEDITION_AP; }

std::string valueIn(const LocalServer& town, const std::string& sql) {
    std::string value;
    engine::Database(town.playersFile()).run(sql, {}, [&](auto& row) { value = row.text(0); });
    return value;
}

std::string addressOf(const LocalServer& town) { return town.url.substr(0, town.url.size() - 1); }

/// What a server that is started with these words says first.
std::string startedWith(const std::string& words, const std::string& file) {
    const auto command =
        "timeout 20 " BUILD_DIR "/server -content " BUILD_DIR "/content -data " + file + " " + words + " 2>&1";
    FILE* output = popen(command.c_str(), "r");
    char line[400] = {};
    const std::string said = fgets(line, sizeof line, output) ? line : "";
    pclose(output);
    return said;
}

} // namespace

TEST(Town, KilledAtAnyMomentItLosesNothingAndSellsNothingTwice) {
    const int kills = std::getenv("TOWN_KILLS") ? std::atoi(std::getenv("TOWN_KILLS")) : 6;
    constexpr int gems = 99'000, price = 100, points = 30;
    TestTown town;
    TownClient buyers[] = {TownClient(town, "stop; own gem 99000, gem-paid 0"),
                           TownClient(town, "own gem 99000, gem-paid 0")};
    std::atomic<bool> goesOn = true;
    std::atomic<int> killed = 0;
    int bought[2] = {}, unheard[2] = {};

    // Each purchase is sent until it is answered, and then some times more. Four a life, so that the gems last.
    auto buy = [&](int who) {
        while (goesOn) {
            const APIParameters purchase = {{"request_id", bought[who]}};
            for (int heard = 0; heard < 2 || (goesOn && bought[who] >= 4 * (killed + 1) - 1);)
                buyers[who].tryCall<BuyAp>(purchase) ? ++heard : ++unheard[who];
            ++bought[who];
        }
    };
    auto moveIn = [&] {
        TownClient stranger = buyers[0];
        while (goesOn)
            if (auto key = stranger.tryCall<API_user_getRegisterKey::result>())
                stranger.tryCall<API_user_registerUser::result>(
                    {{"user_name", "客"}, {"register_code", TQEncrypt::EncryptRJ256(key->REGISTER_KEY)}});
    };
    std::thread threads[] = {std::thread(moveIn), std::thread(buy, 0), std::thread(buy, 1)};
    for (std::mt19937 dice(1); killed < kills; ++killed) {
        std::this_thread::sleep_for(std::chrono::microseconds(dice() % 80'000));
        town.restart();
    }
    goesOn = false;
    for (auto& thread : threads) thread.join();

    for (int who : {0, 1}) {
        std::cout << "bought " << bought[who] << ", unheard " << unheard[who] << "\n";
        EXPECT_GT(unheard[who], 0);
        EXPECT_EQ(buyers[who].amount("gem"), gems - price * bought[who]);
        EXPECT_EQ(apOf(buyers[who]), points + points * bought[who]);
    }
    std::cout << "players " << valueIn(town, "select count(*) from player where resident = ''") << "\n";
    EXPECT_EQ(valueIn(town, "select count(*) from player where resident = '' and (password is null"
                            " or (select count(*) from unit where player = player.id) != 9"
                            " or not exists (select 1 from good where player = player.id and word = 'gem'))"),
              "0")
        << "half-made players";
    EXPECT_EQ(valueIn(town, "pragma integrity_check"), "ok");
}

TEST(Town, ACallThatFailsHalfWayChangesNothing) {
    TestTown town;
    TownClient yui(town, "own gem 250, gem-paid 0");
    engine::Database file(town.playersFile());
    file.run("create trigger broken before insert on note when new.key = 'quest.ap' begin select raise(abort, "
             "'broken'); end");
    const APIParameters purchase = {{"request_id", 1}};
    EXPECT_FALSE(yui.tryCall<BuyAp>(purchase));
    EXPECT_EQ(yui.failed, 9001);
    EXPECT_EQ(yui.amount("gem"), 250);

    file.run("drop trigger broken");
    file.run("begin");
    file.run("select * from good"); // somebody reads the file meanwhile
    yui.call<BuyAp>(purchase);
    file.run("commit");
    town.restart();
    yui.call<BuyAp>(purchase);
    EXPECT_EQ(yui.base["CurrentGem"], "150");
    EXPECT_EQ(valueIn(town, "select count(*) from first_answer where instr(text, '" + yui.password + "')"), "0");
}

TEST(Town, ItKeepsNoAnswerToWhoOnlyLooks) {
    TestTown town;
    TownClient yui(town, "stop");
    const auto looks = [&] {
        yui.call<API_user_mainPage::result>();
        yui.call<API_pvp_getBattleList::result>({{"list_type", API_pvp_getBattleList::ListType::PickUp}});
        town.arrange("wait 60");
        return valueIn(town, "select count(*) from first_answer");
    };
    for (int first = 0; first < 10; ++first) looks(); // the residents' old battles are fought for him
    EXPECT_EQ(looks(), looks());
}

TEST(Town, ItServesNoStrangerAndNoOtherFile) {
    TestTown town;
    TownClient yui(town);
    httplib::Client http(addressOf(town));
    const std::string outside = "/../../../../../../../../../../etc/passwd";
    town.at(outside + " 1 json");
    EXPECT_EQ(http.Get(outside)->status, 404);
    EXPECT_EQ(http.Get("/version.json")->status, 200);
    EXPECT_EQ(http.Get("/control/last", {{"Host", "evil.example:8010"}})->status, 403);
    EXPECT_EQ(http.Post("/control/always", {{"Origin", "https://evil.example"}}, "maintenance", "text/plain")->status,
              403);

    for (auto& name :
         {std::string("\xff\xfe"), std::string(200'000, 'a'), std::string("ユイ\n# 見出し"), std::string("Admin ユイ")})
        yui.tryCall<API_user_changeUserInfo::result>({{"user_name", name}});
    EXPECT_EQ(yui.call<GlobalInfo>()->globalInfo->USER_NAME, "ユイ");
}

TEST(Town, ATokenIsItsPlayersAloneAndAnOldOneIsRefused) {
    TestTown town;
    TownClient yui(town);
    yui.call<GlobalInfo>();
    const std::string first = yui.token;

    TownClient thief = yui;
    thief.password = "guessed";
    thief.token.clear();
    thief.call<GlobalInfo>({{"order", "made"}});
    EXPECT_EQ(thief.token, "");
    thief.call<GlobalInfo>({{"order", "made token=mine"}});
    yui.call<GlobalInfo>();
    EXPECT_EQ(yui.token, first);

    yui.call<GlobalInfo>({{"order", "token=second"}});
    yui.token = first;
    yui.call<GlobalInfo>();
    EXPECT_EQ(yui.token, "second") << "the answer that brought it may have got lost";
    yui.call<GlobalInfo>();
    yui.token = first;
    EXPECT_FALSE(yui.tryCall<GlobalInfo>());
    EXPECT_EQ(yui.failed, 1011);
}

TEST(Town, ItDoesNotStartWithWordsThatItCannotUse) {
    TestTown town;
    const std::string taken = "-port " + addressOf(town).substr(town.url.rfind(':') + 1);
    for (auto [words, said] : {std::pair<std::string, std::string>{"--help", "can't use"},
                               {"-port", "can't use"},
                               {"-port 70000", "is no port"},
                               {taken, "is taken"}})
        EXPECT_NE(startedWith(words, town.root + "/other").find(said), std::string::npos) << words;
}

TEST(Town, AnotherStartOfItsUserTellsWhereItRuns) {
    TestTown town;
    EXPECT_EQ(startedWith("", town.playersFile()), town.url + " runs already\n");

    const auto known = std::filesystem::path(town.playersFile()).replace_filename("address.versions");
    engine::files::write(known, "those before an update");
    EXPECT_THAT(startedWith("", town.playersFile()), testing::HasSubstr("close the game that started it"));
}

TEST(Town, WithoutTheWordItsDoorsForTestersAreShut) {
    TestTown town;
    TownClient yui(town);
    town.forTesters = false;
    town.restart();
    EXPECT_THROW(town.arrange("give gem 5"), std::runtime_error);
    EXPECT_THROW(town.always("maintenance"), std::runtime_error);
    EXPECT_EQ(town.last(), "");
    EXPECT_TRUE(yui.tryCall<GlobalInfo>({{"order", "maintenance"}}));
}

TEST(Town, AFileOfAnOlderVersionIsPutAside) {
    TestTown town;
    TownClient yui(town);
    engine::Database(town.playersFile()).run("pragma user_version = 0");
    town.restart();
    EXPECT_EQ(yui.call<API_session_check::result>()->SessionStatus, API_session_check::Refused);
    EXPECT_TRUE(engine::files::exists(town.playersFile() + ".version-0"));
}
