#include "battle/view/end/result_show.hpp"
#include "app/account_manager.hpp"
#include "battle/view/hud/plates.hpp"
#include "battle/view/mg_manager.hpp"
#include "battle/view/mg_template_manager.hpp"
#include "core/word_list.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "resources/movies/tq_util_animator_helper.hpp"

using namespace MGDef;

namespace {

/// Does he watch others? The replay of his own battle ends as that did.
bool watchesOthers(const BattleContext& battle) {
    const auto& nearSide = battle.Record().myInfo;
    return battle.WatchManager && (!nearSide || nearSide->USER_ID != AccountManager::Instance().getUserId());
}

const char* ResultStr(const BattleContext& battle) {
    switch (battle.BattleInfo.ForceBattleResult()) {
    case RESULT_TYPE::WATCHING_PLAYER_LEAVING:
        return watchesOthers(battle) ? WORD_LIST::MAIN_GAME_BATTLE_END_MESSAGE1 : nullptr;
    case RESULT_TYPE::ENEMY_LEAVING: return WORD_LIST::MAIN_GAME_BATTLE_END_MESSAGE1;
    case RESULT_TYPE::PLAYER_ERROR: return WORD_LIST::MAIN_GAME_BATTLE_END_MESSAGE2;
    case RESULT_TYPE::FORCE_DROW: return WORD_LIST::MAIN_GAME_BATTLE_END_MESSAGE3;
    case RESULT_TYPE::TURN_EXCESS: return WORD_LIST::MAIN_GAME_BATTLE_END_MESSAGE4;
    case RESULT_TYPE::SKILL_WIN: return WORD_LIST::MAIN_GAME_BATTLE_END_MESSAGE6;
    case RESULT_TYPE::SKILL_LOSE: return WORD_LIST::MAIN_GAME_BATTLE_END_MESSAGE5;
    default: return nullptr;
    }
}

bool hasNoWinner(const BattleContext& battle) {
    const auto forced = battle.BattleInfo.ForceBattleResult();
    return forced == RESULT_TYPE::BOTH_LOSE || forced == RESULT_TYPE::TURN_EXCESS;
}

constexpr const char *MUSIC_WIN = "RES_ID_BGM_RESULT_WIN", *MUSIC_LOSS = "RES_ID_BGM_RESULT_LOSS";

MOVIE_DIV cutInOfWin(const BattleContext& battle) {
    if (battle.BattleData.BTType != BattleType::Quest) return MOVIE_DIV::WIN;
    auto& area = *battle.Record().areaInfo;
    return area.DISP_AREA_STEP < area.MAX_AREA_STEP ? MOVIE_DIV::OVERCOME : MOVIE_DIV::EXPSORTIEFIN;
}

void showLoser(BattleContext& battle, bool isEnemy) {
    auto& view = battle.View();
    for (MGChrParam* unit : battle.BattleInfo.Field(isEnemy))
        if (!unit->IsDead()) unit->setMotionStatus(CHARA3D_MOTION::DEAD);
    view.setMiniCharaStatus(isEnemy, MASCOT_STATUS::LOSE);
    view.setMiniCharaStatus(!isEnemy, MASCOT_STATUS::WIN);
    view.setMotion(isEnemy ? FIELD_MOTION::PLAYER_WIN : FIELD_MOTION::PLAYER_LOSE);
}

Routine celebrate(BattleContext& battle, const char* music, MOVIE_DIV cutIn) {
    battle.PlaySound(music);
    return battle.View().PlayMovie(cutIn);
}

} // namespace

Routine ResultShow::CreateMessageObject(BattleContext& battle) {
    const char* text = ResultStr(battle);
    if (!text) co_return;
    const Handle<Object> made =
        MGManager::TemplateManager().make("RES_ID_MGOBJECT_UIMESSAGEPLATE", MGManager::WidgetEffectRoot());
    if (!made) co_return;
    auto& plate = *made->get<MGObject_UIMessagePlate>();
    plate.SetMessage(text);
    plate.Heloer().setTriggerCallback([made](auto trigger) {
        if (trigger == TQUtil_AnimatorHelper::TRIGGER::MOTION_END) made->destroy();
    });
    co_await battle.WaitTime(2); // a slow reader reads on while the music fades and the cut-in comes
}

Routine ResultShow::SetEndText(BattleContext& battle) {
    constexpr float fadeTime = 0.5f;
    TQAudioManager::StopAllAtType(AUDIO_TYPE::BGM, true, fadeTime);
    co_await battle.WaitTime(fadeTime);
    battle.View().SetUIMotion(false);

    switch (battle.BattleInfo.GetResult()) {
    case RESULT::WIN:
        showLoser(battle, true);
        co_await celebrate(battle, MUSIC_WIN, cutInOfWin(battle));
        break;
    case RESULT::DRAW:
        for (bool isEnemy : {true, false}) battle.View().setMiniCharaStatus(isEnemy, MASCOT_STATUS::BAD);
        co_await celebrate(battle, MUSIC_LOSS, MOVIE_DIV::DRAW);
        break;
    default:
        showLoser(battle, false);
        // A spectator cheers whoever has won.
        if (watchesOthers(battle) && !hasNoWinner(battle))
            co_await celebrate(battle, MUSIC_WIN, MOVIE_DIV::WIN);
        else
            co_await celebrate(battle, MUSIC_LOSS, MOVIE_DIV::LOSE);
    }
}
