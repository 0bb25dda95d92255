#include "features/formation/formation_load.hpp"
#include "engine/io/clock.hpp"
#include "pages/calls/paged_read.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "services/ov_client.hpp"

using HeroList = API_unit_getHeroList::result;
using Setting = API_unit_getListSetting::result;
using UnitPage = API_unit_getList::result;

static constexpr int unitGroup = 5;

/// When the calls that are under way were begun: the page must name the same fields to get their answers.
static std::string postTime;
static APIParameters heroFields() { return {{"item_gp", unitGroup}, {"limit", 0}}; }
static APIParameters settingFields() { return {{"PostTime", postTime}}; }

static void beginCalls() {
    auto server = AppWWWManager::Instance();
    orvanta_analytics::OVClient::GetInstance().PageViewEvent("unit-list", "1");
    postTime = engine::utcDate().text("yyyy/MM/dd HH:mm:ss");
    server->CallPreloadAPI<HeroList>(heroFields());
    server->CallPreloadAPI<Setting>(settingFields());
}

void prefetchFormation() {
    auto server = AppWWWManager::Instance();
    // What came for a page that never opened is no longer true.
    server->GetAPIResponce<HeroList>();
    server->GetAPIResponce<Setting>();
    if (!server->IsProcessAPI<HeroList>()) beginCalls();
}

Task<Ref<FormationInfo>> loadFormation(Handle<TQUIContentManager> pages) {
    auto server = AppWWWManager::Instance();
    if (!server->IsProcessAPI<Setting>()) beginCalls();
    const auto setting = co_await server->PreloadCacheOrWWWCallEnumrator<Setting>(settingFields());
    if (!setting) co_return nullptr;
    const auto units = co_await readPages(setting, &UnitPage::aryCharaInfo, {{"item_gp", unitGroup}});
    const auto heroList = co_await server->PreloadCacheOrWWWCallEnumrator<HeroList>(heroFields());
    if (!heroList) co_return nullptr;

    const auto info = std::make_shared<FormationInfo>(heroList, units);
    pages->Stack().set(info);
    pages->Stack().set(setting); // a unit's page pays with its crystals
    co_return info;
}
