/*
 * Gathers the server's answer about a stage's areas into one value: the waves, the party, the
 * catches and the turn count, together with the stage that the caller already has.
 */
#include "views/stages/stage_progress_info.hpp"
#include "app/start/app_manager.hpp"
#include "views/units/character_thumbnail_info.hpp"

StageProgressInfo StageProgressInfo::ToStageProgressInfo(const API_quest_getAreaList::result& source,
                                                         Ref<SelectStageInfo> stage) {
    using Thumbnails = CharacterThumbnailInfoMapper;
    StageProgressInfo info;
    for (auto& area : source.areaList) {
        info.WaveInfoList.push_back({area->QUEST_AREA_CODE, area->BOSS_CHARA_FILE_PATH});
        // The first area at step 1 wins: codes 11, 12, 13 with steps 0, 1, 1 give 12.
        if (area->NOW_STEP == 1 && !info.CurrentWaveID) info.CurrentWaveID = area->QUEST_AREA_CODE;
    }
    // This replaces the whole of `StageInfo`, so `LimitTurn` has to be filled in after it.
    info.StageInfo = {.NowTurn = source.nowTurn, .SelectedStageInfo = std::move(stage)};
    if (auto& told = source.stageInfo) {
        info.StageInfo.LimitTurn = told->LIMIT_TURN;
        info.BackgroundResID =
            AppManager::GetFilePathToResourceID(AppDefine::BG_QUEST_STEP, told->BACKGROUND_FILE_PATH);
    }
    for (auto& member : source.deckInfo) {
        // An entry without a unit is left out here, since the mapper would make an "Empty"
        // thumbnail of it.
        if (!member->charaInfo) continue;
        info.UsingPartyInfo.CharacterInfoList.push_back(Thumbnails::ToCharacterThumbnailInfo(*member));
        if (member->charaInfo->ITEM_DIV_CODE == AppDefine::HERO)
            info.UsingPartyInfo.HeroName = member->charaInfo->ITEM_NAME;
    }
    for (auto& unit : source.capturedCharaList)
        info.StageCaptureInfo.CapturedCharacterInfoList.push_back(Thumbnails::ToCharacterThumbnailInfo(*unit));
    info.UnusedCaptureCount = source.unusedCaptureCount;
    info.FailedCaptureCount = source.failedCaptureCount;
    info.SuccessCaptureCount = source.successCaptureCount;
    return info;
}
