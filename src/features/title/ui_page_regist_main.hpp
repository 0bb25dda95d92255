#pragma once
#include "core/widgets.hpp"
#include "features/title/ui_object_bundle_download.hpp"
#include "ui/ui_animator_page_app_base.hpp"

/// Leads a new player from the title into the game, one step each time that it is free again.
class UIPageRegist_Main : public UIAnimatorPageAppBase {
public:
    enum STEP { START, DOWNLOAD_CONFIRM, DOWNLOAD_PRE, MOVIE, REGIST, DOWNLOAD_WAIT, DOWNLOAD_COMPLETE };
    static void describe(Describe<UIPageRegist_Main>);

protected:
    Routine UIInit() override;
    bool OnStateIdle_OtherPageOpenCheck() override;
    void UIButtonClicked(engine::UIButton&) override {}
    void GNaviSetting() override;
    void UIOnDelete() override;

private:
    /// Sets the step, or the first after it that there is something to do for.
    void UpdateStep(STEP step);

    void fetchMissing();
    /// All others come while the player reads tips.
    Routine complete();

    Handle<Tween> _bgAlphe;
    Handle<UIObjectBundleDownload> _bundleDL;
    STEP _step = START;
};
