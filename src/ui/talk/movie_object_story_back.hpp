#pragma once
#include "resources/movies/tq_movie_object_base.hpp"

/// The movie behind a story: it opens, waits at "TouchWait" while they talk, and plays on until "EndWait".
class MovieObject_StoryBack : public TQMovieObjectBase {
public:
    /// Before its first frame.
    void SetMovieName(std::string name) { _movieName = std::move(name); }
    std::string MovieName() const override { return _movieName; }

    bool IsInputWait() const { return _isInputWait; }
    bool isSwfPlayEnd() const { return _isPlayEnd; }
    /// Goes on from where it waits.
    void PlayNextFrame();

private:
    void onCreate() override;

    std::string _movieName;
    bool _isPlayEnd = false, _isInputWait = false;
};
