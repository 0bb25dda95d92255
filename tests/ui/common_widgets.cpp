/*
 * Puts single widgets from their templates on a blank page in front of the title and checks them
 * by what is visible, what they call back and what they sound or log. The fixture loads a template
 * by the class name of the widget, hangs the widget into the page and lists its visible sprites
 * and texts as one string, which most checks compare. Time passes only as the test plays frames,
 * so a check right after a call sees the state before the next frame. The battery is replaced by a
 * hook that reads a variable of this file, and the flick test runs on a bare screen of its own.
 */
#include "app/account_manager.hpp"
#include "engine/io/battery.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/scroll_view.hpp"
#include "engine/ui/texture.hpp"
#include "engine/ui/toggle.hpp"
#include "features/formation/deck/party_select_player.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "resources/loading/tq_resource_manager.hpp"
#include "support/hooked.hpp"
#include "support/logged.hpp"
#include "support/player.hpp"
#include "ui/talk/ui_object_wait_option_tips_view.hpp"
#include "ui/widgets/ui_common_object_on_off_button.hpp"
#include "ui/widgets/ui_common_object_profile_hero_icon.hpp"
#include "ui/widgets/ui_common_object_rec_info.hpp"
#include "ui/widgets/ui_common_object_rec_setting_info.hpp"
#include "ui/widgets/ui_common_object_tab_list4.hpp"
#include "ui/widgets/ui_common_object_tab_view.hpp"
#include "ui/widgets/ui_common_object_toggle_label.hpp"
#include "ui/widgets/ui_object_common_phone_info.hpp"
#include "ui/widgets/ui_object_flick_object.hpp"
#include "ui/widgets/ui_object_lock_chain.hpp"
#include "views/emblem/ui_common_object_profile_emblem.hpp"
#include "views/units/detail/ui_common_object_servant_detail_back.hpp"
#include "views/units/parsed_data_servant.hpp"
#include "views/units/ui_common_object_crystal_view.hpp"
#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

/// The shipped templates, on an empty page in front of the running game.
struct CommonWidgets : testing::Test {
    // Widgets need the running game for their atlases and templates, so the title must be up
    // first. The page lies at a high panel depth and takes touches over its whole area, so that
    // taps meant for a widget do not land on the title behind it.
    void SetUp() override {
        ASSERT_TRUE(player.waitsFor("UIPageTitle_Main"));
        page = player.screen.make(R"(
Page
  + UIPanel depth=90000
  + UISprite atlas=CommonUIAtlas sprite=white size=640,1136 color=#2b2350
  + UITouchArea
)");
    }

    // The template arrives through a callback, so frames are played for up to a second until it is
    // there. A missing one throws, which fails this test and lets the next ones run.
    std::shared_ptr<engine::Template> load(const std::string& name) {
        std::shared_ptr<engine::Template> loaded;
        TQResourceManager::GetObject(page, "RES_ID_" + name, [&](auto&, auto made) { loaded = made; });
        if (!player.until([&] { return bool(loaded); }, 1)) throw std::runtime_error("there is no template");
        return loaded;
    }
    // Finds the template by the registered class name of T. The root of that template must carry a
    // T, as the pointer is followed without a check. Without a parent the widget hangs on the test
    // page.
    template <class T> T& put(Vec2 at = {}, Object* parent = nullptr) {
        const auto loaded = load(engine::classOf<T>().name);
        return *TQCustomBehaviour::CreateWork(*loaded, parent ? *parent : *page, {at.x, at.y, 0})->template get<T>();
    }
    /// The pictures and texts that it shows.
    static std::string seen(const Component& widget) {
        std::string all;
        // Hidden branches and disabled sprites are left out. Each object gives its sprite before
        // its text, and each entry ends in a space, so an expected string must end in one too.
        widget.object()->each([&](Object& part) {
            if (!part.activeInTree()) return;
            if (auto sprite = part.get<UISprite>(); sprite && sprite->enabled()) all += sprite->sprite() + " ";
            if (auto label = part.get<UILabel>()) all += label->text() + " ";
        });
        return all;
    }

    Player player;
    Object* page = nullptr;
};

