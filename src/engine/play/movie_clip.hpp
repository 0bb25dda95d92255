#pragma once
#include "engine/play/movie.hpp"
#include "engine/subject.hpp"

namespace engine {

/// One clip of a movie at work, with those that lie in it. It lives as long as its player shows that movie.
///
/// Frames are given from 1, and `currentFrame` counts from 0. What happens on a frame happens in the next step, also on
/// the one that it goes to.
class MovieClip {
public:
    /// What the clip at a path tells. Listen before the movie is loaded, or at any time.
    struct Life {
        Subject<MovieClip*> loaded;     ///< it stands, nothing plays yet
        Subject<MovieClip*> postLoaded; ///< and so does all the rest of the movie
        Subject<MovieClip*> unloaded;   ///< it goes
        Subject<MovieClip*> entered;    ///< each of the movie's frames
        Subject<MovieClip*> updated;    ///< each frame of the screen,
        Subject<MovieClip*> rendered;   ///< and before it is drawn
    };

    MovieClip(const Movie&, const Movie::Clip&, std::string path);

    /// "_root", "_root.door.handle".
    const std::string& path() const { return _path; }
    int frames() const { return _clip.frames; }
    int currentFrame() const { return _frame - 1; }
    /// Negative when there is no such label.
    int frameOf(std::string_view label) const { return _clip.frameOf(label); }

    /// A frame beyond the end is the last one. A label that isn't there leaves the frame as it is.
    void playFrom(int frame) { go(frame, true); }
    void playFrom(std::string_view label) { go(label, true); }
    void stopAt(int frame) { go(frame, false); }
    void stopAt(std::string_view label) { go(label, false); }
    /// Goes on from where it stands.
    void play() { _plays = _told = true; }
    void stop() { _plays = false; }
    bool playing() const { return _plays; }

    bool visible() const { return _visible; }
    void setVisible(bool visible) { _visible = visible; }

private:
    friend class MoviePlayer;
    /// What a frame has to tell: an event, or that the clip came to it.
    struct Notice {
        MovieClip* clip;
        const std::string* event;
    };
    void go(int frame, bool plays);
    void go(std::string_view label, bool plays);
    /// One frame on, with the clips below.
    void advance(std::vector<Notice>&);
    void enter(std::vector<Notice>&);
    template <class F> void each(F f) {
        f(*this);
        for (auto& child : _children)
            if (child) child->each(f);
    }

    const Movie::Clip& _clip;
    std::string _path;
    std::vector<std::unique_ptr<MovieClip>> _children; ///< one for each layer: none for a picture
    Life* _life = nullptr;
    int _frame = 1, _next = 0; ///< 0: the following one
    bool _plays = true, _visible = true;
    bool _fresh = true; ///< what happens on its frame is still to be done
    bool _told = true;  ///< it was told to go somewhere, and has not come to rest since
    bool _lost = false; ///< to a label that isn't there
};

} // namespace engine
