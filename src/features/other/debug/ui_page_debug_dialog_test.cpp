#include "engine/ui/button.hpp"
#include "ui/debug_page.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"

/// Shows that a dialog can follow one that has closed, and that a second opening in the same frame is refused.
class UIPageDebug_DialogTest : public DebugPage {
protected:
    void UIButtonClicked(UIButton& button) override {
        if (button.name() == "btClose") Close();
        if (button.name() == "btTest")
            _isPopUp = UIPageCommon_OkDialog::openDialog(*ContentRoot, "テスト",
                                                         "閉じた時にページをポップするテストを行います");
    }

    bool OnStateIdle_OtherPageOpenCheck() override {
        if (!std::exchange(_isPopUp, false)) return false;
        UIPageCommon_OkDialog::openDialog(*ContentRoot, "テスト2", "閉じた時にページをポップしました");
        UIPageCommon_OkDialog::openDialog(*ContentRoot, "テスト3",
                                          "多重呼び出しを行いました\nこれが開いてはダメなんですが");
        return true;
    }

private:
    bool _isPopUp = false;
};
COMPONENT(UIPageDebug_DialogTest)
