#include "features/home/dialogs/ui_page_mypage_create_instant_yes_no_dialog.hpp"
#include "features/home/guide/ui_page_common_strategist_note.hpp"
#include "resources/minis/mini_character_controller.hpp"
#include "support/current_pages.hpp"
#include "support/evening.hpp"
#include "ui/dialogs/ui_page_common_item_list.hpp"
#include "ui/dialogs/ui_page_common_ticket_list.hpp"
#include "ui/widgets/ui_common_obj_npc_talk.hpp"

using Dialogs = Evening;

TEST_F(Dialogs, ADiscipleIsWonChosenAndRenamed) {
    constexpr const char *cards = "UIPageMypage_MiniCharacter", *naming = "UIPageMypage_DeshiNameChange";
    const auto figure = [&] { return player.screen.world.find<MiniCharacterController>()->charaImageName; };
    ASSERT_TRUE(player.goesHome("unwrapped; send gym mini-kagura"));
    ASSERT_TRUE(goes("btDeshi", "UIPageMypage_Present"));
    ASSERT_TRUE(goes("btnReceive", home));

    ASSERT_TRUE(goes("btDeshi", cards));
    EXPECT_FALSE(player.finds("btnRight"));
    ASSERT_TRUE(player.tap("btnLeft"));
    player.plays(1.5);
    ASSERT_TRUE(goes("btnDisciple", cards));

    ASSERT_TRUE(goes("btnName", naming) && goes("btnCancel", cards) && goes("btnName", naming));
    look("home-disciple-name");
    ASSERT_TRUE(player.tap("_inputDisciple"));
    player.type("  ");
    ASSERT_TRUE(goes("btnNameChange", "UIPageCommon_OkDialog"));
    EXPECT_EQ(player.text("_messageLabel"), "スペース以外の文字を入力して下さい");
    ASSERT_TRUE(goes("btOk", naming));
    ASSERT_TRUE(player.tap("_inputDisciple"));
    player.type("こづち");
    EXPECT_FALSE(player.finds("hint"));
    ASSERT_TRUE(goes("btnNameChange", cards));
    look("home-disciple");
    EXPECT_EQ(player.text("_labelDecipleName"), "こづち");
    ASSERT_TRUE(goes("btnClose", home));
    player.plays(1);
    EXPECT_EQ(figure(), "Ikagura");

    ASSERT_TRUE(comesAgain());
    EXPECT_EQ(figure(), "Ikagura") << "as the town has it";
    ASSERT_TRUE(goes("btDeshi", cards));
    EXPECT_EQ(texts("_labelDecipleName"), (std::vector<std::string>{"未設定", "こづち"}));
    EXPECT_TRUE(player.finds("btnRight") && !player.finds("btnLeft")) << "it opens on the one in use";
    ASSERT_TRUE(player.tap("btnRight"));
    player.plays(1.5);
    EXPECT_TRUE(player.finds("btnLeft") && !player.finds("btnRight"));

    ASSERT_TRUE(goes("btnDisciple", cards) && player.tap("btnLeft"));
    player.plays(1.5);
    ASSERT_TRUE(goes("btnDisciple", cards) && goes("btnClose", home));
    player.plays(1);
    EXPECT_EQ(figure(), "Ikagura") << "he took it back";
}

TEST_F(Dialogs, ADisciplesCardTellsHisRecord) {
    player.registers();
    player.server.at(
        R"(/appli/user/mainPage.json 1 result={"miniCharaInfoList":[{"WIN_COUNT":3,"LOSE_COUNT":2,"DRAW_COUNT":1,"RATING_VALUE":1234,"BEST_RATING_VALUE":1500}]})");
    ASSERT_TRUE(player.goesHome() && goes("btDeshi", "UIPageMypage_MiniCharacter"));
    for (auto [label, text] : {std::pair{"_labelBattleResult", "6戦 3勝 2敗 1引き分け"},
                               {"_labelCurrentRating", "123.4"},
                               {"_labelBestRating", "150.0"}})
        EXPECT_EQ(player.text(label), text);
}

TEST_F(Dialogs, TheChosenNavigatorAdvisesAndHerAdviceLeadsOn) {
    constexpr const char *advice = "UIPageMypage_RecommendedDialog", *choice = "UIPageMypageDialog_NavigatorSelect";
    ASSERT_TRUE(player.goesHome());
    ASSERT_TRUE(goes("btRecommended", advice));
    look("home-recommended");
    EXPECT_TRUE(player.text("_recommendedLabel").starts_with("今夜のおまけ"));
    EXPECT_NE(player.text("firstWords"), player.text("secondWords"));
    ASSERT_TRUE(goes("firstUnit", detail) && closesFrontPage(player));

    ASSERT_TRUE(goes("btNavigation", choice));
    ASSERT_TRUE(tapsLabel(player, "_label", "夜ふかしのフミ"));
    ASSERT_TRUE(goes("CloseButton", "UIPageCommon_OkDialog")) << "she needs the pass";
    ASSERT_TRUE(goes("btOk", choice));
    player.plays(0.3);
    ASSERT_TRUE(tapsLabel(player, "_label", "収集家のフミ"));
    look("home-navigator");
    ASSERT_TRUE(goes("CloseButton", advice));
    ASSERT_TRUE(goes("btNavigation", choice) && goes("CloseButton", advice)) << "he only looks";
    player.plays(0.5);
    EXPECT_EQ(player.text("_navigatorNabel"), "収集家のフミ");
    ASSERT_TRUE(player.tap("bt_start"));
    EXPECT_TRUE(player.until([&] { return player.finds("UIPageQuestSelect"); }, 5));
}

