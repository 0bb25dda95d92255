#include "battle/view/hud/gauges.hpp"
#include "battle/view/mg_manager.hpp"
#include "core/util/whole_of.hpp"
#include "core/word_list.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/particles.hpp"
#include "engine/ui/progress_bar.hpp"
#include "engine/ui/sprite.hpp"
#include "engine/world.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include <cmath>

COMPONENT(MGObject_CrossFireGauge)
COMPONENT(MGObject_timeGuage)
COMPONENT(MGObject_InputTimer)
COMPONENT(MGObject_SkillIcon)

// ---- the cross-fire gauge

static constexpr const char* FLAME_SOUND = "RES_ID_SE_BATTLE_UI_ASSAULTGAUGE_MAX_FLAME_LOOP";

void MGObject_CrossFireGauge::describe(Describe<MGObject_CrossFireGauge> d) {
    using Self = MGObject_CrossFireGauge;
    d.field("_slider", &Self::_slider)
        .field("_maxText", &Self::_maxText)
        .field("_effect", &Self::_effect)
        .field("_maxGaugeAnim", &Self::_maxGaugeAnim)
        .field("_btCrossFireEffect", &Self::_btCrossFireEffect);
}

void MGObject_CrossFireGauge::onUpdate() {
    if (!MGManager::InitEnd() || MGManager::Battle().IsReplay()) return _effect->stop();
    if (MGManager::BattleInfo().GetCrossFireTwice()) _maxText->setText(TWICE_WORD);

    const bool isRising = _point > _displayPoint;
    if (isRising != _effect->playing()) isRising ? _effect->play() : _effect->stop();
    if (_point == _displayPoint) return;
    _steps += 60 * frames().delta;
    const int steps = wholeOf(std::round(_steps));
    _steps -= steps;
    _displayPoint = isRising ? std::min(_displayPoint + steps, _point) : std::max(_displayPoint - 5 * steps, _point);
    _slider->setValue(_displayPoint / 100.f);
    setMax(_displayPoint == 100);
}

void MGObject_CrossFireGauge::setMax(bool isMax) {
    if (std::exchange(_isMax, isMax) == isMax) return;
    _maxGaugeAnim->setActive(isMax);
    if (_btCrossFireEffect) _btCrossFireEffect->setActive(isMax);
    if (isMax) MGManager::PlaySound("RES_ID_SE_BATTLE_UI_ASSAULTGAUGE_MAX");
    changeFlames();
}

/// One sound burns for both sides.
void MGObject_CrossFireGauge::changeFlames() {
    for (auto* gauge : object()->world()->root().all<MGObject_CrossFireGauge>())
        if (gauge != this && gauge->_isMax) return;
    if (_isMax)
        MGManager::PlaySound(FLAME_SOUND);
    else
        TQAudioManager::Stop(FLAME_SOUND);
}

void MGObject_CrossFireGauge::OnDestroySafety() {
    if (std::exchange(_isMax, false)) changeFlames();
}

// ---- the clock

void MGObject_timeGuage::describe(Describe<MGObject_timeGuage> d) {
    using Self = MGObject_timeGuage;
    d.field("bgObj", &Self::bgObj)
        .field("bgInfinityObj", &Self::bgInfinityObj)
        .field("GuageRed", &Self::GuageRed)
        .field("GuageBlack", &Self::GuageBlack)
        .field("TimeCursor", &Self::TimeCursor)
        .field("turnCountBase", &Self::turnCountBase)
        .field("turnDigit1", &Self::turnDigit1)
        .field("turnDigit2", &Self::turnDigit2)
        .field("turnDigit3", &Self::turnDigit3);
}

void MGObject_timeGuage::onUpdate() {
    if (!MGManager::InitEnd()) return;
    auto& info = MGManager::BattleInfo();
    const bool isEndless = info.timeIsInfinity();
    bgObj->setActive(!isEndless);
    bgInfinityObj->setActive(isEndless);
    if (!isEndless) showFuse(info.TurnCount() > 0 ? float(info.getTimerRate()) : 1);

    turnCountBase->setPosition({isEndless ? 86.f : 95.f, -9, 0});
    int rest = std::max(info.TurnCount(), 0);
    for (auto& digit : {turnDigit1, turnDigit2, turnDigit3}) {
        digit->setSprite(std::string("battle-slim-") + char('0' + rest % 10));
        rest /= 10;
    }
}

/// What is left of it turns red between a half and two fifths.
void MGObject_timeGuage::showFuse(float rate) {
    GuageRed->object()->setScale({rate, 1, 1});
    GuageRed->setAlpha(std::clamp(1 - (rate - 0.4f) * 10, 0.f, 1.f));
    GuageBlack->object()->setScale({1 - rate, 1, 1});
    TimeCursor->setPosition(GuageRed->object()->position() + Vec3{GuageRed->size().x * rate, 0, 0});
}

// ---- as texts

void MGObject_InputTimer::describe(Describe<MGObject_InputTimer> d) {
    d.field("timerLabel", &MGObject_InputTimer::timerLabel);
}

void MGObject_InputTimer::SetTimerLabel(float time) {
    timerLabel->setText(formatText(WORD_LIST::MAIN_GAME_TIMER_FORMAT, wholeOf(std::ceil(time))));
}

void MGObject_SkillIcon::describe(Describe<MGObject_SkillIcon> d) { d.field("_label", &MGObject_SkillIcon::_label); }

void MGObject_SkillIcon::UpadateSkillIcon(int turn) { _label->setText(turn < 1 ? "" : std::to_string(turn)); }
