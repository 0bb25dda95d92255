#pragma once
#include "core/records/battle.hpp"
#include "core/records/pvp.hpp"
#include <map>

class SelectStageInfo;
namespace API_tutorial_manageIntroQuest {
struct result;
}

/// Which battle is to be fought. Whoever starts one fills this in; the screens on the way to it complete it.
struct Competition_Data {
    static constexpr const char* KEY_NAME = "BATTLEINFO";
    enum class BattleType : int {
        None,
        Quest,
        PvP,
        StageMaker = 4,
        Tutorial,
        Novice,
        StrategistMastery,
        Watching,
        Capture
    };

    BattleType BTType = BattleType::None;
    int BTID = -1; ///< the server's battle id
    /// Where this side's units begin, by deck order: panel 0 to 8, or a place on the bench from -1 on. Units without an
    /// entry take no part.
    std::map<int, int> ChrDic;
    std::shared_ptr<SelectStageInfo> StageInfo;
    Ref<API_battle_getBattleInfo::result> BattleInfo;
    Ref<API_pvp_formationWait::result> EnemyFormationInfo; ///< versus: where the units of both sides begin
    Ref<API_tutorial_manageIntroQuest::result> NoviceInfo; ///< novice missions: their hint, and how the battle begins
    int CrossFireGauge = 0;                                ///< tutorials: the player's gauge at the start
    int MapCode = 0, AreaID = 0;
    bool IsOwner = false; ///< this client made the room; its side comes first wherever both are drawn from
    bool IsQuestRetry = false, IsDalvoraBattle = false;
    bool IsFirstStage = false; ///< a quest's first wave; nothing reads it yet
};
using BattleType = Competition_Data::BattleType;
