#pragma once
#include "core/records/common.hpp"
#include "resources/movies/tq_movie_object_base.hpp"

/// A box falls, waits for a tap, and lets out a bottle for each unit that was drawn; then the bottle of one unit comes
/// near and bursts. For every unit but the first only that last part is played. A tap skips to the next part.
class MovieObject_GachaBox : public TQMovieObjectBase {
public:
    static void describe(Describe<MovieObject_GachaBox> d) { d.base<TQMovieObjectBase>(); }
    std::string MovieName() const override { return "MOVIE_GACHABOX"; }

    /// It begins when it has been told this. `index`: whose turn it is; `box`: the path of the box's pictures.
    void SetUp(const List<API_common::getUnitResult>& units, int index, const std::string& box);

    /// The bottle has burst, or the player wouldn't wait for that.
    bool IsEnded() const { return _touchSequence == TOUCH_NONE; }

private:
    /// What the next tap does.
    enum TOUCH_SEQUENCE { TOUCH_NONE, TOUCH_START, TOUCH_SKIP_1, TOUCH_SKIP_2, TOUCH_SKIP_3 };

    void onPostLoad();
    void onTap();
    void stopAt(std::string_view label);
    void SetCrystalNum();
    std::string seriesPath(int number) const;

    std::vector<int> _ranks; ///< of the bottles that hang there: one or six
    int _animCrystalNum = 1; ///< whose turn it is, from 1
    bool _isFirstGetAnimation = false;
    TOUCH_SEQUENCE _touchSequence = TOUCH_SKIP_1;
};
