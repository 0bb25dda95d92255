#include "core/records/all.hpp"
#include "engine/utf8.hpp"
#include "support/online.hpp"
#include "support/town_client.hpp"
#include <gtest/gtest.h>

using enum API_session_check::Status;

namespace {

/// Registers a player and plays as him.
void registerAs(Online& online, const std::string& name) {
    auto key = online.call<API_user_getRegisterKey::result>();
    auto code = TQEncrypt::EncryptRJ256(key->REGISTER_KEY);
    auto made = online.call<API_user_registerUser::result>({{"user_name", name}, {"register_code", code}});
    ASSERT_TRUE(made && !made->PASSWORD.empty());
    online.id = made->USER_ID, online.password = made->PASSWORD;
}

} // namespace

TEST(LocalServer, ANewPlayerGetsADeckAndKeepsIt) {
    Online online;
    auto terms = engine::WebRequest::get(online.server.url + "web/rules.html").sendAndWait();
    EXPECT_TRUE(terms.body.starts_with("# 利用規約")) << terms.error;
    EXPECT_FALSE(online.call<API_system_initialize::result>()->downloadTipsList.empty());
    EXPECT_EQ(online.call<API_session_check::result>()->SessionStatus, Refused) << "nobody yet";
    auto guessed = online.call<API_user_registerUser::result>({{"user_name", "ふみ"}, {"register_code", "guessed"}});
    EXPECT_EQ(guessed->PASSWORD, "");

    registerAs(online, "ふみ");
    online.server.restart();
    EXPECT_EQ(online.call<API_session_check::result>()->SessionStatus, Good);
    auto info = online.call<API_common_getGlobalInfo::result>()->globalInfo;
    ASSERT_TRUE(info);
    EXPECT_EQ(info->USER_NAME, "ふみ");
    ASSERT_EQ(info->mainDeckInfo.size(), 9u);
    EXPECT_EQ(info->mainDeckInfo[0]->ITEM_DIV_CODE, API_common::HERO) << "the hero comes first";
    EXPECT_LE(info->TOTAL_COST, info->MAX_COST + 8) << "kin cost one less";
    EXPECT_EQ(online.call<API_user_changeUserInfo::result>({{"user_name", "文"}})->NewUserName, "文");
}

