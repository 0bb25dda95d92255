#include "app/tutorial/app_tips_manager.hpp"
#include "app/account_manager.hpp"
#include "core/util/whole_number.hpp"
#include "resources/loading/text_asset.hpp"
#include "ui/talk/ui_page_talk_app_talk.hpp"
#include <nlohmann/json.hpp>

COMPONENT(AppTipsManager)

/// Under which the account remembers that a tip was shown. An id's first two signs are its group, and don't count.
static std::string flagOf(const std::string& scenarioID) { return "tips_first_" + scenarioID.substr(2); }

Routine AppTipsManager::loadTable() {
    static constexpr const char* table = "RES_ID_TALK_TIPS_FIRST_INFO";
    co_await until([] { return TQUtil_DataRecorder::IsInit(); });
    TQResourceLoadHelper loader(this);
    loader.Request<TextAsset>(table);
    co_await loader.LoadWait();
    if (!loader.IsLoaded(table)) co_return;
    try {
        const auto tips = Json::parse(loader.Get<TextAsset>(table)->text);
        for (auto& [page, scenarioID] : tips.get_ref<const Json::object_t&>()) {
            AccountManager::Instance().SetupTipsShowedProperty(flagOf(scenarioID));
            infoTable.emplace(page, scenarioID);
        }
    } catch (const std::exception&) { // the remaining pages do without a tip
    }
}

std::string AppTipsManager::GetTipsTalkResourceID(const std::string& pageName) {
    auto tip = infoTable.find(pageName);
    if (tip == infoTable.end()) return {};
    auto& account = AccountManager::Instance();
    const std::string flag = flagOf(tip->second);
    if (wholeNumber(account.getTipsShowed(flag)).value_or(1) == 1) return {};
    account.setTipsShowed(flag, "1");
    return tip->second;
}

void AppTipsManager::PlayTips(const std::string& scenarioID, TQUIContentManager& pages) {
    UIPageTalk_AppTalk::PlayOver(scenarioID, pages);
}
