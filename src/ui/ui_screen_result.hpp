#pragma once
#include "battle/flow/competition_data.hpp"
#include "core/records/maker.hpp"
#include "core/records/quest.hpp"
#include "pages/tq_ui_screen_base.hpp"

/// What follows a battle of any kind.
struct UIScreenResult : TQUIScreenBase {
    static constexpr const char* RES_ID = "RES_ID_UISCREENRESULT";
    static void describe(Describe<UIScreenResult> d) { d.base<TQUIScreenBase>(); }

    /// How the battle ended. The screen hands it to its first page.
    struct Sender : SenderBase {
        int stageID = 0;
        BattleType _battleType = BattleType::None;
        Ref<API_pvp_endGame::result> endGameResultData;
        bool isDalvoraBattle = true;
        int resignFlg = 0; ///< 1: given up
        bool isWin = false;
        int battleId = 0;
        bool isPlayedStory = false;               ///< the story after the stage was told, or there is none
        Ref<API_quest_getReward::result> _result; ///< once it was fetched
        Ref<API_maker_endGame::result> _stageMakerResultData;
        std::string title; ///< of a stage that a player made
    };
};
