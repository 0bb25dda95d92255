#include "services/community_bridge.hpp"
#include "core/tq_debug.hpp"
#include "engine/io/browser.hpp"
#include "services/service_settings.hpp"

void CommunityBridge::officialCommunityHandler() {
    const std::string url = ServiceSettings::Address(&ServiceSettings::communityURL) + "?gameId=" + GAME_PAGE_ID +
                            "&backScheme=" + URL_SCHEME;
    if (!engine::openInBrowser(url)) TQDebug::LogError("the community page can't be opened");
}
