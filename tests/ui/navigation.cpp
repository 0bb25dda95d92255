#include "app/app_gnavi_static_param.hpp"
#include "app/app_sound.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "engine/io/battery.hpp"
#include "engine/io/clock.hpp"
#include "engine/ui/panel.hpp"
#include "features/formation/doors/ui_page_formation_main.hpp"
#include "features/shop/doors/ui_page_gem.hpp"
#include "features/social/doors/ui_page_message_dialog_message_view_my_page.hpp"
#include "support/at_home.hpp"
#include "support/browser.hpp"
#include "support/home.hpp"
#include "support/hooked.hpp"
#include "support/logged.hpp"
#include "ui/dialogs/ui_page_common_chage_ap_dialog.hpp"
#include "ui/screens.hpp"
#include "ui/widgets/ui_common_object_on_off_button.hpp"
#include "views/banners/ui_object_banner_cell.hpp"

// The navigation as a player meets it. build/shots/navigation-….png shows it.

namespace {

using MODE = AppGNaviStaticParam::DRAW_MODE;
using Values = std::map<std::string, std::string>;
constexpr const char *home = "UIPageMypage_Main", *apDialog = "UIPageCommon_ChageApDialog";

struct Navigation : AtHome {
    void SetUp() override {
        AtHome::SetUp();
        knowsTheTown(player);
    }
    Object& frame() { return *player.screen.world.root().find("UIOverPageGNavi_Main"); }

    /// Those of these buttons that a finger reaches; a disabled one in brackets.
    std::string reached(std::initializer_list<const char*> names = {"icEmblem", "btAp", "btMenuQuest", "btGym",
                                                                    "btGem_sub", "btBack", "btMain"}) {
        player.plays(0.4);
        std::string all;
        for (std::string name : names)
            for (auto* button : frame().all<UIButton>()) {
                const auto at = button->object()->worldPosition();
                const auto there = player.screen.pointer.objectsAt({at.x, at.y});
                if (button->name() != name || there.empty() || there.front() != button->object()) continue;
                all += (all.empty() ? "" : " ") + (button->enabled() ? name : "(" + name + ")");
            }
        return all;
    }
    /// The same, though the tutorial's talk or its frame lies over them.
    std::string offered(std::initializer_list<const char*> names) {
        player.plays(0.4);
        std::string all;
        for (std::string name : names)
            all +=
                (all.empty() ? "" : " ") + (frame().find(name)->get<UIButton>()->enabled() ? name : "(" + name + ")");
        return all;
    }
    /// Taps it, in the menu when it isn't in the bars.
    bool press(const std::string& button) {
        player.plays(0.4);
        if (player.tap(button)) return true;
        if (!player.tap("btUpperMenu")) return false;
        player.plays(0.4);
        return player.tap(button);
    }
    /// Has the global information fetched anew, and the server says this.
    void hears(const std::string& json) {
        player.server.next("result=" + json);
        bool told = false;
        state->run([&]() -> Routine {
            co_await state->ResetGlobalInfo();
            told = true;
        });
        ASSERT_TRUE(player.until([&] { return told; }));
        player.plays(0.1);
    }
};

} // namespace

