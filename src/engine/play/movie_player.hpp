#pragma once
#include "engine/draw/atlas.hpp"
#include "engine/draw/texture.hpp"
#include "engine/play/movie_clip.hpp"
#include "engine/ui/widget.hpp"

namespace engine {

struct Affine;

/// Shows a movie, whose upper left lies at its object's place: `+ MoviePlayer movie=opening` on an object at
/// -320,568 fills the page.
///
///     player->event("End").subscribe(this, [this] { Close(); });
///     player->clip("_root.door").playFrom("open");
///
/// Nobody waits for art: an event that is listened to and that the movie never raises is told when its root comes to
/// rest, once for each time that it was told to play. So a missing movie tells all of them at once.
class MoviePlayer : public UIWidget {
public:
    static void describe(Describe<MoviePlayer>);

    /// Plays a movie from its first frame. None is an empty one.
    void show(std::shared_ptr<Movie> movie);
    bool shown() const { return bool(_root); }

    /// An event by its name, whichever clip raises it. Listen before the movie is loaded, or at any time; `silence()`
    /// makes the next listener the only one.
    Subject<>& event(std::string_view name);
    /// What the clip at a path tells of itself.
    MovieClip::Life& life(const std::string& path);

    /// "_root", "_root.door.handle". One that isn't there is an empty one: what it is told changes nothing.
    MovieClip& clip(std::string_view path);

    /// The whole movie stands still, and goes on.
    void pause() { _paused = true; }
    void resume() { _paused = false; }

    /// Shows another picture in place of one of the movie's, as large as that. False when it has none of that name.
    bool replace(std::string_view picture, std::shared_ptr<Texture> by);
    bool replace(std::string_view picture, std::shared_ptr<Atlas> by, std::string_view sprite);
    std::vector<std::string> pictures() const;

    void onEnable() override;
    void onStart() override;
    void onDisable() override { _ticks.end(); }
    void onDestroy() override;
    void draw(Painter&) override;

protected:
    /// Plays a clip of the movie as its root. None is an empty one.
    void begin(const Movie::Clip*);
    const std::shared_ptr<Movie>& movie() const { return _movie; }
    /// Does one of the movie's clips have this event?
    bool raises(const std::string& name) const;
    /// Finds what the movie's pictures name.
    virtual std::shared_ptr<Texture> loadTexture(const std::string& name);

private:
    struct Shown {
        Picture picture;
        Vec2 size;
        std::shared_ptr<const void> held;
    };
    struct Event {
        std::string name;
        Subject<> told;
    };
    void load(const std::string& name, const std::string& source);
    bool replace(std::string_view picture, Shown by);
    void unload();
    void step(double seconds);
    void tell(const std::vector<MovieClip::Notice>&);
    void tellMissing(bool all);
    void draw(Painter&, const MovieClip&, const Affine& at, Color) const;

    std::shared_ptr<Movie> _movie;
    std::shared_ptr<MovieClip> _root;
    std::map<std::string, Shown, std::less<>> _pictures;
    std::vector<std::unique_ptr<Event>> _events; ///< in the order in which they were asked for
    std::map<std::string, MovieClip::Life> _lives;
    std::map<std::string, MovieClip, std::less<>> _absent;
    Subscription _ticks;
    double _time = 0; ///< since the last frame, in frames
    bool _begun = false, _paused = false;
};

} // namespace engine
