/*
 * Checks the layer above the pages: the loading mask, the questions on it, the boards beside the
 * page and the frame that points at one widget. Touches are judged by which object lies foremost
 * at a point, and dimming by the colour of a pixel in the picture. Loads are held open by objects
 * that end with their block, and failing calls come from the test server. Most checks depend on
 * elapsed time, so the number of seconds played before each one is part of what it tests.
 */
#include "app/tutorial/focus_work.hpp"
#include "core/records/common.hpp"
#include "engine/ui/panel.hpp"
#include "engine/ui/texture.hpp"
#include "pages/calls/app_www_manager.hpp"
#include "pages/ui_mask_dialog_sender.hpp"
#include "resources/loading/tq_resource_manager.hpp"
#include "support/home.hpp"
#include "support/outage.hpp"
#include "ui/mask/ui_mask_loading_indicator.hpp"
#include <gtest/gtest.h>

// What lies above all pages. build/shots/mask-….png shows it.

namespace {

struct Mask : testing::Test {
    Player player;
    void SetUp() override {
        ASSERT_TRUE(player.waitsFor("UIPageTitle_Main"));
        // Lets the title come to rest, as later checks compare its brightness and what can be
        // touched on it.
        player.plays(5);
    }
    Object& find(const char* name) { return *player.screen.world.find(name); }
    // True only if the object is the foremost one at its own middle; a mask above it makes this
    // false though the object is still there.
    bool reaches(const char* name) {
        auto at = find(name).worldPosition();
        auto there = player.screen.pointer.objectsAt({at.x, at.y});
        return !there.empty() && there.front() == &find(name);
    }
    /// How bright the title's orange button is.
    int light() { return player.screen.shot(), player.screen.at(-170, -380) >> 16; }
    float spinner() { return find("mark").active() ? find("mark").get<engine::UIWidget>()->alpha() : 0; }
};

} // namespace

TEST_F(Mask, BlocksAtOnceAndShowsSoAfterHalfASecond) {
    // Two loads of 0.4 seconds make 0.8 together. If the time were added up, the second round
    // would already show the sign.
    for (int load = 0; load < 2; ++load) {
        {
            AppWWWManager::Loading loading;
            player.plays(0.4);
            EXPECT_FALSE(reaches("btNext"));
            EXPECT_EQ(spinner(), 0) << "each load begins the half second anew";
        }
        player.screen.frames(1);
        EXPECT_TRUE(reaches("btNext"));
    }
    {
        AppWWWManager::Loading loading;
        player.plays(1);
        EXPECT_EQ(spinner(), 1);
        EXPECT_FALSE(find("retry").active());
    }
    player.screen.frames(2);
    EXPECT_GT(spinner(), 0) << "it fades";
    player.plays(0.3);
    EXPECT_EQ(spinner(), 0);

    player.server.always("status=500");
    AppWWWManager::Instance()->CallPreloadAPI<API_common_getGlobalInfo::result>();
    // Less than the half second, so the sign can only be there because of the retry.
    player.plays(0.35);
    EXPECT_TRUE(find("retry").active());
    EXPECT_EQ(spinner(), 1) << "at once, when a call is tried again";
    player.look("mask-waiting");
}

TEST(MaskIndicator, CountsPackagesUnlessAPageShowsThem) {
    Player player("/content/client");
    ASSERT_TRUE(player.waitsFor("UIPageTitle_Main"));
    player.plays(5);
    // The server stops in the middle of the answer, which holds the download near 50 percent for
    // as long as the labels are checked.
    player.server.at(player.server.pathOf("places") + " 1 stall");
    player.patience = 0.05;
    TQResourceManager::LoadResourceAsObservable<engine::Texture>("RES_ID_BACK-SHOP")
        .subscribe(TQResourceManager::Instance().get());
    auto half = [&] { return std::abs(std::atoi(player.text("_labelLoadProgress").c_str()) - 50) <= 1; };
    ASSERT_TRUE(player.until(half));
    EXPECT_EQ(player.text("_labelLoadCount"), "1ファイル");
    player.plays(0.3), player.look("mask-counts");

    UIMaskLoadingIndicator::IsLoadIndicatorEnable = false;
    player.plays(0.3);
    EXPECT_EQ(player.text("_labelLoadCount"), "");
    // With the indicator switched off the load no longer blocks the page either, although it is
    // still unfinished.
    EXPECT_TRUE(player.tap("btMenu"));
    // The switch is static, so it is put back for the tests that run after this one.
    UIMaskLoadingIndicator::IsLoadIndicatorEnable = true;
}

