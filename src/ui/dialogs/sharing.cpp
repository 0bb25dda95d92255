/*
 * Passes a text on to friends, by a link or by the share call. sendInvitation fills in the
 * player's id and hands over to sendText, which opens a link on a phone, and for TwitterWeb on a
 * desktop too; what is left goes to shareWithFriends. That one also reports back to the player.
 */
#include "ui/dialogs/sharing.hpp"
#include "app/account_manager.hpp"
#include "core/word_list.hpp"
#include "engine/io/browser.hpp"
#include "engine/io/web.hpp"
#include "ui/as_written.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include <SDL2/SDL_platform.h>

static bool isPhone() {
    const std::string system = SDL_GetPlatform();
    return system == "iOS" || system == "Android";
}

std::string invitationLink(InviteBy way, const std::string& text) {
    // Indexed by the value of InviteBy, so both must keep the same order.
    constexpr const char* links[] = {"line://msg/text/",
                                     "twitter://post?message=", "https://twitter.com/intent/tweet?text="};
    return links[int(way)] + engine::escapeUrl(text);
}

Routine sendInvitation(Handle<TQUIContentBase> page, InviteBy way, std::string text) {
    const std::string place = "{0}", id = std::to_string(AccountManager::Instance().getUserId());
    // The search resumes where the id was put in. An id holds no brace, so the loop ends: with id
    // 42, "{0}-{0}" becomes "42-42".
    for (auto at = text.find(place); at != text.npos; at = text.find(place, at)) text.replace(at, place.size(), id);
    return sendText(page, way, std::move(text));
}

Routine sendText(Handle<TQUIContentBase> page, InviteBy way, std::string text) {
    if (isPhone() || way == InviteBy::TwitterWeb)
        engine::browser(invitationLink(way, text).c_str());
    else
        co_await shareWithFriends(page, {.text = text});
}

Routine shareWithFriends(Handle<TQUIContentBase> page, engine::Shared shared) {
    if (!engine::share(shared))
        co_return co_await notice(page, WORD_LIST::NETWORK_ERROR_TITLE, WORD_LIST::SHARE_FAILURE);
    if (isPhone()) co_return;
    std::string message = shared.text;
    if (!shared.image.empty()) message += "\n\n" + shared.image;
    co_await notice(page, WORD_LIST::SHARE_COPIED_TITLE, asWritten(message));
}