// Stands outside the fixture because the hook is a plain function that cannot capture. A level
// above 1 makes the reading throw, which plays a device that gives no answer.
engine::Battery toldBattery;
engine::Battery tellBattery() {
    if (toldBattery.level > 1) throw std::runtime_error("no answer");
    return toldBattery;
}

} // namespace

TEST_F(CommonWidgets, ATwoStateButtonSinksWithTheFaceThatItShows) {
    auto& button = put<UICommonObject_OnOffButton>();
    // The test does the switching itself, from whatever the button shows at the click. The outcome
    // of a click thus depends on the state at release and not on the one at press.
    button.get<UIButton>()->clicked.subscribe(&button, [&] { button.SetBool(!button.isOn()); });
    ASSERT_TRUE(player.tap(button.name()));
    EXPECT_EQ(seen(button), "CommonUI_btn_04 オフ ");
    player.screen.pointer.press({}), player.screen.frames(1);
    EXPECT_EQ(seen(button), "CommonUI_btn_04-pressed オフ ");
    button.SetOn(); // under the finger
    EXPECT_EQ(seen(button), "CommonUI_btn_05-pressed オン ");
    // The release completes a click. The button was switched on under the finger, so the handler
    // turns it off again and the unpressed off face returns.
    player.screen.pointer.release(), player.screen.frames(1);
    EXPECT_EQ(seen(button), "CommonUI_btn_04 オフ ");
}

TEST_F(CommonWidgets, OneTabOfAViewIsActiveAndOnlyAChangeSounds) {
    auto& view = put<UICommonObject_TabView>();
    {
        // The pairs end with this block while the taps below still change sprites, so the view
        // must not depend on them after the call.
        SpritePair on{engine::assets::atlas("CommonUIAtlas"), "tab-on"}, off{on.Atlas, "tab-off"};
        view.StartTabManagement(&on, &off, 10, 5);
    }
    auto depths = [&] {
        std::string all;
        for (auto& tab : view.tabPairList) all += std::to_string(tab.tabButtonSprite->depth()) + " ";
        return all;
    };
    auto sounds = [] { return bool(TQAudioManager::Instance()->object()->find("SE_UI_BUTTON_SELECTING")); };
    // The depths are ordered only in the next frame. Then the active tab has 10 and the others
    // have 5 minus their index: with the first active 10, 4, 3, and with the third active 5, 4,
    // 10.
    EXPECT_EQ(depths(), "10 10 10 ");
    player.screen.frames(1);
    EXPECT_EQ(depths(), "10 4 3 ");
    // The first tab is already active, so the tap changes nothing and must stay silent. This has
    // to come before the tap on the third, whose sound would spoil the check.
    ASSERT_TRUE(player.tap("first"));
    EXPECT_FALSE(player.until(sounds, 0.3));
    ASSERT_TRUE(player.tap("third"));
    EXPECT_TRUE(player.until(sounds, 0.3));
    EXPECT_EQ(depths(), "5 4 10 ");
    EXPECT_EQ(seen(view), "tab-off 石 tab-off 鋏 tab-on 紙 dot-on t-plate ico-paper ");
}

TEST_F(CommonWidgets, TabsOfARowCanBePressedUntilTheyAreDisabled) {
    auto& row = put<UICommonObject_TabList4>();
    std::vector<UICommonObject_TabList4::TabObject> tabs;
    // Only the second tab gets false as its last argument, and it is the one drawn with tab-on.
    for (int i = 0; i < 4; ++i) tabs.emplace_back(row.GetTab(i), std::string(1, char('a' + i)), i, i != 1);
    row.InitTabList(tabs);
    // Index -1 reaches the fourth tab, as the row then reads x in place of d.
    row.GetTab(-1)->DisableButton("x");
    EXPECT_EQ(seen(row), "tab-off a tab-on b tab-off c tab-off x ");
    std::string pressed;
    // The handlers keep a reference to their element of tabs, so the vector must not grow or go
    // away while the row can still be tapped. The disabled fourth adds nothing, which leaves abc.
    for (auto& tab : tabs) {
        tab.Tab4->get<UIButton>()->clicked.subscribe(&row, [&] { pressed += tab.TabName; });
        ASSERT_TRUE(player.tap(tab.TabObjectName));
    }
    EXPECT_EQ(pressed, "abc");
}

