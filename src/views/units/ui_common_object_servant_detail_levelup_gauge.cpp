/*
 * Draws experience as a bar with labels and animates a gain. `SetUp` gives the starting reading,
 * the highest level and the listener; `Play` then fills from whatever was shown last. Both end in
 * `show`, which alone writes the widgets and `_shown`, so the next fill starts where the last one
 * stood.
 */
#include "views/units/ui_common_object_servant_detail_levelup_gauge.hpp"
#include "core/util/ratio.hpp"
#include "core/util/whole_of.hpp"
#include "core/word_list.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/progress_bar.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "resources/tweens/observable_tweener.hpp"

COMPONENT(UICommonObject_ServantDetailLevelupGauge)

using Gauge = UICommonObject_ServantDetailLevelupGauge;

void Gauge::describe(Describe<Gauge> d) {
    d.field("_bar", &Gauge::_bar)
        .field("_particle", &Gauge::_particle)
        .field("_levelLabel", &Gauge::_levelLabel)
        .field("_expLabel", &Gauge::_expLabel);
}

void Gauge::SetUp(Reading now, int maxLevel, Callback callback) {
    _playing.stop();
    // `fill` turns the particle off only after its tween, so a fill stopped midway leaves it on.
    _particle->setActive(false);
    _maxLevel = maxLevel;
    _updateCallback = std::move(callback);
    // Comes last because it reads `_maxLevel` and already calls the new callback.
    show(now);
}

engine::Running Gauge::Play(Reading after) {
    _playing.stop();
    return _playing = run(fill(after));
}

Routine Gauge::fill(Reading after) {
    const Reading before = _shown;
    const bool crosses = after.level > before.level;
    // Both levels lie on one axis, the later one behind the earlier.
    const int end = (crosses ? before.requireExp : 0) + after.exp;
    auto reach = [&](float at) {
        // From {3, 80, 100} to {4, 30, 150} `end` is 130: at 95 this shows level 3 with 95 of 100,
        // at 115 level 4 with 15 of 150.
        if (!crosses || at < before.requireExp) return show({before.level, wholeOf(at), before.requireExp});
        show({after.level, wholeOf(at) - before.requireExp, after.requireExp}, _shown.level != after.level);
    };
    if (end > before.exp) {
        TQAudioManager::Play("RES_ID_SE_UI_VALUEADD");
        _particle->setActive(true);
        co_await ObservableTweener::FloatTweener(before.exp, end, ratio(end - before.exp, before.requireExp))
            .tap(reach);
        _particle->setActive(false);
    }
    // Lands on the exact reading. If the tween has crossed already, `_shown.level` is the new
    // level and the sound isn't repeated; if there was nothing to fill, the level-up is told here.
    show(after, _shown.level < after.level);
}

void Gauge::show(Reading now, bool levelUp) {
    _shown = now;
    const bool isMax = now.level >= _maxLevel;
    const float filled = isMax ? 1 : ratio(now.exp, now.requireExp);
    _bar->setValue(filled);
    // Measured from the bar's middle: at width 200, a quarter filled gives -50.
    _particle->setPosition({(filled - 0.5f) * _bar->get<UIWidget>()->size().x, 0, 0});
    // The player counts steps taken, from 0.
    if (_levelLabel) _levelLabel->setText(formatText(WORD_LIST::CREATURE_LEVEL_UI, now.level - 1, _maxLevel - 1));
    if (_expLabel)
        _expLabel->setText(isMax ? WORD_LIST::REQUIR_EXP_MAX
                                 : formatText(WORD_LIST::REQUIR_EXP, now.requireExp - now.exp));
    if (levelUp) TQAudioManager::Play("RES_ID_SE_UI_LEVEL_UP");
    if (_updateCallback) _updateCallback(now, levelUp);
}
