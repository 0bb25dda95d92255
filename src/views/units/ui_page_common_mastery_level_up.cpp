/*
 * Celebrates a new mastery level with the hero's picture and two seals, the former and the next.
 * `UIInit` loads and sets the pictures, `OnShowStart` starts the "Celebrate" tween, and `Land`,
 * offered by name in `describe`, takes the old seal away. The sender's callback waits for
 * `UIOnDelete`.
 */
#include "views/units/ui_page_common_mastery_level_up.hpp"
#include "app/start/app_manager.hpp"
#include "engine/ui/button.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "resources/tweens/tweener.hpp"
#include "ui/button_sounds.hpp"
#include "ui/picture.hpp"

COMPONENT(UIPageCommon_MasteryLevelUp)

using Page = UIPageCommon_MasteryLevelUp;

void Page::describe(Describe<Page> d) {
    d.field("_mainTexture", &Page::_mainTexture)
        .field("_masterySprite", &Page::_masterySprite)
        .field("_formerSprite", &Page::_formerSprite)
        .field("_scraps", &Page::_scraps)
        .operation("Land", &Page::Land);
}

Routine Page::UIInit() {
    const auto sender = NeedSenderObject<Sender>();
    const std::string hero = AppManager::GetFilePathToResourceID(AppDefine::UNIT_CUTIN, sender->UnitFilePath);
    const std::pair<Handle<UISprite>, std::string> seals[] = {{_formerSprite, masteryResID(sender->BeforeLevel)},
                                                              {_masterySprite, masteryResID(sender->NextLevel)}};
    Loader().Request<Texture>(hero);
    for (auto& [sprite, seal] : seals) Loader().Request<SpritePair>(seal);
    // All three requests are made before this one wait, so each `Get` below comes after it.
    co_await Loader().LoadWait();
    _mainTexture->setTexture(Loader().Get<Texture>(hero));
    // A level without a sprite pair leaves its seal as it was.
    for (auto& [sprite, seal] : seals)
        if (const auto picture = Loader().Get<SpritePair>(seal)) picture->SetSprite(*sprite);
}

void Page::OnShowStart() {
    UIAnimatorPageAppBase::OnShowStart();
    get<Tweener>()->Play("Celebrate");
}

void Page::Land() {
    TQAudioManager::Play("RES_ID_SE_UI_LEVEL_UP");
    _formerSprite->object()->setActive(false);
    _scraps->setActive(true);
}

void Page::UIButtonClicked(UIButton& button) {
    if (button.name() != "btClose") return;
    // Set before `Close`, so that `UIOnDelete` finds it however soon it comes.
    _isClosed = true;
    Close();
}

void Page::PlaySE_ButtonPressed(const UIButton& button) { playButtonSound(button, {.back = {"btClose"}}); }

void Page::UIOnDelete() {
    // Only the close button sets `_isClosed`; a page removed in another way doesn't call back, nor
    // does one closed while something is requested of the system manager.
    if (!_isClosed || !TQUISystemManager::requested().empty()) return;
    if (const auto sender = GetSenderObject<Sender>(); sender->Callback) sender->Callback();
}
