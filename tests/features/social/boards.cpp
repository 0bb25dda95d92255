#include "app/app_gnavi_static_param.hpp"
#include "core/records/bbs.hpp"
#include "core/records/blacklist.hpp"
#include "core/word_list.hpp"
#include "engine/ui/toggle.hpp"
#include "engine/utf8.hpp"
#include "features/social/board/tweet_text.hpp"
#include "features/social/doors/ui_page_message_dialog_message_view_bbs.hpp"
#include "features/social/doors/ui_page_message_dialog_write.hpp"
#include "in_town.hpp"
#include "services/twitter.hpp"
#include "support/adventurer.hpp"
#include "support/browser.hpp"
#include "support/calls.hpp"
#include "support/home.hpp"
#include "support/unit_pages.hpp"
#include <gmock/gmock.h>

struct Boards : InTown {
    /// Taps along the message's label until a link takes it.
    bool followsLink() {
        auto* label = page().find("_messageLabel")->get<UILabel>();
        const Vec2 top = label->object()->worldPosition().xy();
        for (float down = 0; down < 230; down += 6)
            if (const Vec2 at = top + Vec2{-150, -down}; !label->linkAt(at).empty()) {
                player.screen.tap(at - Vec2{0, 6});
                return settles();
            }
        return false;
    }
};

TEST_F(Boards, HeReadsLikesWritesAnswersAndDeletes) {
    ASSERT_TRUE(goes("btBBS", board));
    EXPECT_TRUE(reads("オープンな雑談板\n※最大100件表示"));
    EXPECT_NE(cellWith("わたしのIDは1009")->find("_centerEmblemSprite")->get<UISprite>()->sprite(), "") << "her emblem";
    ASSERT_TRUE(pressAt("わたしのIDは1009", "FavoriteButton"));
    EXPECT_TRUE(labelWith("16", *cellWith("わたしのIDは1009")));

    ASSERT_TRUE(goes("WriteButton", writing));
    EXPECT_FALSE(canPress("PostButton")) << "nothing is typed";
    ASSERT_TRUE(press("_messageInput"));
    player.screen.pointer.compose("はじめ", 3);
    player.plays(0.1);
    EXPECT_TRUE(canPress("PostButton")) << "a touch on it takes what is still in the input method";
    player.screen.pointer.compose("", 0);
    ASSERT_TRUE(press("CloseButton") && posts("はじめまして。\n今夜、町に着きました。"));
    ASSERT_TRUE(cellWith("はじめまして。 今夜"));
    player.look("social-board");
    ASSERT_TRUE(pressAt("わたしのIDは1009", "FavoriteButton"));

    ASSERT_TRUE(pressAt("石段道場へ", "CellButton") && player.sees(detail) && press("FavoriteButton"));
    EXPECT_TRUE(reads("石段のガンゾウ") && labelWith("13", *page().find("FavoriteButton")));
    ASSERT_TRUE(press("MenuButton"));
    player.plays(0.6);
    player.look("social-message-menu");
    EXPECT_FALSE(canPress("DeleteButton"));
    ASSERT_TRUE(press("FollowButton") && isTold("フォローしました"));
    EXPECT_FALSE(canPress("FollowButton"));
    ASSERT_TRUE(goes("ReplyButton", writing) && enters("_messageInput", "うかがいます"));
    EXPECT_TRUE(reads("石段のガンゾウの通信板"));
    ASSERT_TRUE(goes("OpenSelectDialogButton", targets) && press("SelectFollowButton"));
    EXPECT_TRUE(reads("石段のガンゾウ"));
    ASSERT_TRUE(goes("CloseButton", writing));
    ASSERT_TRUE(press("PostButton") && isTold("少し待ってから"));
    player.server.arrange("wait 5");
    player.look("social-write");
    ASSERT_TRUE(press("PostButton") && isTold("投稿完了")) << "a refusal keeps the dialog and the text";
    ASSERT_TRUE(goes("CloseButton", board));

    ASSERT_TRUE(press("FromMeButton"));
    EXPECT_TRUE(labelWith("石段のガンゾウ", *cellWith("うかがいます")));
    player.look("social-board-history");
    ASSERT_TRUE(pressAt("はじめまして", "CellButton"));
    EXPECT_FALSE(canPress("ReplyButton"));
    ASSERT_TRUE(press("MenuButton"));
    player.plays(0.6);
    ASSERT_TRUE(goes("DeleteButton", board) && settles());
    EXPECT_FALSE(reads("はじめまして"));

    ASSERT_TRUE(goes("CloseButton", home) && goes("btBBS", board));
    EXPECT_TRUE(reads("自分が書き込んだ")) << "the tab that he left";
    ASSERT_TRUE(press("TimeLineButton"));
    EXPECT_TRUE(reads("石段道場へ") && !reads("わたしのIDは1009")) << "only of those whom he follows";
    ASSERT_TRUE(press("GymBBSButton"));
    EXPECT_TRUE(reads("ジムに所属していません"));
    EXPECT_FALSE(canPress("WriteButton"));
    player.look("social-board-no-gym");
    ASSERT_TRUE(press("WorldBBSButton"));
    EXPECT_TRUE(canPress("WriteButton"));
    EXPECT_TRUE(labelWith("15", *cellWith("わたしのIDは1009"))) << "he has taken his blossom back";
    Browser browser;
    ASSERT_TRUE(press("LobiButton"));
    EXPECT_EQ(browser.opened.size(), 1u);
}

