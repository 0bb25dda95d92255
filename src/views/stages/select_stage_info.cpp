/*
 * Turns three kinds of stage record into one `SelectStageInfo`. The templates `outline` and
 * `rewardOf` read the fields that the records have in common. The overload for the list of stages
 * then adds AP, bonus, capture and enemies, which keep the struct's defaults for the other two.
 */
#include "views/stages/select_stage_info.hpp"
#include "core/word_list.hpp"
#include "ui/picture.hpp"
#include "views/units/character_thumbnail_info.hpp"

namespace {

template <class Task> Ref<SelectStageInfo::RewardInfo> rewardOf(const Task& task) {
    auto reward = std::make_shared<SelectStageInfo::RewardInfo>();
    reward->RewardResID = itemIconResID(task.FILE_PATH);
    reward->TaskText = task.DETAIL;
    reward->RewardText = task.ITEM_NAME + " " + formatText(WORD_LIST::UNIT_POINT, task.AMOUNT);
    reward->IsClear = SelectStageInfo::RewardInfo::CLEAR_TIMING(task.IS_CLEAR);
    // The check is made at compile time, so task records of other types need no `ITEM_DIV_GROUP`
    // and nothing that a thumbnail is made of.
    if constexpr (std::is_same_v<Task, API_quest_getStageList::achievementInfo>)
        if (task.ITEM_DIV_GROUP == API_quest_getStageList::SkinGroup)
            reward->ThumbnailInfo = CharacterThumbnailInfoMapper::ToCharacterThumbnailInfo(task);
    return reward;
}

/// What every record of a stage tells.
template <class Stage> Ref<SelectStageInfo> outline(const Stage& stage) {
    auto info = std::make_shared<SelectStageInfo>();
    info->StageID = stage.QUEST_STAGE_CODE;
    info->Title = stage.STAGE_NAME;
    info->Difficulty = stage.DIFFICULTY;
    // A path of 0 stands for no item, and leaves `CostResID` empty instead of naming a picture for
    // "0".
    if (stage.REQUIRE_FILE_PATH != 0) info->CostResID = itemIconResID(std::to_string(stage.REQUIRE_FILE_PATH));
    info->CostName = stage.REQUIRE_ITEM_NAME;
    info->Cost = stage.REQUIRE_ITEM_COUNT;
    info->OwnerCost = stage.REQUIRE_ITEM_OWNER_COUNT;
    info->ScenarioID = stage.OP_SCENARIO_ID;

    // Only a flag of 1 counts as open. It picks all three pictures, so they agree with `IsUnlock`.
    const bool open = info->IsUnlock = stage.OPEN_FLG == 1;
    info->BackgroundResID = open ? "RES_ID_QUESTSCREEN_BG_LIST_01" : "RES_ID_QUESTSCREEN_BG_LIST_00";
    info->DetailButtonResID = open ? "RES_ID_QUESTSCREEN_BTN_01" : "RES_ID_QUESTSCREEN_BTN_00";
    info->SeparatorResID = open ? "RES_ID_QUESTSCREEN_BOR_03" : "RES_ID_QUESTSCREEN_BOR_00";

    // Empty entries are dropped, so a place in `RewardInfoList` need not be the same place in the
    // server's list.
    for (auto& task : stage.ACHIEVEMENT_INFO)
        if (task) info->RewardInfoList.add(rewardOf(*task));
    return info;
}

} // namespace

// Tells a skin by its thumbnail, which `rewardOf` sets only for tasks of the stage list that
// belong to the skin group.
Ref<SelectStageInfo::RewardInfo> SelectStageInfo::SkinReward() const {
    for (auto& reward : RewardInfoList)
        if (reward->ThumbnailInfo) return reward;
    return nullptr;
}

Ref<SelectStageInfo::RewardInfo> SelectStageInfoMapper::ToRewardInfo(const API_quest_getReward::achievementInfo& task) {
    return rewardOf(task);
}

Ref<SelectStageInfo> SelectStageInfoMapper::ToSelectStageInfo(const API_common_getGlobalInfo::stageInfo& stage) {
    return outline(stage);
}

Ref<SelectStageInfo> SelectStageInfoMapper::ToSelectStageInfo(const API_user_mainPage::stageInfo& stage) {
    return outline(stage);
}

Ref<SelectStageInfo> SelectStageInfoMapper::ToSelectStageInfo(const API_quest_getStageList::stageInfo& stage) {
    // This has to come first, as a later step overwrites a value that it sets.
    auto info = outline(stage);
    info->CostAp = stage.COST_AP;
    info->IsShopEnable = stage.IS_REQUIRE_ITEM_SHOP_ENABLE == 1;
    info->IsContinue = stage.CONTINUE_DISABLED_FLG == 0;
    // A board of the stage's own replaces the background chosen by the open flag, even for a
    // locked stage: a path of "X1" gives "RES_ID_X1".
    if (!stage.BOARD_FILE_PATH.empty()) info->BackgroundResID = "RES_ID_" + stage.BOARD_FILE_PATH;
    if (auto& bonus = stage.BONUS_INFO) {
        info->BaseExp = bonus->BASE_EXP;
        info->IsRewardExpEnable = bonus->getExpFlg == 1;
        info->FreeText = bonus->FREE_TEXT;
        info->BonusFreeText = bonus->MESSAGE;
    }
    // `CAPTURE_FLG` is read only when there is a unit to catch; otherwise `IsCaptured` stays
    // false.
    if (auto& unit = stage.CAPTURE_CHARA_INFO) {
        info->CaptureTarget = unit;
        info->CaptureTargetThumbnailInfo = CharacterThumbnailInfoMapper::ToCharacterThumbnailInfo(*unit);
        info->IsCaptured = stage.CAPTURE_FLG == 1;
    }
    // Without this record `EnemyInfo` stays null. The values go in by position, so their order
    // must remain that of the struct's fields: rock, scissors, paper, score, text.
    if (auto& enemies = stage.enemyAttributeInfo)
        info->EnemyInfo = std::make_shared<SelectStageInfo::StageEnemyInfo>(
            enemies->ATTRIBUTE_COUNT_1, enemies->ATTRIBUTE_COUNT_2, enemies->ATTRIBUTE_COUNT_3,
            float(enemies->TOTAL_RATING), enemies->MESSAGE);
    return info;
}
