/*
 * Turns a present's look into motions of the figure. LookOf maps the server's kind to a look;
 * setPresentType weighs the new look against the one before, kept in presentType, and playThenLoop
 * plays one motion and then loops another.
 */
#include "features/home/disciple/mypage_mini_char.hpp"
#include "core/records/user.hpp"

COMPONENT(Mypage_MiniChar)

using MOTION = MiniCharacterController::MOTION_TYPE;

/// Each look has three motions in a row.
enum Phase { COMES, WAITS, TAKEN };
static MOTION motionOf(Mypage_MiniChar::PRESENT_TYPE look, Phase phase) {
    // NORMAL is 1 and has PRESENT_NORMAL + 0 to 2; PREMIUM is 3 and has + 6 to 8. NONE has no
    // motions and mustn't be passed.
    return MOTION(int(MOTION::PRESENT_NORMAL) + 3 * (int(look) - 1) + phase);
}

Mypage_MiniChar::PRESENT_TYPE Mypage_MiniChar::LookOf(int kind) {
    using enum API_user_mainPage::PRESENT_TYPE;
    switch (kind) {
    case PRESENT_TYPE_APOLOGY: return PRESENT_TYPE::APOLOGY;
    case PRESENT_TYPE_SUPPLIED: return PRESENT_TYPE::NORMAL;
    case PRESENT_TYPE_SUPPLIED_PREMIUM: return PRESENT_TYPE::PREMIUM;
    case PRESENT_TYPE_TOURNAMENT: return PRESENT_TYPE::REWARD;
    case PRESENT_TYPE_SUB_TOURNAMENT: return PRESENT_TYPE::PRIZE;
    default: return PRESENT_TYPE::UNIVERSAL;
    }
}

void Mypage_MiniChar::setPresentType(PRESENT_TYPE look) {
    // This comes before presentType is written: a look set too early isn't remembered and has to
    // be set again.
    if (!_playerMiniCharacter) return;
    // The look before is needed when the new one is NONE, since TAKEN must match the present that
    // was lying there.
    const PRESENT_TYPE before = std::exchange(presentType, look);
    if (look != PRESENT_TYPE::NONE)
        playThenLoop(motionOf(look, COMES), motionOf(look, WAITS));
    else if (before != PRESENT_TYPE::NONE)
        playThenLoop(motionOf(before, TAKEN), MOTION::IDLE_MYPAGE);
    else
        ChangeMotion(false, MOTION::IDLE_MYPAGE, TIMES_PLAY::LOOP);
}

void Mypage_MiniChar::playThenLoop(MOTION once, MOTION loop) {
    // The loop starts from the callback of the first motion, not beside it.
    ChangeMotion(false, once, TIMES_PLAY::ONCE, [this, loop](Object&) { ChangeMotion(false, loop, TIMES_PLAY::LOOP); });
}