TEST_F(CommonWidgets, AnOptionRowShowsTheAccountsChoiceAndTellsOfTouches) {
    using Option = LocalPush::NOTIFICATION_OPTION_TYPE;
    // The account manager is shared by the whole program, so the choice is set here and not taken
    // as found.
    AccountManager::Instance().setNotificationOptionValue(LocalPush::NOTIFICATION_OPTION_TYPE::IMPORTANT, false);
    auto& row = put<UICommonObject_ToggleLabel>();
    std::vector<Option> told;
    row.setState(Option::IMPORTANT, [&](Option option) { told.push_back(option); });
    EXPECT_EQ(seen(row), "重要なお知らせ switch-off white ");
    ASSERT_TRUE(player.tap(row.name()));
    EXPECT_TRUE(row.SettingToggle()->value());
    // Setting the state from code must not call back: the list of calls still holds just the one
    // from the tap.
    row.setState(false);
    EXPECT_EQ(seen(row), "重要なお知らせ switch-off white ");
    EXPECT_EQ(told, std::vector{Option::IMPORTANT});
}

TEST_F(CommonWidgets, TheBatteryIsReadOnceASecond) {
    Hooked hook(engine::battery, &tellBattery);
    auto& info = put<UIObjectCommon_PhoneInfo>();
    // The percentage is cut and not rounded: 0.849 gives 84% and also falls to the next lower
    // picture. The failed reading leaves the text and picture of the case before, and a negative
    // level hides everything, even while charging.
    const std::pair<engine::Battery, std::string> cases[] = {
        {{0.85f}, "85% CommonUI_phone_info_04 "},
        {{0.849f}, "84% CommonUI_phone_info_03 "},
        {{0.53f, true}, "53% CommonUI_phone_info_02 phone-charge "},
        {{2}, "53% CommonUI_phone_info_02 phone-charge "}, // fails
        {{-1, true}, ""},
        {{0.05f}, "5% CommonUI_phone_info_00 "}};
    Logged log;
    for (auto& [battery, shown] : cases) {
        toldBattery = battery;
        // Four frames of 0.25 make up one second for each case. The reading falls on the first of
        // them. The full battery told during the other three would change the text if it were read
        // too early.
        player.screen.frames(1, 0.25);
        toldBattery = {1};
        player.screen.frames(3, 0.25);
        EXPECT_EQ(seen(info), shown);
    }
    EXPECT_EQ(log.count("UIObjectCommon_PhoneInfo Update() : no answer"), 1);
}

TEST(Flick, IsFarEnoughAndStillMoving) {
    // The rows close in on the limits from both sides. A way of 45 is too short and 60 is enough;
    // a rest of 0.4 still counts and 0.6 does not. With _isMoveDistCheck a long way counts despite
    // the rest: 290 is too short and 310 is enough. A negative way tells left.
    const struct {
        const char* fields;
        float way;
        double rest;
        std::string told;
    } cases[] = {{"", -60, 0.4, "left"},
                 {"", 60, 0.4, "right"},
                 {"", 45, 0, ""},
                 {"", 310, 0.6, ""},
                 {"_isMoveDistCheck=true", 290, 0.6, ""},
                 {"_isMoveDistCheck=true", -310, 0.6, "left"}};
    for (auto& [fields, way, rest, expected] : cases) {
        TestScreen screen;
        std::string told;
        screen.make(std::string("Page\n + UIPanel\n + UIWidget size=640,400\n + UIObject_FlickObject ") + fields)
            ->get<UIObject_FlickObject>()
            ->CallbackFunc([&](bool left) { told += left ? "left" : "right"; });
        screen.drag({}, {way, 0}, 20); // longer than its time, which counts from the last movement
        screen.frames(1, rest), screen.pointer.release(), screen.frames(1);
        EXPECT_EQ(told, expected) << way << " after " << rest;
    }
}

