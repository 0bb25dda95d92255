#pragma once
#include "engine/io/clock.hpp"
#include "pages/calls/app_www_manager.hpp"
#include "pages/calls/iobservable_extensions.hpp"

// Long lists come in pages: one call tells how many items there are and how many a page holds, and then all pages are
// asked for at once.

namespace paged_read {

/// Tries each call three times by itself, a second apart; then the player is asked.
template <class R> Task<std::vector<Ref<R>>> callAll(std::vector<APIParameters> calls) {
    std::vector<Observable<Ref<R>>> running;
    for (auto& fields : calls)
        running.push_back(AppWWWManager::Instance()->callWebAPIAsObservable<R>(fields).retry(2, 1));
    AppWWWManager::Loading loading;
    co_return *co_await IObservableExtensions::DoOnErrorRetryDialog<CallAPIException>(
        engine::all(running), "通信エラーが発生しました。リトライしますか？");
}

} // namespace paged_read

/// The call that tells how a list is paged: R has `total` and `getNum`. None during maintenance.
template <class R> Task<Ref<R>> readSetting(APIParameters fields = {}) {
    fields["PostTime"] = engine::utcDate().text("yyyy/MM/dd HH:mm:ss");
    co_return (co_await paged_read::callAll<R>({fields})).front();
}

/// All items of the list that this setting tells of, in their order. `fields` go with each page.
///
///     auto setting = co_await readSetting<API_chara_getSkinListSetting::result>();
///     auto units = co_await readPages(setting, &API_chara_getSkinList::result::aryCharaInfo);
template <class Setting, class Page, class Item>
Task<List<Item>> readPages(Ref<Setting> setting, List<Item> Page::* items, APIParameters fields = {}) {
    List<Item> joined;
    if (!setting || setting->total < 1) co_return joined;
    const int pageSize = setting->getNum > 0 ? setting->getNum : setting->total;
    std::vector<APIParameters> calls;
    for (int offset = 1; offset <= setting->total; offset += pageSize) {
        auto& call = calls.emplace_back();
        for (auto& [name, text] : fields) call[name] = text;
        call["offset"] = std::to_string(offset);
        call["limit"] = std::to_string(pageSize);
    }
    for (auto& page : co_await paged_read::callAll<Page>(calls))
        if (page)
            for (auto& item : (*page).*items) joined.add(item);
    co_return joined;
}
