#include "support/at_home.hpp"
#include "support/unit_pages.hpp"
#include "views/units/ui_common_object_character_thumbnail.hpp"
#include "views/units/ui_object_common_servant_icon.hpp"
#include "views/units/ui_page_common_character_mini_detail_dialog.hpp"

namespace {

using Mapper = CharacterThumbnailInfoMapper;

Ref<API_common::charaInfo> unit(std::string art, int division, int level, int rarity, int lamps = 0) {
    auto made = std::make_shared<API_common::charaInfo>();
    made->CHARA_ID = 7, made->ITEM_CODE = 1000 + level, made->FILE_PATH = made->ITEM_NAME = std::move(art);
    made->ITEM_DIV_CODE = division, made->LEVEL = level, made->RARE_RANK = rarity, made->ATTRIBUTE_CODE = 1;
    made->TOTAL_ATTACK = 3, made->TOTAL_HP = 16, made->TOTAL_SPEED = 7, made->COST = 12;
    auto& skill = made->SKILL_INFO.add();
    skill.SKILL_DIV = lamps ? 1 : 3, skill.CHARGE_COUNT = lamps, skill.SKILL_DETAIL = "前の敵を石化する。";
    return made;
}

/// The pictures and texts that can be seen there.
std::string seen(const Object& place) {
    std::string all;
    place.each([&](Object& part) {
        if (!part.activeInTree()) return;
        if (auto* sprite = part.get<UISprite>()) all += sprite->sprite() + " ";
        if (auto* label = part.get<UILabel>()) all += label->text() + " ";
    });
    return all;
}

struct UnitCells : AtHome {
    template <class View> View* make() {
        currentPages().Loader().Request(View::RES_ID);
        player.until([&] { return currentPages().Loader().IsLoadEnd(); });
        return currentPages()
            .Loader()
            .Get(View::RES_ID)
            ->make(*currentPages().CurrentPage()->object())
            ->template get<View>();
    }
};

} // namespace

TEST_F(UnitCells, OneThumbnailShowsUnitAfterUnitAndKeepsNothingOfTheLast) {
    auto* view = make<UICommonObject_CharacterThumbnail>();
    const std::pair<Ref<API_common::charaInfo>, std::string> cases[] = {
        {unit("kagura", AppDefine::HERO, 6, 50, 2),
         "Ikagura_icon CommonUI_thumb_frame_00_01 CommonUI_ico_attribute_01 CommonUI_thumb_bg_03_01 3 16 "
         "CommonUI_thumb_bg_01_01 units-lamp units-lamp CommonUI_ico_mastery_06_S "},
        {unit("ram", AppDefine::CREATURE, 2, 35),
         "Iram_icon CommonUI_thumb_frame_03 CommonUI_ico_attribute_01 CommonUI_thumb_bg_04 3 16 "},
        {unit("gen", AppDefine::HERO, 0, 50),
         "Igen_icon CommonUI_thumb_frame_00 CommonUI_ico_attribute_01 CommonUI_thumb_bg_03 3 16 "},
        {unit("rabbit", AppDefine::CREATURE, 1, 60), // no frame is drawn for it: the template's
         "Irabbit_icon CommonUI_thumb_frame_01 CommonUI_ico_attribute_01 CommonUI_thumb_bg_04 3 16 "},
        {nullptr, "units-empty "},
    };
    for (auto& [record, expected] : cases) {
        view->CharacterInfo(record ? Mapper::ToCharacterThumbnailInfo(*record) : nullptr);
        player.plays(0.1);
        EXPECT_EQ(seen(*view->object()), expected);
    }
}

TEST_F(UnitCells, AFooterShowsTheCostUnderTheHeroOrTheChosenValue) {
    auto* cell = make<UIObjectCommon_ServantIcon>();
    auto hero = unit("kagura", AppDefine::HERO, 1, 50);
    hero->FINE_AFFINITY_1 = 4, hero->FINE_AFFINITY_COST_1 = 3;
    auto record = unit("ram", AppDefine::CREATURE, 1, 30, 3);
    record->UNIT_TYPE_1 = 4;
    auto kin = std::make_shared<ParsedData_ServantUniq>(record);
    kin->SetHeroID(ParsedData_ServantUniq(hero));

    auto shows = [&](const std::string& text) { return seen(*cell->object()).ends_with(text + " "); };
    cell->SetValue(kin);
    EXPECT_TRUE(shows("コスト [ffb400]9 ◎[-]"));
    player.look("unit-cell");
    cell->SetValue(std::make_shared<ParsedData_ServantUniq>(record));
    EXPECT_TRUE(shows("コスト 12")) << "without a hero: its own, not that of the one before";
    cell->ChangeSpeedInfo();
    cell->SetValue(kin);
    EXPECT_TRUE(shows("SPD 0.7"));
    cell->SetValue({});
    EXPECT_EQ(seen(*cell->object()), "units-empty units-footer SPD - ");
}

TEST_F(UnitCells, TheSmallDialogTellsOfAFallenUnit) {
    API_quest_getAreaList::deckInfo fallen;
    List<API_common::charaInfo> units;
    units.add(unit("ram", AppDefine::CREATURE, 1, 30)).CHARA_ID = 8; // another of his team
    units.add(fallen.charaInfo = unit("stack", AppDefine::CREATURE, 1, 30, 1)).SKIN_ITEM_CODE = 5;
    for (auto* ability : {"押されない。", "毒にならない。"}) {
        auto& skill = fallen.charaInfo->SKILL_INFO.add();
        skill.SKILL_DIV = ParsedData_ServantStatic::SKILL_DIV_ABILITY, skill.SKILL_DETAIL = ability;
    }
    auto card = Mapper::ToCharacterThumbnailInfo(fallen);
    EXPECT_FALSE(CharacterMiniDetailInfoMapper::CreateCharacterMiniDetailInfo(card, {}));
    ASSERT_TRUE(UIPageCommon_CharacterMiniDetailDialog::OpenDialog(
        currentPages(), CharacterMiniDetailInfoMapper::CreateCharacterMiniDetailInfo(card, units)));
    ASSERT_TRUE(player.waitsFor("UIPageCommon_CharacterMiniDetailDialog"));
    EXPECT_EQ(player.text("_statusLabel"), "戦闘不能");
    EXPECT_EQ(player.text("_atkLabel") + " " + player.text("_hpLabel"), "3 0");
    EXPECT_EQ(player.text("_chargeSkillLabel"), "前の敵を石化する。");
    EXPECT_EQ(player.text("_ability1Label") + player.text("_ability2Label"), "押されない。毒にならない。");
    player.look("unit-mini");
    player.tap("CloseButton");
    EXPECT_TRUE(player.waitsFor("UIPageMypage_Main"));
}
