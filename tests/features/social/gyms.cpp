#include "core/records/gym.hpp"
#include "in_town.hpp"
#include "support/home.hpp"
#include "support/town_tables.hpp"
#include <fmt/format.h>
#include <gmock/gmock.h>

struct Gyms : InTown {
    bool looksUp(const std::string& id) { return enters("_idInput", id) && press("btSearch"); }
    bool asks(const std::string& id) { return looksUp(id) && press("btApplication") && isTold("入門希望を出しました"); }
    bool withdraws() { return press("btApplication") && isTold("入門希望を取り下げました"); }
    bool founds(const std::string& name) {
        return goes("btGym", noGym) && enters("_nameInput", name) && press("btEstablishment") &&
               isTold("ジムを立ち上げました") && player.waitsFor(gym);
    }
};

TEST_F(Gyms, HeIsRefusedFindsOneFullWithdrawsJoinsAndLeaves) {
    ASSERT_TRUE(goes("btGym", noGym));
    player.look("social-gym-none");
    ASSERT_TRUE(looksUp("999") && isTold("指定したジムが見つかりませんでした") && looksUp("103"));
    player.look("social-gym-found");
    ASSERT_TRUE(press("btCloseGym") && canPress("btEstablishment"));
    ASSERT_TRUE(asks("103") && reads("取り下げる"));

    ASSERT_TRUE(comesBackIn("5m") && goes("btBBS", board) && press("ToMeButton"));
    EXPECT_TRUE(reads("まだ刃がついていない"));
    ASSERT_TRUE(goes("CloseButton", home) && goes("btGym", noGym) && reads("未所属") && looksUp("104"));
    EXPECT_TRUE(reads("このジムの入門枠は一杯です"));
    EXPECT_FALSE(canPress("btApplication"));
    ASSERT_TRUE(asks("103") && asks("105") && withdraws() && asks("105"));

    ASSERT_TRUE(comesBackIn("1h") && goes("btGym", noGym));
    EXPECT_TRUE(reads("ガンドウの島") && reads("取り下げる"));
    ASSERT_TRUE(goes("btBoard", othersBoard) && goes("CloseButton", noGym));
    ASSERT_TRUE(withdraws() && reads("未所属") && asks("101"));

    ASSERT_TRUE(comesBackIn("1m"));
    player.server.arrange("war-points 900");
    ASSERT_TRUE(goes("btGym", gym));
    EXPECT_FALSE(canPress("btNameChange") || canPress("btWrite") || canPress("btShare") || canPress("btGymAction"));
    ASSERT_TRUE(goes("btMasterDeck", deck) && reads("石がき") && goes("btBack", gym));
    ASSERT_TRUE(goes("btMessage", othersBoard) && settles() && reads("よくのぼってきた") && goes("CloseButton", gym));
    ASSERT_TRUE(press("Tab3") && reads("最高到達Pt : 1,800\n現在のPt : 900"));
    const auto isReached = [this](const char* points) { return cellWith(points)->find("_reachedMark")->active(); };
    EXPECT_TRUE(isReached("1,800Pt到達") && !isReached("2,500Pt到達"));
    player.look("social-gym-war");
    ASSERT_TRUE(press("Tab4") && reads("ユイが入門しました"));
    player.look("social-gym-log");
    ASSERT_TRUE(press("Tab2") && reads("門下生 3/10"));
    EXPECT_FALSE(canPress("btGymAction", *cellWith("火の番アカリ")));
    ASSERT_TRUE(pressAt("火の番アカリ", "btDeck") && player.waitsFor(deck) && goes("btBack", gym));
    ASSERT_TRUE(pressAt("ユイ", "btGymAction") && reads("いいえ") && goes("btNo", gym));
    ASSERT_TRUE(pressAt("ユイ", "btGymAction") && press("btOk") && isTold("ジムを脱退しました"));
    ASSERT_TRUE(player.waitsFor(noGym) && reads("未所属"));
    ASSERT_TRUE(goes("btMain", home) && goes("btBBS", board) && press("GymBBSButton"));
    EXPECT_TRUE(reads("ジムに所属していません"));
}