TEST_F(Navigation, ShowsWhatTheServerSaysOfANewPlayer) {
    player.look("navigation-home");
    EXPECT_EQ(player.text("_userNameLabel"), "ユイ");
    EXPECT_EQ(player.text("_apMypageLabel"), "30/30");
    EXPECT_EQ(player.text("_gemMypageLabel"), "250");
    EXPECT_EQ(player.text("_libraryMypageLabel"), std::to_string(state->GlobalInfo()->mainDeckInfo.size()));
    EXPECT_TRUE(std::ranges::any_of(frame().find("_emblemObject")->all<UISprite>(),
                                    [](auto* layer) { return layer->sprite() == "I60201010"; }));
    EXPECT_EQ(reached({"btAp", "btGem"}), "(btAp) btGem") << "nothing to recover";

    ASSERT_TRUE(player.tapTwice("btUpperMenu"));
    player.plays(0.4);
    player.look("navigation-menu");
    EXPECT_EQ(frame().find("_gnaviBanner")->get<UISprite>()->sprite(), "Banner_Moon_GNavi");
    ASSERT_TRUE(player.tap("_gnaviBanner"));
    ASSERT_TRUE(player.waitsFor("UIPageQuestSelect"));
    player.plays(1);
    EXPECT_EQ(reached({"btAp"}), "(btAp)") << "in the small bar too";

    ASSERT_TRUE(player.tapTwice("btUpperMenu"));
    player.plays(0.4);
    ASSERT_TRUE(player.tap("_gnaviBanner"));
    player.plays(0.4);
    EXPECT_FALSE(player.tap("_gnaviBanner")) << "he is there, and sees it: the menu has gone";
}

TEST_F(Navigation, ADoubleClickClosesTheMenu) {
    ASSERT_TRUE(player.tap("btUpperMenu"));
    player.plays(0.5);
    const auto menu = frame().find("menuRoot");
    const engine::Vec2 close = engine::Affine::ofTree(*menu->find("btUpperMenu"))({}).xy();
    player.screen.tap(close), player.screen.tap(close);
    player.plays(0.5);
    EXPECT_FALSE(player.tap("btMenuOption"));
}

TEST_F(Navigation, BothUpperBarsShowTheBatteryOfADeviceThatHasOne) {
    Hooked battery(engine::battery, [] { return engine::Battery{0.53f, true}; });
    const auto shown = [&] {
        player.plays(1.5);
        return std::ranges::count_if(frame().all<UILabel>(), [](auto* label) {
            return label->text() == "53%" && label->object()->activeInTree() &&
                   label->object()->template above<engine::UIPanel>()->alpha() == 1;
        });
    };
    EXPECT_EQ(shown(), 1);
    player.look("navigation-battery-large");
    ASSERT_TRUE(press("btFormation") && player.waitsFor("UIPageFormation_Main"));
    EXPECT_EQ(shown(), 1);
    player.look("navigation-battery-small");
}

TEST_F(Navigation, TakesTheCountsThatComeWithAnAnswer) {
    state->BaseParam = Values{{"CurrentGem", "1234567"}, {"CurrentVm", "12x"}, {"EnablePurchaseFlg", "0"}};
    EXPECT_EQ(reached({"btGem"}), "(btGem)");
    EXPECT_EQ(player.text("_gemMypageLabel"), "1,234,567");
    EXPECT_EQ(state->VimCount, 0) << "that is no number";
    state->BaseParam = Values{{"CurrentVm", "7"}, {"EnablePurchaseFlg", "1"}};
    EXPECT_EQ(reached({"btGem"}), "btGem");
    EXPECT_EQ(state->VimCount, 7);
    EXPECT_EQ(state->GemCount, 1234567);

    state->MaxApCount = 31;
    EXPECT_EQ(reached({"btAp"}), "btAp");
    EXPECT_EQ(player.text("_apMypageLabel"), "30/31") << "a new maximum alone";
}

