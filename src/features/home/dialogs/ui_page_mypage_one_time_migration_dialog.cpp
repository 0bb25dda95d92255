/*
 * Shows the code and the user ID that belong to the account. UIInit sends the account's exported
 * data to the server, gets a takeover code back and writes both labels. btOK then tells the opener
 * through OnComplete and closes the dialog.
 */
#include "app/account_manager.hpp"
#include "core/records/takeover.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "features/home/home_senders.hpp"
#include "pages/calls/load_result.hpp"
#include "ui/ui_animator_page_app_base.hpp"

/// Shows a new player, once, the two things with which he finds his account again.
class UIPageMypage_OneTimeMigrationDialog : public UIAnimatorPageAppBase {
public:
    using Sender = UIPageMypage_OneTimeMigrationDialog_Sender;

    static void describe(Describe<UIPageMypage_OneTimeMigrationDialog> d) {
        d.field("takeOverLabel", &UIPageMypage_OneTimeMigrationDialog::takeOverLabel)
            .field("userIDLabel", &UIPageMypage_OneTimeMigrationDialog::userIDLabel);
    }

protected:
    Routine UIInit() override {
        auto& account = AccountManager::Instance();
        const auto code =
            co_await loadResult<API_takeover_getCode::result>({{"ctx", account.exportEncryptMigrationData()}});
        // No answer and an empty code both throw, so neither label is written unless there is a
        // code.
        if (!code || code->takeOverCode.empty()) throw std::runtime_error("there is no code to write down");
        takeOverLabel->setText(code->takeOverCode);
        userIDLabel->setText(account.UserID.get());
    }
    void UIButtonClicked(engine::UIButton& button) override {
        if (button.name() != "btOK") return;
        // The opener is told before Close, while the dialog still has its sender.
        NeedSenderObject<Sender>()->OnComplete();
        Close();
    }

private:
    Handle<engine::UILabel> takeOverLabel, userIDLabel;
};
COMPONENT(UIPageMypage_OneTimeMigrationDialog)
