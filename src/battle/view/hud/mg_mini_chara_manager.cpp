#include "battle/view/hud/mg_mini_chara_manager.hpp"
#include "battle/view/mg_manager.hpp"

COMPONENT(MGMiniCharaManager)

using MOTION = MiniCharacterController::MOTION_TYPE;

/// In the order of the statuses.
static constexpr MOTION MOTIONS[] = {MOTION::ANGRY, MOTION::SUMMON, MOTION::BAD,      MOTION::DMG,     MOTION::DOWN,
                                     MOTION::GOOD,  MOTION::IDLE,   MOTION::AUTO_OUT, MOTION::AUTO_IN, MOTION::WIN};

Routine MGMiniCharaManager::Load() {
    const auto own = MGManager::Battle().Record().myInfo;
    if (!own || own->MASCOT_MOTION_FILE_PATH.empty() || own->MASCOT_FILE_PATH.empty()) co_return;
    if (MGManager::Battle().WatchManager) co_return;
    loadMiniChara(own->MASCOT_MOTION_FILE_PATH, own->MASCOT_FILE_PATH);
    co_await until([this] { return !IsLoading(); });
}

void MGMiniCharaManager::initMotion() {
    MiniCharaManagerBase::initMotion();
    const auto type = MGManager::BattleData().BTType;
    isHidden = type == BattleType::PvP || type == BattleType::StrategistMastery || type == BattleType::Novice;
    playerCharaRoot->setActive(false);
}

void MGMiniCharaManager::setStatus(bool isEnemy, STATUS status) {
    if (isHidden) return;
    if (isEnemy) {
        currentStatusEnemy = status;
        return;
    }
    if (status == STATUS::IDLE) status = idleStatus();
    if (currentStatusPlayer == STATUS::AUTO_OUT && status != STATUS::AUTO_IN) return;
    currentStatusPlayer = status;
    if (status == STATUS::AUTO_OUT && currentMotionPlayer == MOTION::AUTO_OUT) return; // it has never come
    play(MOTIONS[int(status)], status == STATUS::WIN ? TIMES_PLAY::LOOP : TIMES_PLAY::ONCE);
}

/// What it does when nothing happens.
MASCOT_STATUS MGMiniCharaManager::idleStatus() const {
    const auto type = MGManager::BattleData().BTType;
    if (type == BattleType::Tutorial || type == BattleType::Capture) return STATUS::IDLE;
    if (!isAuto) return STATUS::AUTO_OUT;
    return currentStatusPlayer == STATUS::AUTO_OUT ? STATUS::AUTO_IN : STATUS::IDLE;
}

void MGMiniCharaManager::play(MOTION motion, TIMES_PLAY times) {
    playerCharaRoot->setActive(true);
    ChangeMotion(false, motion, times, [this](Object&) { motionCallback(); });
    currentMotionPlayer = motion;
}

void MGMiniCharaManager::motionCallback() {
    switch (currentStatusPlayer) {
    case STATUS::AUTO_OUT: return;
    case STATUS::LOSE: return play(MOTION::DWN_L, TIMES_PLAY::LOOP);
    case STATUS::WIN: return setStatus(false, STATUS::WIN);
    default: return setStatus(false, STATUS::IDLE);
    }
}
