// Nothing uses it yet.
#pragma once
#include "ui/dialogs/ui_page_common_yes_no_dialog.hpp"

/// A question whose message can be changed while it is open: for a price that falls as time passes.
class UIPageMypage_CreateInstantYesNoDialog : public UIPageCommon_YesNoDialog {
public:
    static constexpr const char* RES_ID_DIALOG = "RES_ID_UIPAGEMYPAGE_CREATEINSTANTYESNODIALOG";

    /// As that of the common question.
    static bool openDialog(TQUIContentManager&, std::string title, std::string message, std::string processingID,
                           std::function<void(bool)> callback, std::string yesText = {}, std::string noText = {},
                           std::function<void()> deleteCallBack = {});
    /// For the one that was opened last.
    static void setMessage(std::string message);

protected:
    void UIUpdate() override;
};
