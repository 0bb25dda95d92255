#include "views/banners/ui_object_banner_cell.hpp"
#include "core/settings/tq_game_settings.hpp"
#include "core/tq_debug.hpp"
#include "core/util/upper_case.hpp"
#include "core/util/whole_number.hpp"
#include "engine/ui/button.hpp"
#include "features/shop/doors/ui_page_gem.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "ui/dialogs/ui_page_common_web_view_dialog.hpp"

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
    _picture.end();
    sprite->setSprite(nullptr, {});
    const std::string picture = _banner ? _banner->BannerResID() : "";
    if (picture.empty()) return;
    TQResourceManager::LoadSpritePairAsObservable(picture).subscribe(&_picture,
                                                                     [this](auto& pair) { pair->SetSprite(*sprite); });
}

/// The server names screens and pages freely. It may lead to those of this kind that players are meant to see.
static bool isOffered(const std::string& resID, std::string_view kind) {
    const std::string id = upperCase(resID);
    const bool offered = id.starts_with(TQResourceManager::GetResIDAtResName(kind)) && id.find("DEBUG") == id.npos &&
                         TQResourceManager::HasResourceID(id);
    if (!offered) TQDebug::LogError("a banner leads nowhere", resID);
    return offered;
}

void UIObject_BannerCell::follow(const BannerInfo& banner) {
    if (!ContentRoot->IsStateIdle()) return;
    if (!banner.TransitionScreen.empty()) {
        if (isOffered(banner.TransitionScreen, "UISCREEN")) TQUISystemManager::setScreenChange(banner.TransitionScreen);
    } else if (!banner.TransitionPage.empty()) {
        if (isOffered(banner.TransitionPage, "UIPAGE")) openPage(upperCase(banner.TransitionPage), banner.Option);
    } else if (!banner.TransitionURL.empty()) {
        const bool isWhole = banner.TransitionURL.find(':') != std::string::npos; // else a page of the game server
        UIPageCommon_WebViewDialog::openDialog(
            *ContentRoot, (isWhole ? "" : TQGameSettings::Instance()->GetCurrentApiBaseURL()) + banner.TransitionURL);
    }
}

void UIObject_BannerCell::openPage(const std::string& resID, const std::string& option) {
    Ref<TQUIContentBase::SenderBase> sender;
    if (resID == UIPageGem_Sender::RES_ID) {
        const auto tab = wholeNumber(option);
        if (!tab) return TQDebug::LogError("a banner names no tab of the gem shop", option);
        sender = std::make_shared<UIPageGem_Sender>(UIPageGem_Sender::TAB_LIST(*tab));
    }
    ContentRoot->PageOpenOverFrame(resID, {.sender = sender});
}