TEST(LocalServer, AnAccountMovesToAnotherDeviceOnce) {
    Online online;
    registerAs(online, "ふみ");
    const std::string settings(20'000, 's'); // more than most servers take in a form, unless they are told
    const auto issues = [&] { return online.call<API_takeover_getCode::result>({{"ctx", settings}})->takeOverCode; };
    std::u32string typed; // as the input method writes it
    for (char c : issues()) typed += U'！' + char32_t(std::toupper(c) - '!');
    const std::string unheard = issues(); // he never saw this one
    const int id = std::exchange(online.id, -1);
    const auto before = std::exchange(online.password, "");

    const APIParameters right = {{"takeOverCode", engine::toText(typed) + " "}, {"user_id", id}};
    EXPECT_EQ(online.call<API_takeover_registerCode::result>({{"takeOverCode", "x"}, {"user_id", id}})->USER_ID, -1);
    auto moved = online.call<API_takeover_registerCode::result>(right);
    EXPECT_EQ(moved->USER_ID, id);
    EXPECT_EQ(moved->USER_NAME, "ふみ");
    EXPECT_EQ(moved->CTX, settings);

    online.id = id, online.password = before;
    EXPECT_EQ(online.call<API_session_check::result>()->SessionStatus, Refused) << "the old device is out";
    online.password = moved->PASSWORD;
    EXPECT_EQ(online.call<API_session_check::result>()->SessionStatus, Good);
    for (auto& spent : {right, APIParameters{{"takeOverCode", unheard}, {"user_id", id}}})
        EXPECT_EQ(online.call<API_takeover_registerCode::result>(spent)->USER_ID, -1);
}

TEST(LocalServer, WhatWasDoneButNotHeardIsNotDoneTwice) {
    Online online;
    auto key = online.call<API_user_getRegisterKey::result>()->REGISTER_KEY;
    const APIParameters fields = {{"user_name", "ふみ"}, {"register_code", TQEncrypt::EncryptRJ256(key)}};
    online.server.next("cut");
    EXPECT_FALSE(online.call<API_user_registerUser::result>(fields));
    ASSERT_TRUE(fields.find("request_id"));

    auto again = online.call<API_user_registerUser::result>(fields);
    ASSERT_TRUE(again);
    EXPECT_NE(again->PASSWORD, "") << "the account that was made the first time";
    EXPECT_FALSE(fields.find("request_id")) << "what comes next with these fields is another call";
    EXPECT_EQ(online.call<API_user_registerUser::result>(fields)->PASSWORD, "") << "its key is used up";

    online.id = again->USER_ID, online.password = again->PASSWORD;
    const APIParameters poll = {{"b_id", 1}};
    ASSERT_TRUE(online.call<API_pvp_turnWait::result>(poll));
    const auto id = *poll.find("request_id");
    ASSERT_TRUE(online.call<API_pvp_turnWait::result>(poll));
    EXPECT_EQ(*poll.find("request_id"), id) << "a poll is one request";
}

TEST(LocalServer, ASignInWithTwitterOpensOnesOwnAccountOnly) {
    TestTown town;
    /// What a device gets that signs in with the PIN of this line.
    auto signsIn = [&](const std::string& box) {
        auto after = [](const std::string& text, const std::string& word) {
            const auto at = text.find(word);
            return at == text.npos ? ""
                                   : text.substr(at + word.size(), text.find_first_of("&\n", at) - at - word.size());
        };
        const auto asked = engine::WebRequest::post(town.url + "twitter/oauth/request_token", {}).sendAndWait().body;
        const auto token = after(asked, "oauth_token=");
        const auto page = town.url + "twitter/oauth/authenticate?oauth_token=" + token;
        const auto pin = after(engine::WebRequest::get(page).sendAndWait().body, box + "のPINコード: ");
        auto ask = engine::WebRequest::get(town.url + "twitter/oauth/access_token");
        ask.headers = {{"Authorization", "OAuth oauth_token=\"" + token + "\",oauth_verifier=\"" + pin + "\""}};
        const auto got = ask.sendAndWait().body;
        return APIParameters{{"access_token", after(got, "oauth_token=")},
                             {"access_token_secret", after(got, "oauth_token_secret=")},
                             {"ctx", "of " + box}};
    };
    using Link = API_takeover_setTwitterToken::result;
    using LogIn = API_takeover_TwitterLogin::result;
    const std::string fresh = "新しい郵便受け";
    TownClient yui(town), fumi(town, {}, "ふみ");
    const auto fumis = signsIn(fresh);
    EXPECT_EQ(yui.call<Link>(signsIn(fresh))->is_twitter_auth, 1);
    EXPECT_EQ(fumi.call<LogIn>(fumis)->errorCode, API_takeover_TwitterLogin::NotLinked) << "a new box has no account";
    EXPECT_EQ(fumi.call<Link>(signsIn("ユイの郵便受け"))->is_twitter_auth, 0);
    EXPECT_EQ(fumi.call<Link>(signsIn(fresh))->is_twitter_auth, 1);
    EXPECT_EQ(fumi.call<LogIn>(signsIn("ふみの郵便受け"))->USER_ID, fumi.id);
    EXPECT_TRUE(yui.tryCall<API_user_mainPage::result>()) << "she is still in";
    const auto back = yui.call<LogIn>(signsIn("ユイの郵便受け"));
    EXPECT_EQ(back->USER_ID, yui.id);
    EXPECT_EQ(back->CTX, "of " + fresh);

    // A town in which all shared one box, that of its first player, had the keys elsewhere.
    const auto keys = signsIn(fresh);
    {
        engine::Database file(town.playersFile());
        file.run("create table post_token as select token, secret from post_key where player = 0");
        file.run("delete from post_key");
        file.run("delete from note where key = 'once.keys of the shared letter box'");
        file.run("insert into note values (0, 'post.player', ?)", {std::to_string(yui.id)});
    }
    town.restart();
    yui.password = back->PASSWORD;
    EXPECT_EQ(yui.call<Link>(keys)->is_twitter_auth, 1);
}
