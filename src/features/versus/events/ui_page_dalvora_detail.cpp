/*
 * Shows the terms of one event and leads from it to the choice of a hero, or to a notice or the
 * ticket shop when the event is locked. `_sender` holds the event on show, and `takeList`
 * exchanges it for a newer record when a fresh list comes, after a change of goods and before each
 * challenge. The same step compares the fresh records with the list that the opener passed on. A
 * difference sets `_isUpdateInfo`, which changes both the bars and the way back.
 */
#include "features/versus/events/ui_page_dalvora_detail.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "features/quest/doors/ui_page_character_select.hpp"
#include "features/shop/doors/ui_page_gem.hpp"
#include "features/shop/doors/ui_page_gem_premium.hpp"
#include "features/versus/entering.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/calls/refreshed.hpp"
#include "pages/question.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "services/ov_client.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/dialogs/ui_page_common_web_view_dialog.hpp"
#include "ui/navigation/bars.hpp"
#include "ui/picture.hpp"
#include "ui/screens.hpp"
#include "views/units/ui_common_object_character_thumbnail.hpp"
#include <algorithm>

COMPONENT(UIPageDalvoraDetail)

using Page = UIPageDalvoraDetail;

static constexpr engine::Color white{1, 1, 1, 1}, grey{0.5f, 0.5f, 0.5f, 1};

void Page::describe(Describe<Page> d) {
    d.field("_viewObject", &Page::_viewObject)
        .field("_periodRoot", &Page::_periodRoot)
        .field("_rewardViewRoot", &Page::_rewardViewRoot)
        .field("_ruleViewObject", &Page::_ruleViewObject)
        .field("_availableHeroListRootObject", &Page::_availableHeroListRootObject)
        .field("_allHeroAvailableMarkObject", &Page::_allHeroAvailableMarkObject)
        .field("_ticketViewObject", &Page::_ticketViewObject)
        .field("_challengeButtonLabel_hasTicket", &Page::_challengeButtonLabel_hasTicket)
        .field("_challengeButtonLabel_hasNotTicket", &Page::_challengeButtonLabel_hasNotTicket)
        .field("_backgroundTexture", &Page::_backgroundTexture)
        .field("_ticketSprite", &Page::_ticketSprite)
        .field("_fadePanel", &Page::_fadePanel)
        .field("_premiumMarkRoot", &Page::_premiumMarkRoot)
        .field("_titleLabel", &Page::_titleLabel)
        .field("_ratingLabel", &Page::_ratingLabel)
        .field("_dateLabel", &Page::_dateLabel)
        .field("_freeTextLabel", &Page::_freeTextLabel)
        .field("_dalvoraRuhruLabel", &Page::_dalvoraRuhruLabel)
        .field("_ticketNameLabel", &Page::_ticketNameLabel)
        .field("_ticketNumLabel", &Page::_ticketNumLabel)
        .field("_expLabel", &Page::_expLabel)
        .field("_bonusFreeTextLabel", &Page::_bonusFreeTextLabel)
        .field("_premiumButtonLabel", &Page::_premiumButtonLabel)
        .field("_challengeButton", &Page::_challengeButton)
        .field("_premiumButton", &Page::_premiumButton)
        .field("_availableHeroList", &Page::_availableHeroList);
}

// ---- coming and going

Routine Page::UIInit() {
    _sender = NeedSenderObject<Sender>();
    // Called for its effect alone: what has changed up to now counts as seen, so `ResumeUI` asks
    // for a new list only after a later change.
    _goods.HasNew(*ContentRoot);
    showEvent();
    co_await checkPremium(false);
}

Routine Page::ShowUI() { return fadeThroughBlack(_fadePanel, _viewObject, true); }
Routine Page::CloseUI() { return fadeThroughBlack(_fadePanel, _viewObject, false); }

Routine Page::ResumeUI() {
    // Without a change of goods the shown event stays as it is. The premium state is checked on
    // every return, whether or not the list was fetched.
    if (_goods.HasNew(*ContentRoot)) takeList(co_await refreshed<API_pvp_getDalvoraList::result>());
    co_await checkPremium(true);
    co_await UIPageAppBase::ResumeUI();
}

void Page::GNaviSetting() {
    // Once the list beneath is out of date, the way back must lead to the list's screen and not
    // just to the page below. `goBack` makes the same choice for the cancel button, so the two
    // have to be changed together.
    if (_isUpdateInfo)
        showBarsBackToScreen(Bars::HERO, SCREEN_LIST::DALVORA);
    else
        showBarsBackBelow(Bars::HERO);
}

