#include "battle/view/hud/pop_ups.hpp"
#include "battle/view/hud/marks.hpp"
#include "battle/view/hud/plates.hpp"
#include "battle/view/hud/ui_page_main_game.hpp"
#include "battle/view/mg_template_manager.hpp"
#include "battle/view/stage/mg_3d_stage_work.hpp"
#include "battle/view/stage/mg_object_char_3d_view.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/sprite.hpp"
#include "support/fighter.hpp"
#include <gtest/gtest.h>

namespace {

struct PopUps : testing::Test {
    Player player;
    Fighter fighter{player};

    template <class T> static Handle<T> make(const std::string& name, Vec3 place = {}) {
        Object* made = MGManager::TemplateManager().make("RES_ID_" + name, MGManager::WidgetEffectRoot());
        made->setPosition(place);
        return made->get<T>();
    }
    static std::string digitsOf(const Component& popUp) {
        std::string digits;
        for (auto* digit : popUp.object()->all<MGObject_BattleNum>())
            if (digit->object()->active()) digits += digit->object()->below<UILabel>()->text();
        return digits;
    }
};

} // namespace

TEST_F(PopUps, NumbersAndWordsComeInOrderAndGoByThemselves) {
    ASSERT_TRUE(fighter.enters(Fighter::battle("kagura 7", "tsubame 7")));
    player.plays(1.5);
    const auto before = MGManager::WidgetEffectRoot().children().size();

    auto damage = make<MGObject_DamageDisp>("UIOBJECTMAINGAME_DAMAGEDISP", {-180, 150, 0});
    auto recovery = make<MGObject_RecoveryDisp>("UIOBJECTMAINGAME_RECOVERYDISP", {-180, -100, 0});
    damage->SetParam(123);
    recovery->SetParam(25);
    EXPECT_EQ(digitsOf(*damage) + " " + digitsOf(*recovery), "1 25");
    make<MGObject_DamageDisp>("UIOBJECTMAINGAME_WEAKDAMAGEDISP", {0, 200, 0})->SetParam(12);
    make<MGObject_DamageDisp>("UIOBJECTMAINGAME_RESISTDAMAGEDISP", {180, 150, 0})->SetParam(1);

    auto liesAboveTheClock = [&](const Component& popUp) {
        const auto* clock = player.screen.world.root().find("clock")->get<engine::UIPanel>();
        return std::ranges::all_of(popUp.object()->all<engine::UIPanel>(),
                                   [&](auto* panel) { return !panel->object()->active() || clock->liesBelow(*panel); });
    };
    EXPECT_TRUE(liesAboveTheClock(*damage) && liesAboveTheClock(*recovery));

    std::vector<float> heights;
    for (auto [word, color, x] : {std::tuple{"攻撃+2\n速さ+1", TEXT_COLOR::RED, 0.f},
                                  {"速さ-1.0", TEXT_COLOR::BLUE, 0.f},
                                  {"シールド", TEXT_COLOR::WHITE, 130.f},
                                  {"状態異常耐性", TEXT_COLOR::WHITE, 240.f}}) {
        auto text = make<MGObject_TextBase>("UIOBJECTMAINGAME_EFFECTDISP", {x, -290, 0});
        text->SetParam(word, color);
        heights.push_back(text->object()->below<UILabel>()->object()->position().y);
        EXPECT_TRUE(liesAboveTheClock(*text));
    }
    EXPECT_EQ(heights, (std::vector{15.f, 60.f, 0.f, 30.f})) << "only those that meet stand one over the other";

    player.plays(0.3);
    EXPECT_EQ(digitsOf(*damage), "123");
    player.look("battle-pop-ups");
    player.plays(1);
    EXPECT_EQ(MGManager::WidgetEffectRoot().children().size(), before);
}

TEST_F(PopUps, ANumberMakesWayForTheNextOnItsCard) {
    ASSERT_TRUE(fighter.enters(Fighter::battle("kagura 7", "tsubame 7")));
    std::vector<Handle<MGObject_DamageDisp>> numbers;
    for (float x : {0, 110, 0, 0}) {
        numbers.emplace_back(make<MGObject_DamageDisp>("UIOBJECTMAINGAME_WEAKDAMAGEDISP", {x, 200, 0}))->SetParam(12);
        player.plays(0.15);
    }
    auto x = [&](int i) { return numbers[i]->object()->find("body")->worldPosition().x; };
    EXPECT_TRUE(x(0) + 50 < x(2) && x(2) + 50 < x(3));
    EXPECT_EQ(x(1), 110) << "it is another card's";
}

TEST_F(PopUps, ANumberStaysOverItsCardWhileTheCameraMoves) {
    ASSERT_TRUE(fighter.enters(Fighter::battle("kagura 6", "tsubame 7")));
    MGChrParam& hero = *MGManager::BattleInfo().GetHeroParam(false);
    const auto card = MGManager::Stage()->viewOf(hero);
    const Vec2 before = card->ScreenPos();
    MGManager::Battle().View().CreateRecoveryText(hero, 3);
    MGManager::Stage()->set3dCameraMotion(card->place().position(), 42);
    player.plays(0.9);
    ASSERT_GT((card->ScreenPos() - before).length(), 100);
    const auto* number = MGManager::WidgetEffectRoot().below<MGObject_RecoveryDisp>();
    EXPECT_LT((number->object()->position().xy() - card->ScreenPos()).length(), 5);

    MGManager::Battle().View().CreateDamageText(hero, 5, MGDef::ATTRIBUTE_IMPACT::NORMAL, false);
    EXPECT_EQ(digitsOf(*MGManager::WidgetEffectRoot().below<MGObject_DamageDisp>()), "5");
}

TEST_F(PopUps, AChanceHasAsManyDigitsAsItNeeds) {
    ASSERT_TRUE(fighter.enters(Fighter::battle("kagura 7", "tsubame 7")));
    auto bubble = make<MGObject_HuntRaitoText>("MGOBJECT_HUNTRAITOTEXT");
    for (auto [chance, isNew, shown] : {std::tuple{100, true, "100"}, {7, true, "7"}, {45, false, "45"}}) {
        bubble->setParam(chance, isNew);
        player.plays(0.1);
        std::string digits;
        for (auto* name : {"_num01", "_num02", "_num03"})
            if (auto* digit = bubble->object()->find(name); digit->active())
                digits += digit->get<UISprite>()->sprite().back();
        EXPECT_EQ(digits, shown);
        EXPECT_EQ(player.finds("unowned"), isNew) << chance;
    }
}

TEST_F(PopUps, MasteryNoticesComeOneAfterTheOther) {
    ASSERT_TRUE(fighter.enters(Fighter::battle("kagura 7", "tsubame 7")));
    MGManager::Battle().MasteryManager.Notices() = {"突撃を当てる(3/5回)", "突撃を当てる(4/5回)"};
    MGManager::Battle().View().SwitchWaitText(true);
    make<MGObject_UIMessagePlate>("MGOBJECT_UIMESSAGEPLATE")->SetMessage("制限ターンを超えました");
    player.plays(1);
    EXPECT_EQ(player.text("_masteryLabel"), "突撃を当てる(3/5回)");
    player.look("battle-notices");
    player.plays(2);
    EXPECT_EQ(player.text("_masteryLabel"), "突撃を当てる(4/5回)");
}
