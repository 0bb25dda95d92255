#include "services/url_list.hpp"
#include "app/account_manager.hpp"
#include "core/settings/tq_game_settings.hpp"
#include "core/tq_debug.hpp"
#include "core/util/web_address.hpp"
#include "engine/io/web.hpp"

std::string URL_LIST::GetURL(URL_DEF page) {
    // Those below "web/" lie on the game server, the others on the official site.
    static constexpr const char* paths[] = {"",
                                            "contact/form.php",
                                            "web/trade.html",
                                            "web/shikin.html",
                                            "web/rules.html",
                                            "web/gacha",
                                            "web/dalvora",
                                            "web/information",
                                            "web/presentHistory",
                                            "web/gemHistory",
                                            "web/gemHistory",
                                            "web/help.html",
                                            "web/howtoplay",
                                            "web/calendar"};
    if (std::size_t(page) >= std::size(paths)) {
        TQDebug::LogError("URL_LISTエラー：Dictionary側にURLのEnum値に対応した値が設定されていません enum値=" +
                          std::to_string(int(page)) + " \n至急修正してください");
        return {};
    }
    const std::string path = paths[int(page)];
    auto* settings = TQGameSettings::Instance();
    const auto site = settings ? settings->officialSiteURL : "";
    return (path.starts_with("web/") ? TQGameSettings::GetCurrentApiBaseURL() : site) + path;
}

static bool isOnGameServer(const std::string& url) {
    return originOf(url) == originOf(TQGameSettings::GetCurrentApiBaseURL());
}

bool URL_LIST::IsGamePage(const std::string& url) {
    const auto site = GetURL(URL_DEF::OFFICIAL_SITE); // it may share the server's host
    return isOnGameServer(url) && (site.empty() || !url.starts_with(site));
}

std::string URL_LIST::WithUserInfo(const std::string& url) {
    const bool ours = isOnGameServer(url) || originOf(url) == originOf(GetURL(URL_DEF::OFFICIAL_SITE));
    if (!ours || !isConfidential(url)) return url;
    auto& account = AccountManager::Instance();
    auto query = (url.find('?') == url.npos ? "?k=" : "&k=") + engine::escapeForm(account.getEncryptUserInfo()) +
                 "&v=" + engine::escapeForm(account.getAppVersion());
    if (account.hasAccount()) query += "&uid=" + std::to_string(account.getUserId());
    if (!account.UserName.get().empty()) query += "&uname=" + engine::escapeForm(account.UserName.get());
    return url + query + "&os_div=2";
}