TEST_F(Mask, DialogsOnOneAnotherDimThePageOnce) {
    const int bright = light();
    ASSERT_TRUE(player.open("RES_ID_UIPAGECOMMON_REQUESTNEWMIGRATIONCODE"));
    player.plays(1);
    const int dimmed = light();
    EXPECT_LT(dimmed, bright * 0.6);

    std::string told;
    auto question =
        std::make_shared<UIMaskDialogYesNoSender>("読込エラー", "通信エラーが発生しました。\nリトライしますか？",
                                                  [&](bool yes) { told += yes ? "yes " : "no "; });
    question->DeleteCallback = [&] { told += "gone"; };
    AppWWWManager::Loading loading;
    player.plays(0.5);
    AppWWWManager::OpenDialog(question);
    // Looks at sixteen frames while the question comes up. A second dimming laid over the first
    // would darken the button by more than 3, even if only for a moment.
    for (int frame = 0; frame < 8; ++frame, player.screen.frames(2)) EXPECT_NEAR(light(), dimmed, 3) << frame;
    player.look("mask-retry");

    ASSERT_TRUE(player.tap("btNo"));
    EXPECT_EQ(told, "") << "not before it has closed";
    player.plays(0.5);
    EXPECT_EQ(told, "no gone");
    EXPECT_NEAR(light(), dimmed, 3);
}

TEST_F(Mask, ATapThatWasOnItsWayAnswersNoQuestion) {
    std::string told;
    AppWWWManager::OpenDialog(std::make_shared<UIMaskDialogYesNoSender>(
        "読込エラー", "リトライしますか？", [&](bool yes) { told += yes ? "yes " : "no "; }));
    ASSERT_TRUE(player.until([&] { return player.isAsked(); }));
    const Vec2 no = find("btNo").worldPosition().xy();
    // Taps 0.1 seconds after the question has come up, then waits long enough for an answer to
    // arrive if the tap had counted.
    player.plays(0.1), player.screen.tap(no), player.plays(0.8);
    EXPECT_EQ(told, "") << "it was for what lay there before";
    player.screen.tap(no), player.plays(0.8);
    EXPECT_EQ(told, "no ") << "now he has read it";
}

TEST_F(Mask, AQuestionLiesOnThePageThatIsStillSeenWhileTheNextIsPrepared) {
    // The ground gets a texture only where no page is left to be seen below the question. That is
    // the case on the way to the shop, but not on the way to the expedition.
    for (auto [cell, nothingBelow] : {std::pair{"ExpeditionCell", false}, {"ShopCell", true}}) {
        ASSERT_TRUE(player.goesHome());
        beginOutage(player, {"quest/getMapList", "gacha/getList"}, "status=500");
        ASSERT_TRUE(opensCell(player, cell) && player.until([&] { return player.isAsked(); }));
        player.plays(0.5), player.look(std::string("mask-below-") + cell);
        EXPECT_EQ(bool(find("_ground").get<engine::UITexture>()->texture()), nothingBelow) << cell;
        ASSERT_TRUE(leavesForTitle(player));
    }
}

