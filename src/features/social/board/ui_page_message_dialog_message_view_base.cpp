#include "features/social/board/ui_page_message_dialog_message_view_base.hpp"
#include "app/app_sound.hpp"
#include "core/records/bbs.hpp"
#include "engine/ui/button.hpp"
#include "features/social/board/tab_cursor.hpp"
#include "features/social/board/ui_page_message_dialog_show_detail.hpp"
#include "features/social/doors/ui_page_message_dialog_write.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/calls/refreshed.hpp"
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

Routine Board::Reload(Place place, Deed deed) {
    using Messages = API_bbs_getMessageList::result;
    const APIParameters fields{{"bbs_type", int(_loadInfo.target.TargetCodeDiv)},
                               {"target_cd", _loadInfo.target.TargetCode},
                               {"request_div", int(_loadInfo.request)},
                               {"order_div", int(_loadInfo.order)}};
    const auto answer = deed ? co_await refreshed<Messages>(fields) : co_await loadResult<Messages>(fields);
    if (answer)
        _messages = MessageInfoMapper::ToMessageInfo(answer->BbsList);
    else if (deed)
        deed(_messages.items());
    else
        co_return;
    _list->SetCell(_loadInfo.cell);
    place == Place::Top ? _list->Show(_messages) : _list->Update(_messages);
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
    if (!detail->IsDeleted && !detail->IsAuthorBlocked) co_return;
    _loading.anew()->run(Reload(Place::Kept, [=](auto& messages) {
        std::erase_if(messages, [&](auto& other) {
            return other == message || (detail->IsAuthorBlocked && other->owner == message->owner);
        });
    }));
}

Routine Board::write() {
    auto written = std::make_shared<UIPageMessageDialog_Write_Sender>();
    written->MessageTargetInfo = _loadInfo.target;
    co_await dialog(this, written->RES_ID_DIALOG, written);
    if (!written->Posted) co_return;
    _loading.anew()->run(Reload(Place::Top, [=, this](auto& messages) {
        const auto& target = _loadInfo.target;
        const bool isOnThisBoard = _loadInfo.request == RequestDiv::FromTargetAndToTarget &&
                                   int(target.TargetCodeDiv) == written->Posted->BBS_TYPE &&
                                   target.TargetCode == written->Posted->TARGET_CODE;
        if (!isOnThisBoard && _loadInfo.request != RequestDiv::FromTarget) return;
        List<API_common::BbsInfo> posted;
        posted.add(written->Posted);
        messages.insert(messages.begin(), MessageInfoMapper::ToMessageInfo(posted)[0]);
    }));
}
