#pragma once
#include "features/maker/dialogs/ui_page_stage_maker_play_dialog.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/calls/refreshed.hpp"
#include "pages/seen_mark.hpp"
#include "ui/lists/ui_list_view.hpp"
#include "views/users/follow.hpp"

/// A list of stages or dojos below a rail of tabs, with which a search form may take turns.
class UIPageStageMaker_ListBase : public UIPageStageMaker_Base {
public:
    static void describe(Describe<UIPageStageMaker_ListBase>);

protected:
    /// Fetches the list that is shown anew, and stays where the player has scrolled to.
    virtual Routine reload() = 0;

    /// A list from the server.
    template <class R> Task<Ref<R>> fetch(APIParameters fields, bool isReload) {
        _relations.HasNew(*ContentRoot);
        co_return isReload ? co_await refreshed<R>(fields) : co_await loadResult<R>(fields);
    }

    /// Moves the cursor to a button, if that is a tab.
    void markTab(const UIButton&);
    void markFirstTab();
    void showSearchForm();
    /// A list that the server refuses is told of, once the page is there.
    bool isRefused(int errorCode);
    /// Nothing that a search has found is told instead, and the form stays.
    Routine showList(ScrollItems, bool isSearch, bool isReload);
    void openDetail(Ref<UIPageStageMaker_PlayDialog::Sender>);
    /// Of several loads only the last one counts.
    void load(Routine loading) { _loading.anew()->run(std::move(loading)); }

    bool OnStateIdle_OtherPageOpenCheck() override;

    Handle<UIListView> _scrollVeiw;

private:
    Handle<Object> _tabs, _selectCursor, _searchRoot;
    Scope _loading{this};
    SeenMark<RelationChanged> _relations;
};
