#include "features/formation/formation_load.hpp"
#include "engine/io/clock.hpp"
#include "features/shop/doors/goods_changed.hpp"
#include "pages/calls/paged_read.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "services/ov_client.hpp"

using HeroList = API_unit_getHeroList::result;
using Setting = API_unit_getListSetting::result;
using UnitPage = API_unit_getList::result;

namespace {

/// All calls of one opening. They begin with the change of screens, long before the page is there.
struct Load {
    Handle<AppWWWManager> server = AppWWWManager::Instance(); ///< gone once the game has started anew
    Ref<Setting> setting;
    List<API_common::charaInfo> units;
    Ref<HeroList> heroList;
    std::exception_ptr failure;
    bool isOver = false;
};
Ref<Load> last;

} // namespace

static Routine fetch(Ref<Load> load) {
    try {
        const APIParameters heroes{{"item_gp", API_unit_getList::Units}, {"limit", 0}};
        load->server->CallPreloadAPI<HeroList>(heroes);
        load->setting = co_await load->server->PreloadCacheOrWWWCallEnumrator<Setting>(
            {{"PostTime", engine::utcDate().text("yyyy/MM/dd HH:mm:ss")}});
        load->units =
            co_await readPages(load->setting, &UnitPage::aryCharaInfo, {{"item_gp", API_unit_getList::Units}});
        if (load->setting) load->heroList = co_await load->server->PreloadCacheOrWWWCallEnumrator<HeroList>(heroes);
    } catch (...) {
        load->failure = std::current_exception(); // the page's to deal with
    }
    load->isOver = true;
}

static void begin() {
    orvanta_analytics::OVClient::GetInstance().PageViewEvent("unit-list", "1");
    last = std::make_shared<Load>();
    last->server->run(fetch(last));
}

void prefetchFormation() {
    // What came for a page that never opened is no longer true.
    if (!last || !last->server || last->isOver) begin();
}

Routine refreshFormation(Handle<TQUIContentBase> page) {
    const auto load = std::make_shared<Load>();
    const APIParameters units{{"item_gp", API_unit_getList::Units}},
        heroes{{"item_gp", API_unit_getList::Units}, {"limit", 0}};
    load->setting = co_await readSetting<Setting>({}, IfItFails::Throw);
    load->units = co_await readPages(load->setting, &UnitPage::aryCharaInfo, units, IfItFails::Throw);
    const auto heroList = co_await paged_read::callAll(HeroList::fields(), {heroes}, IfItFails::Throw);
    load->heroList = std::static_pointer_cast<HeroList>(heroList.front());
    load->isOver = true;
    if (page->IsTouchEnable()) last = load;
}

Task<Ref<FormationInfo>> loadFormation(Handle<TQUIContentManager> pages) {
    if (!last || !last->server) begin();
    const auto load = last;
    co_await until([&] { return load->isOver; });
    if (last == load) last = nullptr;
    if (load->failure) std::rethrow_exception(load->failure);
    if (!load->heroList) co_return nullptr;

    const auto info = std::make_shared<FormationInfo>(load->heroList, load->units);
    info->Goods = pages->Stack().get<GoodsChanged>();
    pages->Stack().set(info);
    pages->Stack().set(load->setting); // a unit's page pays with its crystals
    co_return info;
}