void Page::goBack() {
    if (_isUpdateInfo)
        TQUISystemManager::setScreenChange(SCREEN_LIST::DALVORA, {.isForceSamePage = true});
    else
        Close();
}

// ---- what it shows

void Page::showEvent() {
    const DalvoraInfo& event = *_sender->DalvoraInfo;
    // An information text takes the place of the period. Only when both are empty is the whole
    // root hidden.
    const std::string period = event.InformationText.empty() ? event.PeriodText() : event.InformationText;
    showPicture(*_backgroundTexture, event.BackgroundResID);
    _titleLabel->setText(event.DalvoraName);
    _ratingLabel->setText(event.RatingText());
    _dateLabel->setText(period);
    _periodRoot->setActive(!period.empty());
    _freeTextLabel->setText(event.FreeText);
    _bonusFreeTextLabel->setText(event.BonusFreeText);
    _rewardViewRoot->setActive(event.IsRewardExpEnable);
    // The grey is only a look. The button still takes a tap, and `challenge` then gives the reason
    // for the lock.
    _challengeButton->setNormalColor(event.LockDialogText.empty() ? white : grey);
    _challengeButtonLabel_hasTicket->setActive(!event.SendsToShop());
    _challengeButtonLabel_hasNotTicket->setActive(event.SendsToShop());
    showTerms(event);
}

void Page::showTerms(const DalvoraInfo& event) {
    _ruleViewObject->setActive(!event.DalvoraSkill.empty());
    _dalvoraRuhruLabel->setText(event.DalvoraSkill);

    const auto& heroes = event.AvailableHeroList;
    _availableHeroListRootObject->setActive(!heroes.empty());
    // An empty hero list means that there is no restriction, so the mark for all heroes appears in
    // place of the list.
    _allHeroAvailableMarkObject->setActive(heroes.empty());
    // Goes over the thumbnails and not over the heroes, so that none keeps a hero from an earlier
    // call: with 5 thumbnails and 3 heroes the last two are given null. Heroes beyond the last
    // thumbnail aren't shown.
    for (std::size_t i = 0; i < _availableHeroList.size(); ++i)
        _availableHeroList[i]->CharacterInfo(i < heroes.size() ? heroes[i] : nullptr);

    const auto& ticket = event.RequireTicketInfo;
    _ticketViewObject->setActive(bool(ticket));
    // The view is already hidden here, so its picture and labels can be left as they were.
    if (!ticket) return;
    showPicture(*_ticketSprite, ticket->ItemResID);
    _ticketNameLabel->setText(ticket->ItemName);
    _ticketNumLabel->setText(
        formatText(WORD_LIST::DALVORA_UI_CONSUMPTION_TICKET, ticket->RequireCount, ticket->OwnerCount));
}

Routine Page::checkPremium(bool isRefresh) {
    const bool isPremium = co_await checkPass(_premiumButton, _premiumButtonLabel, isRefresh);
    // The pass doubles the experience: a base of 50 is shown as 100. The cast stands before the
    // product, so the doubling is done in 64 bits.
    _expLabel->setText(
        formatText(WORD_LIST::DALVORA_UI_WIN_EXP, std::int64_t(_sender->DalvoraInfo->BaseExp) * (isPremium ? 2 : 1)));
    for (auto* widget : _premiumMarkRoot->object()->all<UIWidget>()) widget->setColor(isPremium ? white : grey);
}

// Brings the page up to date with a fresh list. A null answer changes nothing, so the callers can
// pass on a failed call as it is.
void Page::takeList(Ref<API_pvp_getDalvoraList::result> answer) {
    if (!answer) return;
    const auto tickets = [](const DalvoraInfo& event) {
        // -1 can't be mistaken for a count: an event that needs no ticket differs from one whose
        // tickets are at 0, and a change from one to the other is noticed.
        return event.RequireTicketInfo ? event.RequireTicketInfo->OwnerCount : -1;
    };
    const auto& listed = _sender->DalvoraInfoList;
    for (auto& record : answer->dalvoraList) {
        const auto event = DalvoraInfoMapper::ToDalvoraInfo(*record);
        const auto old = std::ranges::find(listed, event->DalvoraCode, &DalvoraInfo::DalvoraCode);
        // The flag is only raised here, never lowered: the list beneath stays out of date even if
        // a later answer agrees with it. The test for `end` must come first, since `old` is
        // dereferenced after it.
        _isUpdateInfo |= old == listed.end() || tickets(**old) != tickets(*event);
        // Exchanges the reference and doesn't write into the old record. `DalvoraInfoList` may
        // hold that same record, and it must keep the old ticket count for the next comparison.
        if (event->DalvoraCode == _sender->DalvoraInfo->DalvoraCode) _sender->DalvoraInfo = event;
    }
    showEvent();
    // The bars depend on `_isUpdateInfo`, which may just have changed, so they are set again.
    GNaviSetting();
}

