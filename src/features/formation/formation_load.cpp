#include "features/formation/formation_load.hpp"
#include "core/word_list.hpp"
#include "engine/io/clock.hpp"
#include "engine/sources.hpp"
#include "pages/calls/load_result.hpp"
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

Task<List<API_common::charaInfo>> loadUnitList(int total, int getNum) {
    struct Page {
        APIParameters fields;
        Ref<UnitPage> answer;
    };
    const auto pages = std::make_shared<std::vector<Page>>();
    for (int offset = 1; offset <= total; offset += getNum > 0 ? getNum : total)
        pages->push_back({{{"item_gp", unitGroup}, {"offset", offset}, {"limit", getNum}}, nullptr});

    const auto missing = engine::defer([pages] {
        std::vector<Observable<engine::Unit>> calls;
        for (Page& page : *pages)
            if (!page.answer)
                calls.push_back(AppWWWManager::Instance()
                                    ->callWebAPIAsObservable<UnitPage>(page.fields)
                                    .map([pages, &page](const Ref<UnitPage>& answer) {
                                        page.answer = answer;
                                        return engine::Unit();
                                    }));
        return engine::merge(calls);
    });
    const AppWWWManager::Loading loading;
    co_await IObservableExtensions::DoOnErrorRetryDialog<CallAPIException>(missing, WORD_LIST::NETWORK_ERROR_MESSAGE);

    List<API_common::charaInfo> units;
    for (auto& page : *pages)
        if (page.answer)
            for (auto& unit : page.answer->aryCharaInfo) units.add(unit);
    co_return units;
}

Task<Ref<FormationInfo>> loadFormation(Handle<TQUIContentManager> pages) {
    auto server = AppWWWManager::Instance();
    if (!server->IsProcessAPI<Setting>()) beginCalls();
    const auto setting = co_await server->PreloadCacheOrWWWCallEnumrator<Setting>(settingFields());
    if (!setting) co_return nullptr;
    const auto units = co_await loadUnitList(setting->total, setting->getNum);
    const auto heroList = co_await server->PreloadCacheOrWWWCallEnumrator<HeroList>(heroFields());
    if (!heroList) co_return nullptr;

    const auto info = std::make_shared<FormationInfo>(heroList, units);
    pages->Stack().set(info);
    pages->Stack().set(setting); // a unit's page pays with its crystals
    co_return info;
}
