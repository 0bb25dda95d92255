#include "app/account_manager.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "core/records/takeover.hpp"
#include "core/tq_debug.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/input.hpp"
#include "engine/ui/label.hpp"
#include "net/causes.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/tq_stack_manager.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"

// An account moves to another device: the old one asks for a code, the new one gives it back with the player's id.

/// Issues a new code, and gives way to the dialog that shows it.
class UIPageCommon_RequestNewMigrationCode : public UIAnimatorPageAppBase {
public:
    static void describe(Describe<UIPageCommon_RequestNewMigrationCode>) {}

    /// What it leaves for that dialog.
    struct ScreenMoveParam {
        API_takeover_getCode::result takeoverGetCodeResult;
    };

protected:
    Routine UIInit() override { co_await nextFrame(); }
    void UIButtonClicked(engine::UIButton& button) override {
        if (button.name() == "btOk")
            run(request());
        else if (button.name() == "btNo")
            Close();
    }

private:
    Routine request() {
        // Each new code spoils an older one, which he may have noted.
        setButtonActive(false);
        try {
            _request["ctx"] = AccountManager::Instance().exportEncryptMigrationData();
            auto answer =
                co_await AppWWWManager::Instance()->callWebAPIAsObservable<API_takeover_getCode::result>(_request);
            if (!answer) co_return; // maintenance
            if ((*answer)->takeOverCode.empty()) throw CallAPIException(API_ERROR_CODE::JSON_FORMAT_ERROR);
            TQStackManager::set(ScreenMoveParam{**answer});
            co_await whenFree(this);
            ContentRoot->SwapPage("RES_ID_UIPAGECOMMON_CONFIRMMIGRATIONCODE");
            co_return;
        } catch (const CallAPIException&) {
            TQDebug::LogError("POST Failed...: " + withCauses(std::current_exception()));
        }
        setButtonActive(true);
        co_await notice(this, WORD_LIST::NETWORK_ERROR_TITLE, WORD_LIST::NEW_MIGRATION_CODE_FAILURE_MESSAGE);
    }

    APIParameters _request; ///< one for all tries: the answer that was lost comes then, and no other code is spoiled
};
COMPONENT(UIPageCommon_RequestNewMigrationCode)

class UIPageCommon_ConfirmMigrationCode : public UIAnimatorPageAppBase {
public:
    static void describe(Describe<UIPageCommon_ConfirmMigrationCode> d) {
        d.field("_takeOverLabel", &UIPageCommon_ConfirmMigrationCode::_takeOverLabel)
            .field("_userIDLabel", &UIPageCommon_ConfirmMigrationCode::_userIDLabel);
    }

protected:
    Routine UIInit() override {
        _takeOverLabel->setPlain(true);
        if (auto left = TQStackManager::get<UIPageCommon_RequestNewMigrationCode::ScreenMoveParam>())
            _takeOverLabel->setText(left->takeoverGetCodeResult.takeOverCode);
        _userIDLabel->setText(AccountManager::Instance().UserID.get());
        co_await nextFrame();
    }
    void UIButtonClicked(engine::UIButton& button) override {
        if (button.name() == "btOK") Close();
    }

private:
    Handle<UILabel> _takeOverLabel, _userIDLabel;
};
COMPONENT(UIPageCommon_ConfirmMigrationCode)

/// Takes the account over that the player has a code for.
class UIPageCommon_SendMigrationCode : public UIAnimatorPageAppBase {
public:
    static void describe(Describe<UIPageCommon_SendMigrationCode> d) {
        d.field("_userIdInput", &UIPageCommon_SendMigrationCode::_userIdInput)
            .field("_migrationCodeInput", &UIPageCommon_SendMigrationCode::_migrationCodeInput);
    }

protected:
    Routine UIInit() override { co_await nextFrame(); }
    void UIButtonClicked(engine::UIButton& button) override {
        const std::string& name = button.name();
        if (name == "bt_back" || name == "bt_cancel") return Close();
        if (name != "bt_next") return;
        if (_userIdInput->value().empty())
            run(notice(this, WORD_LIST::NETWORK_ERROR_TITLE, WORD_LIST::SEND_MIGRATION_CODE_NO_ID_INPUT));
        else if (_migrationCodeInput->value().empty())
            run(notice(this, WORD_LIST::NETWORK_ERROR_TITLE, WORD_LIST::SEND_MIGRATION_CODE_NO_CODE_INPUT));
        else
            run(takeOver());
    }

private:
    Routine takeOver() {
        const auto found = co_await loadResult<API_takeover_registerCode::result>(
            {{"takeOverCode", _migrationCodeInput->value()}, {"user_id", _userIdInput->value()}});
        if (!found) co_return; // maintenance
        const bool done =
            AccountManager::Instance().restore(found->USER_ID, found->USER_NAME, found->PASSWORD, found->CTX);
        if (done) takeTutorialStep();
        co_await whenFree(this);
        UIPageCommon_OkDialog::openDialog(
            *ContentRoot, done ? WORD_LIST::SUCCESS_TITLE : WORD_LIST::NETWORK_ERROR_TITLE,
            done ? WORD_LIST::SEND_MIGRATION_CODE_SUCCESS_MESSAGE : WORD_LIST::SEND_MIGRATION_CODE_FAILURE_MESSAGE,
            true);
    }

    /// Settings of version 0 count the tutorial's steps in another way.
    static void takeTutorialStep() {
        auto& account = AccountManager::Instance();
        if (account.MigrationVesionCode == 0) account.TutorialStep = "", account.MigrationVesionCode = 1;
        AppTutorialManager::Instance()->UpdateTutorialStep();
    }

    Handle<UIInput> _userIdInput, _migrationCodeInput;
};
COMPONENT(UIPageCommon_SendMigrationCode)
