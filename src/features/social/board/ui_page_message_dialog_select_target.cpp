#include "features/social/board/ui_page_message_dialog_select_target.hpp"
#include "app/app_sound.hpp"
#include "core/records/bbs.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "features/social/board/tab_cursor.hpp"
#include "pages/calls/load_result.hpp"

class UIObject_MessageTargetCell : public ListCell<MessageTargetCellInfo> {
public:
    static void describe(Describe<UIObject_MessageTargetCell> d) {
        using T = UIObject_MessageTargetCell;
        d.field("_unSelectedView", &T::_unSelectedView)
            .field("_selectedview", &T::_selectedview)
            .field("_unSelectedTargetNameLabel", &T::_unSelectedTargetNameLabel)
            .field("_selectedTargetNameLabel", &T::_selectedTargetNameLabel);
    }

private:
    void Show(MessageTargetCellInfo& row) override {
        for (auto& label : {_unSelectedTargetNameLabel, _selectedTargetNameLabel}) label->setText(row.BBSName());
        _selectedview->setActive(row.IsSelected);
        _unSelectedView->setActive(!row.IsSelected);
    }

    Handle<UILabel> _unSelectedTargetNameLabel, _selectedTargetNameLabel;
    Handle<Object> _unSelectedView, _selectedview;
};

using Choice = UIPageMessageDialog_SelectTarget;

COMPONENT(UIObject_MessageTargetCell)
COMPONENT(UIPageMessageDialog_SelectTarget)

void Choice::describe(Describe<Choice> d) {
    d.field("_titleLabel", &Choice::_titleLabel)
        .field("_list", &Choice::_list)
        .field("_tabSelectorTransform", &Choice::_tabSelectorTransform);
}

static List<MessageTargetCellInfo> rowsOf(const List<API_bbs_getAddressList::addressInfo>& addresses,
                                          const MessageTargetInfo& current) {
    List<MessageTargetCellInfo> rows;
    for (auto& address : addresses) {
        const auto kind = MessageTargetCodeDiv(address->BBS_TYPE);
        rows.add() = {{kind, address->TARGET_CODE, address->TARGET_NAME},
                      kind == current.TargetCodeDiv && address->TARGET_CODE == current.TargetCode};
    }
    return rows;
}

Routine Choice::UIInit() {
    _sender = NeedSenderObject<Sender>();
    _titleLabel->setText(_sender->IsBBS ? WORD_LIST::MESSAGE_UI_SELECT_BOARD : WORD_LIST::MESSAGE_UI_SELECT_SEND_USER);
    const auto answer = co_await loadResult<API_bbs_getAddressList::result>(
        {{"bbs_type", int(_sender->BaseTargetInfo.TargetCodeDiv)}, {"target_cd", _sender->BaseTargetInfo.TargetCode}});
    if (!answer) co_return;
    _rows = {{"SelectRecommendButton", rowsOf(answer->RecommendAddressList, _sender->Current)},
             {"SelectFollowButton", rowsOf(answer->FollowAddressList, _sender->Current)},
             {"SelectLatestButton", rowsOf(answer->RecentlyAddressList, _sender->Current)}};
    _list->Show(_rows["SelectRecommendButton"]);
    co_await _list->Shown();
}

void Choice::UIButtonClicked(UIButton& button) {
    if (_rows.contains(button.name())) {
        AppSound::PlaySE(AppSound::SEID::SELECT);
        moveCursor(*_tabSelectorTransform, *button.object());
        _list->Show(_rows[button.name()]);
    } else if (auto row = itemOf<MessageTargetCellInfo>(button)) {
        AppSound::PlaySE(AppSound::SEID::BUTTON_OK);
        _sender->Chosen = *row;
        Close();
    } else if (button.name() == "CloseButton") {
        Close();
    }
}