TEST_F(Navigation, BadgesFollowTheirCountsAndBeat) {
    auto on = [&] {
        std::string all;
        for (auto* badge : frame().all<UICommonObject_OnOffButton>())
            if (badge->isOn()) all += badge->name() + " ";
        return all;
    };
    hears(R"({"globalInfo":{"toMeBBSCommentCount":1}})");
    EXPECT_EQ(on(), "_btBBSToggle _btBBSToggleSub ");
    hears(R"({"globalInfo":{"gymNewRequestCount":2,"shopRecommendItemCount":1}})");
    EXPECT_EQ(on(), "_btGymToggle _btGemToggle _btGemToggleSub ");
    state->ShopRecommendItemCountProperty = 0, state->GymBBSCommentCountProperty = 1;
    EXPECT_EQ(on(), "_btGymToggle _btBBSToggle _btBBSToggleSub ");

    Object* badge = frame().find("_btBBSToggle");
    for (int beat = 0; beat < 2; ++beat) {
        EXPECT_TRUE(player.until([&] { return badge->scale().x > 1.29f; }, 1.2));
        EXPECT_TRUE(player.until([&] { return badge->scale().x < 1.01f; }, 0.6));
    }
    auto& canvas = player.screen.canvas;
    currentPages().CurrentPage()->object()->setActive(false); // it has motions of its own
    canvas.update(), player.plays(0.1), canvas.update();
    const int painted = canvas.painted;
    player.until([&] { return canvas.update(), false; }, 2);
    EXPECT_LE(canvas.painted - painted, 4) << "beating stretches what was painted";
    currentPages().CurrentPage()->object()->setActive(true);

    ASSERT_TRUE(press("btGym"));
    EXPECT_EQ(state->GymNewRequestCountProperty.get(), 0);
}

TEST_F(Navigation, EachDrawModeHasItsButtonsWhateverCameBefore) {
    state->NowApCount = 28;
    const struct {
        MODE mode;
        const char *name, *buttons;
    } modes[] = {
        {MODE::MYPAGE, "mypage", "icEmblem btAp btGym"},
        {MODE::HERO, "hero", "btAp btGem_sub btBack btMain"},
        {MODE::GENERAL, "general", "btAp btBack btMain"},
        {MODE::HEADER, "header", "btAp btBack btMain"},
        {MODE::HIDE, "hide", ""},
        {MODE::LOWER_ONLY, "lower", "btBack btMain"},
    };
    for (auto& to : modes) {
        for (auto& from : modes) {
            state->SetDrawMode(from.mode);
            player.plays(0.1); // its parts are still on their way
            state->SetDrawMode(to.mode);
            EXPECT_EQ(reached(), to.buttons) << from.name << " to " << to.name;
        }
        player.look(std::string("navigation-mode-") + to.name);
        state->SetDrawMode(MODE::MENU);
        EXPECT_EQ(reached({"btMenuQuest", "btGym", "btGem_sub", "btBack"}), "btMenuQuest") << to.name;
        ASSERT_TRUE(player.tap("btUpperMenu"));
        EXPECT_EQ(reached(), to.buttons) << "the menu gives way to " << to.name;
    }
    state->SetDrawMode(MODE::NONE);
    EXPECT_EQ(reached(), "btBack btMain") << "all stays as it was";
}

TEST_F(Navigation, EachButtonLeadsToItsPageAndThereIsAWayBack) {
    Logged log;
    const struct {
        const char *button, *page;
    } ways[] = {
        {"btMenuQuest", "UIPageQuestSelect"},
        {"btMenuPvP", "UIPageDalvoraList"},
        {"btMenuTeamBattle", "UIPageFreeBattle_Top"},
        {"btMenuWatch", "UIPageWatching_Main"},
        {"btMenuFormation", "UIPageFormation_Main"},
        {"btMenuEmblem", "UIPageEmblemEditor"},
        {"BackButton", home},
        {"btMenuSkin", "UIPageOther_SkinList"},
        {"btMenuBook", "UIPageOther_Library"},
        {"btMenuOption", "UIPageOther_Top"},
        {"btMenuGacha", "UIPageShop_Main"},
        {"btMenuMirvek", "UIPageMirvek_Top"},
        {"btMenuMain", home},
        {"icEmblem", "UIPageEmblemEditor"},
        {"BackButton", home},
        {"btGym", "UIPageGym_Unassigned"},
        {"btBack", home},
        {"btRecommended", "UIPageMypage_RecommendedDialog"},
        {"bt_back", home},
        {"btMenuFAQ", "UIPageCommon_WebViewDialog"},
        {"btn_back", home},
    };
    for (auto& way : ways) {
        ASSERT_TRUE(press(way.button)) << way.button;
        ASSERT_TRUE(player.waitsFor(way.page, 5)) << way.button << " led to " << player.page();
    }
    Browser browser;
    ASSERT_TRUE(press("btMenuCommunity"));
    EXPECT_NE(Browser::opened.at(0).find("mirvek_dalvora"), std::string::npos);
    EXPECT_EQ(log.lines, std::vector<std::string>());
}

