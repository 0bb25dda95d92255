#pragma once
#include "resources/movies/tq_movie_object_base.hpp"
#include <algorithm>

/// The movie of a cut-in: it starts as soon as its pictures are there.
class MovieObject_CutIn : public TQMovieObjectBase {
public:
    static void describe(Describe<MovieObject_CutIn> d) { d.base<TQMovieObjectBase>(); }
    void onCreate() override { _isInitEnd = true; }
};

/// A guardian comes. Its root plays from "cutin_player" or "cutin_enemy".
class MovieObject_GuardianCutin : public MovieObject_CutIn {
public:
    /// Before it loads. A guardian without a movie of its own gets the plain one.
    void SetGuardianID(std::string id) { _guardianID = std::move(id); }
    std::string MovieName() const override;

private:
    std::string _guardianID;
};

/// A lamp with the turn's number, or the word that it is the last.
class MovieObject_Turn : public MovieObject_CutIn {
public:
    static constexpr int TURN_MIN = 1, TURN_MAX = 999;

    void setTurnNum(int turn) { _turnNum = std::clamp(turn, TURN_MIN, TURN_MAX); }
    void setLastTurn() { _lastTurn = true; }
    std::string MovieName() const override { return "MOVIE_TURN"; }
    void onCreate() override;

private:
    void showTurn();

    int _turnNum = TURN_MIN;
    bool _lastTurn = false;
};