TEST_F(Mask, NothingIsTouchedBesideThePageAndNothingSeenBesideItOnAWideScreen) {
    const struct {
        const char* name;
        int width, height;
        Vec2 beside;
        const char* boards[2];
    } screens[] = {{"mask-tall", 540, 1200, {0, 700}, {"above", "below"}},
                   {"mask-wide", 1280, 720, {1000, 0}, {"right", "left"}}};
    // Stands for anything that reaches beyond the page. It has no touch area, so it can be seen
    // but catches no touch.
    player.screen.make("stray\n  + UIPanel depth=5000\n  + UISprite atlas=CommonUIAtlas sprite=white size=3000,3000 "
                       "color=#ff000060\n");
    for (auto& screen : screens) {
        player.screen.canvas.setScreen({screen.width, screen.height});
        player.screen.shot();
        for (int side : {0, 1}) {
            // The second side is the mirror image of the first. With a page of 640 by 1136 fitted
            // into the screen, the tall one reaches to about 711 and the wide one to about 1010,
            // so 700 and 1000 lie beside the page but still on the screen.
            const Vec2 at = screen.beside * (side ? -1.f : 1.f);
            const auto touched = player.screen.pointer.objectsAt(at);
            ASSERT_FALSE(touched.empty());
            EXPECT_EQ(touched.front()->name, screen.boards[side]);
            // The stray's red at alpha 0x60 over black gives 0x60, well above the limit of 0x30.
            // It may show on the tall screen and must be covered on the wide one.
            const bool isSeen = player.screen.at(at.x, at.y) >> 16 > 0x30u;
            EXPECT_EQ(isSeen, screen.height > screen.width) << screen.name;
        }
        EXPECT_TRUE(reaches("btMenu"));
    }
    find("stray").destroy();
    for (auto& screen : screens)
        player.screen.canvas.setScreen({screen.width, screen.height}), player.look(screen.name);
}

TEST_F(Mask, TheFrameLetsThroughWhatItsModeSays) {
    FocusWork focus(TQResourceManager::synchronizedLoad<engine::Template>(UIMaskObject_WidgetPickupFrame::RES_ID),
                    find("UIMask"));
    // With neither flag everything can be touched, with mask only the chosen widget, and with
    // input nothing, as the frame then takes the touch itself.
    const struct {
        bool input, mask, inside, beside;
    } modes[] = {{false, false, true, true}, {false, true, true, false}, {true, false, false, false}};
    for (auto& mode : modes) {
        focus.Set(nullptr, "btMigration", find("GUIRootMain"), mode.input, mode.mask);
        player.plays(0.4);
        EXPECT_EQ(reaches("btMigration"), mode.inside);
        for (auto* other : {"btMenu", "btOfficialSite", "btNext"}) EXPECT_EQ(reaches(other), mode.beside) << other;
    }
    player.look("mask-focus-low");
    EXPECT_FALSE(focus.isInput());
    ASSERT_TRUE(player.tap("_myWidget"));
    EXPECT_TRUE(focus.isInput());

    // A new Set forgets the earlier touch and replaces the frame, so isInput starts from false
    // again.
    focus.Set(nullptr, "btNext", true);
    EXPECT_FALSE(focus.isInput());
    find("btNext").setPosition({0, 0, 0});
    player.plays(0.4);
    player.look("mask-focus");
    ASSERT_EQ(find("UIMask").all<UIMaskObject_WidgetPickupFrame>().size(), 1u) << "the first one has gone";
    player.screen.tap({0, 0});
    EXPECT_TRUE(focus.isInput()) << "it follows its widget";

    // Removing a name that is not in focus does no harm. A widget that cannot be found still
    // leaves the page blocked.
    focus.Remove("btMenu"), focus.Set(nullptr, "nothing of that name", true);
    EXPECT_FALSE(reaches("btMenu"));
    // Read as middle and size, the area spans 0 to 200 across and 260 to 340 upwards. The tap at
    // 0, 0 misses it, and the one at 190, 330 is just inside the corner.
    focus.Set(nullptr, {100, 300}, {200, 80}, true);
    player.screen.tap({0, 0});
    EXPECT_FALSE(focus.isInput());
    player.screen.tap({190, 330});
    EXPECT_TRUE(focus.isInput());
    focus.Remove();
    EXPECT_TRUE(reaches("btMenu"));
}
