#pragma once
#include "engine/play/movie_player.hpp"

namespace engine {

/// A figure whose motions are the clips of one movie: it plays one at a time, some times or for good.
///
///     figure->play(figure->indexOf("wave"), 1);
class SpriteAnimation : public MoviePlayer {
public:
    static void describe(Describe<SpriteAnimation>);

    struct Information {
        std::string name;
        int frames;
        float rate; ///< frames a second
    };
    std::vector<Information> motions() const;
    /// -1 when it has no such motion.
    int indexOf(std::string_view motion) const;

    /// Plays a motion from a frame, counted from 0; 0 times: for good. One that isn't there shows nothing, and ends in
    /// the next frame.
    void play(int motion, int times = 0, int from = 0);
    int currentFrame() { return clip("_root").currentFrame(); }

    /// Told when the last time has ended, in place of who was told before. It may play the next motion; when it gives
    /// false, the figure's object is destroyed.
    void setOnEnd(Function<bool(SpriteAnimation&)> ended) { _ended = std::move(ended); }

    /// Hides the whole figure, whatever it plays.
    void hide(bool hidden) { _hidden = hidden, object()->touch(); }

    void onCreate() override;
    void draw(Painter&) override;

private:
    void enter(const MovieClip& root);

    Function<bool(SpriteAnimation&)> _ended;
    int _left = 0; ///< times; 0: for good
    bool _hidden = false;
};

} // namespace engine
