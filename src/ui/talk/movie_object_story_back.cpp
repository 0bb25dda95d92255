/*
 * Turns two events of the movie into flags that a talk page can wait on, and moves the movie on
 * from its stop.
 */
#include "ui/talk/movie_object_story_back.hpp"

COMPONENT(MovieObject_StoryBack)

void MovieObject_StoryBack::onCreate() {
    event("TouchWait").subscribe(this, [this] { _isInputWait = true; });
    event("EndWait").subscribe(this, [this] { _isInputWait = _isPlayEnd = true; });
    _isInitEnd = true;
}

void MovieObject_StoryBack::PlayNextFrame() {
    auto& root = clip(ROOT_INSTANCE_NAME);
    root.playFrom(root.currentFrame() + 2); // it counts from 0, and is told from 1
}
