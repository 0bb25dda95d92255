/*
 * Fills the cards of the home menu from their records. A null record returns at once and leaves
 * the card as it was. Otherwise `show()` of the base runs first, since it ends the loads of the
 * record before; the pictures that follow through `loadTexture()` belong to the same scope and
 * would be cut off if they were started earlier. The two quest cells share that path in
 * `showMap()`.
 */
#include "views/menu/menu_cells.hpp"
#include "app/start/app_manager.hpp"
#include "core/util/tenths.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/sprite.hpp"
#include "engine/ui/texture.hpp"
#include "resources/loading/tq_resource_manager.hpp"
#include "ui/picture.hpp"
#include "views/units/ui_common_object_character_thumbnail.hpp"

COMPONENT(UIObject_IntrasquadGameCell)
COMPONENT(UIObject_WatchingGameCell)
COMPONENT(UIObject_ShopCell)
COMPONENT(UIObject_MyPagePvPMenuCell)
COMPONENT(UIObject_ExpeditionCell)
COMPONENT(UIObject_HeroesCell)
COMPONENT(UIObject_StageMakerCell)
COMPONENT(UIObject_AnimationTargetSampleCell)

/// Most cells have no effect while they are disabled.
template <class Record> static std::string effectOf(const Record& info) {
    // An empty path makes `show()` drop the template and destroy a running effect. The shop and
    // the PvP cell hand over their path directly, so theirs stays while they are disabled.
    return info.DISABLED_FLG == 0 ? info.CELL_EFFECT_FILE_PATH : "";
}

void UIObject_IntrasquadGameCell::describe(Describe<UIObject_IntrasquadGameCell> d) {
    d.base<UIObject_MyPageMenuCellBase>()
        .field("dailyContentItem", &UIObject_IntrasquadGameCell::dailyContentItem)
        .field("dailyContentLabel", &UIObject_IntrasquadGameCell::dailyContentLabel);
}

void UIObject_IntrasquadGameCell::SetCellInfo(const Ref<API_user_mainPage::cellInfo_Intrasquad>& info) {
    if (!info) return;
    show(info->BACKGROUND_FILE_PATH, effectOf(*info), info->DISABLED_FLG > 0);
    setSubText(info->SUB_TEXT);
    // Both the item and the maximum must be above 0. With 3 of 5 rewards the label reads "3/5";
    // with a maximum of 0 the whole object is hidden, and the early return leaves the item and the
    // label with their old contents.
    const bool rewards = info->nearbyBattleRewardItemCode > 0 && info->maxNearbyBattleReward > 0;
    dailyContentObj->setActive(rewards);
    if (!rewards) return;
    const std::string code = std::to_string(info->nearbyBattleRewardItemCode);
    TQResourceManager::SetSprite(itemIconResID(code), dailyContentItem.get());
    dailyContentLabel->setText(std::to_string(info->currentNearbyBattleReward) + "/" +
                               std::to_string(info->maxNearbyBattleReward));
}

void UIObject_WatchingGameCell::SetCellInfo(const Ref<API_user_mainPage::cellInfo_Watching>& info) {
    if (!info) return;
    show(info->BACKGROUND_FILE_PATH, effectOf(*info), info->DISABLED_FLG > 0);
    setSubText(info->SUB_TEXT);
}

void UIObject_ShopCell::describe(Describe<UIObject_ShopCell> d) {
    d.base<UIObject_MyPageMenuCellBase>()
        .field("_picupMark", &UIObject_ShopCell::_picupMark)
        .field("_bannerThumbnail", &UIObject_ShopCell::_bannerThumbnail)
        .field("_bannerSprite", &UIObject_ShopCell::_bannerSprite);
}