TEST_F(Dialogs, AdviceThatFailsOrLeadsNowhereLeavesAWayBack) {
    ASSERT_TRUE(player.goesHome());
    for (auto* order : {"status=500", R"(result={"todayRecommendList":[{"CHANGE_SCREEN":"RES_ID_UISCREENDEBUG"}]})"}) {
        player.server.at(std::string("/appli/user/getTodayRecommend.json 1 ") + order);
        ASSERT_TRUE(goes("btRecommended", "UIPageMypage_RecommendedDialog"));
        player.tap("bt_start");
        player.plays(1);
        ASSERT_TRUE(goes("bt_back", home));
    }
}

TEST_F(Dialogs, TheListsShowWhatHeHolds) {
    using Items = UIPageCommon_ItemList;
    ASSERT_TRUE(player.goesHome("own ticket-versus 12, ticket-heroes 0"));
    ASSERT_TRUE(Items::OpenDialog(currentPages(), Items::TAB_DIV::TICKET, Items::FilterDiv::All));
    ASSERT_TRUE(player.waitsFor("UIPageCommon_ItemList"));
    look("home-items");
    EXPECT_EQ(texts("_ownerCountLabel"), (std::vector<std::string>{"12枚", "3枚", "1枚", "1枚"}));
    ASSERT_TRUE(player.tap("Tab3"));
    EXPECT_EQ(texts("_ticketNameLabel").front(), "木栓のびん");
    EXPECT_FALSE(player.finds("ShopButton"));
    ASSERT_TRUE(player.tap("Tab2"));
    look("home-items-empty");
    EXPECT_EQ(player.text("_scrollRootEmpty"), "なにも持っていません");
    ASSERT_TRUE(goes("ShopButton", "UIPageGem_CheckAge"));
    ASSERT_TRUE(settlesAtHome(player));

    ASSERT_TRUE(UIPageCommon_TicketList::OpenDialog(currentPages(), UIPageCommon_TicketList::FilterDiv::PvPOnly));
    ASSERT_TRUE(player.waitsFor("UIPageCommon_TicketList"));
    look("home-tickets");
    EXPECT_EQ(player.text("_titleLabel"), "所持対戦チケット");
    EXPECT_EQ(texts("_ticketNameLabel"), std::vector<std::string>{"対戦チケット"});
    EXPECT_TRUE(goes("CloseButton", home));
}

TEST_F(Dialogs, TheNoteHandsTheMissionsCountOn) {
    ASSERT_TRUE(player.goesHome("tally present"));
    int heard = -1;
    auto sender = std::make_shared<UIPageCommon_StrategistNote::Sender>();
    sender->NewGymCount = 2;
    sender->IsProfileActive = true;
    sender->UpdateCallback = [&](int count) { heard = count; };
    ASSERT_TRUE(currentPages().PageOpenOverFrame(UIPageCommon_StrategistNote::RES_ID, {.sender = sender}));
    ASSERT_TRUE(goes("btMission", "UIPageMission_Main"));
    ASSERT_TRUE(goes("btnClose", "UIPageCommon_StrategistNote"));
    look("home-note");
    EXPECT_EQ(heard, 1);
}

TEST_F(Dialogs, AGreetingIsKeptUnlessItIsRefused) {
    ASSERT_TRUE(player.goesHome());
    for (auto [typed, kept] : {std::pair{"よい勝負を", true}, {"  ", false}}) {
        ASSERT_TRUE(player.open("RES_ID_UIPAGECOMMON_GREETINGSETTING") &&
                    player.waitsFor("UIPageCommon_GreetingSetting"));
        ASSERT_TRUE(player.tap("_inputLabel"));
        player.type(typed);
        if (!kept) ASSERT_TRUE(goes("btConfirm", "UIPageCommon_OkDialog"));
        ASSERT_TRUE(goes(kept ? "btConfirm" : "btOk", home));
        EXPECT_EQ(AccountManager::Instance().GreetingText.get(), "よい勝負を");
    }
}

TEST_F(Dialogs, ABubbleStaysAWhileAndRemovesItself) {
    ASSERT_TRUE(player.goesHome());
    Handle<UICommonObjNPCTalk> bubble;
    const auto page = currentPages().CurrentPage();
    UICommonObjNPCTalk::CreateObjectAsObservable(page->object(), "いい言葉ね。", "RES_ID_I90400003_TIPS")
        .subscribe(page.get(), [&](auto made) { bubble = made; });
    player.plays(2);
    EXPECT_EQ(player.text("talkLabel"), "いい言葉ね。");
    player.plays(2);
    EXPECT_FALSE(player.finds("talkLabel") || bubble);
}

TEST_F(Dialogs, AQuestionsMessageChangesWhileItIsOpen) {
    using Question = UIPageMypage_CreateInstantYesNoDialog;
    ASSERT_TRUE(player.goesHome());
    bool agreed = false;
    ASSERT_TRUE(Question::openDialog(currentPages(), "確認", "あと5分", "", [&](bool yes) { agreed = yes; }));
    ASSERT_TRUE(player.waitsFor("UIPageMypage_CreateInstantYesNoDialog"));
    Question::setMessage("あと4分");
    player.plays(0.1);
    EXPECT_EQ(player.text("_messageLabel"), "あと4分");
    EXPECT_TRUE(goes("btOk", home) && agreed);
}