TEST_F(CommonWidgets, TheLockSwingsWhileItsListMoves) {
    // The list has no momentum, so it stands still as soon as the drag ends. Its panel lies one
    // above that of the page, and its cell is far wider than the view, which leaves room to
    // scroll.
    Object* list = engine::Template(R"(
List
  + UIPanel depth=90001 clipSize=600,300
  + UIScrollView axes=horizontal momentum=0
  cell
    + UIWidget size=2000,300
    + UITouchArea
)",
                                    "list")
                       .make(*page);
    auto& lock = put<UIObject_LockChain>({}, list->find("cell"));
    auto turn = [&] { return lock.object()->find("_lockTransform")->rotation().z; };
    auto sag = [&] { return lock.object()->find("_chainTransform")->position().y; };
    player.screen.frames(3);
    // Moves the list 100 units to the left within 5 frames. The lock is measured straight after,
    // while it is still deflected; two frames without movement bring it back to exactly zero.
    player.screen.drag({200, 0}, {100, 0}, 5);
    EXPECT_NEAR(turn(), 16, 0.01);
    EXPECT_NEAR(sag(), -5, 0.01);
    player.screen.frames(2);
    EXPECT_EQ(turn(), 0);
    EXPECT_EQ(sag(), 0);
}

// build/shots/widgets.png shows them all.
TEST_F(CommonWidgets, IndicatorsAndProfilesShowWhatTheyAreGiven) {
    Logged log;
    auto& recording = put<UICommonObject_RecInfo>({-250, 520});
    EXPECT_EQ(seen(recording), "");
    // The first flag rules the other two: while it is false, no icon shows even if both are set.
    recording.setRecInfo(false, true, true);
    EXPECT_EQ(seen(recording), "");
    recording.setRecInfo(true, true, false);
    EXPECT_EQ(seen(recording), "ico-rec ico-mic ");
    for (bool on : {true, false}) {
        auto& settings = put<UICommonObject_RecSettingInfo>({-20, on ? 520.f : 456.f});
        settings.setRecInfo(on, true, false);
        EXPECT_EQ(settings.object()->below<UILabel>()->text(), on ? "録画 : はい" : "録画 : いいえ");
        // The settings row keeps its icons visible and dims them, so lit ones are told by the
        // default colour and not by seen().
        std::string lit;
        for (auto icon : settings.object()->all<UISprite>())
            if (icon->color() == engine::Color{}) lit += icon->sprite() + " ";
        EXPECT_EQ(lit, on ? "ico-rec ico-mic " : "");
    }

    const struct {
        std::string hero;
        int level;
        std::string frame;
    } heroes[] = {{"fumi", 5, "00"}, {"kagura", 6, "00_01"}, {"tsubame", 9, "00_02"}, {"gen", 1, "00"}};
    // The icons stand 152 apart, at -228, -76, 76 and 228. The exchange hands out the old place
    // and moves x on for the next one.
    for (float x = -228; auto& [hero, level, frame] : heroes) {
        auto& icon = put<UICommonObject_ProfileHeroIcon>({std::exchange(x, x + 152), -300});
        icon.SetUp(hero, level, level * level * level, level == 1);
        const std::string shown = "I" + hero + "_icon CommonUI_thumb_frame_" + frame + " ";
        // The portrait is loaded after SetUp returns, so the check waits for its name. The frame
        // comes from the level: 5 has the plain one, 6 the first better one and 9 the second.
        EXPECT_TRUE(player.until([&] { return seen(icon).starts_with(shown); }, 1)) << seen(icon);
        EXPECT_EQ(icon.object()->below<UISprite>()->color().r, level == 1 ? 0.5f : 1);
    }
    auto &won = put<UICommonObject_ProfileEmblem>({-200, -470}), &open = put<UICommonObject_ProfileEmblem>({0, -470}),
         &broken = put<UICommonObject_ProfileEmblem>({200, -470});
    won.SetUp("e201010300020", "月見の宴 優勝", true), open.SetUp("e201010300020", "百戦の灯守り", false);
    // Has to stand before the broken emblem, which is meant to log. Up to here nothing may have
    // been logged.
    EXPECT_EQ(log.lines, std::vector<std::string>());
    broken.SetUp("e2", "名もない勲章", true);
    EXPECT_EQ(log.count("エンブレムIDの長さが不正です"), 1);
    EXPECT_TRUE(player.until([&] { return seen(won).find("I60201010") != std::string::npos; }, 1));
    // An emblem not yet won shows a lock and its name and keeps its picture back.
    EXPECT_EQ(seen(open), "t-plate ico-lock 百戦の灯守り ");

    Hooked hook(engine::battery, &tellBattery);
    toldBattery = {0.62f, true};
    put<UIObjectCommon_PhoneInfo>({232, 520});
    auto& row = put<UICommonObject_TabList4>({0, 370});
    for (int i = 0; auto title : {"ミルベク", "フォロー", "フォロワー", "さがす"})
        row.GetTab(i)->InitButton(title, i), ++i;
    row.GetTab(3)->DisableButton();
    Object* sheet =
        engine::Template("Sheet pos=0,244,0\n + UISprite atlas=CommonUIAtlas sprite=t-plate size=608,184 color=#f6ead0",
                         "sheet")
            .make(*page);
    put<UICommonObject_ToggleLabel>({0, 44}, sheet).setState(LocalPush::NOTIFICATION_OPTION_TYPE::GACHA_UPDATE, {});
    put<UICommonObject_ToggleLabel>({0, -36}, sheet).setState(false, "その他");
    const SpritePair on{engine::assets::atlas("CommonUIAtlas"), "tab-on"}, off{on.Atlas, "tab-off"};
    put<UICommonObject_TabView>({0, 40}).StartTabManagement(&on, &off, 16, 5);
    put<UICommonObject_OnOffButton>({-190, -105}).SetOn(), put<UICommonObject_OnOffButton>({-190, -190}).SetOff();
    put<UIObject_LockChain>({130, -115});
    player.plays(0.2), player.look("widgets");
}

