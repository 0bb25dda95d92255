#pragma once
#include "core/records/common.hpp"
#include "core/widgets.hpp"
#include "resources/movies/tq_movie_object_base.hpp"

class Tweener;

/// The bundle that the player brings home is opened: how many he has caught, of each rarity. It waits for a touch, and
/// ends with its event "EndExpResult".
class MovieObject_ExpResult : public TQMovieObjectBase {
public:
    static void describe(Describe<MovieObject_ExpResult>);
    std::string MovieName() const override { return "MOVIE_EXPRESULT"; }

    /// Before it starts.
    void SetUp(const List<API_common::getUnitResult>& caught);

private:
    void onCreate() override;
    engine::MovieClip& bottle(std::size_t rarity);
    void showBottles();
    void showCounts();
    void leave();

    std::vector<Handle<UILabel>> _arrayRareLabel;
    Handle<Tweener> whiteOutTweener; ///< of what lies round it on the page: "panel", "counts", "touched", "whiteOut"
    std::vector<int> _crystalCount;
    bool _hasCatch = false, _isTouchWait = false;
};
