#pragma once
#include "ui/ui_page_app_base.hpp"

class TQUtil_AnimatorHelper;

/// A page, mostly a dialog, that opens and closes with the motion of its template: `bShow` starts either, and it waits
/// until the motion tells its end. Without a motion it is there and gone at once.
class UIAnimatorPageAppBase : public UIPageAppBase {
protected:
    void OnShowStart() override;
    Routine ShowUI() override;
    void OnCloseStart() override;
    Routine CloseUI() override;

private:
    TQUtil_AnimatorHelper* pageAnimator();
    void move(bool show);
    Routine motionEnd();

    Handle<TQUtil_AnimatorHelper> _pageAnimatorHelper;
    bool _isPageAnimationEnd = false;
};