TEST_F(Navigation, PagesGetTheirArguments) {
    using TAB = UIPageGem_Sender::TAB_LIST;
    state->SetDrawMode(MODE::HERO);
    for (auto [button, tab] : {std::pair{"btGem_sub", TAB::CASH_ITEM},
                               {"btGem", TAB::CASH_ITEM},
                               {"btVm", TAB::GOLD},
                               {"btMenuItem", TAB::CASH_ITEM}}) {
        ASSERT_TRUE(press(button) && player.waitsFor("UIPageGem")) << button;
        EXPECT_EQ(currentPages().CurrentPage()->NeedSenderObject<UIPageGem_Sender>()->CurrentTabDiv, tab) << button;
        ASSERT_TRUE(closesFrontPage(player) && player.waitsFor(home));
    }
    ASSERT_TRUE(player.tap("btUpperMenu"));

    ASSERT_TRUE(press("btBBS") && player.waitsFor("UIPageMessageDialog_MessageView_MyPage"));
    auto board = currentPages().CurrentPage()->NeedSenderObject<UIPageMessageDialog_MessageView_MyPage_Sender>();
    bool beats = false;
    board->_tweenObservable.subscribe(currentPages().CurrentPage().get(), [&](Vec3 size) { beats |= size.x > 1.2f; });
    EXPECT_TRUE(player.until([&] { return beats; }, 2));
    state->ToMeBBSCommentCountProperty = 0;
    EXPECT_FALSE(frame().find("_btBBSToggle")->get<UICommonObject_OnOffButton>()->isOn());
    ASSERT_TRUE(player.until([&] { return player.tap("CloseButton"); }) && player.waitsFor(home));
}

TEST_F(Navigation, TheSmallGroupLeadsWhereTheLargeOneDoes) {
    state->SetConfirmDlgShow("編成", "変更は破棄されます。");
    ASSERT_TRUE(press("icLibrary"));
    EXPECT_EQ(player.page(), home) << "it only counts, so nothing is asked";
    state->SetConfirmDlgHide();

    state->SetDrawMode(MODE::HERO);
    ASSERT_TRUE(press("btBBS_sub") && player.waitsFor("UIPageMessageDialog_MessageView_MyPage"));
    ASSERT_TRUE(player.until([&] { return player.tap("CloseButton"); }) && player.waitsFor(home));
    state->SetDrawMode(MODE::HERO);
    ASSERT_TRUE(press("btFormation_sub") && player.waitsFor("UIPageFormation_Main"));
}

