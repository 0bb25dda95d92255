#include "core/records/all.hpp"
#include "support/online.hpp"
#include <gtest/gtest.h>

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
    EXPECT_EQ(online.call<API_session_check::result>()->SessionStatus, 4) << "nobody yet";
    auto guessed = online.call<API_user_registerUser::result>({{"user_name", "ふみ"}, {"register_code", "guessed"}});
    EXPECT_EQ(guessed->PASSWORD, "");

    registerAs(online, "ふみ");
    online.server.restart();
    EXPECT_EQ(online.call<API_session_check::result>()->SessionStatus, 0);
    auto info = online.call<API_common_getGlobalInfo::result>()->globalInfo;
    ASSERT_TRUE(info);
    EXPECT_EQ(info->USER_NAME, "ふみ");
    ASSERT_EQ(info->mainDeckInfo.size(), 9u);
    EXPECT_EQ(info->mainDeckInfo[0]->ITEM_DIV_CODE, 501) << "the hero comes first";
    EXPECT_LE(info->TOTAL_COST, info->MAX_COST + 8) << "kin cost one less";
    EXPECT_EQ(online.call<API_user_changeUserInfo::result>({{"user_name", "文"}})->NewUserName, "文");
}

TEST(LocalServer, AnAccountMovesToAnotherDeviceOnce) {
    Online online;
    registerAs(online, "ふみ");
    const std::string settings(20'000, 's'); // more than most servers take in a form, unless they are told
    auto code = online.call<API_takeover_getCode::result>({{"ctx", settings}})->takeOverCode;
    const int id = std::exchange(online.id, -1);
    const auto before = std::exchange(online.password, "");

    const APIParameters right = {{"takeOverCode", code}, {"user_id", id}};
    EXPECT_EQ(online.call<API_takeover_registerCode::result>({{"takeOverCode", "x"}, {"user_id", id}})->USER_ID, -1);
    auto moved = online.call<API_takeover_registerCode::result>(right);
    EXPECT_EQ(moved->USER_ID, id);
    EXPECT_EQ(moved->USER_NAME, "ふみ");
    EXPECT_EQ(moved->CTX, settings);

    online.id = id, online.password = before;
    EXPECT_EQ(online.call<API_session_check::result>()->SessionStatus, 4) << "the old device is out";
    online.password = moved->PASSWORD;
    EXPECT_EQ(online.call<API_session_check::result>()->SessionStatus, 0);
    EXPECT_EQ(online.call<API_takeover_registerCode::result>(right)->USER_ID, -1) << "it has served";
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
}
