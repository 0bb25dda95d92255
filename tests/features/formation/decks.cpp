#include "core/util/tenths.hpp"
#include "in_formation.hpp"
#include "support/outage.hpp"
#include "support/unit_pages.hpp"
#include <fmt/format.h>
#include <gmock/gmock.h>

using Decks = InFormation;
using testing::HasSubstr;
using testing::Not;

TEST_F(Decks, HeSwitchesRenamesAndAutoFillsOneAndItIsStillThere) {
    ASSERT_TRUE(arrives());
    EXPECT_TRUE(labelWith("コスト 27/28", shown()) && labelWith("編成数 8/8", shown()));
    player.look("formation-heroes");
    ASSERT_TRUE(press("btDeck3"));
    EXPECT_TRUE(labelWith("編成数 0/8", shown()));
    ASSERT_TRUE(press("btChangeDeckName") && goes("btBack", heroes));
    ASSERT_TRUE(press("btChangeDeckName") && enters("_inputLabel", "　") && press("btConfirm") &&
                isTold("スペース以外"));
    ASSERT_TRUE(enters("_inputLabel", " 三番手"));
    player.look("formation-name");
    ASSERT_TRUE(goes("btConfirm", heroes) && goes("btToFormation", editor));
    EXPECT_EQ(player.text("_labelDeckName"), "三番手") << "as the town has it";
    const auto hero = unitOf(player, "tsubame");
    std::string numbers;
    for (auto* label : {"_labelAttack", "_labelHp", "_labelSpeed", "_labelFineAffinity"})
        numbers += player.text(label) + " ";
    EXPECT_EQ(numbers,
              fmt::format("{} {} {} {} ", hero->ATK(), hero->HP(), tenthsText(hero->SPD()), hero->UNIT_TYPE_NAME_1()));
    ASSERT_TRUE(goes("IconDetail", detail) && reads(hero->Name()) && goes("btCancelFront", editor));
    ASSERT_TRUE(goes("btnShare", "UIPageCommon_ShareDialog") && goes("btBack", editor));

    ASSERT_TRUE(goes("btOmakase", asking) && goes("btNo", editor) && settles());
    EXPECT_EQ(listed(), "- - - - - - - - ");
    ASSERT_TRUE(goes("btOmakase", asking) && goes("btOk", editor) && press("btInfoSelector"));
    const std::string filled = listed();
    EXPECT_EQ(playing() + " ", "三番手: tsubame " + filled);
    EXPECT_TRUE(reads("スピード") && reads("4.0"));
    player.look("formation-deck");

    player.start();
    ASSERT_TRUE(edits());
    EXPECT_EQ(listed(), filled);
    ASSERT_TRUE(press("btDeck1"));
    EXPECT_EQ(playing() + " ", "はやての便り: tsubame " + listed());

    ASSERT_TRUE(goes("btBack", "UIPageFormation_TransitionDialog"));
    player.look("formation-where");
    ASSERT_TRUE(goes("bt_Formation", heroes));
    EXPECT_TRUE(labelWith("はやての便り", shown()));
}

