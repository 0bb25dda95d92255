/*
 * Builds the page of one box from its gachaPage record. SetUp keeps the record, fills in texts and
 * pictures, and copies a thumbnail for each pickup. ShowTickets reads the kept record, so SetUp
 * has to come first; after that it can be called again whenever the currencies change. The first
 * entry of gachaList supplies the period, the pickups and the first button, and the second entry,
 * if there is one, supplies the other button. Request names the box's pictures beforehand, so that
 * they can be loaded before SetUp shows them.
 */
#include "features/shop/draw/ui_object_gacha_gacha_info.hpp"
#include "app/app_define.hpp"
#include "core/util/sent_date.hpp"
#include "core/word_list.hpp"
#include "engine/play/animator.hpp"
#include "engine/ui/grid.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/sprite.hpp"
#include "engine/ui/texture.hpp"
#include "features/shop/draw/gacha_decorations.hpp"
#include "resources/loading/tq_resource_load_helper.hpp"
#include "ui/picture.hpp"
#include "ui/shown_copy.hpp"
#include "views/units/ui_common_object_character_thumbnail.hpp"
#include <algorithm>

COMPONENT(UIObjectGacha_PickupServant)
COMPONENT(UIObjectGacha_PlayButton)
COMPONENT(UIObjectGacha_GachaInfo)

using namespace API_gacha_getList;

Ref<ticketInfo> getGachaTicketInfo(const gachaInfo& gacha, const List<ticketInfo>& tickets) {
    // The first match wins. The search reads ITEM_CODE through each pointer, so the list must hold
    // no null entry.
    auto found = std::ranges::find(tickets, gacha.TICKET_ITEM_CODE, &ticketInfo::ITEM_CODE);
    return found == tickets.end() ? nullptr : *found;
}

// ---- its parts

void UIObjectGacha_PickupServant::describe(Describe<UIObjectGacha_PickupServant> d) {
    d.field("_thumbnail", &UIObjectGacha_PickupServant::_thumbnail);
}

void UIObjectGacha_PickupServant::CharaInfo(Ref<API_common::charaInfo> unit) {
    _charaInfo = std::move(unit);
    // The unit is dereferenced here, so it must not be null.
    _thumbnail->CharacterInfo(CharacterThumbnailInfoMapper::ToCharacterThumbnailInfo(*_charaInfo));
}

void UIObjectGacha_PickupServant::PlayEntryAnime() {
    get<Animator>()->restart("AN_UIPageObjectGacha_PickupServant_Entry");
}

void UIObjectGacha_PickupServant::PlayFadeOutAnime() {
    get<Animator>()->restart("AN_UIPageObjectGacha_PickupServant_FadeOut");
}

void UIObjectGacha_PlayButton::describe(Describe<UIObjectGacha_PlayButton> d) {
    d.field("_labelButton", &UIObjectGacha_PlayButton::_labelButton)
        .field("_labelTicket", &UIObjectGacha_PlayButton::_labelTicket)
        .field("_ticketSprite", &UIObjectGacha_PlayButton::_ticketSprite);
}

void UIObjectGacha_PlayButton::Show(const gachaInfo& gacha, const ticketInfo* ticket) {
    _labelButton->setText(gacha.BUTTON_TITLE);
    // Without a ticket the price and its icon are emptied, not left alone, because a repeated
    // ShowTickets would otherwise keep the old ones. With a TICKET_NUM of 5 the label reads "5"
    // and then the currency's UNIT_NAME.
    _labelTicket->setText(ticket ? std::to_string(gacha.TICKET_NUM) + ticket->UNIT_NAME : "");
    showPicture(*_ticketSprite, ticket ? itemIconResID(ticket->FILE_PATH) : "");
}

// ---- the page

void UIObjectGacha_GachaInfo::describe(Describe<UIObjectGacha_GachaInfo> d) {
    using I = UIObjectGacha_GachaInfo;
    d.field("_labelGachaTitle", &I::_labelGachaTitle)
        .field("_labelGachaInfo", &I::_labelGachaInfo)
        .field("_labelGachaPeriod", &I::_labelGachaPeriod)
        .field("_infoBoard", &I::_infoBoard)
        .field("_pickup", &I::_pickup)
        .field("_pickupeRoot", &I::_pickupeRoot)
        .field("_pickupCreatureRoot", &I::_pickupCreatureRoot)
        .field("_texGachaTop", &I::_texGachaTop)
        .field("_texGachaBottom", &I::_texGachaBottom)
        .field("_objGachaBox", &I::_objGachaBox)
        .field("_play1", &I::_play1)
        .field("_play6", &I::_play6)
        .field("_play1_Once", &I::_play1_Once)
        .field("_btSetRoot", &I::_btSetRoot)
        .field("_btSetOnceRoot", &I::_btSetOnceRoot)
        .field("_requireItemViewRoot", &I::_requireItemViewRoot)
        .field("_requireItemSprite", &I::_requireItemSprite)
        .field("_requireItemNumLabel", &I::_requireItemNumLabel)
        .field("_btnShare", &I::_btnShare);
}

