#include "core/util/community_bridge.hpp"
#include "core/tq_debug.hpp"
#include "engine/io/browser.hpp"

void CommunityBridge::officialCommunityHandler() {
    const std::string url = serviceURL + "?gameId=" + GAME_PAGE_ID + "&backScheme=" + URL_SCHEME;
    if (!engine::openInBrowser(url)) TQDebug::LogError("the community page can't be opened");
}
