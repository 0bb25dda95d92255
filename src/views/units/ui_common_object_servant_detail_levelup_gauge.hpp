#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"

/// A servant's way to its next step: a bar, with a spark at its tip while it fills.
class UICommonObject_ServantDetailLevelupGauge : public TQCustomBehaviour {
public:
    static void describe(Describe<UICommonObject_ServantDetailLevelupGauge>);

    /// So much of what this level needs.
    struct Reading {
        int level, exp, requireExp;
    };
    /// Hears what the bar shows. `levelUp`: it has just crossed into another level.
    using Callback = std::function<void(const Reading&, bool levelUp)>;

    /// Shows this, and ends what it plays.
    void SetUp(Reading, int maxLevel, Callback = {});
    /// Fills it, a whole bar a second. However many levels are gained, it crosses once: into the last.
    engine::Running Play(Reading after);
    bool IsAnimation() const { return bool(_playing); }

    /// What a server's record tells of a gain.
    template <class Gain> static Reading Before(const Gain& gain) {
        return {gain.BEFORE_LEVEL, gain.BEFORE_INTERVAL_GET_EXP,
                gain.BEFORE_INTERVAL_GET_EXP + gain.BEFORE_NEXT_LEVEL_EXP};
    }
    template <class Gain> static Reading After(const Gain& gain) {
        return {gain.CURRENT_LEVEL, gain.INTERVAL_GET_EXP, gain.INTERVAL_GET_EXP + gain.NEXT_LEVEL_EXP};
    }

private:
    Routine fill(Reading after);
    void show(Reading, bool levelUp = false);

    Handle<UIProgressBar> _bar;
    Handle<Object> _particle;
    Handle<UILabel> _levelLabel, _expLabel; ///< may be missing

    Reading _shown{};
    int _maxLevel = 0;
    Callback _updateCallback;
    engine::Running _playing;
};
