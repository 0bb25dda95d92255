/*
 * Runs the PIN dialog that linking and logging in have in common. open checks that Twitter can be
 * used, UIInit fetches a request token, and confirm trades the typed PIN for an access token. The
 * derived dialog's handIn gives that token to the game server and answers with an Outcome, which
 * end plays out once the dialog has gone. The opener's callbacks travel in the Sender, which
 * outlives the page.
 */
#include "ui/dialogs/twitter_dialogs.hpp"
#include "app/account_manager.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "core/records/takeover.hpp"
#include "core/tq_debug.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/input.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/calls/observable_handler.hpp"
#include "ui/as_written.hpp"
#include "ui/dialogs/dialog.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"

COMPONENT(UIPageCommon_TwitterOAuthDialog)
COMPONENT(UIPageCommon_TwitterLoginOAuthDialog)

using TwitterConnector::Twitter;
using PinDialog = UIPageCommon_TwitterPinDialog;

void PinDialog::describe(Describe<PinDialog> d) { d.field("pinCodeInput", &PinDialog::pinCodeInput); }

bool PinDialog::open(TQUIContentManager& pages, const char* resID, Action OnCompleate, Action OnCancel,
                     Outcome unavailable) {
    // Without the service the PIN dialog is not opened at all: a notice takes its place and
    // carries OnCancel, so the opener still hears that nothing came of it.
    if (!Twitter::IsAvailable())
        return UIPageCommon_OkDialog::openDialog(pages, unavailable.title, unavailable.message, false, OnCancel);
    auto sender = std::make_shared<Sender>();
    sender->OnCompleate = std::move(OnCompleate);
    sender->OnCancel = std::move(OnCancel);
    return openDialogOrLog(pages, resID, sender,
                           "UIPageCommon_TwitterOAuthDialog.openDialog : ダイアログのオープンに失敗");
}

// Has to come before confirm: the PIN that the player brings back belongs to the request token
// fetched here.
Routine PinDialog::UIInit() {
    sender = NeedSenderObject<Sender>();
    co_await LoadSequenceHandler(
        {std::make_shared<ObservableHandler<Twitter::RequestToken>>(Twitter::OAuth::GetRequestTokenAsObservable(),
                                                                    WORD_LIST::TWITTER_UI_AUTHENTICATION_FAILURE)})
        .AsObservable();
}

void PinDialog::UIButtonClicked(engine::UIButton& button) {
    if (button.name() == "GetAccessTokenButton") run(confirm());
    // Only `before` is set and the title is empty, so the opener hears of the cancelling and no
    // notice follows.
    if (button.name() == "CancelButton") end({.before = sender->OnCancel});
}

// Without a token the dialog ends with an error notice. If handIn gives nothing, end is not
// called: the dialog stays open with its PIN, and the button can be pressed again.
Routine PinDialog::confirm() {
    // Lives as long as this coroutine, thus across the wait for Twitter and the one for the game
    // server.
    const AppWWWManager::Loading loading;
    std::optional<Twitter::AccessToken> token;
    try {
        token = co_await Twitter::OAuth::GetAccessTokenAsObservable(pinCodeInput->value());
    } catch (const std::exception& e) {
        // The failure goes no further than the log; the token left empty is what tells the code
        // below.
        TQDebug::LogError(e.what());
    }
    if (!token) // whoever waits for this dialog goes on, as if the player had cancelled
        end({WORD_LIST::NETWORK_ERROR_TITLE, WORD_LIST::TWITTER_UI_AUTHENTICATION_ERROR_MESSAGE, {}, sender->OnCancel});
    else if (auto outcome = co_await handIn(*token))
        end(*outcome);
}

// Closes first and does the rest on ContentRoot, as a routine of this page could not be relied on
// once the page is gone. The lambda therefore holds its own copies of the sender and the outcome
// and does not touch `this`.
void PinDialog::end(Outcome outcome) {
    Close();
    ContentRoot->run([pages = ContentRoot, sender = sender, outcome]() -> Routine {
        // Both are needed: the dialog must have ended and the pages must be at rest before a
        // callback may open something new.
        co_await until([&] { return sender->IsEnded() && pages->IsStateIdle(); });
        if (outcome.before) outcome.before();
        if (outcome.title.empty()) co_return;
        // `before` may have set pages moving, so it waits again before the notice opens. `after`
        // is handed to that notice, so with an empty title it is dropped.
        co_await whenIdle(pages);
        UIPageCommon_OkDialog::openDialog(*pages, outcome.title, outcome.message, false, outcome.after);
    });
}