// ---- buttons

void Page::PlaySE_ButtonPressed(const UIButton& button) {
    // The cancel button matches neither branch and gets no sound here.
    if (&button == _challengeButton.get())
        TQAudioManager::Play("RES_ID_SE_UI_Button_Start");
    else if (button.name() != "CancelButton")
        TQAudioManager::Play("RES_ID_SE_UI_Button_Main");
}

void Page::UIButtonClicked(UIButton& button) {
    using enum API_pvp_getDalvoraList::WebPage;
    // While a challenge is under way no button does anything, the cancel button included. This
    // also keeps a second tap from starting a second challenge.
    if (_acting) return;
    if (button.name() == "ChallengeButton") _acting = run(challenge());
    if (button.name() == "CancelButton") goBack();
    if (button.name() == "PremiumButton") openPremium(*ContentRoot);
    if (button.name() == "InformationButton") openWebPage(InformationPage);
    if (button.name() == "AwardInformationButton") openWebPage(AwardsPage);
    if (button.name() == "RankingButton") {
        openWebPage(RankingPage);
        orvanta_analytics::OVClient::GetInstance().ViewLeaderBoardEvent();
    }
}

void Page::openWebPage(int which) {
    const DalvoraInfo& event = *_sender->DalvoraInfo;
    // The page's number and the event's two codes go into the query: 2, 15 and 301 would give
    // "?pdiv=2&acd=15&e_cd=301".
    UIPageCommon_WebViewDialog::openDialog(
        *ContentRoot, URL_LIST::GetURL(URL_DEF::DALVORA_DETAIL) +
                          formatText("?pdiv={0}&acd={1}&e_cd={2}", which, event.DalvoraCode, event.EventCode));
}

Routine Page::challenge() {
    // Its day may have ended since, or his tickets were used elsewhere.
    takeList(co_await loadResult<API_pvp_getDalvoraList::result>());
    // Must be read after `takeList`, which may have put a new record into the sender. The copied
    // reference keeps this record alive through the waits below.
    const auto event = _sender->DalvoraInfo;
    // The lock text alone decides whether the way is barred. `SendsToShop` only chooses between
    // the offer of tickets and a plain notice.
    if (!event->LockDialogText.empty())
        co_return co_await (event->SendsToShop()
                                ? offerTickets()
                                : notice(this, WORD_LIST::DALVORA_UI_NO_PARTICIPATION, event->LockDialogText));

    auto choice = std::make_shared<UIPageCharacterSelect_Sender>();
    choice->MapCode = event->MapCode;
    choice->EventCode = event->EventCode;
    choice->DalvoraCode = event->DalvoraCode;
    choice->DalvoraBGName = event->BackgroundResID;
    co_await chooseHeroForMatch(this, choice);
}

// Only for an event with a ticket record, since the message names the ticket.
Routine Page::offerTickets() {
    const std::string message =
        formatText(WORD_LIST::QUEST_UI_NOT_ENOUGH_NOTICE_MSG, _sender->DalvoraInfo->RequireTicketInfo->ItemName);
    // A true answer is the OK button, which leaves the player on this page. The other one goes on
    // to the shop.
    if (co_await question(this, message, WORD_LIST::DALVORA_UI_NO_PARTICIPATION, WORD_LIST::ANSWER_OK,
                          WORD_LIST::DALVORA_UI_PURCHASE_TICKET))
        co_return;
    auto shop = std::make_shared<UIPageGem_Sender>(UIPageGem_Sender::TAB_LIST::GOLD);
    shop->LinkFilterDiv = UIPageCommon_ItemList::FilterDiv::PvPOnly;
    // The question has just been on show, so the page has to be free again before the shop is
    // opened over it.
    co_await whenFree(this);
    ContentRoot->PageOpenOverFrame(shop->RES_ID, {.sender = shop});
}
