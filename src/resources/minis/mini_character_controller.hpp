#pragma once
#include "resources/loading/tq_resource_load_helper.hpp"

class ImageChanger;
class SpriteFigure;

/// Drives the figure on or below its object: gives it a character's look, and plays its motions.
class MiniCharacterController : public Component {
public:
    // clang-format off
    /// A present comes once, waits in a loop (`_L`), and is opened (`_AFTER`).
    enum class MOTION_TYPE {
        ANGRY, SUMMON, BAD, DMG, DOWN, DWN_L, GOOD, IDLE, SLEEP, WAKE, AUTO_IN, AUTO_OUT, WIN, IDLE_MYPAGE,
        PRESENT_NORMAL, PRESENT_NORMAL_L, PRESENT_NORMAL_AFTER,
        PRESENT_NORMAL_2, PRESENT_NORMAL_2_L, PRESENT_NORMAL_2_AFTER,
        PRESENT_PREMIUM, PRESENT_PREMIUM_L, PRESENT_PREMIUM_AFTER,
        PRESENT_PREMIUM_2, PRESENT_PREMIUM_2_L, PRESENT_PREMIUM_2_AFTER,
        PRESENT_PRIZE, PRESENT_PRIZE_L, PRESENT_PRIZE_AFTER,
        PRESENT_APOLOGY, PRESENT_APOLOGY_L, PRESENT_APOLOGY_AFTER,
        PRESENT_REWARD, PRESENT_REWARD_L, PRESENT_REWARD_AFTER,
        PRESENT_UNIVERSAL, PRESENT_UNIVERSAL_L, PRESENT_UNIVERSAL_AFTER,
    };
    // clang-format on
    enum class TIMES_PLAY { LOOP, ONCE, TWICE, TRIPLE };
    /// Gets the controller's object.
    using SpriteAnimMotionCallback = std::function<void(Object& control)>;

    /// Whose look it takes when it starts: "fumi" has the sheet RES_ID_IFUMI_TEX and the layout RES_ID_IFUMI_UV. It
    /// stays hidden then until `setDisplay`. Empty, or one that can't be loaded: the figure's own look.
    std::string charaImageName;
    /// Until the look is on, or has failed.
    bool isLoading = true;

    /// At the end of the last time it calls back, or else idles. A motion that the figure lacks ends in the next frame.
    /// Nothing happens without a figure.
    void ChangeMotion(MOTION_TYPE motion, TIMES_PLAY times, SpriteAnimMotionCallback callback = {});
    void setSpriteAnimMotionCallback(SpriteAnimMotionCallback callback) { _callbackFunc = std::move(callback); }
    void setDisplay(bool isDisplay);

    /// The two ends of a motion. False: the object has no figure, and is to go.
    bool SpriteAnimMotionCallBack(Object& control);
    static bool ResetMiniCharaMotion(Object& control);

    /// Only its first call counts. Whoever waits for `isLoading` calls it, since an inactive object never starts.
    void onStart() override;

private:
    Routine changeLook();
    void ImageChangeFinishCallback(bool isSuccess);

    SpriteAnimMotionCallback _callbackFunc;
    Handle<SpriteFigure> _characterSpriteAnim;
    Handle<ImageChanger> imageChanger;
    TQResourceLoadHelper loader{this};
};
