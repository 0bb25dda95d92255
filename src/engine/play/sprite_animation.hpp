#pragma once
#include "engine/draw/texture.hpp"
#include "engine/subject.hpp"
#include "engine/ui/widget.hpp"

namespace engine {

/// A jointed figure: draws the `SpritePart`s below its object, and plays one of its motions at a time.
///
///     figure->play(figure->indexOf("wave"), 1);
class SpriteAnimation : public UIWidget {
public:
    static void describe(Describe<SpriteAnimation>);

    /// A motion is a stretch of the frames that all parts have.
    struct Motion {
        std::string name;
        int first, last;
        float rate; ///< frames a second
    };
    const std::vector<Motion>& motions() const { return _motions; }
    void setMotions(std::vector<Motion> motions) { _motions = std::move(motions), _playing = -1; }
    /// -1 when it has no such motion.
    int indexOf(std::string_view motion) const;

    /// What the parts' pictures are cut from, by their number.
    std::shared_ptr<Texture> sheet(int number) const;
    void setSheet(int number, std::shared_ptr<Texture>);

    /// Plays a motion from one of its frames, counted from 0; 0 times: for good. False for one that isn't there: the
    /// figure stands still, and that ends in the next frame.
    bool play(int motion, int times = 0, int from = 0, float speed = 1);
    /// The motion that it was last told to play, or -1.
    int playing() const { return _playing; }
    /// Among all frames.
    int currentFrame() const { return _frame; }

    /// Told when the last time has ended, in place of who was told before. It may play the next motion; when it gives
    /// false, the figure's object is destroyed.
    void setOnEnd(Function<bool(SpriteAnimation&)> ended) { _ended = std::move(ended); }
    /// What the parts have to tell on each frame that is played, also on one that was skipped.
    Subject<std::string> userData;

    /// Hides the whole figure, whatever it plays.
    void hide(bool hidden) { set(_hidden, hidden); }
    bool hidden() const { return _hidden; }

    void onEnable() override;
    void onDisable() override { _ticks.end(); }
    void draw(Painter&) override;

private:
    void step(double seconds);
    void tellUserData(int frame);
    void end();

    std::vector<Motion> _motions;
    std::vector<std::shared_ptr<Texture>> _sheets;
    Function<bool(SpriteAnimation&)> _ended;
    Subscription _ticks;
    int _playing = -1, _frame = 0;
    int _times = 0;      ///< 0: for good
    double _time = 0;    ///< in frames, since the beginning of the first time
    long _told = 0;      ///< the frames before this one have told their data
    unsigned _plays = 0; ///< counts the calls of `play`: a listener may make one
    float _speed = 1;
    bool _runs = false, _hidden = false;
};

} // namespace engine
