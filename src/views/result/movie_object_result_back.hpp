#pragma once
#include "resources/movies/tq_movie_object_base.hpp"

/// The sky behind the result of any battle: a dawn, or rain. In a page: `back 0,0 result-back`.
class MovieObject_ResultBack : public TQMovieObjectBase {
public:
    static void describe(Describe<MovieObject_ResultBack> d) { d.base<TQMovieObjectBase>(); }
    std::string MovieName() const override { return "MOVIE_RESULTBACK"; }

    /// Also while it plays. A full page has no place for the doll in the rain.
    void SetUp(bool isWin, bool isPageFull = false);

private:
    void onCreate() override;
    void showSky();

    bool _isWin = true;
    const char* _lost = "lose";
};
