// Nothing uses it yet.
#pragma once
#include "core/word_list.hpp"
#include "resources/loading/tq_resource_manager.hpp"

/// A stage as a choice of parties would show it. No page has such a choice.
struct QuestPartySelect_StageInfo {
    struct ClearRemunerationInfo {
        bool IsClear = false; ///< he has got it
        std::string Text;
        std::string GetDisplayText() const { return IsClear ? Text + WORD_LIST::QUEST_UI_ACQUIRED : Text; }
    };

    std::string PartyName, SkillName, GuardianName, GuardianInfo, StageName;
    int BattleNum = 0;
    ClearRemunerationInfo FirstClearRemunerationInfo, MasterClearRemunerationInfo_1, MasterClearRemunerationInfo_2;
    int TurnLimit = 0;
    std::string ClearConditionsText, MasterConditionsText_1, MasterConditionsText_2;
    std::string CaptureTargetThumbnailResID;
    bool IsCaptured = false;
    std::string BossHintText;

    Observable<std::shared_ptr<SpritePair>> GetCacheCaptureTargetThumbnailSpritePairObservable() const {
        return TQResourceManager::LoadSpritePairAsObservable(CaptureTargetThumbnailResID);
    }
};
