#include "app/app_gnavi_static_param.hpp"
#include "in_formation.hpp"
#include "support/current_pages.hpp"
#include "support/outage.hpp"
#include "support/town_tables.hpp"
#include "support/unit_pages.hpp"
#include "views/units/skins/ui_object_common_skin_cell.hpp"
#include "views/units/ui_common_object_character_thumbnail.hpp"
#include "views/units/ui_object_common_servant_icon.hpp"
#include <gmock/gmock.h>

using UnitCards = InFormation;
using testing::HasSubstr;

TEST_F(UnitCards, ASkinIsBoughtWornAndTakenOff) {
    constexpr const char* purchase = "UIObjectCommon_SkinConfirm";
    ASSERT_TRUE(arrives("own gem 301; deck kagura daruma") && goes("IconDetail", detail) && press("btShowSkinList"));
    player.look("unit-skins");
    for (auto* skin : page().all<UIObjectCommon_SkinCell>())
        EXPECT_LT(std::abs(skin->object()->worldPosition().x), 190) << "both can be seen whole";
    EXPECT_EQ(player.text("_priceLabel"), "300");
    EXPECT_FALSE(player.finds("btEquip"));
    ASSERT_TRUE(goes("btBuy", purchase));
    EXPECT_EQ(player.text("_priceLabel") + " of " + player.text("_gemLabel"), "300個 of 301個");
    player.look("unit-skin-buy");
    player.server.arrange("own gem 299");
    ASSERT_TRUE(press("btOk") && isTold("購入失敗") && player.waitsFor(purchase));
    EXPECT_FALSE(canPress("btOk")) << "he has been told that they don't suffice";
    player.server.arrange("own gem 300");
    auto state = AppGNaviStaticParam::Instance();
    state->run(state->ResetGlobalInfo());
    ASSERT_TRUE(player.until([&] { return state->GemCount == 300; }, 10) && goes("btNo", detail));
    ASSERT_TRUE(goes("btBuy", purchase) && press("btOk") && isTold("購入完了") && player.waitsFor(detail));
    EXPECT_EQ(AppGNaviStaticParam::Instance()->GemCount, 0) << "he had just enough";
    EXPECT_FALSE(player.finds("btBuy"));

    ASSERT_TRUE(press("btEquip") && player.until([&] { return reads("着用中") && canPress("btDefaultSkin"); }, 5));
    EXPECT_EQ(player.text("_labelName"), "【夏祭】大槌のカグラ");
    EXPECT_TRUE(player.finds("btFullImage")) << "this look is his, too";
    EXPECT_EQ(unitOf(player, "kagura")->FILE_PATH(), "skin-kagura-festival");
    player.look("unit-skin-worn");
    ASSERT_TRUE(goes("btCancelFront", heroes));
    EXPECT_TRUE(labelWith("【夏祭】", shown()));

    ASSERT_TRUE(goes("IconDetail", detail) && press("btShowSkinList") && press("btDefaultSkin"));
    EXPECT_EQ(unitOf(player, "kagura")->FILE_PATH(), "kagura");

    ASSERT_TRUE(goes("btCancelFront", heroes) && goes("btToFormation", editor) && taps("daruma"));
    ASSERT_TRUE(press("btShowSkinList") && goes("btBuy", purchase));
    EXPECT_FALSE(canPress("btOk")) << "this page came while he still had the gems";
}

TEST_F(UnitCards, AnAbsurdChargeLightsOnlyTheLampsThatHaveRoom) {
    ASSERT_TRUE(edits("deck kagura cat"));
    for (auto& skill : iconOf("cat").ServantUniq()->ChrInfo()->SKILL_INFO) skill->CHARGE_COUNT = 2'000'000'000;
    ASSERT_TRUE(taps("cat") && player.waitsFor(detail));
    EXPECT_EQ(page().find("_chargeGrid")->children().size(), 8u);
}

TEST_F(UnitCards, ItLeadsToTheUnitsPortraitAndToItsBoard) {
    ASSERT_TRUE(edits() && taps("ram") && goes("btFullImage", "UIPageOther_LibraryFullImage"));
    player.look("unit-portrait");
    ASSERT_TRUE(goes("btClose", detail));
    const std::string name = player.text("_labelName");
    ASSERT_TRUE(goes("btnBBS", "UIPageMessageDialog_MessageView_BBS") && settles());
    const auto posts = townRows("posts");
    const auto its = std::ranges::find(posts, "unit ram", [](auto& post) { return post.at("board"); });
    EXPECT_TRUE(reads(name) && reads(its->at("text")));
    player.look("unit-board");
    EXPECT_TRUE(goes("CloseButton", detail) && goes("btCancelFront", editor));
}

static constexpr const char* plan = "UIPageCommon_UnitGetPlan";

