/*
 * Shows one banner and follows it when tapped. SetBannerInfo stores the banner and loads its
 * picture; a tap reads the stored banner in follow(), which takes the first target that is filled
 * in: screen, page, then web address. Screens and pages are checked by name before they open.
 */
#include "views/banners/ui_object_banner_cell.hpp"
#include "app/app_sound.hpp"
#include "core/tq_debug.hpp"
#include "core/util/upper_case.hpp"
#include "core/util/whole_number.hpp"
#include "engine/ui/button.hpp"
#include "features/other/doors/ui_page_other_skin_list.hpp"
#include "features/shop/doors/ui_page_gem.hpp"
#include "features/shop/doors/ui_page_gem_premium.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "ui/dialogs/ui_page_common_web_view_dialog.hpp"
#include "ui/screens.hpp"
#include "views/banners/offered.hpp"

COMPONENT(UIObject_BannerCell)

void UIObject_BannerCell::describe(Describe<UIObject_BannerCell> d) {
    d.field("sprite", &UIObject_BannerCell::sprite).field("cellButton", &UIObject_BannerCell::cellButton);
}

void UIObject_BannerCell::onCreate() {
    cellButton->clicked.subscribe(this, [this] {
        if (_banner) follow(*_banner);
    });
}

void UIObject_BannerCell::SetBannerInfo(std::optional<BannerInfo> banner) {
    _banner = std::move(banner);
    // Ends the load for the previous banner, so that a late picture cannot land on the new one.
    _picture.end();
    sprite->setSprite(nullptr, {});
    const std::string picture = _banner ? _banner->BannerResID() : "";
    if (picture.empty()) return;
    TQResourceManager::LoadSpritePairAsObservable(picture).subscribe(&_picture,
                                                                     [this](auto& pair) { pair->SetSprite(*sprite); });
}

void UIObject_BannerCell::follow(const BannerInfo& banner) {
    // Taps are dropped while the manager is busy.
    if (!ContentRoot->IsStateIdle()) return;
    AppSound::PlaySE(AppSound::SEID::BUTTON_OK);
    // The first filled field decides alone: a screen that is refused does not fall back to the
    // page or the address.
    if (!banner.TransitionScreen.empty()) {
        if (isOfferedScreen(banner.TransitionScreen)) changeScreen(banner);
    } else if (!banner.TransitionPage.empty()) {
        // Put in upper case because openPage compares it with the RES_ID constants.
        if (isOfferedPage(banner.TransitionPage)) openPage(upperCase(banner.TransitionPage), banner.Option);
    } else if (!banner.TransitionURL.empty()) {
        UIPageCommon_WebViewDialog::openDialog(*ContentRoot, banner.TransitionURL);
    }
}

void UIObject_BannerCell::changeScreen(const BannerInfo& banner) {
    using SkinList = UIPageOther_SkinList_Sender;
    // Only the skin list on the OTHER screen takes a tab from the banner. For any other screen the
    // page and the option are ignored.
    if (upperCase(banner.TransitionScreen) != SCREEN_LIST::OTHER ||
        upperCase(banner.TransitionPage) != SkinList::RES_ID)
        return TQUISystemManager::setScreenChange(banner.TransitionScreen);
    using enum SkinList::TAB_LIST;
    // An option that is missing or no number also leads to HAS_LIST.
    showSkinList(wholeNumber(banner.Option) == int(SHOP_LIST) ? SHOP_LIST : HAS_LIST);
}

void UIObject_BannerCell::openPage(const std::string& resID, const std::string& option) {
    const auto number = wholeNumber(option);
    if (resID == UIPageGem_Premium_Sender::RES_ID) {
        // Without a number, 0 is passed.
        openPremium(*ContentRoot, number.value_or(0));
    } else if (resID != UIPageGem_Sender::RES_ID) {
        ContentRoot->PageOpenOverFrame(resID);
    } else if (number) {
        ContentRoot->PageOpenOverFrame(
            resID, {.sender = std::make_shared<UIPageGem_Sender>(UIPageGem_Sender::TAB_LIST(*number))});
    } else {
        // The gem shop needs a tab, so nothing opens without a number.
        TQDebug::LogError("a banner names no tab of the gem shop", option);
    }
}
