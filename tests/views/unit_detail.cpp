#include "core/util/tenths.hpp"
#include "support/town_tables.hpp"
#include "support/unit_pages.hpp"
#include "views/units/detail/ui_common_object_servant_detail_front_param.hpp"
#include "views/units/detail/ui_page_common_servant_detail.hpp"
#include "views/units/locks/unit_get_plan.hpp"
#include "views/units/ui_page_common_mastery_level_up.hpp"
#include <fmt/format.h>
#include <gmock/gmock.h>

namespace {

using Detail = UIPageCommon_ServantDetail;
const std::string detail = "UIPageCommon_ServantDetail", question = "UIPageCommon_YesNoDialog",
                  message = "UIPageCommon_OkDialog", home = "UIPageMypage_Main";

struct UnitDetail : testing::Test {
    /// As a list of his units does.
    Ref<ParsedData_ServantUniq> opens(const std::string& art, Detail::OwnedOptions how = {}) {
        currentPages().Stack().set(asks<API_unit_getListSetting::result>(player));
        auto unit = unitOf(player, art);
        EXPECT_TRUE(Detail::openServantDetail(currentPages(), unit, std::move(how)));
        EXPECT_TRUE(player.waitsFor(detail));
        return unit;
    }
    bool goes(const std::string& button, const std::string& page = detail) {
        if (!goesBy(player, button, page)) return false;
        player.plays(0.4); // the card turns
        return true;
    }
    bool reads(const std::string& label, const std::string& text) {
        return player.until([&] { return player.text(label) == text; }, 5);
    }

    Player player;
};

} // namespace

TEST_F(UnitDetail, CrystalsBuyTheNextStepAndTheOpenerHearsOfIt) {
    const auto steps = stepsOf(3);
    const int missing = steps[2] - 30; // he has just enough
    ASSERT_TRUE(player.goesHome(fmt::format("own soul {}; exp cat {}", missing, steps[0] + steps[1] + 30)));
    int told = 0, jumped = 0;
    auto cat =
        opens("cat", {.textPageJump = "入れ替え", .eventPageJump = [&] { ++jumped; }, .eventLevelup = [&] { ++told; }});
    player.look("unit-detail");
    ASSERT_TRUE(goes("btFrontToBack"));
    EXPECT_EQ(player.text("_labelUseCrystal"), fmt::format("{}個", missing));
    player.look("unit-release");

    ASSERT_TRUE(goes("btUseCrystal", question));
    player.look("unit-release-ask");
    EXPECT_THAT(player.text("_messageLabel"), testing::HasSubstr(fmt::format("(-{})", missing)));
    ASSERT_TRUE(goes("btNo") && goes("btUseCrystal", question)) << "no means no";
    player.server.arrange("own soul 0");
    ASSERT_TRUE(goes("btOk", message));
    player.server.arrange(fmt::format("own soul {}", missing));
    ASSERT_TRUE(goes("btOk"));
    EXPECT_EQ(player.text("_labelHaveCrystal"), fmt::format("{}個", missing));

    ASSERT_TRUE(goes("btUseCrystal", question) && goes("btOk"));
    EXPECT_TRUE(reads("_labelUseCrystal", fmt::format("{}個", steps[3])));
    EXPECT_EQ(player.text("backLevel"), "(3/4)");
    EXPECT_EQ(player.text("_labelHaveCrystal"), "0個");
    EXPECT_EQ(std::pair(cat->ThumbnailInfo->HP, told), std::pair(7, 1));
    EXPECT_EQ(unitOf(player, "cat")->HP(), 7) << "the town has done the same sum";
    player.plays(1);
    ASSERT_TRUE(goes("btUseCrystal")) << "too few are left";

    ASSERT_TRUE(goes("btPageJumpBack", home));
    EXPECT_TRUE(player.until([&] { return jumped == 1; }, 1));
}

TEST_F(UnitDetail, CrystalsThatWereSpentElsewhereAreCountedAnew) {
    ASSERT_TRUE(player.goesHome("own soul 1000; exp cat 1"));
    opens("cat");
    ASSERT_TRUE(goes("btFrontToBack") && goes("btUseCrystal", question));
    player.server.arrange("own soul 1");
    ASSERT_TRUE(goes("btOk", message) && goes("btOk"));
    EXPECT_TRUE(reads("_labelHaveCrystal", "1個"));
    EXPECT_TRUE(goes("btUseCrystal")) << "too few are left";
}