TEST_F(UnitCards, AUnitThatIsDressedFromTheLockListIsSeenSoThere) {
    ASSERT_TRUE(player.goesHome("lock rabbit; own skin-rabbit-moon 1"));
    knowsTheTown(player);
    ASSERT_TRUE(goes("btRecommended", "UIPageMypage_RecommendedDialog") && goes("bt_capturePlan", plan));
    ASSERT_TRUE(press("btLockonList") && goes("_thumbnail", detail) && player.tapTwice("btShowSkinList"));
    ASSERT_TRUE(press("btEquip"));
    ASSERT_TRUE(goes("btCancelFront", plan) && settles());
    for (auto* card : page().all<UICommonObject_CharacterThumbnail>())
        if (card->CharacterInfo()) EXPECT_EQ(card->CharacterInfo()->FILE_PATH(), "skin-rabbit-moon");
}

TEST_F(UnitCards, AReleasedUnitLeavesThePlanAlsoWhenNoNewOneComes) {
    ASSERT_TRUE(player.goesHome("lock fox stag"));
    knowsTheTown(player);
    ASSERT_TRUE(goes("btRecommended", "UIPageMypage_RecommendedDialog") && goes("bt_capturePlan", plan) && settles());
    beginOutage(player, {"chara/getLockList", "chara/getObtainPlan"}, "status=500");
    ASSERT_TRUE(press("btLockonList") && goes("_thumbnail", detail) && press("btLockon"));
    ASSERT_TRUE(goes("btCancelFront", plan));
    player.plays(8);
    EXPECT_FALSE(player.isAsked());
    ASSERT_TRUE(press("btPlan"));
    EXPECT_THAT(player.text("_infoLabel"),
                testing::AllOf(HasSubstr("ハサミカブト"), testing::Not(HasSubstr("ムツオギツネ"))));
    const auto calls = player.server.heard();
    player.plays(8);
    EXPECT_EQ(player.server.heard(), calls) << "it doesn't go on asking";
}

TEST_F(UnitCards, LockedUnitsHaveWaysAndAPlanUntilAllAreReleased) {
    ASSERT_TRUE(edits("lock fox komainu stag kagura") && taps("rabbit"));
    ASSERT_TRUE(goes("btSearch", "UIPageCommon_UnitSearch"));
    EXPECT_EQ(player.text("_lockLabel"), "4/5");
    ASSERT_TRUE(press("btLockon"));
    EXPECT_EQ(player.text("_lockLabel"), "5/5");
    EXPECT_EQ(player.text("_titleLabel"), "遠征チケット") << "the first step stands last";
    player.look("unit-search");
    const auto isMarked = [] { return page().find("_lockSprite")->get<UISprite>()->sprite().ends_with("_on"); };
    ASSERT_TRUE(goes("btClose", detail) && isMarked() && press("btLockon") && !isMarked());
    player.plays(0.4);
    ASSERT_TRUE(press("btLockon") && isMarked() && goes("btCancelFront", editor));
    ASSERT_TRUE(taps("cat") && press("btLockon") && isTold("登録件数最大"));
    ASSERT_TRUE(goes("btCancelFront", editor) && taps("cat") && !isMarked());
    ASSERT_TRUE(goes("btCancelFront", editor) && press("btMain") && settlesAtHome(player));

    ASSERT_TRUE(goes("btRecommended", "UIPageMypage_RecommendedDialog") && goes("bt_capturePlan", plan) && settles());
    EXPECT_FALSE(player.finds("_loadingView"));
    player.look("unit-plan");
    ASSERT_TRUE(press("_thumbnail"));
    EXPECT_THAT(player.text("_infoLabel"), HasSubstr("ムツオギツネ：遠征「雲がくれ」 【～"));
    EXPECT_THAT(player.text("_infoLabel"), testing::Not(HasSubstr("ツキウサギ")));
    ASSERT_TRUE(press("btLockonList"));
    player.look("unit-locks");
    ASSERT_TRUE(goes("_thumbnail", detail) && isMarked() && press("btLockon") && goes("btCancelFront", plan));
    ASSERT_TRUE(settles());
    EXPECT_EQ(player.text("_lockCountLabel"), "4/5");

    // A list of owned units may stand on the page too.
    auto& page = *currentPages().CurrentPage();
    Object* icon =
        engine::Template(engine::files::read(BUILD_DIR "/content/resources/templates/UIObjectCommon_ServantIcon.tpl"),
                         "icon")
            .make(*page.object()->find("_lockListView"));
    icon->get<UIObjectCommon_ServantIcon>()->SetUpServant(unitOf(player, "cat"));
    icon->setPosition({0, -240, 0});
    for (auto* widget : icon->all<UIWidget>()) widget->setDepth(widget->depth() + 1000);
    page.updateButtonDelegate();
    ASSERT_TRUE(goes("objThumbnail", detail));
    EXPECT_EQ(player.text("_labelName"), unitOf(player, "cat")->Name());
    ASSERT_TRUE(goes("btCancelFront", plan) && settles());

    ASSERT_TRUE(press("btAllClear") && press("btPlan"));
    EXPECT_EQ(player.text("_lockCountLabel"), "0/5");
    EXPECT_TRUE(player.finds("_noDataView"));
}