TEST_F(Gyms, HeFoundsOneRunsItAndDisbandsIt) {
    ASSERT_TRUE(goes("btGym", noGym) && press("btEstablishment") && isTold("文字を入力して下さい"));
    ASSERT_TRUE(press("btAgent") && press("btPolicy1") && goes("CloseButton", noGym));
    ASSERT_TRUE(goes("btMain", home) && founds("灯籠組"));
    EXPECT_FALSE(player.finds("_agentPolicyObj")) << "a master is sent nowhere";
    EXPECT_TRUE(reads(fmt::format("[ ジムID : {} ]", firstFounded())) && reads("？？？"));
    ASSERT_TRUE(press("btNameChange") && goes("btBack", gym));
    ASSERT_TRUE(press("btNameChange") && enters("_input", "宵っぱり灯籠組"));
    player.look("social-gym-name");
    ASSERT_TRUE(press("btConfirm") && isTold("ジム名を変更しました") && player.waitsFor(gym) && settles());
    ASSERT_TRUE(press("btWrite") && enters("_input", "夜ふかしの人、集まれ。\n新顔さんには、デッキを貸します。"));
    player.look("social-gym-text");
    ASSERT_TRUE(press("btConfirm") && isTold("ジム情報を変更しました") && player.waitsFor(gym) && settles());
    EXPECT_TRUE(reads("宵っぱり灯籠組") && reads("夜ふかしの人"));
    EXPECT_THAT(shares("btShare"), testing::HasSubstr(fmt::format("ジムID「 {}」で待ってます！", firstFounded())));
    ASSERT_TRUE(press("btInfo") && isTold("スター50個"));

    ASSERT_TRUE(comesBackIn("30m") && goes("btGym", gym) && reads("宵っぱり灯籠組"));
    EXPECT_TRUE(labelWith("3", *page().find("_newRequestCount")));
    player.look("social-gym");
    ASSERT_TRUE(press("Tab2") && pressAt("見習いコタ", "btGymAction") && press("btRight") &&
                isTold("入門を許可しました"));
    player.look("social-gym-members");
    ASSERT_TRUE(pressAt("ほら吹きダイキチ", "btGymAction") && press("btLeft") && isTold("入門希望を却下しました"));
    ASSERT_TRUE(pressAt("猫さがしスズ", "btGymAction") && goes("btCancel", gym));
    EXPECT_TRUE(reads("門下生 1/10") && reads("猫さがしスズ") && !reads("ほら吹きダイキチ"));

    ASSERT_TRUE(press("Tab1") && press("btAgent") && press("btPolicy1") && reads("未ログイン18日"));
    player.look("social-gym-policy");
    ASSERT_TRUE(goes("CloseButton", gym) && reads("おまかせ\nON"));
    ASSERT_TRUE(press("btNameChange") && press("btConfirm") && isTold("ジム名を変更しました"));
    ASSERT_TRUE(comesBackIn("2m") && goes("btGym", gym) && press("Tab2"));
    EXPECT_TRUE(reads("門下生 3/10") && reads("旅がらすクロウ")) << "under its new name, too, it lets in whoever asks";
    ASSERT_TRUE(pressAt("見習いコタ", "btGymAction") && goes("btNo", gym));
    ASSERT_TRUE(pressAt("見習いコタ", "btGymAction") && press("btOk") && isTold("ジムを脱退させました") && settles());
    EXPECT_TRUE(reads("門下生 2/10"));

    ASSERT_TRUE(press("Tab1") && press("btGymAction") && goes("btNo", gym));
    ASSERT_TRUE(press("btGymAction") && press("btOk") && isTold("ジムを解散しました"));
    ASSERT_TRUE(player.waitsFor(noGym) && goes("btMain", home) && founds("二代目"));
    EXPECT_TRUE(reads("おまかせ\nOFF") && reads(fmt::format("[ ジムID : {} ]", firstFounded() + 1)));
}

TEST_F(Gyms, HisAgentFindsHimOneWhoseWarLeadsToTheMaker) {
    ASSERT_TRUE(goes("btGym", noGym) && press("btAgent") && press("btPolicy1") && reads("【風来坊】"));
    ASSERT_TRUE(press("btInfo") && isTold("自動で入門手続き") && goes("CloseButton", noGym) &&
                reads("エージェント\nON"));
    ASSERT_TRUE(comesBackIn("3m") && goes("btGym", gym));
    EXPECT_TRUE(reads("石段道場") && reads("エージェント\nON"));
    ASSERT_TRUE(press("btAgent") && reads("【風来坊】") && press("btPolicy0") && goes("CloseButton", gym));
    EXPECT_TRUE(reads("エージェント\nOFF"));
    knowsTheTown(player);
    EXPECT_TRUE(press("Tab3") && goes("bt_makersWar", "UIPageStageMaker_Top"));
}

TEST_F(Gyms, HisAgentIsOffOnceHeHasLeftOrWithdrawnFromItsLastGym) {
    const auto agentFindsHimOne = [&](const char* policy, const char* name) {
        return press("btAgent") && press(policy) && goes("CloseButton", noGym) && comesBackIn("2m") && press("btGym") &&
               reads(name) && reads("エージェント\nON");
    };
    ASSERT_TRUE(goes("btGym", noGym) && agentFindsHimOne("btPolicy3", "研ぎ屋の二階"));
    ASSERT_TRUE(withdraws() && reads("エージェント\nOFF"));
    ASSERT_TRUE(agentFindsHimOne("btPolicy2", "月見だんご会") && press("Tab2"));
    ASSERT_TRUE(pressAt("ユイ", "btGymAction") && press("btOk") && isTold("ジムを脱退しました"));
    EXPECT_TRUE(player.waitsFor(noGym) && reads("エージェント\nOFF"));
}

