#pragma once
#include "core/records/common.hpp"
#include <string>
#include <vector>

/// A banner: a picture that leads somewhere.
struct BannerInfo {
    enum class BannerDiv { MyRoom = 10, GNavi = 20, QuestSelect = 80, HeroSelect = 90 };

    int BannerCode = 0;
    BannerDiv Div{};     ///< where it shows
    int BannerOrder = 0; ///< among those of its place, rising
    std::string FilePath;
    /// Where a tap leads: to the first of these that isn't empty.
    std::string TransitionScreen, TransitionPage, TransitionURL;
    std::string Option; ///< a number, for the pages that take one

    /// Its picture. Empty for a place that the client doesn't know.
    std::string BannerResID() const;

    /// Those that the server sent last.
    static std::vector<BannerInfo>& StackBannerInfoList();
    /// Puts these in their place.
    static void Stack(const List<API_common_getGlobalInfo::bannerInfo>& sent);
};

struct BannerInfoMapper {
    static BannerInfo ToBannerInfo(const Ref<API_common_getGlobalInfo::bannerInfo>&);
};
