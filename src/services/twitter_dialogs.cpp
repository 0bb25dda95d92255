#include "services/twitter_dialogs.hpp"
#include "ui/ui_page_common_ok_dialog.hpp"

bool UIPageCommon_TwitterOAuthDialog::openDialog(TQUIContentManager& pages, std::function<void()>,
                                                 std::function<void()> OnCancel) {
    return UIPageCommon_OkDialog::openDialog(
        pages, "連携失敗", "Twitterとの連携は、\nいまはご利用いただけません。\n\n連携しなくても、そのまま遊べます。",
        std::move(OnCancel));
}

bool UIPageCommon_TwitterLoginOAuthDialog::openDialog(TQUIContentManager& pages, std::function<void()>,
                                                      std::function<void()> OnCancel) {
    return UIPageCommon_OkDialog::openDialog(
        pages, "ログイン失敗",
        "Twitterでのログインは、\nいまはご利用いただけません。\n\n引継ぎコードをお使いください。", std::move(OnCancel));
}
