#include "ui/navigation/ui_object_gnavi_header.hpp"
#include "app/account_manager.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "resources/tweens/tweener.hpp"
#include "views/banners/ui_object_banner_cell.hpp"
#include "views/emblem/ui_object_emblem.hpp"
#include <algorithm>

COMPONENT(UIObjectGNavi_Header)

using MODE = AppGNaviStaticParam::DRAW_MODE;

namespace {

/// Is it another than was shown? From now on it counts as shown.
template <class T> bool isNew(T& shown, const T& value) {
    if (shown == value) return false;
    shown = value;
    return true;
}

} // namespace

void UIObjectGNavi_Header::describe(Describe<UIObjectGNavi_Header> d) {
    using T = UIObjectGNavi_Header;
    d.field("_userNameLabel", &T::_userNameLabel)
        .field("_libraryMypageLabel", &T::_libraryMypageLabel)
        .field("_gemMypageLabel", &T::_gemMypageLabel)
        .field("_gemGeneralLabel", &T::_gemGeneralLabel)
        .field("_apMypageLabel", &T::_apMypageLabel)
        .field("_apGeneralLabel", &T::_apGeneralLabel)
        .field("_btMypageAp", &T::_btMypageAp)
        .field("_btGeneralAp", &T::_btGeneralAp)
        .field("_emblemObject", &T::_emblemObject)
        .field("_gnaviBanner", &T::_gnaviBanner)
        .field("_twMenuRoot", &T::_twMenuRoot)
        .field("_twTop", &T::_twTop);
}

void UIObjectGNavi_Header::onStart() {
    _gnaviBanner->ContentRoot = object()->above<TQUIContentManager>();
    // The banners are stored after the information is told, and a new player's first ones come after this start.
    if (auto state = AppGNaviStaticParam::Instance())
        state->OnChangeGlobalInfo().delayFrames(1).subscribe(this, [this] { showBanner(); });
}

void UIObjectGNavi_Header::showBanner() {
    auto& banners = BannerInfo::StackBannerInfoList();
    auto found = std::ranges::find(banners, BannerInfo::BannerDiv::GNavi, &BannerInfo::Div);
    _gnaviBanner->SetBannerInfo(found == banners.end() ? std::nullopt : std::optional(*found));
}

void UIObjectGNavi_Header::onUpdate() {
    auto state = AppGNaviStaticParam::Instance();
    if (!state) return;
    if (isNew(oldGemCount, state->GemCount))
        for (auto label : {_gemMypageLabel, _gemGeneralLabel}) label->setText(formatText("{0:#,0}", oldGemCount));
    if (isNew(oldLibraryCount, state->LibraryCount))
        _libraryMypageLabel->setText(formatText("{0:#,0}", oldLibraryCount));
    if (isNew(oldEmblemID, state->_emblemID)) _emblemObject->SetEmblemID(oldEmblemID);

    if (state->MaxApCount > 0 && (oldAP != state->NowApCount || oldMaxAP != state->MaxApCount)) {
        oldAP = state->NowApCount;
        oldMaxAP = state->MaxApCount;
        for (auto label : {_apMypageLabel, _apGeneralLabel})
            label->setText(std::to_string(oldAP) + "/" + std::to_string(oldMaxAP));
        for (auto button : {_btMypageAp, _btGeneralAp}) button->setEnabled(oldAP < oldMaxAP);
    }

    const std::string& name = AccountManager::Instance().UserName.get();
    if (state->GlobalInfo() && !name.empty() && isNew(oldUserName, name)) _userNameLabel->setText(name);
}

void UIObjectGNavi_Header::ChangeStatus(MODE mode) {
    _twMenuRoot->Stop();
    if (mode != MODE::MENU) _twTop->Stop();
    switch (mode) {
    case MODE::NONE: break;
    case MODE::MYPAGE: _twMenuRoot->Play("Hide"), _twTop->Play("ShowLarge"); break;
    case MODE::HERO:
    case MODE::GENERAL:
    case MODE::HEADER: _twMenuRoot->Play("Hide"), _twTop->Play("ShowSmall"); break;
    case MODE::MENU: _twMenuRoot->Play("Show"); break;
    case MODE::HIDE:
    case MODE::LOWER_ONLY: _twMenuRoot->Play("Close"), _twTop->Play("Hide"); break;
    }
}
