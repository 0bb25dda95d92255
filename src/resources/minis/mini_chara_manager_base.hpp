#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "resources/minis/mini_character_controller.hpp"

/// Owns the player's mini character, wherever a page or a battle shows one:
///
///     miniChara->loadMiniChara(info->MASCOT_MOTION_FILE_PATH, info->MASCOT_FILE_PATH);   // "puppet", "fumi"
///     co_await until([&] { return !miniChara->IsLoading(); });
///
/// Its feet stand at `playerCharaRoot`, and it is some 220 high. It moves all the time: give that object a panel.
class MiniCharaManagerBase : public TQCustomBehaviour {
public:
    using MOTION_TYPE = MiniCharacterController::MOTION_TYPE;
    using TIMES_PLAY = MiniCharacterController::TIMES_PLAY;
    static void describe(Describe<MiniCharaManagerBase>);

    /// Makes it anew, from a template of motions and a character's image. Nothing happens while it loads, or when it
    /// is that one already. Every load ends with `initMotion`: without a character when the template can't be had.
    void loadMiniChara(const std::string& motionName, const std::string& charaImageName);
    bool IsLoading() const { return isLoading; }

    /// Only the player's side has one. Nothing happens without it.
    void ChangeMotion(bool isEnemy, MOTION_TYPE motion, TIMES_PLAY times,
                      MiniCharacterController::SpriteAnimMotionCallback callback = {});
    void SetMiniCharaActive(bool value);

    void onUpdate() final { Update(); }

protected:
    virtual void Update() {}
    /// A load has ended. This one shows the character.
    virtual void initMotion() { SetMiniCharaActive(true); }

    Handle<Object> playerCharaRoot, playerMiniCharaObj;
    Handle<MiniCharacterController> _playerMiniCharacter;

private:
    Routine load();

    TQResourceLoadHelper _loader{this};
    std::string motionName, charaImageName;
    bool isLoading = false;
};
