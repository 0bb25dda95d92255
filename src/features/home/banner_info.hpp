#pragma once
#include "core/records/common.hpp"

/// A banner: a picture that leads somewhere.
struct BannerInfo {
    enum class BannerDiv { MyRoom = 10, GNavi = 20, QuestSelect = 80, HeroSelect = 90 };
    using Record = API_common_getGlobalInfo::bannerInfo;

    BannerDiv Div{};
    int BannerOrder = 0;
    Ref<Record> Source;

    /// Those that the server sent last.
    static std::vector<BannerInfo>& StackBannerInfoList() {
        static std::vector<BannerInfo> all;
        return all;
    }
};

struct BannerInfoMapper {
    static BannerInfo ToBannerInfo(const Ref<BannerInfo::Record>& banner) {
        return {BannerInfo::BannerDiv(banner->BANNER_DIV), banner->BANNER_ORDER, banner};
    }
};