TEST_F(Boards, AReportCountsWhenTheServerSaysSo) {
    ASSERT_TRUE(goes("btBBS", board) && pressAt("石段道場へ", "CellButton") && press("MenuButton"));
    player.plays(0.6);
    for (auto [answer, says, isDone] : {std::tuple{R"({"SuccessFlg":0})", "通報に失敗しました", false},
                                        {R"({"SuccessFlg":1,"ErrorInfo":{"errorCode":0}})", "通報しました", true}}) {
        player.server.at(std::string("/appli/bbs/reportMessage.json 1 result=") + answer);
        ASSERT_TRUE(press("ReportButton") && press("btOk")) << answer;
        EXPECT_TRUE(isTold(says));
        EXPECT_NE(canPress("ReportButton"), isDone);
    }
}

TEST_F(Boards, AUnitsBoardSortsByBlossomsAndAMessageCanGoElsewhere) {
    TownClient other(player.server);
    const int unit = other.call<API_bbs_getAddressList::result>({{"bbs_type", API_bbs_getMessageList::World}})
                         ->RecommendAddressList.items()
                         .back()
                         ->TARGET_CODE;
    ASSERT_TRUE(openBoard(currentPages(), {MessageTargetCodeDiv::Item, unit, "あの子"}) &&
                player.waitsFor(othersBoard));
    EXPECT_TRUE(reads("あの子の評価板"));
    ASSERT_TRUE(posts("強い"));
    EXPECT_TRUE(cellWith("強い") && !reads("灯りを三つも")) << "that is on another unit's";
    ASSERT_TRUE(press("FovoriteButton"));
    player.look("social-board-unit");

    player.server.arrange("wait 5");
    ASSERT_TRUE(goes("WriteButton", writing) && goes("OpenSelectDialogButton", targets));
    player.look("social-write-target");
    ASSERT_TRUE(press("SelectFollowButton") && reads("まだありません") && press("SelectLatestButton"));
    EXPECT_TRUE(reads("の評価板") && !reads("ワールド板"));
    ASSERT_TRUE(press("SelectRecommendButton"));
    ASSERT_TRUE(pressAt("ワールド板", "TargetButton") && player.waitsFor(writing) && settles());
    ASSERT_TRUE(enters("_messageInput", "みなさんへ") && press("PostButton") && isTold("投稿完了"));
    EXPECT_EQ(
        other.call<API_bbs_getMessageList::result>({{"bbs_type", API_bbs_getMessageList::World}})->BbsList[0]->BODY,
        "みなさんへ");
}

TEST_F(Boards, AGreetingKeepsItsTargetAndTellsWhenItWasPosted) {
    auto greeting = std::make_shared<UIPageMessageDialog_Write_Sender>();
    greeting->DefaultMessage = "Good Game!" + replayToken(10057);
    greeting->MessageTargetInfo = {MessageTargetCodeDiv::User, 1011, "餅つきゴンタ"};
    greeting->IsPermissionTargetChange = false;
    greeting->BettleID = 10057;
    int told = 0;
    greeting->OnPostMessage = [&] { ++told; };
    ASSERT_TRUE(openWriteDialog(currentPages(), greeting) && player.waitsFor(writing));
    EXPECT_TRUE(canPress("SettingButton"));
    EXPECT_FALSE(canPress("OpenSelectDialogButton"));
    ASSERT_TRUE(press("_twitterToggle"));
    EXPECT_FALSE(page().find("_twitterToggle")->get<UIToggle>()->value()) << "no account is linked";
    ASSERT_TRUE(goes("SettingButton", "UIPageCommon_GreetingSetting") && enters("_inputLabel", "いい勝負！"));
    ASSERT_TRUE(goes("btConfirm", writing));
    EXPECT_TRUE(reads("いい勝負！\n[Replay ID : 10057]"));
    player.look("social-write-greeting");
    player.plays(0.8); // 決定 lay where 投稿する does: he sees it
    // Both taps of a hasty finger come in one long frame.
    const Calls calls("bbs/sendMessage");
    const Vec2 button = page().find("PostButton")->worldPosition().xy();
    for (int taps = 0; taps < 2; ++taps) player.screen.pointer.press(button), player.screen.pointer.release();
    ASSERT_TRUE(isTold("投稿完了") && player.waitsFor(home));
    EXPECT_EQ(calls.sent("body").size(), 1);
    EXPECT_EQ(told, 1);
}

