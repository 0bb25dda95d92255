#pragma once
#include "engine/play/motion.hpp"
#include "engine/play/timeline_run.hpp"
#include "engine/stream.hpp"
#include <map>

namespace engine {

/// Moves its object and those below it: one state at a time in each layer, chosen by code or by parameters.
///
/// Upper layers write over lower ones by their weight. While its object is hidden it stands still, and begins anew when
/// that is shown again; disabled, it lets code move the object, and afterwards goes on where it was. A motion of one
/// state makes it a plain player, which begins by itself: `finished` tells when it is done.
class Animator : public Component {
public:
    static void describe(Describe<Animator>);

    /// Goes to a state now. One that is under way goes on; `restart` begins it again. A name that isn't there ends at
    /// once.
    void play(std::string_view state, int layer = 0);
    void restart(std::string_view state, int layer = 0);

    /// Parameters, which the motion's conditions ask. A trigger is on until a state was entered by it.
    void set(std::string_view parameter, int value);
    void trigger(std::string_view parameter);
    int get(std::string_view parameter) const;

    /// The state's name, which stays when it has ended.
    std::string_view state(int layer = 0) const;
    /// How far it is: 1 at its end, and on from there when it loops.
    float progress(int layer = 0) const;
    bool loops(int layer = 0) const;
    /// Has it come to its end? One that loops never does.
    bool finished(int layer = 0) const;

    float weight(int layer) const;
    void setWeight(int layer, float weight);

    const std::shared_ptr<const Motion>& motion() const { return _motion; }
    void setMotion(std::shared_ptr<const Motion> motion);

    /// Each state that is entered: "Base Layer.Wait".
    Subject<std::string> entered;
    /// Told when a state that is marked as the last one has ended.
    Subject<> left;

    void onEnable() override;
    void onStart() override;
    void onDisable() override;
    void onWritten() override;

private:
    struct Layer {
        const Motion::Layer* of;
        const Motion::State* state = nullptr;
        float weight;
        TimelineRun run;
        bool left = false;
    };
    /// A value that some layer writes, and what it was before any did.
    struct Mix {
        Property property;
        Numbers before, now;
        bool written = false;
    };
    Layer* layer(int) const;
    void begin();
    void enter(Layer&, const Motion::State&);
    void step(float seconds);
    void choose(Layer&);
    bool holds(const Motion::State&, const Layer&) const;
    void write();
    Mix& mix(const Property&);

    std::string _name;
    std::shared_ptr<const Motion> _motion;
    mutable std::vector<Layer> _layers;
    std::vector<Mix> _mixes;
    std::map<std::string, int, std::less<>> _parameters;
    std::vector<std::string> _triggers;
    Subscription _ticks;
    bool _started = false, _changed = false;
};

} // namespace engine
