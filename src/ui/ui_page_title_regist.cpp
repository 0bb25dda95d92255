#include "app/account_manager.hpp"
#include "app/app_sound.hpp"
#include "core/ui/tq_ui_system_manager.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/toggle.hpp"
#include "ui/ui_page_common_name_entry_base.hpp"
#include "ui/ui_page_common_web_view_dialog.hpp"

/// Where a new player gives his name and agrees to the terms.
class UIPageTitle_Regist : public UIPageCommon_NameEntryBase {
public:
    static void describe(Describe<UIPageTitle_Regist> d) {
        d.base<UIPageCommon_NameEntryBase>().field("agreement", &UIPageTitle_Regist::agreement);
    }

protected:
    Routine UIInit() override {
        agreement->changed.subscribe(this, [this] {
            AppSound::PlaySE(AppSound::SEID::SELECT);
            IsStartReady();
        });
        return UIPageCommon_NameEntryBase::UIInit();
    }
    void UIButtonClicked(engine::UIButton& button) override {
        if (button.name() == "btTitle")
            backToTitle();
        else if (button.name() == "btAgreement")
            UIPageCommon_WebViewDialog::openDialog(*ContentRoot, URL_DEF::AGREEMENT);
        else
            UIPageCommon_NameEntryBase::UIButtonClicked(button);
    }
    void IsStartReady() override { setButtonActive("btConfirm", agreement->value() && !_inputNameText.empty()); }
    void OnConfirmNameEntry() override {
        if (AccountManager::Instance().UserID.get().empty())
            SetRegistAPI();
        else
            SetNameChangeAPI();
    }
    void OnComplete() override { Close(); }

private:
    Handle<UIToggle> agreement;
};
COMPONENT(UIPageTitle_Regist)
