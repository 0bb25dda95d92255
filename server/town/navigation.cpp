#include "core/records/user.hpp"
#include "town/endpoints.hpp"

namespace {

constexpr int maxAp = 30, secondsAnAp = 300, recoveryPrice = 100;

void addBanner(API_common_getGlobalInfo::result& to) {
    auto& banner = to.bannerList.add();
    banner.BANNER_CODE = banner.BANNER_ORDER = 1;
    banner.BANNER_DIV = 20; // in the menu
    banner.FILE_PATH = "Banner_Moon";
    banner.CHANGE_SCREEN = "RES_ID_UISCREENQUESTSELECT";
}

} // namespace

void offerNavigation(GameServer& server, Players& players) {
    server.baseParam = [&](int player) -> std::map<std::string, std::string> {
        return {{"CurrentGem", std::to_string(players.stateOf(player).gems)},
                {"CurrentLibraryCount", std::to_string(players.kindsOwned(player))},
                {"EnablePurchaseFlg", "1"}};
    };

    server.on<API_common_getGlobalInfo::result>([&](const Call& call, auto& to) {
        const auto state = players.stateOf(call.player);
        to.globalInfo = std::make_shared<API_common_getGlobalInfo::globalInfo>();
        auto& info = *to.globalInfo;
        info.USER_NAME = players.nameOf(call.player);
        info.ICON_FILE_PATH = state.emblem;
        info.GEM = state.gems;
        info.PERIOD = 1;
        info.mainDeckInfo = players.mainDeck(call.player);
        info.MAX_COST = info.mainDeckInfo[0]->COST;
        for (auto& unit : info.mainDeckInfo)
            if (unit != info.mainDeckInfo[0]) info.TOTAL_COST += unit->COST;
        info.CURRENT_EXPEDITION_AP = state.ap, info.MAX_EXPEDITION_AP = maxAp;
        info.EXPEDITION_AP_REMAINING_TIME = info.RECOVERY_SECOND_AP = secondsAnAp;
        info.toMeBBSCommentCount = state.unread;
        addBanner(to);
    });

    server.on<API_user_recoveryAp::result>([&](const Call& call, auto& to) {
        if (players.buyAp(call.player, maxAp, recoveryPrice)) return;
        to.ErrorInfo = std::make_shared<API_common::errorInfo>();
        to.ErrorInfo->errorCode = 1;
        to.ErrorInfo->errorTitle = "エラー", to.ErrorInfo->errorMessage = "ジェムが足りません。";
    });
}
