/*
 * Setup() dresses the mark and stores where its arrow ends, and onUpdate() moves the arrow and the
 * hand along that way each frame. Setup() leaves _age alone, so a new call changes the way but not
 * the progress on it.
 */
#include "ui/talk/ui_object_tutorial_focus_board.hpp"
#include "engine/angle.hpp"
#include "engine/ui/sprite.hpp"
#include <cmath>
#include <numbers>

COMPONENT(UIObjectTutorial_focusBoard)

using Board = UIObjectTutorial_focusBoard;

void Board::describe(Describe<Board> d) {
    d.field("_fingerObject", &Board::_fingerObject)
        .field("_arrowRoot", &Board::_arrowRoot)
        .field("_sprtTargetPanel", &Board::_sprtTargetPanel)
        .field("_sprtBasePanel", &Board::_sprtBasePanel)
        .field("_sprtArrowLarge", &Board::_sprtArrowLarge)
        .field("_sprtArrowSmall", &Board::_sprtArrowSmall);
}

void Board::Setup(bool isEnemy, Vec2 start, std::optional<Vec2> end) {
    const std::string side = isEnemy ? "02" : "01";
    _sprtTargetPanel->setSprite("TutorialScreen_bg_" + side + "_02");
    _sprtBasePanel->setSprite("TutorialScreen_bg_" + side + "_01");
    _sprtArrowLarge->setSprite("TutorialScreen_deco_arrow_" + side + "_01");
    _sprtArrowSmall->setSprite("TutorialScreen_deco_arrow_" + side + "_02");

    _end = end.value_or(Vec2{});
    object()->setPosition({start.x, start.y, 0});
    _fingerObject->setActive(!(isEnemy && end)); // the opponent's move is only shown, not asked for
    _sprtBasePanel->object()->setActive(bool(end));
    _sprtBasePanel->object()->setPosition({_end.x, _end.y, 0});
    _arrowRoot->setActive(bool(end));
    _arrowRoot->setRotation({0, 0, engine::degreesOf(std::atan2(_end.y, _end.x))});
}

void Board::onUpdate() {
    _age += frames().delta;
    // Slow at both ends: 0 at the start of a round, 0.5 halfway, near 1 at its end, and then back
    // to 0. With an end of (30, 40), halfway gives a length of 25.
    const float share = float(1 - std::cos(std::numbers::pi * std::fmod(_age, 1))) / 2;
    const float length = std::hypot(_end.x, _end.y) * share;
    _sprtArrowLarge->object()->setPosition({length, 0, 0});
    _sprtArrowSmall->setSize({std::max(length, 1.f), _sprtArrowSmall->size().y});
    // The hand isn't turned with _arrowRoot, so it needs both coordinates. Without an end it stays
    // at the start.
    _fingerObject->setPosition({_end.x * share, _end.y * share, 0});
}