TEST_F(Navigation, BackGoesWhereThePageSays) {
    const auto argument = std::make_shared<UIPageFormation_Main_Sender>();
    auto backLeadsTo = [&](const char* page) { return press("btBack") && player.waitsFor(page, 5); };
    ASSERT_TRUE(press("btMenuQuest") && player.waitsFor("UIPageQuestSelect"));

    state->SetBackButton_Disable();
    ASSERT_TRUE(press("btBack"));
    EXPECT_TRUE(player.until([&] { return sounds("BACK_OR_CLOSE"); }, 0.2));
    player.plays(1);
    EXPECT_EQ(player.page(), "UIPageQuestSelect");

    state->SetBackButton_ScreenMoveTarget(SCREEN_LIST::SHOP);
    ASSERT_TRUE(backLeadsTo("UIPageShop_Main"));

    ASSERT_TRUE(currentPages().PageOpen("RES_ID_UIPAGEOTHER_TOP", {.stack = true}) &&
                player.waitsFor("UIPageOther_Top"));
    state->SetBackButton_BackPage();
    ASSERT_TRUE(backLeadsTo("UIPageShop_Main"));

    const Handle shop = currentPages().CurrentPage();
    state->SetBackButton_PageMoveTarget(UIPageGem_Sender::RES_ID, nullptr, true);
    ASSERT_TRUE(backLeadsTo("UIPageGem"));
    EXPECT_EQ(reached(), "") << "it lies over the navigation";
    ASSERT_TRUE(player.tap("btnClose") && player.waitsFor("UIPageShop_Main"));

    state->SetBackButton_PageMoveTarget("RES_ID_UIPAGEOTHER_TOP", argument, false);
    ASSERT_TRUE(backLeadsTo("UIPageOther_Top"));
    EXPECT_EQ(currentPages().CurrentPage()->GetSenderObject<UIPageFormation_Main_Sender>(), argument);
    EXPECT_FALSE(shop) << "in its place";

    using BACK = AppGNaviStaticParam::BACK_MODE;
    state->SetBackButton_Disable();
    const_cast<ReactiveProperty<BACK>&>(state->BackModeProperty()) = BACK::TO_MYPAGE; // no page sets this one
    EXPECT_TRUE(backLeadsTo(home));
}

TEST_F(Navigation, AsksBeforeItLeavesAPageThatWantsThat) {
    ASSERT_TRUE(press("btFormation") && player.waitsFor("UIPageFormation_Main"));
    state->SetConfirmDlgShow("編成", "変更は破棄されます。");
    ASSERT_TRUE(press("btMenuFormation"));
    EXPECT_EQ(reached({"btMenuQuest", "btMain"}), "btMain") << "its own button only closes the menu";

    ASSERT_TRUE(press("btMain") && player.waitsFor("UIPageCommon_YesNoDialog"));
    player.look("navigation-leave");
    EXPECT_EQ(player.text("_titleLabel") + player.text("_messageLabel"), "編成変更は破棄されます。");
    ASSERT_TRUE(player.tap("btNo"));
    player.plays(2);
    EXPECT_EQ(player.page(), "UIPageFormation_Main");
    EXPECT_FALSE(state->IsConfirmDialog()) << "a page that comes back says anew what it wants";

    for (auto [button, page] :
         {std::pair{"btMenuGacha", "UIPageShop_Main"}, {"btMain", home}, {"btGem", "UIPageGem"}}) {
        state->SetConfirmDlgShow("編成", "変更は破棄されます。");
        ASSERT_TRUE(press(button) && player.waitsFor("UIPageCommon_YesNoDialog")) << button;
        ASSERT_TRUE(player.tap("btOk") && player.waitsFor(page, 5)) << button;
    }
}

TEST_F(Navigation, TheTutorialLeavesOnlyTheWaysThatItsStepNeeds) {
    const struct {
        const char *step, *buttons;
    } steps[] = {
        {"S0070_QUEST", "(btUpperMenu) (btBack) (btMain)"},
        {"S0150_STRATEGIST_TRIAL", "(btUpperMenu) (btBack) (btMain)"},
        {"S0200_SHOP", "btUpperMenu (btBack) (btMain)"},
        {"S0220_SHOP", "btUpperMenu (btBack) btMain"},
    };
    for (auto& [step, buttons] : steps) {
        const Handle<Object> before = &frame();
        AccountManager::Instance().TutorialStep = step;
        AppTutorialManager::Instance()->UpdateTutorialStep();
        AppTutorialManager::Instance()->StartTutorial(currentPages());
        ASSERT_TRUE(player.until([&] { return !before && !player.page().empty(); })) << step;
        EXPECT_EQ(offered({"btUpperMenu", "btBack", "btMain"}), buttons) << step;
    }
    state->SetDrawMode(MODE::MYPAGE);
    state->BaseParam = Values{{"EnablePurchaseFlg", "0"}};
    EXPECT_EQ(offered({"btGem"}), "btGem") << "the server's word on purchases leaves its buttons alone";
}

