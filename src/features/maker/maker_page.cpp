/*
 * Gives the stage maker's pages and dialogs their common button sound, their way back and the
 * change to another page.
 */
#include "features/maker/maker_page.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "resources/tweens/tweener.hpp"
#include "ui/navigation/bars.hpp"

static void playTap() { TQAudioManager::Play("RES_ID_SE_UI_Button_Main"); }

void UIPageStageMaker_Base::PlaySE_ButtonPressed(const UIButton&) { playTap(); }
void UIPageStageMaker_DialogBase::PlaySE_ButtonPressed(const UIButton&) { playTap(); }

void UIPageStageMaker_Base::OnResumeStart() {
    // Nothing here clears it again, so it holds for the rest of the page's life.
    _hasResumed = true;
    WithStateTweens::OnResumeStart();
}

Routine UIPageStageMaker_Base::play(std::string sequence) {
    return get<Tweener>()->PlayAndEndWait(std::move(sequence));
}

void UIPageStageMaker_Base::GNaviSetting() { showBarsBackToPage(Bars::GENERAL, MAKER::TOP); }

// The parameters are taken by value, as they have to outlive the wait in the coroutine.
Routine leaveFor(Handle<TQUIContentBase> page, std::string resID, Ref<TQUIContentBase::SenderBase> sender) {
    co_await whenFree(page);
    page->ContentRoot->PageOpen(resID, {.sender = std::move(sender)});
}
