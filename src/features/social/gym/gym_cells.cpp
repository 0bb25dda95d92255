#include "features/social/gym/gym_cells.hpp"
#include "core/word_list.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/sprite.hpp"
#include "ui/lists/list_cell.hpp"
#include "ui/picture.hpp"

class UIObject_GymWarCell : public ListCell<GymWarStep> {
public:
    static void describe(Describe<UIObject_GymWarCell> d) {
        using T = UIObject_GymWarCell;
        d.field("_icon", &T::_icon)
            .field("_titleLabel", &T::_titleLabel)
            .field("_itemLabel", &T::_itemLabel)
            .field("_reachedMark", &T::_reachedMark)
            .field("_nextLink", &T::_nextLink);
    }

private:
    void Show(GymWarStep& step) override {
        const auto& reward = *step.reward;
        const auto item = reward.itemInfo ? *reward.itemInfo : API_common::itemInfo{};
        showPicture(*_icon, itemIconResID(item.FILE_PATH));
        _titleLabel->setText(formatText(WORD_LIST::GYM_UI_AWARD_CELL_TITLE, reward.requireWarPoint));
        _itemLabel->setText(formatText(WORD_LIST::GYM_UI_AWARD_ITEM_FORMAT, item.ITEM_NAME, reward.amount));
        _reachedMark->setActive(reward.clearFlg > 0);
        _nextLink->setActive(!step.isLast);
    }

    Handle<UISprite> _icon;
    Handle<UILabel> _titleLabel, _itemLabel;
    Handle<Object> _reachedMark, _nextLink;
};

class UIObject_ActivityLogCell : public ListCell<API_gym_getDetail::memberLog> {
public:
    static void describe(Describe<UIObject_ActivityLogCell> d) { d.field("_label", &UIObject_ActivityLogCell::_label); }

private:
    void Show(API_gym_getDetail::memberLog& line) override { _label->setText(line.body); }
    Handle<UILabel> _label;
};

COMPONENT(UIObject_GymWarCell)
COMPONENT(UIObject_ActivityLogCell)
