#include "features/other/settings/twitter_unlink.hpp"
#include "pages/question.hpp"
#include "services/twitter.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"

Task<bool> unlinkTwitter(Handle<TQUIContentBase> page, std::string warning) {
    using TwitterConnector::Twitter;
    if (!Twitter::TokenHolder::AccessToken().IsEnable()) {
        co_await notice(page, "エラー", "Twitter連携されていません。");
        co_return false;
    }
    if (!co_await question(page, warning, "Twitter連携解除")) co_return false;
    Twitter::OAuth::RemoveToken();
    co_return true;
}
