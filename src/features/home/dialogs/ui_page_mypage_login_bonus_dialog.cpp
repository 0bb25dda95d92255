/*
 * Shows the days of a login campaign, a cell for each. UIInit takes the campaign from the sender,
 * writes its texts and picture, and hands each day to the cell at that day's place. The cell keeps
 * the day's unit, if there is one. A click looks for the cell above the pressed button and opens
 * the detail of its unit.
 */
#include "app/app_sound.hpp"
#include "core/records/readings.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/sprite.hpp"
#include "features/home/home_senders.hpp"
#include "resources/tweens/tweener.hpp"
#include "ui/picture.hpp"
#include "ui/ui_animator_page_app_base.hpp"
#include "views/goods/unit_frame.hpp"
#include "views/units/detail/ui_page_common_servant_detail.hpp"

/// One day of a campaign: what it gives, stamped once that has been given.
class UIObject_MyPageLoginBonusCell : public TQCustomBehaviour {
public:
    static void describe(Describe<UIObject_MyPageLoginBonusCell> d) {
        using Cell = UIObject_MyPageLoginBonusCell;
        d.field("itemSprite", &Cell::itemSprite)
            .field("unitframeSprite", &Cell::unitframeSprite)
            .field("detailsSprite", &Cell::detailsSprite)
            .field("getSprite", &Cell::getSprite)
            .field("selectSprite", &Cell::selectSprite)
            .field("countLabel", &Cell::countLabel);
    }

    // The day must have an itemInfo; UIInit checks that before it calls.
    void SetUp(const API_user_mainPage::loginCampItemInfo& day) {
        const auto& item = *day.itemInfo;
        _unit = item.charaInfo;
        object()->setActive(true);
        showPicture(*itemSprite, itemIconResID(item.FILE_PATH));
        // Goods that aren't a unit hand over 0 for both values.
        showUnitFrame(*unitframeSprite, _unit ? _unit->ITEM_DIV_CODE : 0, _unit ? _unit->RARE_RANK : 0);
        detailsSprite->setActive(bool(_unit));
        countLabel->setText("×" + std::to_string(item.AMOUNT));
        // A single unit needs no number: with a unit, an AMOUNT of 1 hides the label and 3 shows
        // ×3. Other goods show their number even when it is ×1.
        countLabel->object()->setActive(!_unit || item.AMOUNT > 1);
        getSprite->setActive(day.GET_FLG > 0);
        selectSprite->setActive(day.CURRENT_FLG > 0);
        // The stamp is played only for the current day while it hasn't been given: CURRENT_FLG 1
        // with GET_FLG 0 plays it, CURRENT_FLG 1 with GET_FLG 1 just shows both marks.
        if (day.CURRENT_FLG > 0 && day.GET_FLG <= 0) selectSprite->get<Tweener>()->Play("Stamp");
    }

    /// None on a day that gives something else.
    const Ref<API_common::charaInfo>& Unit() const { return _unit; }

private:
    Handle<UISprite> itemSprite, unitframeSprite;
    Handle<Object> detailsSprite, getSprite, selectSprite;
    Handle<UILabel> countLabel;
    // Empty until SetUp has run, so a cell that got no day doesn't answer a click either.
    Ref<API_common::charaInfo> _unit;
};
COMPONENT(UIObject_MyPageLoginBonusCell)

/// The days of one login campaign. What they give comes as a present: this only tells.
class UIPageMypage_LoginBonusDialog : public UIAnimatorPageAppBase {
public:
    using Sender = UIPageMypage_LoginBonusDialog_Sender;

    static void describe(Describe<UIPageMypage_LoginBonusDialog> d) {
        using Dialog = UIPageMypage_LoginBonusDialog;
        d.field("titleLabel", &Dialog::titleLabel)
            .field("messageLabel", &Dialog::messageLabel)
            .field("timeLabel", &Dialog::timeLabel)
            .field("charaSprite", &Dialog::charaSprite)
            .field("cellList", &Dialog::cellList);
    }

protected:
    bool leadsOn() const override { return true; }
    Routine UIInit() override {
        const auto campaign = NeedSenderObject<Sender>()->Info;
        titleLabel->setText(campaign->CAMP_NAME);
        messageLabel->setText(withLineBreaks(campaign->TEXT_MESSAGE_1));
        timeLabel->setText(campaign->END_DATE);
        // The record holds only the end of the resource's name: "abc" becomes "RES_ID_abc".
        showPicture(*charaSprite, "RES_ID_" + campaign->CHARA_IMG);
        // Days count from 1 and cells from 0, so LOGIN_CNT 1 goes to cellList[0]. With seven
        // cells, the days 0 and 8 are skipped, as is a day without an item. The order of itemList
        // doesn't matter, as the place comes from LOGIN_CNT alone.
        for (auto& day : campaign->itemList)
            if (day->itemInfo && day->LOGIN_CNT >= 1 && day->LOGIN_CNT <= int(cellList.size()))
                cellList[day->LOGIN_CNT - 1]->SetUp(*day);
        co_await nextFrame();
    }

    void UIButtonClicked(UIButton& button) override {
        if (button.name() == "btOK") return Close();
        // Buttons outside the cells find none, and a day without a unit has no detail to open;
        // both end here without a sound.
        if (auto* cell = button.object()->above<UIObject_MyPageLoginBonusCell>(); cell && cell->Unit()) {
            AppSound::PlaySE(AppSound::SEID::SELECT);
            UIPageCommon_ServantDetail::openServantDetail_charaInfo(*ContentRoot, cell->Unit(), {});
        }
    }

private:
    Handle<UILabel> titleLabel, messageLabel, timeLabel;
    Handle<UISprite> charaSprite;
    std::vector<Handle<UIObject_MyPageLoginBonusCell>> cellList; ///< the first day first
};
COMPONENT(UIPageMypage_LoginBonusDialog)