TEST_F(CommonWidgets, ThoseThatNoPageUsesYetShowWhatTheyAreGiven) {
    Logged log;
    API_common::captureItemInfo bottle;
    bottle.FILE_PATH = "20200001", bottle.COUNT = 12;
    auto& crystals = put<UICommonObject_CrystalView>({0, 450});
    crystals.CrystalInfoList = std::vector{CrystalInfoMapper::ToCrystalInfo(bottle)};

    // Nothing here keeps the data object after this statement, so whatever the view still needs
    // from it must be held by the view.
    auto& tips = *std::make_shared<WaitOptionTipsData>(std::vector<std::string>{"灯りを守れ", "石には紙を"})
                      ->CreateInstance(*load("UIObject_WaitOption_TipsView"), *page);
    tips.Template = load("UIObject_WaitOption_TipsCell");
    bool isClosed = false;
    tips.OnClose = [&] { isClosed = true; };

    auto& tip = put<UIObject_BootTipsCell>({0, -350});
    tip.SetData(nullptr, "カグラ", "大槌をふるう");

    auto unit = std::make_shared<API_common::charaInfo>();
    unit->ITEM_DETAIL = "月にすむ";
    // This widget and the next are built from text, not from a shipped template. The @ reference
    // fills the field with the component on the named object, which is the object itself.
    auto& flavor = *player.screen
                        .make(R"(Flavor
  + UILabel
  + UICommonObject_ServantDetailFrontFlavor _label=@Flavor)")
                        ->get<UICommonObject_ServantDetailFrontFlavor>();
    flavor.SetUp(ParsedData_ServantUniq(unit));

    auto& chosen = *player.screen
                        .make(R"(Chosen
  + UITexture
  + PartySelect_Player _charaImage=@Chosen)")
                        ->get<PartySelect_Player>();
    chosen.CharacterTexture = engine::assets::texture("back-room");

    player.plays(0.5);
    player.look("widgets-spare");
    using testing::HasSubstr;
    EXPECT_THAT(seen(crystals), testing::AllOf(HasSubstr("20200001"), HasSubstr("12")));
    EXPECT_THAT(seen(tips), HasSubstr("石には紙を"));
    EXPECT_THAT(seen(tip), HasSubstr("大槌をふるう"));
    EXPECT_THAT(seen(flavor), HasSubstr("月にすむ"));
    EXPECT_TRUE(chosen.get<UITexture>()->texture());
    // Setting the flag must call OnClose at once, as no frame is played before the check.
    tips.IsMatching = true;
    EXPECT_TRUE(isClosed);
    EXPECT_THAT(log.lines, testing::IsEmpty());
}