// ---- linking

bool UIPageCommon_TwitterOAuthDialog::openDialog(TQUIContentManager& pages, Action OnCompleate, Action OnCancel) {
    return open(pages, "RES_ID_UIPAGECOMMON_TWITTEROAUTHDIALOG", OnCompleate, OnCancel,
                {WORD_LIST::TWITTER_UI_COLLABORATION_FAILURE_TITLE, WORD_LIST::TWITTER_UI_COLLABORATION_UNAVAILABLE});
}

// Sends the account's migration data along with the token, so that the server knows which account
// to link. Both answers, linked or refused, put OnCompleate in `after`, so the opener goes on
// after the notice.
auto UIPageCommon_TwitterOAuthDialog::handIn(Twitter::AccessToken token) -> Task<std::optional<Outcome>> {
    const auto linked = co_await loadResult<API_takeover_setTwitterToken::result>(
        {{"ctx", AccountManager::Instance().exportEncryptMigrationData()},
         {"access_token", token.Token},
         {"access_token_secret", token.TokenSecret}});
    if (!linked) co_return std::nullopt;
    if (linked->is_twitter_auth == 1)
        co_return Outcome{WORD_LIST::TWITTER_UI_COLLABORATION_COMPLETE_TITLE,
                          WORD_LIST::TWITTER_UI_COLLABORATION_COMPLETE_MESSAGE + asWritten(token.ScreenName),
                          {},
                          sender->OnCompleate};
    // The server refused the link, so the token is not kept. When there was no answer at all, the
    // return above leaves it alone.
    Twitter::OAuth::RemoveToken();
    co_return Outcome{WORD_LIST::TWITTER_UI_COLLABORATION_FAILURE_TITLE, linked->error, {}, sender->OnCompleate};
}

// ---- logging in

bool UIPageCommon_TwitterLoginOAuthDialog::openDialog(TQUIContentManager& pages, Action OnCompleate, Action OnCancel) {
    return open(pages, "RES_ID_UIPAGECOMMON_TWITTERLOGINOAUTHDIALOG", OnCompleate, OnCancel,
                {WORD_LIST::TWITTER_UI_LOGIN_FAILURE, WORD_LIST::TWITTER_UI_LOGIN_UNAVAILABLE});
}

/// Not every server tells the name.
static bool takeOver(const API_takeover_TwitterLogin::result& found) {
    auto& account = AccountManager::Instance();
    return found.USER_NAME.empty() ? account.restore(found.USER_ID, found.PASSWORD, found.CTX)
                                   : account.restore(found.USER_ID, found.USER_NAME, found.PASSWORD, found.CTX);
}

// Unlike linking, this puts OnCompleate third in the Outcome, which is `before`: the opener hears
// of it first and the notice opens after that.
auto UIPageCommon_TwitterLoginOAuthDialog::handIn(Twitter::AccessToken token) -> Task<std::optional<Outcome>> {
    const auto found = co_await loadResult<API_takeover_TwitterLogin::result>(
        {{"access_token", token.Token}, {"access_token_secret", token.TokenSecret}});
    if (!found) co_return std::nullopt;
    // The order counts: takeOver changes the account on this device, so it runs only if the server
    // reported no error, and the tutorial step is updated only after the account was restored.
    if (!found->errorCode && takeOver(*found)) {
        AppTutorialManager::Instance()->UpdateTutorialStep();
        co_return Outcome{WORD_LIST::TWITTER_UI_LOGIN_COMPLETE,
                          WORD_LIST::TWITTER_UI_AUTHENTICATION_LOGIN_COMPLETE + asWritten(token.ScreenName),
                          sender->OnCompleate};
    }
    Twitter::OAuth::RemoveToken();
    // Without an error code it can only have been takeOver that failed. Otherwise NotLinked has a
    // message of its own, and the remaining codes share one.
    co_return Outcome{WORD_LIST::TWITTER_UI_LOGIN_FAILURE,
                      !found->errorCode ? WORD_LIST::TWITTER_UI_AUTHENTICATION_INJUSTICE
                      : found->errorCode == API_takeover_TwitterLogin::NotLinked
                          ? WORD_LIST::TWITTER_UI_REGIST_ERROR
                          : WORD_LIST::TWITTER_UI_AUTHENTICATION_ERROR,
                      sender->OnCompleate};
}
