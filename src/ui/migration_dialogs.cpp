#include "app/account_manager.hpp"
#include "app/app_tutorial_manager.hpp"
#include "core/records/takeover.hpp"
#include "core/tq_debug.hpp"
#include "core/ui/load_sequence_handler.hpp"
#include "core/ui/tq_stack_manager.hpp"
#include "core/ui/web_api_call_handler.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/input.hpp"
#include "engine/ui/label.hpp"
#include "ui/ui_page_common_ok_dialog.hpp"

// An account moves to another device: the old one asks for a code, the new one gives it back with the player's id.

using Code = API_takeover_getCode::result;

/// Issues a new code, and gives way to the dialog that shows it.
class UIPageCommon_RequestNewMigrationCode : public UIAnimatorPageAppBase {
public:
    static void describe(Describe<UIPageCommon_RequestNewMigrationCode>) {}

protected:
    Routine UIInit() override { co_await nextFrame(); }
    void GNaviSetting() override {}
    void UIButtonClicked(engine::UIButton& button) override {
        if (button.name() == "btOk")
            run(request());
        else if (button.name() == "btNo")
            Close();
    }

private:
    Routine request() {
        try {
            auto answer = co_await AppWWWManager::Instance()->callWebAPIAsObservable<Code>(
                {{"ctx", AccountManager::Instance().exportEncryptMigrationData()}});
            if (!answer) co_return;
            TQStackManager::set(*answer);
            co_await whenFree(this);
            ContentRoot->SwapPage("RES_ID_UIPAGECOMMON_CONFIRMMIGRATIONCODE");
            co_return;
        } catch (const CallAPIException&) {
            TQDebug::LogError("POST Failed...");
        }
        co_await whenFree(this);
        UIPageCommon_OkDialog::openDialog(*ContentRoot, "エラー", "番号を出せませんでした。\n再度実行してください。");
    }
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
        if (auto code = TQStackManager::get<Code>()) _takeOverLabel->setText(code->takeOverCode);
        _userIDLabel->setText(AccountManager::Instance().UserID.get());
        co_await nextFrame();
    }
    void GNaviSetting() override {}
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
    void GNaviSetting() override {}
    void UIButtonClicked(engine::UIButton& button) override {
        const std::string& name = button.name();
        if (name == "bt_back" || name == "bt_cancel") return Close();
        if (name != "bt_next") return;
        if (_userIdInput->value().empty())
            UIPageCommon_OkDialog::openDialog(*ContentRoot, "エラー", "UserIDが入力されていません");
        else if (_migrationCodeInput->value().empty())
            UIPageCommon_OkDialog::openDialog(*ContentRoot, "エラー", "引継ぎコードが入力されていません");
        else
            run(takeOver());
    }

private:
    Routine takeOver() {
        using Account = API_takeover_registerCode::result;
        Ref<Account> found;
        co_await LoadSequenceHandler(
            {std::make_shared<WebAPICallHandler<Account>>(
                APIParameters{{"takeOverCode", _migrationCodeInput->value()}, {"user_id", _userIdInput->value()}},
                [&](const Ref<Account>& result) { found = result; })})
            .AsObservable();
        const bool done =
            found && found->USER_ID != -1 &&
            AccountManager::Instance().restore(found->USER_ID, found->USER_NAME, found->PASSWORD, found->CTX);
        if (done) settle();
        co_await whenFree(this);
        UIPageCommon_OkDialog::openDialog(*ContentRoot, done ? "成功" : "エラー",
                                          done ? "引き継ぎが完了しました。" : "引き継ぎが失敗しました。", {}, true);
    }

    static void settle() {
        auto& account = AccountManager::Instance();
        if (account.MigrationVesionCode == 0) account.TutorialStep = "", account.MigrationVesionCode = 1;
        AppTutorialManager::Instance()->UpdateTutorialStep();
        account.IsLobiExternalAction = true;
    }

    Handle<UIInput> _userIdInput, _migrationCodeInput;
};
COMPONENT(UIPageCommon_SendMigrationCode)
