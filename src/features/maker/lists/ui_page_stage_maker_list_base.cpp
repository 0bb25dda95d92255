/*
 * Holds what the list pages share: the cursor on the tabs, the turns of search form and list, the
 * notice of a refusal, and the reload after a change elsewhere. A derived page calls fetch and
 * then gives its entries to showList. Loads run in the _loading scope, so a new load or the search
 * form ends the one before.
 */
#include "features/maker/lists/ui_page_stage_maker_list_base.hpp"
#include "core/word_list.hpp"
#include "engine/play/tween.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "features/maker/stage_actions.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/widgets/chosen_tab.hpp"

using Page = UIPageStageMaker_ListBase;

void Page::describe(Describe<Page> d) {
    d.field("_scrollVeiw", &Page::_scrollVeiw)
        .field("_searchRoot", &Page::_searchRoot)
        .field("_tabs", &Page::_tabs)
        .field("_selectCursor", &Page::_selectCursor);
}

void Page::markTab(const UIButton& button) {
    // Pages pass each pressed button here, so one that is no direct child of _tabs must change
    // nothing.
    if (button.object()->parent() != _tabs.get()) return;
    for (auto* tab : _tabs->all<UIButton>()) markChosen(*tab, tab == &button);
    Tween::begin(_selectCursor.get(), "position.x", 0.15f, button.object()->position().x, engine::Ease::OutCubic);
}

void Page::markFirstTab() { markTab(*_tabs->below<UIButton>()); }

void Page::showSearchForm() {
    // Otherwise a late reply could reach showList and hide the form again.
    _loading.end();
    _searchRoot->setActive(true);
    _scrollVeiw->object()->setActive(false);
}

bool Page::isRefused(int errorCode) {
    if (errorCode) run([this, errorCode]() -> Routine { co_await hasNoError(this, errorCode); });
    return errorCode != 0;
}

Routine Page::showList(ScrollItems items, bool isSearch, bool isReload) {
    if (isSearch && items.size() == 0) {
        _searchRoot->setActive(true);
        _scrollVeiw->object()->setActive(false);
        if (!isReload) run(notice(this, WORD_LIST::CONFIRMATION_TITLE, WORD_LIST::STAGE_MAKER_NOTHING_STAGE));
        co_return;
    }
    // A page without a form may leave _searchRoot null. The branch above uses it unchecked, so
    // such a page must not pass isSearch.
    if (_searchRoot) _searchRoot->setActive(false);
    _scrollVeiw->object()->setActive(true);
    isReload ? _scrollVeiw->Update(std::move(items)) : _scrollVeiw->Show(std::move(items));
    co_await _scrollVeiw->Shown();
}

void Page::openDetail(Ref<UIPageStageMaker_PlayDialog::Sender> stage) {
    ContentRoot->PageOpen(UIPageStageMaker_PlayDialog::RES_ID, {.stack = true, .sender = std::move(stage)});
}

bool Page::OnStateIdle_OtherPageOpenCheck() {
    const auto isUpdate = ContentRoot->Stack().get<bool>(UIPageStageMaker_PlayDialog::IS_UPDATE);
    // The exchange clears the flag, so one change causes one reload. It stands before the test
    // below, where a new relation would otherwise skip it and leave the flag for a second reload.
    const bool hasChanged = isUpdate && std::exchange(*isUpdate, false);
    if (_relations.HasNew(*ContentRoot) || hasChanged) load(reload());
    return UIPageStageMaker_Base::OnStateIdle_OtherPageOpenCheck();
}
