#include "features/shop/draw/movie_object_gacha_box.hpp"
#include <fmt/format.h>

COMPONENT(MovieObject_GachaBox)

namespace {

// The root and its stage have the same labels, and always go to them together.
constexpr const char *root = "_root", *stage = "_root.GamenStage";
constexpr const char* crystalLayer = "_root.GamenStage.movie_GB_Crystal_Multiple";

/// A picture of the movie, and the ending of the id of the box's own.
constexpr std::pair<const char*, const char*> boxParts[] = {
    {"movie_GachaBox/movie_GB_GachaBox_blur_Rep", "_BLUR"},
    {"movie_GachaBox/movie_GB_GachaBox_down_Rep", "_BOX"},
    {"movie_GachaBox/movie_GB_GachaBox_Top_1_Rep", "_CLOSE"},
    {"movie_GachaBox/movie_GB_GachaBox_Top_2_Rep", "_OPEN"},
};

constexpr int goldRank = 5;

int getRareRank(const API_common::getUnitResult& unit) { return unit.charaInfo ? unit.charaInfo->RARE_RANK / 10 : 1; }
const char* getRankEffectLabel(int rank) { return rank == goldRank ? "diamond" : rank == 4 ? "platinum" : "normal"; }

} // namespace

void MovieObject_GachaBox::SetUp(const List<API_common::getUnitResult>& units, int index, const std::string& box) {
    // Any number but six is shown as one bottle at a time.
    const bool isSix = units.size() == 6;
    for (int i = 0; i < int(units.size()); ++i)
        if (isSix || i == index) _ranks.push_back(getRareRank(*units[i]));
    _animCrystalNum = isSix ? index + 1 : 1;
    _isFirstGetAnimation = index == 0;

    for (int n = 0; int rank : _ranks)
        switchTexture(fmt::format("movie_GachaBox/movie_GB_Crystal_{}_Rep", ++n),
                      fmt::format("RES_ID_I2020000{}_ICON_GET", rank));
    for (auto [picture, ending] : boxParts) switchTexture(picture, "RES_ID_I" + box + ending);

    OnMovieEventPostLoadAsObservable().subscribe(this, [this](Movie) { onPostLoad(); });
    OnTouchEndAsObservable().subscribe(this, [this] { onTap(); });
    _isInitEnd = true;
}

void MovieObject_GachaBox::onPostLoad() {
    SetCrystalNum();
    if (!_isFirstGetAnimation) {
        stopAt("CrystalAnimationStart");
        _touchSequence = TOUCH_SKIP_3;
    }
    event("tap_wait").subscribe(this, [this] {
        clip(root).stop();
        _touchSequence = TOUCH_START;
    });
    event("startCrystalAnime").subscribe(this, [this] {
        clip(seriesPath(_animCrystalNum)).playFrom("GetAnimation");
        _touchSequence = TOUCH_SKIP_3;
    });
    event("Rattled").subscribe(this, [this] {
        if (_ranks[_animCrystalNum - 1] != goldRank) clip(seriesPath(_animCrystalNum)).playFrom("Swell");
    });
    event("GachaEnd").subscribe(this, [this] { _touchSequence = TOUCH_NONE; });
}

void MovieObject_GachaBox::stopAt(std::string_view label) {
    for (auto path : {root, stage}) clip(path).stopAt(label);
}

void MovieObject_GachaBox::onTap() {
    switch (_touchSequence) {
    case TOUCH_SKIP_1:
        stopAt("TAP");
        _touchSequence = TOUCH_START;
        break;
    case TOUCH_START:
        for (auto path : {root, stage}) clip(path).playFrom("tap_start");
        _touchSequence = TOUCH_SKIP_2;
        break;
    case TOUCH_SKIP_2:
        stopAt("CrystalAnimationStart");
        _touchSequence = TOUCH_SKIP_3;
        break;
    case TOUCH_SKIP_3:
        stopAt("JumpPage");
        _touchSequence = TOUCH_NONE;
        break;
    case TOUCH_NONE: break;
    }
}

std::string MovieObject_GachaBox::seriesPath(int number) const {
    return fmt::format("{}.movie_GB_Lastanimate_Series_{}", crystalLayer,
                       _ranks.size() == 1 ? "1" : fmt::format("6_{}", number));
}

/// Shows the bottles that are still shut, each with the light of its rank.
void MovieObject_GachaBox::SetCrystalNum() {
    clip(crystalLayer).stopAt(_ranks.size() == 1 ? "series_1" : fmt::format("series_6_{}", _animCrystalNum));
    for (int n = _animCrystalNum; n <= int(_ranks.size()); ++n)
        clip(fmt::format("{}.movie_GB_Crystal_set1.movie_GB_Crystal_{}", seriesPath(n), n))
            .stopAt(getRankEffectLabel(_ranks[n - 1]));
}
