/*
 * Chooses which part of the sky's movie plays from the battle's outcome.
 */
#include "views/result/movie_object_result_back.hpp"

COMPONENT(MovieObject_ResultBack)

void MovieObject_ResultBack::onCreate() {
    OnPlayMovieAsObservable().subscribe(this, [this] { showSky(); });
    _isInitEnd = true;
}

void MovieObject_ResultBack::SetUp(bool isWin, bool isPageFull) {
    _lost = isPageFull ? "rain" : "lose";
    // Before the movie is ready the values are only stored; the subscription in `onCreate` plays
    // them later.
    if (std::exchange(_isWin, isWin) != isWin && IsInitialEnd()) showSky();
}

void MovieObject_ResultBack::showSky() { clip(ROOT_INSTANCE_NAME).playFrom(_isWin ? "win" : _lost); }
