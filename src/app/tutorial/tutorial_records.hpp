#pragma once
#include "battle/flow/competition_data.hpp"
#include "core/records/tutorial.hpp"

/// What pages show during a step of the tutorial, in the form of the answers that they would else ask for.
struct TutorialRecords {
    using Answer = API_tutorial_manageProgress::result;

    /// None of them.
    TutorialRecords() = default;
    explicit TutorialRecords(const Answer&);
    /// The battle that such an answer prepares.
    static Ref<Competition_Data> battleOf(const Answer&, BattleType);

    Ref<API_quest_getAreaList::result> _apiAreaResult;
    Ref<API_quest_getStageList::result> _apiStageResult;
    Ref<API_quest_getReward::result> _apiRewardResult;
    Ref<API_gacha_getList::result> _apiShopResult;
    Ref<API_quest_getMapList::result> _apiMapResult;
    Ref<API_user_mainPage::result> _apiMypageResult;
    Ref<API_gacha_execute::result> _apiGachaResult;
};
