#include "features/other/debug/made_up_results.hpp"

using namespace API_pvp_endGame;

template <class R> static Ref<R> record(R value) { return std::make_shared<R>(std::move(value)); }

static Ref<API_common::userInfo> opponent() {
    auto user = record<API_common::userInfo>({});
    user->USER_ID = user->PERIOD = 999;
    user->FOLLOW_DIV = API_common::Mirvek;
    user->USER_NAME = "テスト用仮データ";
    user->PVP_RATIO = user->WIN_COUNT = user->LOSE_COUNT = 99999;
    user->ICON_FILE_PATH = "e201001202003203001204001205009300001";
    return user;
}

static Ref<AwardInfo> award(bool won) {
    const auto cheap = record<GradeInfo>({"CHEAP(仮)", 0, 100});
    return record<AwardInfo>({.beforeGradeInfo = cheap,
                              .afterGradeInfo = won ? record<GradeInfo>({"PREMIUM(仮)", 101, 100000}) : cheap,
                              .beforeVm = 10,
                              .afterVm = won ? 3000 : 90,
                              .beforeRaing = won ? 100 : 2000,
                              .afterRating = won ? 2000 : 100,
                              .isWinOnTheCase = 1,
                              .isMirvekBattle = 1});
}

static Ref<OfficialGameRankInfo> ranks(bool up) {
    const auto low = record<RankInfo>({"RankScreen_Emblem_01_g_01", "ランクG-1", 0, 500});
    const auto high =
        record<RankInfo>({up ? "RankScreen_Emblem_04_d_01" : "RankScreen_Emblem_08_master_01", "Master", 501, 10000});
    return record<OfficialGameRankInfo>(
        {up ? low : high, up ? high : low, "仮テキスト", up ? RankUp : RankDown, "※このデータは仮です"});
}

Ref<UIScreenResult::Sender> makeUp(MadeUpResult kind) {
    const bool won = kind != MadeUpResult::RankDown;
    auto end = record<result>(
        {.battleUserInfo = opponent(), .awardInfo = award(won), .winningStreakNum = won ? 3 : 0, .replayId = 9999});
    if (kind == MadeUpResult::Tournament) {
        end->pvpDiv = Tournament;
        end->tournamentInfo = record<TournamentInfo>(
            {.tournamntFilePath = "b00001", .medalRankName = "Diamond(仮)", .otherText = "仮テキスト"});
    } else {
        end->pvpDiv = OfficialGame;
        end->rankInfo = ranks(won);
        end->awardInfo->awardItemInfo = record<AwardItemInfo>({"40600001", "仮チケット", 3});
    }

    auto sender = std::make_shared<UIScreenResult::Sender>();
    sender->stageID = sender->resignFlg = 1;
    sender->_battleType = BattleType::PvP;
    sender->isWin = won;
    sender->endGameResultData = end;
    return sender;
}
