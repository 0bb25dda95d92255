#include "core/records/unit.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "features/formation/mastery/mastery_items.hpp"
#include "features/formation/mastery/promotion.hpp"
#include "pages/calls/load_result.hpp"
#include "ui/dialogs/dialog.hpp"
#include "ui/lists/ui_list_view.hpp"
#include "ui/picture.hpp"
#include "ui/ui_animator_page_app_base.hpp"

using Good = API_common::itemInfo;

/// One mastery, and how the hero stands to it.
struct MasteryRewardInfo {
    Ref<API_common::heroLevelUpInfo> level;
    bool IsReceived = false, IsNext = false;
};

class UIObject_MasteryRewardCell : public ListCell<MasteryRewardInfo> {
public:
    static void describe(Describe<UIObject_MasteryRewardCell> d) {
        using T = UIObject_MasteryRewardCell;
        d.field("_nextLvMark", &T::_nextLvMark)
            .field("_receivedMark", &T::_receivedMark)
            .field("_promotedConditionsLabel", &T::_promotedConditionsLabel)
            .field("_rewardLabel", &T::_rewardLabel)
            .field("_requireItemLabel", &T::_requireItemLabel)
            .field("_firstReward", &T::_firstReward)
            .field("_masteryLvSprite", &T::_masteryLvSprite)
            .field("_backgroundSprite", &T::_backgroundSprite);
    }

private:
    /// Those that bring the hero a new frame have its metal.
    static const char* groundOf(int level) {
        constexpr int EliteFrame = 6, MysticFrame = 9;
        return level == MysticFrame  ? "RES_ID_COMMONUI_BG_46"
               : level == EliteFrame ? "RES_ID_COMMONUI_BG_45"
                                     : "RES_ID_COMMONUI_BG_26";
    }

    static std::string requirementText(const Good& item) {
        return item.UNIT_NAME.empty() ? item.ITEM_NAME
                                      : formatText("{0} {1}{2}", item.ITEM_NAME, item.AMOUNT, item.UNIT_NAME);
    }

    static std::string lines(const List<Good>& items, std::string (*textOf)(const Good&)) {
        std::string text;
        for (auto& item : items) text += (text.empty() ? "" : "\n") + textOf(*item);
        return items.empty() ? WORD_LIST::NOTHING : text;
    }

    void Show(MasteryRewardInfo& row) override {
        const auto& level = *row.level;
        _nextLvMark->setActive(row.IsNext);
        _receivedMark->setActive(row.IsReceived);
        _promotedConditionsLabel->setText(level.DETAIL_TEXT);
        _rewardLabel->setText(lines(level.REWARD_LIST, rewardText));
        _requireItemLabel->setText(lines(level.REQUIRE_ITEM_LIST, requirementText));
        _firstReward->Setup(level.REWARD_LIST.empty() ? nullptr : level.REWARD_LIST[0].get());
        showPicture(*_masteryLvSprite, masteryResID(level.LEVEL));
        showPicture(*_backgroundSprite, groundOf(level.LEVEL));
    }

    Handle<Object> _nextLvMark, _receivedMark;
    Handle<UILabel> _promotedConditionsLabel, _rewardLabel, _requireItemLabel;
    Handle<UISprite> _masteryLvSprite, _backgroundSprite;
    Handle<UIObjectFormation_HeroMasteryItem> _firstReward;
};

/// All masteries of a hero, from the one that he has.
class UIPageFormation_MasteryRewardListDialog : public UIAnimatorPageAppBase {
public:
    static constexpr const char* RES_ID_DIALOG = "RES_ID_UIPAGEFORMATION_MASTERYREWARDLISTDIALOG";

    struct Sender : SenderBase {
        int _heroItemCode = 0;
    };

    static void describe(Describe<UIPageFormation_MasteryRewardListDialog> d) {
        d.field("_list", &UIPageFormation_MasteryRewardListDialog::_list);
    }

private:
    Routine UIInit() override {
        const auto answer = co_await loadResult<API_unit_getHeroLevelUpList::result>(
            {{"hero_item_code", NeedSenderObject<Sender>()->_heroItemCode}});
        if (!answer) co_return;
        List<MasteryRewardInfo> rows;
        int present = 0;
        for (auto& level : answer->heroLevelUpList) {
            if (level->LEVEL == answer->heroLevel) present = int(rows.size());
            rows.add() = {level, level->LEVEL <= answer->heroLevel, level->LEVEL == answer->heroLevel + 1};
        }
        _list->Show(rows);
        co_await _list->Shown();
        _list->ScrollTo(present);
    }

    void UIButtonClicked(UIButton& button) override {
        if (button.name() == "btClose") Close();
    }

    Handle<UIListView> _list;
};

COMPONENT(UIObject_MasteryRewardCell)
COMPONENT(UIPageFormation_MasteryRewardListDialog)

Routine showMasteryRewards(Handle<TQUIContentBase> page, int heroItemCode) {
    auto sender = std::make_shared<UIPageFormation_MasteryRewardListDialog::Sender>();
    sender->_heroItemCode = heroItemCode;
    co_await dialog(page, UIPageFormation_MasteryRewardListDialog::RES_ID_DIALOG, sender);
}