TEST_F(Decks, ABulkEditCountsOnlyWhenItIsConfirmed) {
    ASSERT_TRUE(edits("own boar, golem, turtle, crab"));
    const std::string before = playing(), deck = listed();
    ASSERT_TRUE(goes("btHenkou", bulk));
    EXPECT_THAT(listed(), testing::EndsWith("crab turtle golem boar ")) << "the deck comes first";
    ASSERT_TRUE(taps("cat") && taps("golem"));
    EXPECT_FALSE(iconOf("golem").IsSelected()) << "5 where 4 are free";
    ASSERT_TRUE(taps("dragon") && taps("boar") && taps("dragon"));
    EXPECT_TRUE(reads("コスト 28/28") && canPress("btConfirm")) << "all that she can pay, her kin for one less";
    const auto stones = std::ranges::count_if(
        icons(), [](auto* icon) { return icon->IsSelected() && icon->ServantUniq()->ATTRIBUTE() == 1; });
    EXPECT_EQ(player.text("stones"), std::to_string(stones));
    ASSERT_TRUE(taps("boar"));
    player.screen.tap(iconOf("turtle").object()->worldPosition().xy()); // by a double click
    ASSERT_TRUE(taps("turtle") && iconOf("turtle").IsSelected() && reads("コスト 26/28"));
    player.look("formation-bulk");
    ASSERT_TRUE(goes("btCancel", asking) && goes("btNo", bulk) && iconOf("turtle").IsSelected());
    ASSERT_TRUE(goes("btCancel", asking) && goes("btOk", editor));
    EXPECT_EQ(listed(), deck);
    EXPECT_EQ(playing(), before);

    ASSERT_TRUE(goes("btHenkou", bulk) && press("btClear") && press("btFilterAffinity"));
    EXPECT_THAT(listed(), testing::AllOf(HasSubstr("swallow"), Not(HasSubstr("ram"))));
    ASSERT_TRUE(taps("swallow") && press("btFilterAffinity") && press("btSearch") && enters("_keywordInput", "水"));
    ASSERT_TRUE(press("btSortHp") && press("btSortDescend") && press("btFilterPa"));
    player.look("formation-sort");
    ASSERT_TRUE(goes("btSortConfirm", bulk) && settles());
    EXPECT_EQ(listed(), "turtle crab ");
    ASSERT_TRUE(press("btSearch") && goes("btBack", bulk));
    ASSERT_TRUE(press("btAttribute1"));
    EXPECT_EQ(listed(), "crab ");
    ASSERT_TRUE(press("btSearch") && press("btSortCancel") && goes("btSortConfirm", bulk) && settles());
    EXPECT_THAT(listed(), testing::StartsWith("swallow crab turtle golem ")) << "as if he had never sorted them";

    player.screen.pointer.press(iconOf("crab").object()->worldPosition().xy());
    player.plays(0.6);
    player.screen.pointer.release();
    ASSERT_TRUE(player.waitsFor(detail) && settles());
    player.tap(page().find("btPageJumpFront")->worldPosition().xy() - Vec2{60, 0}); // 全部はずす will lie there
    for (int more = 0; more < 5; ++more) player.plays(0.4), player.screen.tap(player.screen.pointer.position());
    EXPECT_TRUE(player.sees(bulk) && iconOf("crab").IsSelected()) << "who taps on empties no deck";
    ASSERT_TRUE(goes("btConfirm", editor));
    EXPECT_EQ(playing(), "はやての便り: tsubame swallow crab");
    ASSERT_TRUE(goes("btBack", "UIPageFormation_TransitionDialog") && goes("bt_Formation", heroes));
    EXPECT_TRUE(labelWith("編成数 2/8", shown())) << "his hero has the new one, too";
}

TEST_F(Decks, ACardAndTheFilterAboveItAreTappedOneAfterTheOther) {
    ASSERT_TRUE(edits() && goes("btHenkou", bulk));
    const Vec2 filter = page().find("btAttribute1")->worldPosition().xy(), card = filter - Vec2{0, 62};
    const std::string all = listed();
    player.tap(card), player.plays(0.5), player.screen.tap(filter), player.plays(0.5);
    EXPECT_NE(listed(), all);
}

TEST_F(Decks, ADeckOverItsCostIsNotHandedBackEvenFromAnEmptyList) {
    ASSERT_TRUE(edits("deck tsubame golem ram dragon fox rabbit boar tiger stag") && goes("btHenkou", bulk));
    ASSERT_TRUE(press("btAttribute1") && press("btAttribute2") && press("btAttribute3"));
    EXPECT_EQ(listed(), "");
    EXPECT_FALSE(canPress("btConfirm"));
    ASSERT_TRUE(goes("btCancel", editor)) << "nothing has changed, so nothing is asked";
}

TEST_F(Decks, HeExchangesRemovesAndAddsOneServant) {
    ASSERT_TRUE(edits("own boar, golem, turtle") && taps("wolf") && goes("btPageJumpFront", exchange));
    EXPECT_EQ(listed(), "- turtle golem boar ");
    player.screen.drag({200, -300}, {-100, -300}, 3);
    player.screen.pointer.release();
    ASSERT_TRUE(settles());
    EXPECT_EQ(player.text("_labelInfoDisplay"), "HP");
    player.look("formation-exchange");
    ASSERT_TRUE(taps("golem") && player.sees(detail));
    EXPECT_FALSE(player.finds("btPageJumpFront")) << "he costs more than the wolf frees";
    ASSERT_TRUE(goes("btCancelFront", exchange) && taps("boar") && player.sees(detail));
    EXPECT_TRUE(player.finds("btPageJumpFront")) << "he costs just that";
    ASSERT_TRUE(goes("btCancelFront", exchange) && taps("turtle") && goes("btPageJumpFront", editor));
    EXPECT_THAT(playing(), HasSubstr("heron turtle cat"));

    ASSERT_TRUE(taps("rabbit") && goes("btPageJumpFront", exchange) && goes("btRemove", editor));
    EXPECT_THAT(playing(), Not(HasSubstr("rabbit")));
    ASSERT_TRUE(goes("NullFrame", exchange) && reads("未編成") && goes("btBack", editor) &&
                goes("NullFrame", exchange));
    ASSERT_TRUE(taps("golem") && goes("btPageJumpFront", editor));
    EXPECT_THAT(playing(), HasSubstr("ram golem dragon"));

    player.server.at("/appli/chara/setDeckPosition.json 1 result={\"isSuccess\":0}");
    ASSERT_TRUE(taps("golem") && goes("btPageJumpFront", exchange) && press("btRemove"));
    EXPECT_TRUE(isTold("保存できません"));
}

