#pragma once
#include "resources/movies/tq_movie_object_base.hpp"

/// The band that tells a quest's task as its battle begins. Who opens it plays its root from "defeat", "capture" or
/// "none".
class MovieObject_ExpSortie : public TQMovieObjectBase {
public:
    static void describe(Describe<MovieObject_ExpSortie> d) { d.base<TQMovieObjectBase>(); }
    std::string MovieName() const override { return "MOVIE_EXPSORTIE"; }

private:
    void onCreate() override { _isInitEnd = true; }
};

/// The one after the last wave. A touch ends it early.
class MovieObject_ExpSortieFin : public TQMovieObjectBase {
public:
    static void describe(Describe<MovieObject_ExpSortieFin> d) { d.base<TQMovieObjectBase>(); }
    std::string MovieName() const override { return "MOVIE_EXPSORTIEFIN"; }

private:
    void onCreate() override;
};
