/*
 * Fills a read-only list row from a board record: author, text, number of likes and two marks. It
 * handles no clicks and watches no properties, so a change in the record appears only when the row
 * is shown again.
 */
#include "core/records/common.hpp"
#include "engine/ui/label.hpp"
#include "ui/fit_text.hpp"
#include "ui/lists/list_cell.hpp"

/// A whole message as the server sent it, for a list that only shows. No board uses it: theirs follow a `MessageInfo`.
class UIObjectBbsCell : public ListCell<API_common::BbsInfo> {
public:
    static void describe(Describe<UIObjectBbsCell> d) {
        using T = UIObjectBbsCell;
        d.field("_labelUserName", &T::_labelUserName)
            .field("_labelComment", &T::_labelComment)
            .field("_labelGoodCount", &T::_labelGoodCount)
            .field("_spBest", &T::_spBest)
            .field("_spGoodUnSelected", &T::_spGoodUnSelected)
            .field("_spGoodSelected", &T::_spGoodSelected);
    }

private:
    void Show(API_common::BbsInfo& message) override {
        _labelUserName->setText(message.USER_NAME);
        // The body can be of any length, so it goes through `fitText` instead of being set
        // directly as the name is.
        fitText(*_labelComment, message.BODY, 21);
        _labelGoodCount->setText(std::to_string(message.GOOD_COUNT));
        // The two like sprites are switched by opposite tests, so exactly one is active, and a
        // flag other than 1 counts as not liked. Both are set each time, because a reused cell may
        // still carry the state of another message.
        _spGoodSelected->setActive(message.USER_GOOD_FLG == 1);
        _spGoodUnSelected->setActive(message.USER_GOOD_FLG != 1);
        _spBest->setActive(message.BEST_FLG == 1);
    }

    Handle<UILabel> _labelUserName, _labelComment, _labelGoodCount;
    Handle<Object> _spGoodUnSelected, _spGoodSelected, _spBest;
};

COMPONENT(UIObjectBbsCell)