TEST_F(Decks, TheSortButtonOrdersByTheValueThatIsShown) {
    ASSERT_TRUE(edits("own golem, turtle, crab") && taps("wolf") && goes("btPageJumpFront", exchange));
    EXPECT_FALSE(reads("いません"));
    ASSERT_TRUE(press("btSort"));
    EXPECT_THAT(listed(), testing::StartsWith("- golem ")) << "the dearest first";
    player.plays(0.4);
    ASSERT_TRUE(press("btSort"));
    EXPECT_THAT(listed(), testing::EndsWith(" golem "));
    ASSERT_TRUE(press("btAttribute1") && press("btAttribute2") && press("btAttribute3"));
    EXPECT_TRUE(listed() == "- " && reads("いません")) << "there is only the cell that removes him";
    player.look("formation-nobody");
    ASSERT_TRUE(goes("btTargetThumb", detail));
    EXPECT_FALSE(player.finds("btPageJumpFront"));
    EXPECT_TRUE(goes("btCancelFront", exchange) && goes("btCancel", editor));
}

TEST_F(Decks, FromTheEditorHeGoesStraightToAFight) {
    for (auto [button, screen] : {std::pair("bt_Quest", "UIScreenQuestSelect"),
                                  {"bt_Story", "UIScreenHeroesQuestSelect"},
                                  {"bt_Makers", "UIScreenStageMaker"},
                                  {"bt_Battle", "UIScreenDalvora"}}) {
        player.start();
        ASSERT_TRUE(edits() && goes("btBack", "UIPageFormation_TransitionDialog") && press(button));
        EXPECT_TRUE(player.until([&] { return player.finds(screen) && !player.page().empty(); }, 10)) << screen;
    }
}

TEST_F(Decks, WhatHeBuysOverTheEditorIsHisThereAndAtTheHeroes) {
    ASSERT_TRUE(arrives("own medal-versus 20, medal-quest 2; deck tsubame carp ram; mastery tsubame 4 0"));
    const std::string scrolls = player.text("_labelLevelUpItemCount");
    ASSERT_TRUE(goes("btToFormation", editor) && taps("carp") && player.waitsFor(detail) && press("btShowSkinList"));
    EXPECT_FALSE(player.finds("btBuy")) << "only the exchange has it";
    ASSERT_TRUE(goes("btCancelFront", editor) && picksFromMenu(player, "btMenuItem") && press("Tab3"));
    for (auto* ware : {"ノボリゴイ", "鋏の巻物"})
        ASSERT_TRUE(pressAt(ware, "btnPurchase") && press("btOk") && isTold("手に入れました")) << ware;
    ASSERT_TRUE(press("btnClose") && press("btUpperMenu") && player.waitsFor(editor));
    taps("carp");
    ASSERT_TRUE(player.waitsFor(detail, 5) && press("btShowSkinList"));
    EXPECT_TRUE(player.finds("btEquip"));
    ASSERT_TRUE(goes("btCancelFront", editor) && goes("btBack", "UIPageFormation_TransitionDialog") &&
                goes("bt_Formation", heroes));
    EXPECT_NE(player.text("_labelLevelUpItemCount"), scrolls);
}

TEST_F(Decks, WhatHeHasBoughtIsThereFromTheNextEditorOnThoughACallFailed) {
    ASSERT_TRUE(edits("own medal-versus 20; deck tsubame carp ram") && picksFromMenu(player, "btMenuItem"));
    beginOutage(player, "unit/getHeroList", "status=500");
    ASSERT_TRUE(press("Tab3") && pressAt("ノボリゴイ", "btnPurchase") && press("btOk") && isTold("手に入れました"));
    ASSERT_TRUE(press("btnClose") && press("btUpperMenu") && player.waitsFor(editor));
    player.plays(1);
    player.server.at("");
    ASSERT_TRUE(taps("ram") && goes("btPageJumpFront", exchange) && goes("btRemove", editor));
    player.plays(1);
    EXPECT_EQ(listed(), "carp - - - - - - - ") << "it was sent before the page asked again";
    ASSERT_TRUE(taps("carp") && player.waitsFor(detail) && press("btShowSkinList"));
    EXPECT_TRUE(player.finds("btEquip"));
}