void UIObject_ShopCell::SetCellInfo(const Ref<API_user_mainPage::cellInfo_Shop>& info) {
    if (!info) return;
    show(info->BACKGROUND_FILE_PATH, info->CELL_EFFECT_FILE_PATH, info->DISABLED_FLG > 0);
    setSubText(info->SUB_TEXT);
    // `dailyContentObj` belongs to the base, but each cell ties it to a condition of its own: here
    // a free gacha, for PvP a daily mission still to be done, for the expedition a quest with a
    // day limit.
    dailyContentObj->setActive(info->FREE_GACHA_AVAILABLE_FLG > 0);

    // A pickup character goes before a banner, so the two are not shown together. Being disabled
    // takes away the banner, but not the character.
    const bool hasBanner =
        !info->PICKUP_CHARACTER_INFO && !info->OTHER_INFO_FILE_PATH.empty() && info->DISABLED_FLG == 0;
    // Clears the banner of an earlier record. When a new one is due, the old texture stays until
    // the load has come.
    if (!hasBanner) _bannerSprite->setTexture(nullptr);
    _picupMark->setActive(bool(info->PICKUP_CHARACTER_INFO));
    _bannerThumbnail->object()->setActive(bool(info->PICKUP_CHARACTER_INFO));
    // The banner's resource is named after the path: `X` becomes `RES_ID_X_MYROOM_GACHA`.
    if (info->PICKUP_CHARACTER_INFO)
        _bannerThumbnail->CharacterInfo(
            CharacterThumbnailInfoMapper::ToCharacterThumbnailInfo(*info->PICKUP_CHARACTER_INFO));
    else if (hasBanner)
        loadTexture("RES_ID_" + info->OTHER_INFO_FILE_PATH + "_MYROOM_GACHA", *_bannerSprite);
}

void UIObject_MyPagePvPMenuCell::describe(Describe<UIObject_MyPagePvPMenuCell> d) {
    d.base<UIObject_MyPageMenuCellBase>()
        .field("centerSprite", &UIObject_MyPagePvPMenuCell::centerSprite)
        .field("ratingLabel", &UIObject_MyPagePvPMenuCell::ratingLabel)
        .field("rankLabel", &UIObject_MyPagePvPMenuCell::rankLabel);
}

void UIObject_MyPagePvPMenuCell::SetCellInfo(const Ref<API_user_mainPage::cellInfo_PvP>& info) {
    if (!info) return;
    show(info->BACKGROUND_FILE_PATH, info->CELL_EFFECT_FILE_PATH, info->DISABLED_FLG > 0);
    // The texture is not cleared for an empty path; hiding the object is what keeps the picture of
    // an earlier record out of sight.
    centerSprite->object()->setActive(!info->CENTER_FILE_PATH.empty());
    if (!info->CENTER_FILE_PATH.empty()) loadTexture("RES_ID_" + info->CENTER_FILE_PATH + "_MYROOM_PVP", *centerSprite);
    dailyContentObj->setActive(info->DAILY_MISSION_NOT_ACHIEVED_FLG > 0);
    ratingLabel->setText(tenthsText(info->USER_RATING));
    rankLabel->setText(info->RATING_RANK);
}

void UIObject_MyPageQuestCellBase::describe(Describe<UIObject_MyPageQuestCellBase> d) {
    d.base<UIObject_MyPageMenuCellBase>()
        .field("centerSprite", &UIObject_MyPageQuestCellBase::centerSprite)
        .field("limitedMark", &UIObject_MyPageQuestCellBase::limitedMark);
}

// The body stands in this source file, where both quest cells use it. A cell defined in another
// file couldn't instantiate it for a record type of its own; the body would have to move to the
// header first.
template <class Record> void UIObject_MyPageQuestCellBase::showMap(const Record& info) {
    show(info.BACKGROUND_FILE_PATH, effectOf(info), info.DISABLED_FLG > 0);
    setSubText(info.SUB_TEXT);
    limitedMark->setActive(info.IS_LIMITED == 1);
    centerSprite->object()->setActive(!info.CENTER_FILE_PATH.empty()); // the target's mark lies in it
    if (!info.CENTER_FILE_PATH.empty())
        loadTexture(AppManager::GetFilePathToResourceID(AppDefine::UNIT_FULL, info.CENTER_FILE_PATH), *centerSprite);
}

void UIObject_ExpeditionCell::SetCellInfo(const Ref<API_user_mainPage::cellInfo_Expedition>& info) {
    if (!info) return;
    showMap(*info);
    dailyContentObj->setActive(info->DAY_LIMIT_QUEST_FLG > 0);
}

void UIObject_HeroesCell::SetCellInfo(const Ref<API_user_mainPage::cellInfo_Heros>& info) {
    // Unlike the expedition, this cell leaves `dailyContentObj` as it stands, for `showMap()`
    // doesn't touch it either.
    if (info) showMap(*info);
}

void UIObject_StageMakerCell::SetCellInfo(const Ref<API_user_mainPage::cellInfo_Maker>& info) {
    if (!info) return;
    show(info->BACKGROUND_FILE_PATH, effectOf(*info), info->DISABLED_FLG > 0);
    setSubText(info->SUB_TEXT);
}
