#include "features/home/disciple/mypage_mini_char.hpp"

COMPONENT(Mypage_MiniChar)

using MOTION = MiniCharacterController::MOTION_TYPE;

/// Each look has three motions in a row.
enum Phase { COMES, WAITS, TAKEN };
static MOTION motionOf(Mypage_MiniChar::PRESENT_TYPE look, Phase phase) {
    return MOTION(int(MOTION::PRESENT_NORMAL) + 3 * (int(look) - 1) + phase);
}

Mypage_MiniChar::PRESENT_TYPE Mypage_MiniChar::LookOf(int kind) {
    using enum PRESENT_TYPE;
    constexpr PRESENT_TYPE looks[] = {APOLOGY, NORMAL, PREMIUM, REWARD, PRIZE};
    return kind >= 1 && kind <= int(std::size(looks)) ? looks[kind - 1] : UNIVERSAL;
}

void Mypage_MiniChar::setPresentType(PRESENT_TYPE look) {
    if (!_playerMiniCharacter) return;
    const PRESENT_TYPE before = std::exchange(presentType, look);
    if (look != PRESENT_TYPE::NONE)
        playThenLoop(motionOf(look, COMES), motionOf(look, WAITS));
    else if (before != PRESENT_TYPE::NONE)
        playThenLoop(motionOf(before, TAKEN), MOTION::IDLE_MYPAGE);
    else
        ChangeMotion(false, MOTION::IDLE_MYPAGE, TIMES_PLAY::LOOP);
}

void Mypage_MiniChar::playThenLoop(MOTION once, MOTION loop) {
    ChangeMotion(false, once, TIMES_PLAY::ONCE, [this, loop](Object&) { ChangeMotion(false, loop, TIMES_PLAY::LOOP); });
}
