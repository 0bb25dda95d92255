#pragma once
#include "engine/io/clock.hpp"
#include "pages/calls/app_www_manager.hpp"

// Long lists come in pages: one call tells how many items there are and how many a page holds, and then all pages are
// asked for at once. What fails is asked for again after a pause, and only that; the third failure in a row asks the
// player, or the fourth is thrown.

enum class IfItFails {
    Ask,
    Throw, ///< `CallAPIException`: for a page that has its data already, as in `refreshed.hpp`
};

namespace paged_read {

/// The results of these calls, each at its call's place. None for a call that met the maintenance.
Task<std::vector<std::shared_ptr<void>>> callAll(const records::Record& result, std::vector<APIParameters> calls,
                                                 IfItFails);
/// `fields` once for each page, with its "offset" and "limit". With `getNum` 0 one page holds all.
std::vector<APIParameters> pagesOf(int total, int getNum, const APIParameters& fields);

} // namespace paged_read

/// The call that tells how a list is paged: R has `total` and `getNum`. None during maintenance.
template <class R> Task<Ref<R>> readSetting(APIParameters fields = {}, IfItFails ifItFails = IfItFails::Ask) {
    fields["PostTime"] = engine::utcDate().text("yyyy/MM/dd HH:mm:ss");
    co_return std::static_pointer_cast<R>((co_await paged_read::callAll(R::fields(), {fields}, ifItFails)).front());
}

/// All items of the list that this setting tells of, in their order. `fields` go with each page.
///
///     auto setting = co_await readSetting<API_chara_getSkinListSetting::result>();
///     auto units = co_await readPages(setting, &API_chara_getSkinList::result::aryCharaInfo);
template <class Setting, class Page, class Item>
Task<List<Item>> readPages(Ref<Setting> setting, List<Item> Page::* items, APIParameters fields = {},
                           IfItFails ifItFails = IfItFails::Ask) {
    List<Item> joined;
    if (!setting) co_return joined;
    const auto calls = paged_read::pagesOf(setting->total, setting->getNum, fields);
    for (auto& page : co_await paged_read::callAll(Page::fields(), calls, ifItFails))
        if (page)
            for (auto& item : static_cast<Page*>(page.get())->*items) joined.add(item);
    co_return joined;
}