// A path of "12" and the part "_BOX" give "RES_ID_I12_BOX". Request and SetUp both build their ids
// here, so what is loaded and what is shown can't differ.
static std::string boxPicture(const gachaPage& page, const char* part) {
    return page.OBJECT_FILE_PATH.empty() ? "" : "RES_ID_I" + page.OBJECT_FILE_PATH + part;
}

static std::string periodText(const gachaInfo& gacha) {
    const auto start = sentDate(gacha.START_DATE), end = sentDate(gacha.END_DATE);
    // Both dates are needed: if either is missing, the text for an indefinite period is shown.
    return start && end ? WORD_LIST::NAME_PERIOD + start->text("MM/dd HH:mm") + "～" + end->text("MM/dd HH:mm")
                        : WORD_LIST::NAME_INDEFINITE_PERIOD;
}

void UIObjectGacha_GachaInfo::Request(TQResourceLoadHelper& loader, const gachaPage& page) {
    // With no path boxPicture() gives an empty id, which must not go to the loader.
    if (page.OBJECT_FILE_PATH.empty()) return;
    for (auto part : {"_BOX", "_CLOSE"}) loader.RequestAny(boxPicture(page, part));
}

void UIObjectGacha_GachaInfo::SetUp(Ref<gachaPage> page) {
    _pageInfo = page;
    // Needs a non-empty gachaList; the menu skips pages that have none before it gets here.
    const gachaInfo& single = *page->gachaList[0];
    _labelGachaTitle->setText(page->GACHA_NAME);
    _labelGachaInfo->setText(page->DETAIL);
    _labelGachaPeriod->setText(periodText(single));
    showPicture(*_texGachaTop, boxPicture(*page, "_CLOSE"));
    showPicture(*_texGachaBottom, boxPicture(*page, "_BOX"));

    _pickupeRoot->setActive(!single.pickupList.empty());
    // The copies are added to _pickupList and fitPickups() moves the row from where it stands, so
    // SetUp is meant to run once for each page object.
    for (auto& unit : single.pickupList) {
        Object& pickup = shownCopy(*_pickup->object(), *_pickupCreatureRoot->object());
        _pickupList.emplace_back(pickup.get<UIObjectGacha_PickupServant>())->CharaInfo(unit);
    }
    // The grid is laid out once, when the last copy is in it; fitPickups() then scales the row as
    // a whole and leaves the places within it alone.
    _pickupCreatureRoot->reposition();
    fitPickups();
}

/// Between the tag and the buttons there is room for three. More of them are smaller, and still hang from the board.
void UIObjectGacha_GachaInfo::fitPickups() {
    constexpr float room = 3, cord = 72;
    if (float(_pickupList.size()) <= room) return;
    // Six pickups give 3 / 6 = 0.5, so they take the width of three. The row then rises by 72 * (1
    // - 0.5) = 36, which makes up for the shortened cord.
    const float scale = room / float(_pickupList.size());
    Object& row = *_pickupCreatureRoot->object();
    row.setScale({scale, scale, 1});
    row.setPosition(row.position() + Vec3{0, cord * (1 - scale), 0});
}

void UIObjectGacha_GachaInfo::ShowTickets(const List<ticketInfo>& tickets) {
    const std::string gems = std::to_string(AppDefine::FREE_GEM); // the header shows those
    const auto& ways = _pageInfo->gachaList;
    const auto ticket1 = getGachaTicketInfo(*ways[0], tickets);
    // Stays null when there is no second way to draw, and also when its currency isn't in the
    // list. Either case brings up the set with the single button.
    const auto ticket6 = ways.size() > 1 ? getGachaTicketInfo(*ways[1], tickets) : nullptr;

    _btSetRoot->setActive(bool(ticket6));
    _btSetOnceRoot->setActive(!ticket6);
    (ticket6 ? _play1 : _play1_Once)->Show(*ways[0], ticket1.get());
    if (ticket6) _play6->Show(*ways[1], ticket6.get());

    // The view is hidden for a currency that the header shows already, and when the first way's
    // currency isn't in the list. In the latter case the next line must return, since the texts
    // below read the ticket.
    _requireItemViewRoot->setActive(ticket1 && ticket1->FILE_PATH != gems);
    if (!ticket1) return;
    _requireItemNumLabel->setText(std::to_string(ticket1->AMOUNT) + ticket1->UNIT_NAME);
    showPicture(*_requireItemSprite, itemIconResID(ticket1->FILE_PATH));
}

void UIObjectGacha_GachaInfo::StandBack(float distance) {
    // In the middle, at distance 0, the box has its full size and a height of 0; one page away it
    // has a scale of 0.88 and stands 30 higher. Both are worked out from the distance alone, so
    // calling this for every frame adds nothing up.
    const float scale = 1 - 0.12f * distance;
    _objGachaBox->setScale({scale, scale, 1});
    _objGachaBox->setPosition({_objGachaBox->position().x, 30 * distance, 0});
}

void UIObjectGacha_GachaInfo::Entry() {
    _infoBoard->Entry();
    for (auto& pickup : _pickupList) pickup->PlayEntryAnime();
}

void UIObjectGacha_GachaInfo::Exit() {
    _infoBoard->Exit();
    for (auto& pickup : _pickupList) pickup->PlayFadeOutAnime();
}
