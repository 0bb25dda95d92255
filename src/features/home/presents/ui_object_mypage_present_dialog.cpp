/*
 * Puts one present on one of two sheets: the supplies have their own, all other types share the
 * second. DialogInfo picks the sheet, writes the texts to the labels that belong to it, and gives
 * the goods to the strip, which both sheets use. It ends with ShowPremium, which draws on the
 * app's shared state instead of the present and can therefore be called again alone, as the
 * present page does when it is resumed.
 */
#include "features/home/presents/ui_object_mypage_present_dialog.hpp"
#include "app/app_gnavi_static_param.hpp"
#include "core/records/readings.hpp"
#include "core/util/sent_date.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/sprite.hpp"
#include "features/home/presents/present_strip.hpp"

using Dialog = UIObject_MypagePresentDialog;
COMPONENT(UIObject_MypagePresentDialog)

void Dialog::describe(Describe<Dialog> d) {
    d.field("_otherPresentRoot", &Dialog::_otherPresentRoot)
        .field("_loginPresentRoot", &Dialog::_loginPresentRoot)
        .field("_premiumOffer", &Dialog::_premiumOffer)
        .field("_spTitle", &Dialog::_spTitle)
        .field("_spTitleSupplied", &Dialog::_spTitleSupplied)
        .field("_labelTitle", &Dialog::_labelTitle)
        .field("_labelPresentDetail", &Dialog::_labelPresentDetail)
        .field("_labelGetTitle", &Dialog::_labelGetTitle)
        .field("_labelPresentCount", &Dialog::_labelPresentCount)
        .field("_labelTitleSupplied", &Dialog::_labelTitleSupplied)
        .field("_labelNPC", &Dialog::_labelNPC)
        .field("_labelPresentCount_login", &Dialog::_labelPresentCount_login)
        .field("_labelPremiumDate", &Dialog::_labelPremiumDate)
        .field("_gradeLabel", &Dialog::_gradeLabel)
        .field("_btnPremium", &Dialog::_btnPremium)
        .field("_strip", &Dialog::_strip);
}

// A plain supply and a type that isn't listed here both get the supply ribbon. The unlisted type
// still goes on the other sheet, since DialogInfo chooses that by itself.
static const char* ribbonOf(int type) {
    switch (type) {
    case Dialog::PRESENT_TYPE_APOLOGY: return "home-title-apology";
    case Dialog::PRESENT_TYPE_SUPPLIED_PREMIUM: return "home-title-premium";
    case Dialog::PRESENT_TYPE_TOURNAMENT: return "home-title-tournament";
    case Dialog::PRESENT_TYPE_SUB_TOURNAMENT: return "home-title-sub";
    default: return "home-title-supply";
    }
}

void Dialog::DialogInfo(const API_user_mainPage::presentInfo& present, const engine::Template& cell) {
    const int type = present.PRESENT_TYPE;
    // This one flag decides the sheet and each pair of labels below. A new kind of supply must be
    // added here, or its texts go to the sheet of the others.
    const bool supplies = type == PRESENT_TYPE_SUPPLIED || type == PRESENT_TYPE_SUPPLIED_PREMIUM;
    _loginPresentRoot->setActive(supplies);
    _otherPresentRoot->setActive(!supplies);

    (supplies ? _spTitleSupplied : _spTitle)->setSprite(ribbonOf(type));
    (supplies ? _labelTitleSupplied : _labelTitle)->setText(present.PRESENT_TITLE);
    (supplies ? _labelNPC : _labelPresentDetail)->setText(withLineBreaks(present.PRESENT_DETAIL));
    (supplies ? _labelPresentCount_login : _labelPresentCount)
        ->setText(std::to_string(present.PRESENT_ITEM_LIST.size()));
    // Written for both kinds of sheet: an apology is something supplied, all the rest counts as a
    // reward.
    _labelGetTitle->setText(type == PRESENT_TYPE_APOLOGY ? WORD_LIST::NAME_SUPPLIED_NUMBER
                                                         : WORD_LIST::NAME_REWARD_NUMBER);
    // The strip is told to use the dark look on the sheet of the others.
    _strip->Show(cell, present.PRESENT_ITEM_LIST, !supplies);
    ShowPremium();
}

// Kept apart from DialogInfo because the grade belongs to the player, not to a present: the page
// sets it once and it stays while the presents change.
void Dialog::GradeLabelText(const std::string& grade) { _gradeLabel->setText(grade); }

void Dialog::ShowPremium() {
    auto state = AppGNaviStaticParam::Instance();
    const auto end = sentDate(state->PremiumDate);
    const bool hasPass = state->SecondsUntil(state->PremiumDate) > 0; // the date stays when the pass has ended
    // The date is opened only when the pass still runs. sentDate can come back empty, so the check
    // has to stand before it.
    _labelPremiumDate->setText(hasPass ? end->text("yyyy/MM/dd\nHH:mmまで") : "");
    _premiumOffer->setActive(!hasPass);
    // Where purchases are off the offer is still shown to a player without a pass, but its button
    // can't be pressed.
    _btnPremium->setEnabled(!hasPass && state->EnablePurchase);
}
