/*
 * Turns a failed load into a question to the player and the answer into control flow. `askToRetry`
 * returns when another try is wanted; otherwise it goes on into `leaveForTitle`, which ends by
 * throwing `Declined`, so code after either call runs only for a retry.
 */
#include "pages/calls/iobservable_extensions.hpp"
#include "core/tq_debug.hpp"
#include "core/word_list.hpp"
#include "net/causes.hpp"
#include "pages/calls/app_www_manager.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "pages/ui_mask_dialog_sender.hpp"

Task<bool> answerTo(Ref<UIMaskDialogSender> dialog) {
    struct Waits {
        Ref<UIMaskDialogSender> dialog;
        // Runs as well when the waiting coroutine is destroyed before an answer, so the dialog
        // learns that nobody waits.
        ~Waits() { dialog->Withdrawn = true; }
    } waits{dialog};
    co_await until([&] { return AppWWWManager::OpenDialog(dialog); });
    co_await until([&] { return dialog->IsEnded(); });
    co_return dialog->Result;
}

std::string retryQuestion() { return WORD_LIST::NETWORK_ERROR_MESSAGE; }

Task<void> askToRetry(std::string errorMessage) {
    if (co_await answerTo(std::make_shared<UIMaskDialogYesNoSender>(WORD_LIST::NAME_ERROR_READ, errorMessage)))
        co_return;
    co_await leaveForTitle(WORD_LIST::NAME_BACK_TITLE);
}

Task<void> leaveForTitle(std::string message) {
    // The title is promised from here on, whether or not somebody still waits.
    auto farewell = std::make_shared<UIMaskDialogOKSender>(WORD_LIST::NETWORK_ERROR_TITLE, message, backToTitle);
    // If the dialog can't open, no OK will ever call `backToTitle`, so it is called directly.
    if (AppWWWManager::OpenDialog(farewell))
        co_await until([&] { return farewell->IsEnded(); });
    else
        backToTitle();
    throw Declined();
}

LoadingPage::LoadingPage(Handle<TQUIContentManager> contentRoot) {
    contentRoot->PageOpenOverFrame("RES_ID_UIPAGECOMMON_LOADSEQUENCE", {.sender = _sender});
}

void IObservableExtensions::logRetry(std::string_view error) {
    std::string line(error);
    // Null outside a catch block: then the plain text is logged. The text with causes replaces it
    // only if it starts with the same words, so another error being handled doesn't take its
    // place.
    if (auto handled = std::current_exception()) // whoever handles this error has its causes written too
        if (auto all = withCauses(handled); all.starts_with(line)) line = all;
    TQDebug::LogError("エラー発生 : " + line + "\nリトライダイアログを表示します");
}

Observable<engine::Unit> IObservableExtensions::idle(Handle<TQUIContentManager> contentRoot) {
    return engine::stream<engine::Unit>([=](engine::Out<engine::Unit> out) -> Routine {
        co_await whenIdle(contentRoot);
        out({});
    });
}
