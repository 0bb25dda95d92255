#pragma once
#include "pages/tq_ui_page_base.hpp"

/// A page of the game: its buttons sound as they look, and it tells the navigation what to show while it is in front.
class UIPageAppBase : public TQUIPageBase {
protected:
    void OnShowStart() override;
    void OnResumeStart() override;
    /// Plays this page's first-time tip. Who overrides it calls this after his own steps.
    bool OnStateIdle_OtherPageOpenCheck() override;
    void ButtonClickedBase(engine::UIButton&) override;

    /// For a sound of the page's own. Where none is played, `AppClickSounds` gives the button its plain one.
    virtual void PlaySE_ButtonPressed(const engine::UIButton&) {}
    /// How the navigation looks, and where its back button leads. Each time that the page comes to the front. A dialog
    /// leaves it as the page below wants it.
    virtual void GNaviSetting() {}
};
