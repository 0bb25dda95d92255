#pragma once
#include "resources/minis/mini_chara_manager_base.hpp"

/// The disciple on the home page. It brings a present, waits beside it, and is glad when the last has been taken.
class Mypage_MiniChar : public MiniCharaManagerBase {
public:
    /// In the order of their motions.
    enum class PRESENT_TYPE { NONE, NORMAL, NORMALx2, PREMIUM, PREMIUMx2, PRIZE, APOLOGY, REWARD, UNIVERSAL };
    /// How a present is wrapped, by the kind that the server gives it.
    static PRESENT_TYPE LookOf(int kind);

    /// Nothing happens before it has a figure.
    void setPresentType(PRESENT_TYPE);

private:
    void playThenLoop(MOTION_TYPE once, MOTION_TYPE loop);

    PRESENT_TYPE presentType = PRESENT_TYPE::NONE;
};