TEST_F(UnitDetail, AHeroShowsHisGuardianAndIsSharedWithOneCall) {
    ASSERT_TRUE(player.goesHome("mastery kagura 7 0"));
    opens("kagura");
    player.look("unit-detail-hero");
    ASSERT_TRUE(goes("btnShare", "UIPageCommon_ShareDialog"));
    currentPages().CurrentPage()->Close();
    ASSERT_TRUE(player.waitsFor(detail) && goes("btFrontToBack"));
    EXPECT_EQ(player.text("_labelSkillName"), "兄の大灯籠");
    player.look("unit-guardian");
    ASSERT_TRUE(goes("btCancelBack", home));

    int told = 0;
    auto promoted = std::make_shared<UIPageCommon_MasteryLevelUp::Sender>();
    promoted->UnitFilePath = "kagura";
    promoted->BeforeLevel = 6, promoted->NextLevel = 7;
    promoted->Callback = [&] { ++told; };
    currentPages().PageOpenOverFrame(UIPageCommon_MasteryLevelUp::RES_ID, {.sender = promoted});
    ASSERT_TRUE(player.until([&] { return player.finds("_formerSprite"); }, 1));
    player.plays(1.1);
    EXPECT_FALSE(player.finds("_formerSprite")) << "the new seal has taken its place";
    player.look("unit-mastery-up");
    ASSERT_TRUE(goes("btClose", home));
    EXPECT_EQ(told, 1);
}

TEST_F(UnitDetail, EveryUnitsCardHasItsNumbersAndRoomForItsSkills) {
    ASSERT_TRUE(player.goesHome("servants 40"));
    opens("book");
    player.look("unit-detail-longest");
    auto& front = *currentPages().CurrentPage()->object()->below<UICommonObject_ServantDetailFrontParam>();
    for (auto units : {asks<API_unit_getList::result>(player)->aryCharaInfo,
                       asks<API_unit_getHeroList::result>(player)->aryCharaInfo})
        for (auto& unit : units) {
            Detail::Sender shown;
            shown._servantInfo = std::make_shared<ParsedData_ServantUniq>(unit);
            front.SetUp(shown);
            const auto labelOf = [&](const char* name) { return front.object()->find(name)->get<UILabel>(); };
            const bool leads = shown._servantInfo->IsHero();
            std::string numbers;
            for (auto* name : {"_labelAtk", "_labelHp", "_labelSpeed", leads ? "_labelCostMax" : "_labelCost",
                               leads ? "_labelFineAffinity" : "_labelType"})
                numbers += labelOf(name)->text() + " ";
            EXPECT_EQ(numbers, fmt::format("{} {} {} {} {} ", unit->TOTAL_ATTACK, unit->TOTAL_HP,
                                           tenthsText(unit->TOTAL_SPEED), unit->COST, unit->UNIT_TYPE_NAME_1));
            std::string told;
            for (auto* name : {"_labelSkill", "_labelAbility1", "_labelAbility2"}) {
                auto& label = *labelOf(name);
                EXPECT_LE(label.printedSize().y, label.size().y) << label.text();
                told += label.text();
            }
            for (int kind : {ParsedData_ServantStatic::SKILL_DIV_CHARGE, ParsedData_ServantStatic::SKILL_DIV_ABILITY})
                for (auto& skill : shown._servantInfo->GetSelectSkillInfo(kind))
                    EXPECT_NE(told.find(skill->SKILL_DETAIL), told.npos) << told;
        }
}