TEST_F(Navigation, ABannerLeadsOnlyToWhatPlayersMaySee) {
    auto taps = [&](const std::string& fields) {
        hears(R"({"globalInfo":{},"bannerList":[{"BANNER_DIV":10},{"BANNER_DIV":20,"FILE_PATH":"None",)" + fields +
              "}]}");
        EXPECT_TRUE(press("_gnaviBanner"));
        player.plays(1.5);
        return player.page();
    };
    Logged log;
    for (auto fields : {R"("CHANGE_SCREEN":"RES_ID_UISCREENDEBUG")", R"("CHANGE_SCREEN":"RES_ID_UISCREENNONE")",
                        R"("CHANGE_PAGE":"RES_ID_UIOVERPAGEMENU")", R"("CHANGE_PAGE":"RES_ID_UIPAGEGEM","OPTION":"x")"})
        EXPECT_EQ(taps(fields), home) << fields;
    EXPECT_EQ(log.count("a banner"), 4);

    ASSERT_EQ(taps(R"("CHANGE_PAGE":"res_id_UIPageGem","OPTION":"1","TRANSITION_URL":"http://x")"), "UIPageGem");
    EXPECT_EQ(currentPages().CurrentPage()->NeedSenderObject<UIPageGem_Sender>()->CurrentTabDiv,
              UIPageGem_Sender::TAB_LIST::GOLD);
    ASSERT_TRUE(closesFrontPage(player) && player.waitsFor(home));
    EXPECT_EQ(taps(R"("TRANSITION_URL":")" + player.server.url + R"(web/rules.html")"), "UIPageCommon_WebViewDialog");
}

TEST_F(Navigation, ActionPointsComeBackOneByOneUpToTheMaximum) {
    hears(R"({"globalInfo":{"CURRENT_EXPEDITION_AP":8,"MAX_EXPEDITION_AP":10,"EXPEDITION_AP_REMAINING_TIME":3,)"
          R"("RECOVERY_SECOND_AP":5}})");
    for (auto [seconds, shown] :
         {std::pair{2.6, "8/10"}, {0.6, "9/10"}, {4.4, "9/10"}, {0.6, "10/10"}, {6., "10/10"}}) {
        player.plays(seconds);
        EXPECT_EQ(player.text("_apMypageLabel"), shown);
    }
    EXPECT_EQ(reached({"btAp"}), "(btAp)");
}

TEST_F(Navigation, AsksHowThingsStandEveryTenMinutesUntilItHears) {
    int heard = -1;
    Scope listens(state.get());
    state->OnChangeGlobalInfo().subscribe(&listens, [&] { ++heard; });
    hears(R"({"globalInfo":{}})");
    auto after = [&](double seconds) {
        return engine::missedTime += seconds, player.plays(0.2), std::exchange(heard, 0);
    };
    after(0);

    EXPECT_EQ(after(599), 0);
    EXPECT_EQ(after(1), 1);
    EXPECT_EQ(after(599), 0);
    state->_isAutoUpdateEnable = false;
    EXPECT_EQ(after(3000), 0) << "not in a battle";

    Logged log;
    player.server.always("status=500");
    state->_isAutoUpdateEnable = true;
    player.plays(12);
    EXPECT_TRUE(player.sees(home) && !player.isAsked()) << "he isn't bothered";
    player.server.always("");
    player.plays(5.5);
    EXPECT_EQ(after(0), 1);
}

TEST_F(Navigation, ActionPointsAreRecoveredForGems) {
    auto recovers = [&] {
        state->NowApCount = 28;
        return press("btAp") && player.waitsFor(apDialog) && player.tap("bt_recovery");
    };
    ASSERT_TRUE(press("btMenuQuest") && player.waitsFor("UIPageQuestSelect"));
    state->NowApCount = 28;
    ASSERT_TRUE(press("btAp") && player.waitsFor(apDialog));
    player.look("navigation-ap");
    EXPECT_EQ(player.text("_amountLabel") + player.text("_myGemLabel"), "28AP　→ 　58AP所持数250個");
    ASSERT_TRUE(player.tap("bt_back") && player.waitsFor("UIPageQuestSelect"));

    player.server.next("status=500");
    ASSERT_TRUE(recovers());
    ASSERT_TRUE(player.until([&] { return player.isAsked(); }) && player.tap("btOk"));
    ASSERT_TRUE(player.waitsFor("UIPageCommon_OkDialog"));
    EXPECT_EQ(player.text("_messageLabel"), "APを回復しました");
    ASSERT_TRUE(player.tap("btOk") && player.waitsFor("UIPageQuestSelect"));
    EXPECT_EQ(player.text("_apGeneralLabel") + " " + player.text("_gemGeneralLabel"), "60/30 150");

    player.server.at("/appli/common/getGlobalInfo.json 1 cut");
    ASSERT_TRUE(recovers());
    player.tap("bt_recovery"); // in haste
    ASSERT_TRUE(player.waitsFor("UIPageCommon_OkDialog") && player.tap("btOk") && player.waitsFor("UIPageQuestSelect"));
    EXPECT_EQ(player.text("_apGeneralLabel"), "58/30") << "he isn't asked to pay again";
    EXPECT_EQ(state->GemCount, 50);

    auto tooFew = std::make_shared<UIPageCommon_ChageApDialog::Sender>();
    tooFew->isApNotEnough = true;
    state->GemCount = 99;
    ASSERT_TRUE(currentPages().PageOpenOverFrame("RES_ID_UIPAGECOMMON_CHAGEAPDIALOG", {.sender = tooFew}));
    ASSERT_TRUE(player.waitsFor(apDialog));
    EXPECT_EQ(player.text("_titleLabel"), "APが不足しています");
    EXPECT_FALSE(currentPages().CurrentPage()->object()->find("bt_recovery")->get<UIButton>()->enabled());
    ASSERT_TRUE(player.tap("bt_back") && player.waitsFor("UIPageQuestSelect"));

    state->GemCount = 100; // the server knows better
    ASSERT_TRUE(recovers() && player.waitsFor("UIPageCommon_OkDialog"));
    EXPECT_EQ(player.text("_messageLabel"), "ジェムが足りません。");
    EXPECT_TRUE(player.tap("btOk") && player.waitsFor(home));

    state->GemCount = 100;
    ASSERT_TRUE(recovers() && player.waitsFor("UIPageCommon_OkDialog"));
    EXPECT_TRUE(player.tap("btOk") && player.waitsFor(home)) << "also from there";
    EXPECT_EQ(state->GemCount, 50);
}

TEST_F(Navigation, RecoveredPointsCountOnceThoughARefreshWasQuicker) {
    const auto refreshed = [&](int points) {
        state->run(state->ResetGlobalInfo());
        return player.until([&] { return state->NowApCount == points; }, 5);
    };
    player.server.arrange("ap 0");
    ASSERT_TRUE(refreshed(0) && press("btAp") && player.waitsFor(apDialog));
    player.server.at("/appli/user/recoveryAp.json 1 cut");
    ASSERT_TRUE(player.tap("bt_recovery") && player.until([&] { return player.isAsked(); }) && refreshed(30));
    player.server.at("/appli/common/getGlobalInfo.json 1 cut");
    ASSERT_TRUE(player.tap("btOk") && player.waitsFor("UIPageCommon_OkDialog"));
    EXPECT_EQ(state->NowApCount, 30);
}

TEST_F(Navigation, AMotionCanAskForOneOfTheGamesSounds) {
    Object& listener = *frame().create("listener");
    listener.add<AppSoundPlayListener>();
    ASSERT_TRUE(engine::callOperation(listener, "PlaySound", "7", "a motion"));
    EXPECT_TRUE(player.until([&] { return sounds("GET_COIN"); }, 1));
}
