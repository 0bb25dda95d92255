/*
 * Gives a mini character its look and plays its motions. `onStart` finds the figure and, when an
 * image is named, starts `changeLook`, which loads sheet and layout and passes them to the
 * `ImageChanger`. `ImageChangeFinishCallback` ends that on success and on failure alike, and
 * leaves the figure hidden until someone calls `setDisplay`. After that `ChangeMotion` drives it.
 */
#include "resources/minis/mini_character_controller.hpp"
#include "resources/minis/image_changer.hpp"
#include "resources/minis/script_link_template.hpp"
#include "resources/minis/sprite_figure.hpp"

COMPONENT(MiniCharacterController)

/// What a figure calls each `MOTION_TYPE`.
// clang-format off
constexpr std::string_view motionDataTable[] = {
    "angry", "summon", "bad", "dmg", "dwn", "dwn_l", "good", "idl", "sleep", "wake", "auto_in", "auto_out", "win", "idl_myp",
    "present_normal", "present_normal_l", "present_normal_after",
    "present_normal_2", "present_normal_2_l", "present_normal_2_after",
    "present_premium", "present_premium_l", "present_premium_after",
    "present_premium_2", "present_premium_2_l", "present_premium_2_after",
    "present_prize", "present_prize_l", "present_prize_after",
    "present_apology", "present_apology_l", "present_apology_after",
    "present_reward", "present_reward_l", "present_reward_after",
    "present_universal", "present_universal_l", "present_universal_after"};
// clang-format on
static_assert(std::ssize(motionDataTable) == int(MiniCharacterController::MOTION_TYPE::PRESENT_UNIVERSAL_AFTER) + 1);

static void play(SpriteFigure& figure, MiniCharacterController::MOTION_TYPE motion,
                 MiniCharacterController::TIMES_PLAY times) {
    // A negative value turns into a huge one by the cast, so one comparison covers both ends of
    // the table.
    const bool known = std::size_t(motion) < std::size(motionDataTable);
    figure.play(known ? figure.indexOf(motionDataTable[int(motion)]) : -1, int(times));
}

void MiniCharacterController::onStart() {
    // The changer also marks that this has run: a second call does nothing.
    if (imageChanger) return;
    imageChanger = object()->getOrAdd<ImageChanger>();
    for (auto link : object()->all<Script_LinkTemplate>()) link->Develop(); // they would start after this
    _characterSpriteAnim = SpriteFigure::Find(*object());
    // Without an image name the figure keeps the template's look, and is neither hidden nor set to
    // idle here.
    if (_characterSpriteAnim && !charaImageName.empty())
        run(changeLook());
    else
        isLoading = false;
}

Routine MiniCharacterController::changeLook() {
    setDisplay(false);
    if (!charaImageName.starts_with('I')) charaImageName.insert(0, "I");
    const std::string avatarTexName = "RES_ID_" + charaImageName + "_TEX";
    const std::string avatarUvName = "RES_ID_" + charaImageName + "_UV";
    loader.Request<engine::Texture>(avatarTexName);
    loader.Request<TextAsset>(avatarUvName);
    co_await loader.LoadWait();
    if (!loader.IsLoaded(avatarTexName) || !loader.IsLoaded(avatarUvName)) co_return ImageChangeFinishCallback(false);
    imageChanger->ReplaceImage(_characterSpriteAnim.get(), loader.Get<engine::Texture>(avatarTexName),
                               loader.Get<TextAsset>(avatarUvName), [self = Handle(this)](bool isSuccess) {
                                   // The answer comes in a later frame, when this controller may
                                   // be gone.
                                   if (self) self->ImageChangeFinishCallback(isSuccess);
                               });
}

void MiniCharacterController::ImageChangeFinishCallback(bool isSuccess) {
    setDisplay(false);
    if (isSuccess) ChangeMotion(MOTION_TYPE::IDLE, TIMES_PLAY::LOOP);
    // Set last, since others wait for it: by then the idle motion has been started.
    isLoading = false;
}

void MiniCharacterController::setDisplay(bool isDisplay) {
    if (_characterSpriteAnim) _characterSpriteAnim->hide(!isDisplay);
}

void MiniCharacterController::ChangeMotion(MOTION_TYPE motion, TIMES_PLAY times, SpriteAnimMotionCallback callback) {
    if (!_characterSpriteAnim) return;
    // A callback that was still waiting is dropped without being told.
    _callbackFunc = std::move(callback);
    _characterSpriteAnim->setOnEnd([self = Handle(this)] {
        if (!self) return true;
        // With a callback the figure doesn't go back to idle by itself; what follows is up to the
        // callback. Without one it idles in a loop.
        return self->_callbackFunc ? self->SpriteAnimMotionCallBack(*self->object())
                                   : ResetMiniCharaMotion(*self->object());
    });
    play(*_characterSpriteAnim.get(), motion, times);
}

bool MiniCharacterController::SpriteAnimMotionCallBack(Object& control) {
    if (auto told = _callbackFunc) told(control); // a copy: it may set the next one
    return true;
}

bool MiniCharacterController::ResetMiniCharaMotion(Object& control) {
    auto figure = SpriteFigure::Find(control);
    // Played directly and not through `ChangeMotion`, so the callback and the end handler stay as
    // they are.
    if (figure) play(*figure, MOTION_TYPE::IDLE, TIMES_PLAY::LOOP);
    return figure;
}