TEST_F(UnitDetail, ASpoilReturnsItsCrystalsUntilItsWeekEnds) {
    const int spent = stepsOf(3)[0] + 10;
    ASSERT_TRUE(player.goesHome(fmt::format("own soul 0; exp ram {}", spent)));
    int left = -1;
    auto sale = [&](int times) {
        return std::make_shared<SellModeInfo>(
            SellModeInfo{.LimitDate = "2027/1/5 23:59まで",
                         .RemainNum = times,
                         .LimitNum = times,
                         .ExchangeCrystal = spent,
                         .AfterSellAction = [&](auto&, int remain) { left = remain; }});
    };
    opens("ram", {.sellModeInfo = sale(3)});
    player.look("unit-spoil");
    ASSERT_TRUE(goes("btExchangeCrystal", question));
    player.look("unit-spoil-ask");
    EXPECT_THAT(player.text("_messageLabel"), testing::HasSubstr(fmt::format("(+{})", spent)));
    ASSERT_TRUE(goes("btNo") && goes("btExchangeCrystal", question)) << "no means no";
    ASSERT_TRUE(goes("btOk"));
    EXPECT_EQ(player.text("_labelHaveCrystal"), fmt::format("{}個", spent));
    EXPECT_EQ(player.text("backLevel"), "(0/4)");
    EXPECT_EQ(left, 2);
    ASSERT_TRUE(goes("btExchangeCrystal")) << "nothing is left to return";
    ASSERT_TRUE(goes("btCancelBack", home));

    player.server.arrange(fmt::format("exp ram {}; wait week", spent));
    constexpr int asOftenAsHeLikes = 0;
    opens("ram", {.sellModeInfo = sale(asOftenAsHeLikes)});
    ASSERT_TRUE(goes("btExchangeCrystal", question) && goes("btOk", message));
    EXPECT_EQ(player.text("_titleLabel"), "スポイル期間終了");
    EXPECT_TRUE(goes("btOk", home));
}

TEST_F(UnitDetail, AGainOfSeveralStepsEndsOnTheLast) {
    const auto steps = stepsOf(3);
    ASSERT_TRUE(player.goesHome(fmt::format("exp cat {}", steps[0] + steps[1] + steps[2] + 10)));
    auto gain = std::make_shared<API_common::getUnitResult>();
    gain->charaInfo = unitOf(player, "cat")->ChrInfo();
    gain->BEFORE_LEVEL = 1, gain->BEFORE_NEXT_LEVEL_EXP = 40, gain->BEFORE_HP = 6, gain->HP_PLUS = 1;
    gain->CURRENT_LEVEL = 4, gain->INTERVAL_GET_EXP = 10, gain->NEXT_LEVEL_EXP = 150;
    ASSERT_TRUE(Detail::openServantDetail_getResult(currentPages(), gain, {.isPlayLvUpAnimation = true}));
    ASSERT_TRUE(player.waitsFor(detail));
    EXPECT_EQ(player.text("frontLevel") + player.text("_labelHp"), "(0/4)6");
    EXPECT_TRUE(reads("frontExp", "次まであと150Exp"));
    EXPECT_EQ(player.text("frontLevel") + player.text("_labelHp"), "(3/4)7");
    player.look("unit-gain");
}

TEST(UnitPlan, LinesStandByDayOrderAndTimeEachOnce) {
    API_chara_getObtainPlan::result plan;
    plan.current_date = "2020-01-01 12:00:00";
    auto& details = plan.obtainMeansList.add().obtainMeansList.add().obtainMeansDetailList;
    const API_common::obtainMeansDetailInfo all[] = {
        {"遠い", 1, "2020-01-04 10:00:00", "2020-01-05 10:00:00"},
        {"今夜", 1, "2020-01-01 18:30:00", "2020-01-02 03:05:00"},
        {"金のつづら", 2, "", ""},
        {"つづら", 2, "", ""},
        {"つづら", 2, "", ""},
        {"開催中", 1, "2019-12-20 10:00:00", "2020-01-01 13:00:00"},
        {"あす", 1, "2020-01-02 00:00:00", ""},
        {"まもなく", 3, "", "2020-01-01 23:59:59"},
    };
    for (auto& detail : all) details.add() = detail;
    const std::map<int, std::string> days = {
        {0, "開催中 【～1/1 13:00】\n今夜 【1/1 18:30～1/2 3:05】\n金のつづら \nつづら \nまもなく 【～23:59】"},
        {1, "あす 【1/2 0:00～】"},
        {3, "遠い 【1/4 10:00～】"},
    };
    EXPECT_EQ(planByDay(plan, [](int) { return true; }), days);
}
