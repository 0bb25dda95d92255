#include "ui/ui_page_common_name_entry_base.hpp"
#include "app/account_manager.hpp"
#include "app/string_manager.hpp"
#include "core/records/user.hpp"
#include "core/ui/load_sequence_handler.hpp"
#include "core/ui/question.hpp"
#include "core/ui/web_api_call_handler.hpp"
#include "core/util/tq_utility.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/input.hpp"
#include "ui/ui_page_common_ok_dialog.hpp"
#include <SDL2/SDL_platform.h>

void UIPageCommon_NameEntryBase::describe(Describe<UIPageCommon_NameEntryBase> d) {
    d.field("_inputLabel", &UIPageCommon_NameEntryBase::_inputLabel);
}

Routine UIPageCommon_NameEntryBase::UIInit() {
    auto typed = [this] {
        _inputNameText = _inputLabel->value();
        IsStartReady();
    };
    _inputLabel->changed.subscribe(this, typed);
    _inputLabel->submitted.subscribe(this, typed);
    auto& account = AccountManager::Instance();
    if (!account.UserID.get().empty()) _inputLabel->setValue(account.UserName.get());
    IsStartReady();
    co_await nextFrame();
}

void UIPageCommon_NameEntryBase::UIButtonClicked(engine::UIButton& button) {
    if (button.name() == "btConfirm") run(confirm());
}

Routine UIPageCommon_NameEntryBase::confirm() {
    using RESULT = StringManager::CHECK_RESULT;
    RESULT result{};
    StringManager::checkNameString(_inputNameText, [&](RESULT found, const std::string&) { result = found; });
    static constexpr const char* faults[] = {"", "スペース以外の文字を入力して下さい",
                                             "入力された文字列は使用できません", "文字を入力して下さい"};
    if (result != RESULT::NONE) {
        UIPageCommon_OkDialog::openDialog(*ContentRoot, "入力エラー", faults[int(result)]);
        co_return;
    }
    if (!co_await question(this, "ユーザー名 : " + _inputNameText + "\n\nこの名前でいいですか？")) co_return;
    co_await whenFree(this);
    OnConfirmNameEntry();
}

/// The system that the game runs on, as the server counts them.
static const char* systemCode() {
    const std::string system = SDL_GetPlatform();
    return system == "iOS" ? "1" : system == "Android" ? "2" : "0";
}

Routine UIPageCommon_NameEntryBase::regist() {
    using Key = API_user_getRegisterKey::result;
    using User = API_user_registerUser::result;
    for (int tries = 0; tries < 7; ++tries) {
        Ref<User> user;
        APIParameters fields; // new ones each time: it is another request
        co_await LoadSequenceHandler(
            {
                std::make_shared<WebAPICallHandler<Key>>([&](const Ref<Key>& key) {
                    fields["user_name"] = _inputNameText;
                    fields["device_id"] = TQUtility::DeviceModelName();
                    fields["os_div"] = systemCode();
                    fields["register_code"] = TQUtility::EncryptRJ256(key->REGISTER_KEY);
                }),
                std::make_shared<WebAPICallHandler<User>>(fields, [&](const Ref<User>& result) { user = result; }),
            })
            .AsObservable();
        if (!user || user->PASSWORD.empty()) continue;
        auto& account = AccountManager::Instance();
        account.Password = user->PASSWORD;
        account.UserID = std::to_string(user->USER_ID);
        account.UserName = _inputNameText;
        co_return OnComplete();
    }
    co_await whenFree(this);
    UIPageCommon_OkDialog::openDialog(*ContentRoot, "エラー", "ユーザー登録に失敗しました。\n再度実行してください。");
}

Routine UIPageCommon_NameEntryBase::changeName() {
    using Change = API_user_changeUserInfo::result;
    Ref<Change> changed;
    co_await LoadSequenceHandler(
        {std::make_shared<WebAPICallHandler<Change>>(APIParameters{{"user_name", _inputNameText}},
                                                     [&](const Ref<Change>& result) { changed = result; })})
        .AsObservable();
    if (!changed) co_return;
    AccountManager::Instance().UserName = changed->NewUserName;
    OnComplete();
}
