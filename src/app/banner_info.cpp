#include "app/banner_info.hpp"

std::string BannerInfo::BannerResID() const {
    switch (Div) {
    case BannerDiv::MyRoom: return "RES_ID_" + FilePath + "_MYROOM";
    case BannerDiv::GNavi:
    case BannerDiv::QuestSelect:
    case BannerDiv::HeroSelect: return "RES_ID_" + FilePath + "_GNAVI";
    }
    return {};
}

std::vector<BannerInfo>& BannerInfo::StackBannerInfoList() {
    static std::vector<BannerInfo> all;
    return all;
}

void BannerInfo::Stack(const List<API_common_getGlobalInfo::bannerInfo>& sent) {
    auto& all = StackBannerInfoList();
    all.clear();
    for (auto& banner : sent)
        if (banner) all.push_back(BannerInfoMapper::ToBannerInfo(banner));
}

BannerInfo BannerInfoMapper::ToBannerInfo(const Ref<API_common_getGlobalInfo::bannerInfo>& banner) {
    return {.BannerCode = banner->BANNER_CODE,
            .Div = BannerInfo::BannerDiv(banner->BANNER_DIV),
            .BannerOrder = banner->BANNER_ORDER,
            .FilePath = banner->FILE_PATH,
            .TransitionScreen = banner->CHANGE_SCREEN,
            .TransitionPage = banner->CHANGE_PAGE,
            .TransitionURL = banner->TRANSITION_URL,
            .Option = banner->OPTION};
}