TEST_F(Gyms, WhoWasReleasedMeanwhileFindsWhereHisAgentHasAsked) {
    TownClient master(player.server, "found 灯籠組", "ハル");
    const int own = firstFounded(), he = AccountManager::Instance().getUserId();
    ASSERT_TRUE(goes("btGym", noGym) && asks(std::to_string(own)));
    ASSERT_TRUE(press("btAgent") && press("btPolicy3") && goes("CloseButton", noGym));
    master.call<API_gym_discipleUpdate::result>({{"gym_id", own}, {"user_id", he}, {"status", 1}});
    ASSERT_TRUE(goes("btMain", home) && goes("btGym", gym) && press("Tab2"));
    master.call<API_gym_delete::result>({{"gym_id", own}});
    player.server.arrange("wait 2m");
    ASSERT_TRUE(pressAt("ユイ", "btGymAction") && press("btOk") && isTold("門下生ではありません"));
    EXPECT_TRUE(player.waitsFor(noGym) && reads("研ぎ屋の二階"));
}

TEST_F(Gyms, WhoWasLetInMeanwhileFindsHisGymAndItsBoard) {
    ASSERT_TRUE(goes("btGym", noGym) && looksUp("105"));
    player.server.next(R"(result={"ErrorInfo":{"errorCode":1,"errorTitle":"x","errorMessage":"一杯です"}})");
    ASSERT_TRUE(press("btApplication") && isTold("一杯です") && reads("ガンドウの島"));
    player.server.arrange("join ishidan");
    ASSERT_TRUE(press("btApplication") && isTold("すでにジムに所属しています") && player.waitsFor(gym));

    ASSERT_TRUE(press("Tab2") && pressAt("ユイ", "btGymAction") && press("btOk") && isTold("ジムを脱退しました"));
    ASSERT_TRUE(player.waitsFor(noGym) && goes("btMain", home));
    player.server.arrange("join ishidan");
    ASSERT_TRUE(goes("btBBS", board) && press("GymBBSButton"));
    EXPECT_TRUE(reads("今朝は三百一段"));
}

TEST_F(Gyms, ARefusalThatLeavesNothingToShowLeadsHome) {
    const std::string refused = R"( 1 result={"ErrorInfo":{"errorCode":1,"errorTitle":"x","errorMessage":"だめ"}})";
    player.server.at("/appli/gym/search.json" + refused);
    ASSERT_TRUE(goes("btGym", noGym) && looksUp("101") && isTold("だめ") && player.waitsFor(home));
    player.server.at("/appli/gym/edit.json" + refused);
    ASSERT_TRUE(founds("灯籠組") && press("btNameChange") && press("btConfirm") && isTold("だめ") &&
                player.waitsFor(home));
    player.server.at("/appli/gym/getDetail.json" + refused);
    EXPECT_TRUE(press("btGym") && isTold("だめ") && player.waitsFor(home));
}

TEST_F(Gyms, AVerdictOnARequestThatHasGoneIsNoSuccess) {
    ASSERT_TRUE(founds("灯籠組"));
    TownClient guest(player.server, "", "ハル");
    guest.call<API_gym_request::result>({{"gym_id", firstFounded()}});
    ASSERT_TRUE(comesBackIn("1") && goes("btGym", gym) && press("Tab2"));
    guest.call<API_gym_request::result>({{"gym_id", 105}});
    ASSERT_TRUE(pressAt("ハル", "btGymAction") && press("btRight") && isTold("この入門希望は、もうありません"));
    ASSERT_TRUE(settles());
    EXPECT_FALSE(reads("ハル"));
}

TEST_F(Gyms, ASecondPlayerFindsTheFirstFollowsHimAndJoinsHisGym) {
    const std::string first = AccountManager::Instance().UserID;
    ASSERT_TRUE(founds("灯籠組") && goes("btMessage", othersBoard) && posts("稽古は九時から"));

    player.takes("second");
    player.registers("ハル");
    ASSERT_TRUE(player.goesHome() && visitsMirveks() && press("Tab4"));
    ASSERT_TRUE(enters("SearchInput", first) && press("btSearch") && pressAt("ユイ", "btFollow") &&
                isTold("フォローしました"));
    ASSERT_TRUE(goes("btMain", home) && goes("btGym", noGym) && asks(std::to_string(firstFounded())));

    player.takes("first");
    ASSERT_TRUE(player.goesHome() && goes("btGym", gym) && press("Tab2"));
    ASSERT_TRUE(pressAt("ハル", "btGymAction") && press("btRight") && isTold("入門を許可しました"));

    player.takes("second");
    ASSERT_TRUE(player.goesHome() && goes("btBBS", board) && press("GymBBSButton"));
    EXPECT_TRUE(labelWith("ユイ", *cellWith("稽古は九時から")));
}
