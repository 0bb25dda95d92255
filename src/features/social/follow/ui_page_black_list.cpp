#include "core/records/blacklist.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "pages/calls/load_result.hpp"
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
    Routine UIInit() override { return Reload(); }

    void GNaviSetting() override { showBarsBackHome(Bars::GENERAL); }

    void UIButtonClicked(UIButton& button) override {
        if (button.name() == "btReleaseBlock") run(unblock(itemOf<MirvekUserInfo>(button)));
        UIObjectMirvekCell::OpenBoardOrDeck(*ContentRoot, button);
    }

    Routine Reload() {
        const auto answer = co_await loadResult<API_blacklist_getList::result>();
        if (!answer) co_return;
        List<MirvekUserInfo> blocked;
        for (auto& user : answer->UserList) blocked.add(MirvekInfoMapper::ToMirvekInfo(*user, true));
        _list->Update(blocked);
        if (blocked.empty()) run(leave());
        co_await _list->Shown();
    }

    Routine leave() {
        co_await notice(this, WORD_LIST::BLACK_LIST_NO_MEMBER_TITLE, WORD_LIST::BLACK_LIST_NO_MEMBER_MESSAGE);
        TQUISystemManager::setScreenChange(SCREEN_LIST::MYPAGE);
    }

    Routine unblock(Ref<MirvekUserInfo> user) {
        const auto answer =
            co_await loadResult<API_blacklist_setList::result>({{"target_uid", user->UserID}, {"del_flg", 1}});
        if (!answer) co_return;
        if (answer->SuccessFlg == 1)
            co_await notice(this, WORD_LIST::BLACK_LIST_CANCELLATION_TITLE,
                            formatText(WORD_LIST::BLACK_LIST_CANCELLATION_MESSAGE, asWritten(user->UserName)));
        else
            co_await notice(this, WORD_LIST::NETWORK_ERROR_TITLE, WORD_LIST::BLACK_LIST_CANCELLATION_FAILURE);
        co_await Reload();
    }

    Handle<UIListView> _list;
};

COMPONENT(UIPageBlackList)
