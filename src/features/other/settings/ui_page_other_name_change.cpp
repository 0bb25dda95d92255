#include "app/account_manager.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "ui/dialogs/ui_page_common_name_entry_base.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"

/// Another name for a player who has an account.
class UIPageOther_NameChange : public UIPageCommon_NameEntryBase {
protected:
    void IsStartReady() override { setButtonActive("btConfirm", !_inputNameText.empty()); }
    void OnConfirmNameEntry() override { SetNameChangeAPI(); }
    void OnComplete() override { Close(); }

    void UIButtonClicked(UIButton& button) override {
        if (button.name() == "btBack") Close();
        UIPageCommon_NameEntryBase::UIButtonClicked(button);
    }

    bool OnStateIdle_OtherPageOpenCheck() override {
        if (AccountManager::Instance().hasAccount())
            return UIPageCommon_NameEntryBase::OnStateIdle_OtherPageOpenCheck();
        if (!std::exchange(_refused, true))
            UIPageCommon_OkDialog::openDialog(*ContentRoot, WORD_LIST::NETWORK_ERROR_TITLE,
                                              WORD_LIST::OPTION_UI_NAME_ERROR, false, backToTitle);
        return true;
    }

private:
    bool _refused = false;
};
COMPONENT(UIPageOther_NameChange)
