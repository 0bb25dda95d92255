#include "battle/view/hud/pop_ups.hpp"
#include "battle/view/hud/own_panel.hpp"
#include "battle/view/hud/ui_page_main_game.hpp"
#include "battle/view/mg_manager.hpp"
#include "engine/play/tween.hpp"
#include "engine/ui/label.hpp"

COMPONENT(MGObject_OwnPanel)
COMPONENT(MGObject_BattleNum)
COMPONENT(MGObject_DamageDisp)
COMPONENT(MGObject_RecoveryDisp)
COMPONENT(MGObject_DamageDisp_T)
COMPONENT(MGObject_TextBase)

namespace {

constexpr float NUM_WIDTH = 40, LINE_HEIGHT = 30;
constexpr int numbersDepth = 4, wordsDepth = 5;           // among the page's panels: the clock has 3
constexpr float LIFETIME = 1, DAMAGE_DELETE_TIME = 0.04f; // seconds

/// What springs up over the back row reaches as far as the clock, which is the page's.
void liftAboveClock(Object& popUp, int depth) {
    if (const auto page = MGManager::Page<UIPageMainGame>())
        popUp.above<engine::UIPanel>()->setDepth(page->PanelDepthOffset() + depth);
}

/// Lays copies of `digit` side by side, one each `step` seconds, and takes the pop-up away after them.
Routine showNumber(Handle<Object> popUp, Handle<Object> digit, std::string number, float step) {
    const int count = int(number.size());
    for (int i = 0; i < count; ++i) {
        const Vec3 place{(i - (count - 1) / 2.f) * NUM_WIDTH, 0, 0};
        Object* made = TQCustomBehaviour::CreateWork(*digit, *digit->parent(), place);
        made->setActive(true);
        made->get<MGObject_BattleNum>()->SetParam({number[i]}, (count - i - 1) * step + LIFETIME);
        co_await seconds(step);
    }
    popUp->destroyAfter(LIFETIME);
}

} // namespace

void MGObject_BattleNum::describe(Describe<MGObject_BattleNum> d) {
    d.field("_labelDamageCount", &MGObject_BattleNum::_labelDamageCount);
}

void MGObject_BattleNum::SetParam(std::string num, float time) {
    _labelDamageCount->setText(std::move(num));
    object()->destroyAfter(time);
}

void MGObject_DamageDisp::describe(Describe<MGObject_DamageDisp> d) {
    d.field("_MGObjDamageNum", &MGObject_DamageDisp::_MGObjDamageNum);
}

void MGObject_DamageDisp::SetParam(int num) {
    liftAboveClock(*object(), numbersDepth);
    const Vec3 here = object()->position();
    for (auto& sibling : object()->parent()->children())
        if (auto* older = sibling->get<MGObject_DamageDisp>(); older && older != this) older->makeWayFor(here);
    run(showNumber(object(), _MGObjDamageNum, std::to_string(num), DAMAGE_DELETE_TIME));
}

/// Blows come faster than their numbers go: the newest has the card, the others line up beside it.
void MGObject_DamageDisp::makeWayFor(Vec3 place) {
    constexpr float sameCardWithin = 57, step = 56, gap = 16, time = 0.12f, shrunk = 0.62f;
    if ((place - object()->position()).length() > sameCardWithin) return;
    ++_newer;
    Object* body = _MGObjDamageNum->parent(); // the whole stays with its card
    Tween::begin(body, "position.x", time, -gap - step * float(_newer), engine::Ease::OutQuad);
    Tween::begin(body, "scale", time, Vec3{shrunk, shrunk, 1}, engine::Ease::OutQuad);
}

void MGObject_RecoveryDisp::describe(Describe<MGObject_RecoveryDisp> d) {
    d.field("_MGObjRecoveryNum", &MGObject_RecoveryDisp::_MGObjRecoveryNum);
}

void MGObject_RecoveryDisp::SetParam(int num) {
    liftAboveClock(*object(), numbersDepth);
    run(showNumber(object(), _MGObjRecoveryNum, std::to_string(num), 0));
}

void MGObject_DamageDisp_T::describe(Describe<MGObject_DamageDisp_T> d) {
    d.field("_labelDamageCount", &MGObject_DamageDisp_T::_labelDamageCount)
        .field("_labelText", &MGObject_DamageDisp_T::_labelText);
}

void MGObject_DamageDisp_T::SetParam(std::string num, std::string str) {
    _labelDamageCount->setText(std::move(num));
    _labelText->setText(std::move(str));
}

void MGObject_DamageDisp_T::onStart() { object()->destroyAfter(LIFETIME); }

void MGObject_TextBase::describe(Describe<MGObject_TextBase> d) {
    d.field("_labelText", &MGObject_TextBase::_labelText).field("isDelete", &MGObject_TextBase::isDelete);
}

void MGObject_TextBase::SetParam(std::string str, TEXT_COLOR color) {
    static constexpr engine::Color _textColor[] = {{1, 1, 1, 1}, {1, 0, 0, 1}, {0, 1, 1, 1}};
    _labelText->setText(std::move(str));
    _labelText->setColor(_textColor[int(color)]);
    liftAboveClock(*_labelText->object(), wordsDepth);

    _lines = 1 + int(std::ranges::count(_labelText->text(), '\n'));
    int line = 0;
    while (isTaken(line)) ++line;
    _line = line;
    _labelText->object()->setPosition({0, (float(line) + float(_lines - 1) / 2) * LINE_HEIGHT, 0});
    if (isDelete) object()->destroyAfter(LIFETIME);
}

/// From this line up, as many as it has. A long one reaches over the cards beside its own.
bool MGObject_TextBase::isTaken(int line) const {
    return std::ranges::any_of(object()->parent()->children(), [&](auto& sibling) {
        auto* other = sibling->template get<MGObject_TextBase>();
        if (!other || other == this || other->_line >= line + _lines || line >= other->_line + other->_lines)
            return false;
        const Vec3 away = sibling->position() - object()->position();
        const float reach = (_labelText->printedSize().x + other->_labelText->printedSize().x) / 2;
        return std::abs(away.x) < reach && std::abs(away.y) < LINE_HEIGHT;
    });
}
