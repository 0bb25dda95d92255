#include "features/social/board/ui_page_message_dialog_message_view_base.hpp"
#include "app/app_sound.hpp"
#include "core/records/bbs.hpp"
#include "engine/ui/button.hpp"
#include "features/social/board/tab_cursor.hpp"
#include "features/social/board/ui_page_message_dialog_show_detail.hpp"
#include "features/social/doors/ui_page_message_dialog_write.hpp"
#include "pages/calls/load_result.hpp"
#include "services/community_bridge.hpp"
#include "ui/button_sounds.hpp"
#include "ui/dialogs/dialog.hpp"

using Board = UIPageMessageDialog_MessageView_Base;

void Board::describe(Describe<Board> d) {
    d.field("_list", &Board::_list).field("_selectCorsor", &Board::_selectCorsor);
}

bool Board::ShowTab(const std::string& button, LoadInfo loadInfo) {
    if (button == _tab) return false;
    if (!_tab.empty()) AppSound::PlaySE(AppSound::SEID::SELECT);
    _tab = button;
    _loadInfo = std::move(loadInfo);
    moveCursor(*_selectCorsor, *object()->find(button));
    _loading.anew()->run(Reload(Place::Top));
    return true;
}

Routine Board::Reload(Place place) {
    const auto answer =
        co_await loadResult<API_bbs_getMessageList::result>({{"bbs_type", int(_loadInfo.target.TargetCodeDiv)},
                                                             {"target_cd", _loadInfo.target.TargetCode},
                                                             {"request_div", int(_loadInfo.request)},
                                                             {"order_div", int(_loadInfo.order)}});
    if (!answer) co_return;
    const auto messages = MessageInfoMapper::ToMessageInfo(answer->BbsList);
    _list->SetCell(_loadInfo.cell);
    place == Place::Top ? _list->Show(messages) : _list->Update(messages);
}

void Board::UIButtonClicked(UIButton& button) {
    const std::string& name = button.name();
    playButtonSound(button, {.main = {"CellButton"}, .selecting = {"FavoriteButton"}}); // they have no button's look
    if (name == "CloseButton") Close();
    if (name == "ReloadButton") _loading.anew()->run(Reload(Place::Top));
    if (name == "LobiButton") CommunityBridge::officialCommunityHandler();
    if (name == "WriteButton") run(write());
    if (name == "CellButton") run(showDetail(itemOf<MessageInfo>(button)));
    if (name == "FavoriteButton")
        run([](Ref<MessageInfo> message) -> Routine {
            co_await message->SwitchFovorite();
        }(itemOf<MessageInfo>(button)));
}

Routine Board::showDetail(Ref<MessageInfo> message) {
    auto detail = std::make_shared<UIPageMessageDialog_ShowDetail::Sender>();
    detail->MessageInfo = message;
    co_await dialog(this, UIPageMessageDialog_ShowDetail::RES_ID_DIALOG, detail);
    if (detail->IsListStale) _loading.anew()->run(Reload(Place::Kept));
}

Routine Board::write() {
    auto written = std::make_shared<UIPageMessageDialog_Write_Sender>();
    written->MessageTargetInfo = _loadInfo.target;
    co_await dialog(this, written->RES_ID_DIALOG, written);
    if (written->IsPosted) _loading.anew()->run(Reload(Place::Top));
}
