#include "features/other/settings/twitter_unlink.hpp"
#include "core/word_list.hpp"
#include "pages/question.hpp"
#include "services/twitter.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"

Task<bool> unlinkTwitter(Handle<TQUIContentBase> page, std::string warning) {
    using TwitterConnector::Twitter;
    if (!Twitter::TokenHolder::AccessToken().IsEnable()) {
        co_await notice(page, WORD_LIST::NETWORK_ERROR_TITLE, WORD_LIST::OPTION_UI_TWITTER_COLLABORATION_CANCEL_ERROR);
        co_return false;
    }
    if (!co_await question(page, warning, WORD_LIST::OPTION_UI_TWITTER_COLLABORATION_CANCEL_TITLE)) co_return false;
    Twitter::OAuth::RemoveToken();
    co_return true;
}
