#pragma once
#include "core/records/quest.hpp"
#include "core/records/user.hpp"

struct CharacterThumbnailInfo;

/// A quest's stage as its pages show it. It travels with the battle that is fought there, so it names its pictures and
/// holds none.
class SelectStageInfo {
public:
    /// A task of the stage, and what it brings.
    struct RewardInfo {
        using CLEAR_TIMING = API_common::CLEAR_TIMING;
        std::string RewardResID, TaskText, RewardText;
        CLEAR_TIMING IsClear{};
        Ref<CharacterThumbnailInfo> ThumbnailInfo; ///< only of a skin, in the list of stages

        bool IsMet() const { return IsClear != CLEAR_TIMING::FAILED; }
    };
    /// How many enemies of each element wait there; below 0: nobody knows.
    struct StageEnemyInfo {
        int TotalRock = 0, TotalScissors = 0, TotalPaper = 0;
        float Score = 0; ///< in stars
        std::string EvaluationText;
    };

    int StageID = 0;
    std::string Title;
    int Difficulty = 0, CostAp = 0;
    std::string CostResID; ///< of the item that entering costs, or empty
    std::string BackgroundResID, DetailButtonResID, SeparatorResID;
    std::string CostName;
    int Cost = 0, OwnerCost = 0;
    int BaseExp = 0;
    bool IsRewardExpEnable = false; ///< the experience is shown, not the free text
    std::string FreeText, BonusFreeText;
    bool IsUnlock = false;
    std::string ScenarioID;                   ///< the story before it, or empty
    Ref<API_common::charaInfo> CaptureTarget; ///< who can be caught there, or none
    Ref<CharacterThumbnailInfo> CaptureTargetThumbnailInfo;
    bool IsCaptured = false, IsShopEnable = false, IsContinue = true;
    List<RewardInfo> RewardInfoList;
    Ref<StageEnemyInfo> EnemyInfo;

    /// The first mission that brings a skin, or none.
    Ref<RewardInfo> SkinReward() const;
};

struct SelectStageInfoMapper {
    static Ref<SelectStageInfo> ToSelectStageInfo(const API_quest_getStageList::stageInfo&);
    /// The stage of an interrupted battle: it costs no AP, and can be continued.
    static Ref<SelectStageInfo> ToSelectStageInfo(const API_common_getGlobalInfo::stageInfo&);
    static Ref<SelectStageInfo> ToSelectStageInfo(const API_user_mainPage::stageInfo&);
    static Ref<SelectStageInfo::RewardInfo> ToRewardInfo(const API_quest_getReward::achievementInfo&);
};