TEST_F(Boards, WithALinkedAccountOnlyWhatWasPostedIsTweeted) {
    using TwitterConnector::Twitter;
    auto read = [&](const std::string& path) {
        return engine::WebRequest::get(player.server.url + path).sendAndWait().body;
    };
    Twitter::OAuth::GetRequestTokenAsObservable().subscribe(&currentPages());
    ASSERT_TRUE(player.until([] { return !Twitter::TokenHolder::RequestToken().Token.empty(); }, 5));
    const std::string pinPage =
        read("twitter/oauth/authenticate?oauth_token=" + Twitter::TokenHolder::RequestToken().Token);
    Twitter::OAuth::GetAccessTokenAsObservable(pinPage.substr(pinPage.find(": ") + 2, 7)).subscribe(&currentPages());
    ASSERT_TRUE(player.until([] { return Twitter::TokenHolder::AccessToken().IsEnable(); }, 5));
    AccountManager::Instance().IsTwitterPostSetting = false;

    ASSERT_TRUE(goes("btBBS", board) && posts("黙って一言") && goes("WriteButton", writing));
    ASSERT_TRUE(press("_twitterToggle") && enters("_messageInput", "早すぎた一言") && press("PostButton") &&
                isTold("少し待ってから"));
    player.server.arrange("wait 5");
    const auto picture = std::make_shared<Texture>(player.screen.shot());
    ASSERT_TRUE(enters("_messageInput", "みんなに一言") && press("PostButton") && isTold("投稿完了") &&
                goes("CloseButton", home));
    EXPECT_THAT(read("twitter/"), testing::HasSubstr("\nみんなに一言\n\n#ミルベクダルボラ #ワールド板"));
    EXPECT_THAT(read("twitter/"), testing::Not(testing::ContainsRegex("黙って|早すぎた|画像つき")));

    auto boast = std::make_shared<UIPageMessageDialog_Write_Sender>();
    boast->DefaultMessage = "見て";
    boast->TwitterPostTexture = picture;
    player.server.arrange("wait 5");
    ASSERT_TRUE(openWriteDialog(currentPages(), boast) && player.waitsFor(writing));
    player.look("social-write-picture");
    player.server.at("/twitter/1.1/statuses/update_with_media.json 1 status=500");
    ASSERT_TRUE(player.tap("PostButton") && player.until([&] { return player.isAsked() && player.tap("btOk"); }, 10));
    ASSERT_TRUE(isTold("投稿完了") && goes("btBBS", board) && press("FromMeButton"));
    EXPECT_THAT(read("twitter/"), testing::HasSubstr("（画像つき）\n見て")) << "his last choice was kept";
    EXPECT_EQ(std::ranges::count_if(page().all<UILabel>(), [](auto* label) { return label->text() == "見て"; }), 1)
        << "a tweet's retry posts nothing anew";
}

