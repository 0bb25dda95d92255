#include "app/session.hpp"
#include "app/account_manager.hpp"
#include "app/string_manager.hpp"
#include "net/preferences/prefs_wrapper.hpp"
#include "pages/calls/declined.hpp"
#include "support/logged.hpp"
#include "support/online.hpp"
#include <gtest/gtest.h>

TEST(AccountManager, HandsItsSettingsToTheNextDevice) {
    Shipped client;
    Logged log;
    auto& account = AccountManager::Instance();
    account.UserName = "ふ\tみ: 文", account.BgmVolume = 30, account.UserID = "7", account.Password = "secret";
    account.SetupTipsShowedProperty("TIPS_HOME"), account.setTipsShowed("TIPS_HOME", "1");
    auto settings = account.exportEncryptMigrationData();

    account.UserName = "", account.BgmVolume = 50, account.setTipsShowed("TIPS_HOME", "0");
    EXPECT_FALSE(account.importMigrationData("nothing of ours"));
    EXPECT_FALSE(account.restore(7, "ふみ", "", settings)) << "an account without a password is none";
    EXPECT_EQ(account.Password.get(), "secret");
    ASSERT_TRUE(account.restore(8, "灯守り", "new", settings));
    EXPECT_EQ(account.UserName.get(), "灯守り") << "he has changed it since";
    ASSERT_TRUE(account.restore(8, "new", settings));
    EXPECT_EQ(account.UserName.get(), "ふみ: 文");
    EXPECT_EQ(account.BgmVolume, 30);
    EXPECT_EQ(account.getTipsShowed("TIPS_HOME"), "1");
    EXPECT_EQ(account.getUserId(), 8);
    account.BgmVolume.TQUtil_RecordStringProperty::operator=("loud");
    EXPECT_EQ(account.BgmVolume, 50) << "what can't be read counts as never set";
}

TEST(Session, TakesTheAccountOverAndAsksWhenTheServerDoes) {
    Online online;
    const auto settings = AccountManager::Instance().exportEncryptMigrationData();
    const std::string account =
        R"(,"SessionInfo":{"USER_ID":8,"USER_NAME":"ふみ","PASSWORD":"new","CTX":")" + settings + R"("})";
    const std::string offer = R"(,"ErrorInfo":{"errorTitle":"更新","errorMessage":"更新しますか？"})";
    const struct {
        int status;
        std::string more, update, answers;
        bool good;
        int user; ///< afterwards
    } cases[] = {
        {-1, account, "", "", true, 7},
        {0, "", "", "", true, 7},
        {3, account, "", "", true, 8},
        {5, account, "", "", false, 8},
        {2, offer, "", "n", false, 7},
        {2, offer, "{\"ErrorInfo\":null}", "y", true, 7},
        {2, offer, "{\"ErrorInfo\":{\"errorCode\":0}}", "y", false, 7},
    };
    for (auto& c : cases) {
        AccountManager::Instance().UserID = "7";
        ScriptedDialog::script = c.answers;
        online.server.next("result={\"SessionStatus\":" + std::to_string(c.status) + c.more +
                           "}\nmade result=" + c.update);
        std::optional<bool> good;
        Session::CreateSequence().subscribe(online.client, [&](bool g) { good = g; });
        ASSERT_TRUE(online.within(20, [&] { return good.has_value(); })) << c.status;
        EXPECT_EQ(*good, c.good) << c.status << c.update;
        EXPECT_EQ(AccountManager::Instance().getUserId(), c.user) << c.status;
    }
}

TEST(Session, AServersForbiddenWordsReplaceTheBuiltInOnes) {
    Shipped client;
    const StringManager before = StringManager::Instance();
    API_ngword_nGWord::result list;
    list.version = 3, list.listNGword = "かぼちゃ,なす";
    Session::TakeNGWord(list);
    EXPECT_NE(StringManager::CheckNGWord("なす", 10), "なす");
    EXPECT_EQ(PrefsWrapper::GetInt("NGWORD_VERSION"), 3);
    StringManager::Instance() = before;
}
