#include "ui/dialogs/twitter_dialogs.hpp"
#include "core/word_list.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"

bool UIPageCommon_TwitterOAuthDialog::openDialog(TQUIContentManager& pages, std::function<void()>,
                                                 std::function<void()> OnCancel) {
    return UIPageCommon_OkDialog::openDialog(
        pages, WORD_LIST::TWITTER_UI_COLLABORATION_FAILURE_TITLE,
        "Twitterとの連携は、\nいまはご利用いただけません。\n\n連携しなくても、そのまま遊べます。", false,
        std::move(OnCancel));
}

bool UIPageCommon_TwitterLoginOAuthDialog::openDialog(TQUIContentManager& pages, std::function<void()>,
                                                      std::function<void()> OnCancel) {
    return UIPageCommon_OkDialog::openDialog(
        pages, WORD_LIST::TWITTER_UI_LOGIN_FAILURE,
        "Twitterでのログインは、\nいまはご利用いただけません。\n\n引継ぎコードをお使いください。", false,
        std::move(OnCancel));
}
