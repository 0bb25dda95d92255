/*
 * Collects a name and the agreement, sends them off, and closes once the offers that follow are
 * answered. The toggle and the name together decide whether btConfirm can be pressed. Confirming
 * leads to a registration or a change of name, and OnComplete then turns notifications on and
 * offers the Twitter link. Each way through that offer ends in GoToNext.
 */
#include "app/account_manager.hpp"
#include "app/app_sound.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/toggle.hpp"
#include "pages/question.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "services/local_push.hpp"
#include "ui/dialogs/twitter_dialogs.hpp"
#include "ui/dialogs/ui_page_common_name_entry_base.hpp"
#include "ui/dialogs/ui_page_common_web_view_dialog.hpp"

/// Where a new player gives his name and agrees to the terms.
class UIPageTitle_Regist : public UIPageCommon_NameEntryBase {
public:
    static void describe(Describe<UIPageTitle_Regist> d) {
        d.base<UIPageCommon_NameEntryBase>().field("agreement", &UIPageTitle_Regist::agreement);
    }

protected:
    Routine UIInit() override {
        // Subscribed before the base's UIInit is called, so a change of the toggle during it is
        // heard too.
        agreement->changed.subscribe(this, [this] { OnToggleUpdate(); });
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
    // Both are needed: a name with the toggle off, or the toggle on with an empty name, leaves the
    // button inactive.
    void IsStartReady() override { setButtonActive("btConfirm", agreement->value() && !_inputNameText.empty()); }
    void OnConfirmNameEntry() override {
        // Whoever has an account already only changes its name, so no second one is registered.
        AccountManager::Instance().hasAccount() ? SetNameChangeAPI() : SetRegistAPI();
    }
    void OnComplete() override {
        allowNotifications();
        run(offerTwitter());
    }

private:
    void OnToggleUpdate() {
        AppSound::PlaySE(AppSound::SEID::SELECT);
        IsStartReady();
    }

    static void allowNotifications() {
        auto& account = AccountManager::Instance();
        account.IsEnableNotification = true;
        // Sets every option type to true, whatever was stored before, and does so ahead of the
        // scheduling below.
        for (auto& option : LocalPush::NOTIFICATION_OPTION_TYPES())
            account.setNotificationOptionValue(option.type, true);
        if (auto push = LocalPush::Instance()) push->appointomentNotification();
    }

    Routine offerTwitter() {
        if (co_await question(this, WORD_LIST::TITLE_UI_TWITTER_COLLABORATION_CANCEL_MESSAGE,
                              WORD_LIST::OPTION_UI_TWITTER_COLLABORATION, WORD_LIST::TITLE_UI_TWITTER_COLLABORATION_OK,
                              WORD_LIST::TITLE_UI_TWITTER_COLLABORATION_NO)) {
            co_await whenFree(this);
            // The dialog may call back after the page is gone; the handle is then empty and
            // nothing happens.
            auto next = [page = Handle(this)] {
                if (page) page->GoToNext();
            };
            // Once the dialog is open, its callbacks close the page. If it can't open, control
            // falls through to GoToNext, as after a refusal.
            if (UIPageCommon_TwitterOAuthDialog::openDialog(*ContentRoot, next, next)) co_return;
        }
        GoToNext();
    }

    void GoToNext() { Close(); }

    Handle<UIToggle> agreement;
};
COMPONENT(UIPageTitle_Regist)