TEST_F(Boards, WhomHeBlocksIsGoneUntilHeUnblocksHim) {
    ASSERT_TRUE(goes("btBBS", board) && pressAt("ツキウサギ、月を完食", "CellButton") && press("MenuButton"));
    player.plays(0.6);
    ASSERT_TRUE(press("ReportButton") && goes("btNo", detail));
    ASSERT_TRUE(press("ReportButton") && press("btOk") && isTold("このコメントを通報しました"));
    EXPECT_FALSE(canPress("ReportButton"));
    ASSERT_TRUE(press("BlockButton") && goes("btNo", detail));
    player.server.next(R"(result={"SuccessFlg":0})");
    ASSERT_TRUE(press("BlockButton") && press("btOk") && isTold("ブロックに失敗しました"));
    ASSERT_TRUE(press("BlockButton") && press("btOk") && isTold("瓦版のデンジさんをブロックしました"));
    EXPECT_FALSE(canPress("FollowButton"));
    ASSERT_TRUE(goes("CloseButton", board) && settles());
    EXPECT_FALSE(cellWith("瓦版のデンジ"));

    ASSERT_TRUE(goes("CloseButton", home));
    ASSERT_TRUE(visitsBlockList());
    player.look("social-blocked");
    EXPECT_FALSE(canPress("btDeck") || canPress("btFollow"));
    ASSERT_TRUE(pressAt("瓦版のデンジ", "btBoard") && player.sees(othersBoard));
    EXPECT_TRUE(reads("月を完食")) << "on his own board";
    ASSERT_TRUE(press("CloseButton") && pressAt("瓦版のデンジ", "btReleaseBlock"));
    ASSERT_TRUE(isTold("ブロックを解除しました") && isTold("メインページに戻ります") && player.waitsFor(home));
    ASSERT_TRUE(goes("btBBS", board));
    EXPECT_TRUE(cellWith("月を完食"));
}

TEST_F(Boards, WhoTapsOnWhileHisListMovesUpUnblocksNobodyElse) {
    for (int resident : {1007, 1008, 1009})
        asks<API_blacklist_setList::result>(player, {{"target_uid", resident}, {"del_flg", 0}});
    ASSERT_TRUE(visitsBlockList());
    const Vec2 second = cellWith("そろばんベン")->find("btReleaseBlock")->worldPosition().xy();
    player.server.at("/appli/blacklist/getList.json 1 status=500"); // the new list takes a second
    const Calls unblocked("blacklist/setList");
    ASSERT_TRUE(pressAt("火の番アカリ", "btReleaseBlock") && player.tap("btOk"));
    for (int taps = 0; taps < 8; ++taps) player.plays(0.4), player.screen.tap(second);
    player.plays(1);
    EXPECT_EQ(unblocked.sent("target_uid"), std::vector<std::string>{"1009"});
}

TEST_F(Boards, HisDiscipleHasOneToo) {
    player.server.arrange("unwrapped");
    ASSERT_TRUE(comesBackIn("1") && goes("btDeshi", "UIPageMypage_MiniCharacter") && goes("btnBBS", othersBoard));
    EXPECT_TRUE(posts("よくやった"));
}

TEST_F(Boards, ALinkToABattleThatNeverWasSaysSo) {
    ASSERT_TRUE(goes("btBBS", board) && pressAt("世紀の一戦", "CellButton"));
    player.look("social-message");
    ASSERT_TRUE(followsLink() && isTold("存在しないリプレイIDです"));
    EXPECT_TRUE(player.sees(detail));
}

TEST_F(Boards, AResidentsLinkLeadsIntoHerBattleUnlessItIsTooOld) {
    ASSERT_TRUE(goes("btBBS", board) && pressAt("この負けは忘れない", "CellButton"));
    ASSERT_TRUE(followsLink() && isTold(WORD_LIST::WATCHING_UI_EXPIRED_REPLAY_MESSAGE));
    ASSERT_TRUE(goes("CloseButton", board) && pressAt("いい勝負だった", "CellButton"));
    ASSERT_TRUE(followsLink() && goes("btNo", detail));
    ASSERT_TRUE(followsLink() && press("btOk"));
    ASSERT_TRUE(player.waitsFor("UIPageMainGame")) << player.page();
}

TEST_F(Boards, NoLinkLeadsOutOfAQuest) {
    player.server.arrange("cleared 100101");
    knowsTheTown(player);
    ASSERT_TRUE(Adventurer(player).setsOut(100102) && goes("btnBBS", othersBoard) && posts("[Replay ID : 10001]"));
    ASSERT_TRUE(pressAt("Replay ID", "CellButton"));
    player.look("social-message-in-quest");
    EXPECT_FALSE(followsLink());
}

TEST(Tweet, ItsTagsAlwaysFit) {
    EXPECT_EQ(tweetText("やった", {}), "やった\n\n#ミルベクダルボラ #自分の通信板");
    std::string wide;
    for (int i = 0; i < 100; ++i) wide += "𠮷";
    const auto signs = engine::toCharacters(tweetText(wide, MessageTargetInfo::World()));
    EXPECT_EQ(std::ranges::count(signs, U'𠮷'), (140 - 18) / 2);
    EXPECT_TRUE(signs.ends_with(U"#ワールド板"));
}
