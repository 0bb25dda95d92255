/*
 * Takes a name from the input field and brings it to the server. UIInit keeps _inputNameText in
 * step with the field, confirm checks it and asks the player, and then the derived page's
 * OnConfirmNameEntry decides between registering and renaming. Both store the result in
 * AccountManager before they call OnComplete.
 */
#include "ui/dialogs/ui_page_common_name_entry_base.hpp"
#include "app/account_manager.hpp"
#include "core/records/user.hpp"
#include "core/tq_debug.hpp"
#include "core/util/tq_utility.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/input.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/question.hpp"
#include "ui/dialogs/check_typed.hpp"
#include "ui/dialogs/refusal_notice.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include <SDL2/SDL_platform.h>

void UIPageCommon_NameEntryBase::describe(Describe<UIPageCommon_NameEntryBase> d) {
    d.field("_inputLabel", &UIPageCommon_NameEntryBase::_inputLabel);
}

Routine UIPageCommon_NameEntryBase::UIInit() {
    auto typed = [this] {
        _inputNameText = _inputLabel->typed();
        IsStartReady();
    };
    // All three signals lead to the same step, so the derived page judges the name anew whether it
    // was changed, is still being composed or was submitted.
    _inputLabel->changed.subscribe(this, typed);
    _inputLabel->composed.subscribe(this, typed);
    _inputLabel->submitted.subscribe(this, typed);
    auto& account = AccountManager::Instance();
    if (account.hasAccount()) _inputLabel->setValue(account.UserName.get());
    // Called once by hand, so that the derived page's check also covers the name the field starts
    // with.
    typed();
    co_await nextFrame();
}

void UIPageCommon_NameEntryBase::UIButtonClicked(engine::UIButton& button) {
    if (button.name() == "btConfirm") run(confirm());
}

Routine UIPageCommon_NameEntryBase::confirm() {
    _inputNameText = _inputLabel->value(); // his touch has ended what was in an input method
    // Each refusal ends the routine and leaves the page open with the name still in its field.
    if (!co_await checkTyped(this, _inputNameText, WORD_LIST::NAME_ENTRY_ERROR_TITLE_1)) co_return;
    if (!co_await question(this, formatText(WORD_LIST::NAME_ENTRY_DONE, _inputNameText))) co_return;
    co_await whenFree(this);
    OnConfirmNameEntry();
}

/// The system that the game runs on, as the server counts them.
static const char* systemCode() {
    const std::string system = SDL_GetPlatform();
    return system == "iOS" ? "1" : system == "Android" ? "2" : "0";
}

// Each try fetches a new key and sends it back encrypted as the register code. An empty password
// means that the server did not accept it, so the next try starts over. A missing answer ends
// everything without a notice here and without OnComplete. The name is a copy, so typing during
// the requests does not change what is registered.
Routine UIPageCommon_NameEntryBase::regist(std::string name) {
    constexpr int attempts = 7;
    for (int attempt = 0; attempt < attempts; ++attempt) {
        const auto key = co_await loadResult<API_user_getRegisterKey::result>();
        if (!key) co_return; // maintenance
        const auto user = co_await loadResult<API_user_registerUser::result>(
            {{"user_name", name},
             {"device_id", TQUtility::DeviceModelName()},
             {"os_div", systemCode()},
             {"register_code", TQUtility::EncryptRJ256(key->REGISTER_KEY)}});
        if (!user) co_return;
        if (user->PASSWORD.empty()) continue;
        auto& account = AccountManager::Instance();
        account.Password = user->PASSWORD;
        account.UserName = name;
        account.UserID = std::to_string(user->USER_ID); // last: with it there is an account
        co_return OnComplete();
    }
    // Reached only after seven answers without a password.
    TQDebug::LogError("the server registers nobody. Has it the same SHARED_KEY and SHARED_IV?");
    co_await notice(this, WORD_LIST::NETWORK_ERROR_TITLE, WORD_LIST::NAME_ENTRY_REGIST_FAILURE);
}

// An empty name in the answer is a refusal and leaves the stored one alone. Otherwise the server's
// version is stored, not the typed one, as the two may differ.
Routine UIPageCommon_NameEntryBase::changeName(std::string name) {
    const auto changed = co_await loadResult<API_user_changeUserInfo::result>({{"user_name", name}});
    if (!changed) co_return;
    if (changed->NewUserName.empty()) co_return co_await refusalNotice(this);
    AccountManager::Instance().UserName = changed->NewUserName;
    OnComplete();
}
