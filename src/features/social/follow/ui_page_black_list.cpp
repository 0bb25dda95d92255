/*
 * Loads the players who are blocked, lists them, and lets the user lift a block from a cell's
 * button. After each answered attempt the list is asked for anew, and `_blocked` is rebuilt from
 * it. Both the first load and an unblocking end in `showList`, which sends the player to his own
 * page once nobody is left.
 */
#include "core/records/blacklist.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/calls/refreshed.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "ui/as_written.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/lists/ui_list_view.hpp"
#include "ui/navigation/bars.hpp"
#include "ui/screens.hpp"
#include "views/users/ui_object_mirvek_cell.hpp"

/// Whom the player has blocked. He can let each of them back.
class UIPageBlackList : public UIPageAppBase {
public:
    static void describe(Describe<UIPageBlackList> d) { d.field("_list", &UIPageBlackList::_list); }

private:
    using Blocked = API_blacklist_getList::result;

    Routine UIInit() override {
        // Without an answer nothing is shown, and the list stays as it was set up.
        if (const auto answer = co_await loadResult<Blocked>()) co_await show(*answer);
    }

    void GNaviSetting() override { showBarsBackHome(Bars::GENERAL); }

    void UIButtonClicked(UIButton& button) override {
        if (button.name() == "btReleaseBlock") run(unblock(itemOf<MirvekUserInfo>(button)));
        UIObjectMirvekCell::OpenBoardOrDeck(*ContentRoot, button);
    }

    // No coroutine itself: it has copied what it needs from `answer` before the returned routine
    // is awaited, so the reference needn't last longer.
    Routine show(const Blocked& answer) {
        _blocked = {};
        for (auto& user : answer.UserList) _blocked.add(MirvekInfoMapper::ToMirvekInfo(*user, true));
        return showList();
    }

    Routine showList() {
        _list->Update(_blocked);
        // Started on its own, so the notice's wait for the player doesn't hold up the list.
        if (_blocked.empty()) run(leave());
        co_await _list->Shown();
    }

    Routine leave() {
        // The screen changes only after the notice is done.
        co_await notice(this, WORD_LIST::BLACK_LIST_NO_MEMBER_TITLE, WORD_LIST::BLACK_LIST_NO_MEMBER_MESSAGE);
        TQUISystemManager::setScreenChange(SCREEN_LIST::MYPAGE);
    }

    Routine unblock(Ref<MirvekUserInfo> user) {
        const auto answer =
            co_await loadResult<API_blacklist_setList::result>({{"target_uid", user->UserID}, {"del_flg", 1}});
        if (!answer) co_return;
        const bool isFree = answer->SuccessFlg == 1;
        if (isFree)
            co_await notice(this, WORD_LIST::BLACK_LIST_CANCELLATION_TITLE,
                            formatText(WORD_LIST::BLACK_LIST_CANCELLATION_MESSAGE, asWritten(user->UserName)));
        else
            co_await notice(this, WORD_LIST::NETWORK_ERROR_TITLE, WORD_LIST::BLACK_LIST_CANCELLATION_FAILURE);
        // Asked for after a refusal too, since the list on show may be out of date.
        if (const auto now = co_await refreshed<Blocked>()) co_return co_await show(*now);
        // With no fresh list, the freed one is taken out by hand. This compares references, so it
        // must be the very object that `_blocked` holds.
        if (isFree) std::erase(_blocked.items(), user);
        co_await showList();
    }

    Handle<UIListView> _list;
    List<MirvekUserInfo> _blocked;
};

COMPONENT(UIPageBlackList)
