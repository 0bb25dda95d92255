#include "app/session.hpp"
#include "app/account_manager.hpp"
#include "app/string_manager.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "core/records/session.hpp"
#include "core/records/takeover.hpp"
#include "core/system_error_manager.hpp"
#include "core/util/whole_number.hpp"
#include "core/word_list.hpp"
#include "net/preferences/prefs_wrapper.hpp"
#include "pages/calls/app_www_manager.hpp"
#include "pages/calls/iobservable_extensions.hpp"
#include "pages/ui_mask_dialog_sender.hpp"
#include "services/twitter.hpp"

/// A call that must go well: whatever it fails with, the player may try again.
template <class R> static Observable<Ref<R>> ask(APIParameters fields = {}) {
    return IObservableExtensions::DoOnErrorRetryDialog<std::exception>(
        AppWWWManager::Instance()->callWebAPIAsObservable<R>(fields), WORD_LIST::NETWORK_ERROR_MESSAGE);
}

/// Offers what the server suggests, and does it.
static Task<bool> update(Ref<API_common::errorInfo> offer) {
    if (!offer) offer = std::make_shared<API_common::errorInfo>();
    auto question = std::make_shared<UIMaskDialogYesNoSender>(offer->errorTitle, offer->errorMessage);
    if (!co_await answerTo(question)) co_return false;
    auto result = co_await ask<API_session_update::result>();
    co_return result && !(*result)->ErrorInfo;
}

static void SetSessionInfo(const API_common::sessionInfo& account) {
    if (!AccountManager::Instance().restore(account.USER_ID, account.USER_NAME, account.PASSWORD, account.CTX)) return;
    if (auto tutorial = AppTutorialManager::Instance()) tutorial->UpdateTutorialStep();
}

static void forgetAccount() {
    TwitterConnector::Twitter::OAuth::RemoveToken();
    AccountManager::Instance().forget();
    if (auto tutorial = AppTutorialManager::Instance()) tutorial->ResetTutorialStep();
}

static bool isUnreadable(const TQUtil_RecordStringProperty& text) {
    return TQUtil_DataRecorder::containsKey(text.Key) && !TQUtil_DataRecorder::find<std::string>(text.Key);
}

bool Session::HasDamagedID() {
    auto& account = AccountManager::Instance();
    if (account.hasAccount()) return !wholeNumber(account.UserID.get());
    return !account.Password.get().empty() && isUnreadable(account.UserID);
}

/// No server can know a device whose id or password is damaged. Only support can help, by what is left: so it must
/// stay.
static Routine sendToSupport(std::string what) {
    SystemErrorManager::OpenMaintenance(WORD_LIST::NETWORK_ERROR_TITLE, what + "\n\n" + WORD_LIST::FILE_ERROR_INQUIRY,
                                        {});
    co_await until([] { return false; }); // whoever waits goes with the title
}

/// Only a device without an account can register or take one over, so a refused one would be in the way for good. It
/// never goes unasked: another server may still know it.
static Task<bool> offerToForget(Ref<API_common::errorInfo> why) {
    auto question = std::make_shared<UIMaskDialogYesNoSender>(
        why->errorTitle, why->errorMessage + "\n" + WORD_LIST::TITLE_UI_FORGET_ACCOUNT_MESSAGE);
    question->YesButtonText = WORD_LIST::TITLE_UI_FORGET_ACCOUNT_OK;
    if (!co_await answerTo(question)) co_return false;
    forgetAccount();
    co_return true;
}

Task<bool> Session::Check() {
    if (HasDamagedID()) co_await sendToSupport(WORD_LIST::FILE_ERROR_READ);
    auto answer = co_await ask<API_session_check::result>();
    if (!answer) co_return false; // maintenance: nobody waits for this any more
    const auto result = *answer;
    using enum API_session_check::Status;
    if (result->SessionInfo && result->SessionStatus != KeepsAccount) SetSessionInfo(*result->SessionInfo);
    switch (result->SessionStatus) {
    case KeepsAccount:
    case Good:
    case 1:
    case 3: co_return true;
    case OffersUpdate: co_return co_await update(result->ErrorInfo);
    default: break;
    }
    if (isUnreadable(AccountManager::Instance().Password)) co_await sendToSupport(WORD_LIST::FILE_ERROR_PASSWORD);
    co_return result->ErrorInfo&& co_await offerToForget(result->ErrorInfo);
}

Observable<bool> Session::CreateSequence() {
    return engine::stream<bool>([](engine::Out<bool> out) -> Routine { out(co_await Check()); });
}

Routine Session::KeepForTwitter() {
    while (true) {
        const auto token = TwitterConnector::Twitter::TokenHolder::AccessToken();
        if (!token.IsEnable()) co_return;
        try {
            const auto linked =
                co_await AppWWWManager::Instance()->callWebAPIAsObservable<API_takeover_setTwitterToken::result>(
                    {{"ctx", AccountManager::Instance().exportEncryptMigrationData()},
                     {"access_token", token.Token},
                     {"access_token_secret", token.TokenSecret}});
            if (linked && (*linked)->is_twitter_auth != 1) TwitterConnector::Twitter::OAuth::RemoveToken();
            co_return;
        } catch (const CallAPIException& e) {
            if (e.answered()) co_return; // it won't take them a moment later either
        }
        co_await seconds(5);
    }
}

Routine Session::SetNGWord(int version) {
    if (const auto list = co_await ask<API_ngword_nGWord::result>({{"versionNGW", version}})) TakeNGWord(**list);
}

void Session::TakeNGWord(const API_ngword_nGWord::result& list) {
    PrefsWrapper::SetInt("NGWORD_VERSION", list.version);
    PrefsWrapper::SetString("NGWORD_VERSION_LIST", list.listNGword);
    StringManager::Instance().setNGWord(list.listNGword);
}
