/*
 * Loads a template of motions, makes the mini character from it and waits until its look is ready.
 * `loadMiniChara` remembers the names and starts `load`, which replaces the old character and ends
 * with `initMotion`. The names can't change during a load, because further calls are turned away
 * before they are stored.
 */
#include "resources/minis/mini_chara_manager_base.hpp"
#include "core/tq_debug.hpp"

COMPONENT(MiniCharaManagerBase)

constexpr std::string_view idPrefix = "RES_ID_";

void MiniCharaManagerBase::describe(Describe<MiniCharaManagerBase> d) {
    d.field("playerCharaRoot", &MiniCharaManagerBase::playerCharaRoot);
}

void MiniCharaManagerBase::loadMiniChara(const std::string& motion, const std::string& image) {
    if (isLoading) return;
    const std::string oldMotionName = std::exchange(motionName, std::string(idPrefix) + motion);
    const std::string oldCharaImageName = std::exchange(charaImageName, image);
    if (motionName == oldMotionName && charaImageName == oldCharaImageName) return;
    isLoading = true;
    run(load());
}

Routine MiniCharaManagerBase::load() {
    if (motionName == idPrefix)
        TQDebug::Log("ミニキャラのモーションファイル名指定がないので表示しません");
    else
        _loader.Request(motionName);
    co_await _loader.LoadWait();

    // The old character stays until the new template has been waited for.
    if (playerMiniCharaObj) playerMiniCharaObj->destroy();
    if (playerCharaRoot && _loader.IsLoaded(motionName)) {
        playerMiniCharaObj = CreateWork(*_loader.Get(motionName), *playerCharaRoot.get(), {});
        playerMiniCharaObj->setScale({0.5f, 0.5f, 0.5f});
        _playerMiniCharacter = playerMiniCharaObj->add<MiniCharacterController>();
        // `onStart` decides by this name whether to change the look, so it is set first.
        _playerMiniCharacter->charaImageName = charaImageName;
        _playerMiniCharacter->onStart();
        // The wait also ends when the character is destroyed meanwhile.
        co_await until([this] { return !_playerMiniCharacter || !_playerMiniCharacter->isLoading; });
    }
    if (!_playerMiniCharacter) motionName.clear(); // the same names may be tried again
    // Reset before the hook, so that an override may start the next load.
    isLoading = false;
    initMotion();
}

void MiniCharaManagerBase::ChangeMotion(bool isEnemy, MOTION_TYPE motion, TIMES_PLAY times,
                                        MiniCharacterController::SpriteAnimMotionCallback callback) {
    if (!isEnemy && _playerMiniCharacter) _playerMiniCharacter->ChangeMotion(motion, times, std::move(callback));
}

void MiniCharaManagerBase::SetMiniCharaActive(bool value) {
    if (_playerMiniCharacter) _playerMiniCharacter->setDisplay(value);
}
