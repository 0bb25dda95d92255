/*
 * Turns the stage's touch record into a turn's choice, either a tapped panel of the opponent or a
 * unit's move. For a move, `lift` takes a card, `CloneMove` carries it and previews who gives way,
 * and the release stores a `_move`. `update` hands that over only once the card has slid home, so
 * it has to be called on the following frames too. The battle's own field is left as it was; only
 * `choice` carries the result.
 */
#include "battle/view/stage/mg_touch_input.hpp"
#include "battle/flow/battle_context.hpp"
#include "battle/view/stage/mg_3d_stage_work.hpp"
#include "battle/view/stage/mg_object_char_3d_view.hpp"

void MGTouchInput::update(InputData& choice, bool canTouch) {
    const BattleInput* script = _battle.Script();
    const bool isFire = script ? script->IsCressfireEnable() : _battle.BattleInfo.CrossFireInputFlag();
    const bool isCapture = script ? script->IsCaptureEnable() : _battle.BattleInfo.HuntInputFlag();
    // With the drag over, the next one may take a card again.
    if (!_stage.touch().isDragNow() && !_stage.touch().isDragEndNow()) _isSpent = false;

    if (isFire || isCapture) {
        drop();
        GetCrossfirePanel(choice, !isFire);
    } else if (_move) {
        // Until the card is down, `choice` stays untouched.
        if (cardOf(*_move->unit).isCloneAlive()) return;
        choice._playerId = _move->unit->DeckID();
        choice._playerPanelID = _move->panel;
        _move.reset();
    } else if (canTouch && (!script || script->IsUnitMoveEnable())) {
        TouchCharacter();
    } else {
        drop();
    }
}

void MGTouchInput::drop() {
    _move.reset();
    if (!_held) return;
    // Otherwise `TouchCharacter` would lift the card again in the next frame, as the same drag
    // still has its start.
    _isSpent = true;
    closeClones();
    cardOf(*std::exchange(_held, nullptr)).setCloneClose();
    _stage.updateMovableFiledPanel({});
}

void MGTouchInput::GetCrossfirePanel(InputData& choice, bool isCapture) {
    const auto target = _stage.touch().tapped();
    if (!target || !target->isEnemy) return;
    if (!isCapture) {
        choice._cfPlayerToEnemyPanelID = target->index;
        return;
    }
    // The bottle is chosen in a dialog, which may not be there yet. A tutorial brings its own.
    choice._huntItemID = _battle.TurnInputData._huntItemID;
    // Without a bottle (0) and without a script, the tap sets no panel.
    if (choice._huntItemID != 0 || _battle.Script()) choice._huntPanel = target->index;
}

// ---- carrying a card

void MGTouchInput::TouchCharacter() {
    auto& touch = _stage.touch();
    if (!_held && !_isSpent) lift();
    if (!_held) return;
    if (touch.isDragNow()) return CloneMove();

    const auto end = touch.isDragEndNow() ? touch.dragEnd() : std::nullopt;
    // Has to be worked out before `drop`, which clears both `_held` and `_move`.
    const auto move = mayGoTo(end) ? std::optional(Move{_held, end->index}) : std::nullopt;
    drop();
    _move = move;
}

void MGTouchInput::lift() {
    const auto start = _stage.touch().dragStart();
    if (!start || start->isEnemy) return;
    MGChrParam* unit = _battle.BattleInfo.getFieldChrParam(_battle.StageInfo.getCharaID(start->index, false), false);
    if (!unit || !_stage.viewOf(*unit) || !unit->checkStatusErrorEffect(MGDef::SKILL::STATUSERROR_EFFECT::MOVE)) return;
    _held = unit;
    _battle.PlaySound("RES_ID_SE_UI_BUTTON_SELECTING");
    cardOf(*unit).setCloneStart(true);
    _stage.updateMovableFiledPanel(_battle.StageInfo.getMovableFieldIndexList(start->index, false));
}

/// The card follows the finger, and snaps to a panel that it may go to.
void MGTouchInput::CloneMove() {
    auto& touch = _stage.touch();
    const auto under = touch.dragEnd();
    if (mayGoTo(under)) {
        // The finger rests on the same panel: sound, slide and preview aren't repeated each frame.
        if (under->index == _previewed) return;
        _battle.PlaySound("RES_ID_SE_UI_WINDOW");
        cardOf(*_held).setClonePos(under->position(), true);
        preview(under->index);
        return;
    }
    closeClones();
    // A card that is held by its upper half stays where it is, until the finger moves.
    if (under == touch.dragStart() && FieldPlace::at(touch.touchWorldPos()) != under) return;
    // Outside that area the card stays where it was last.
    if (touch.touchFieldIsPlayerArea()) cardOf(*_held).setClonePos(touch.touchWorldPos(), false);
}

/// The rules try the move, and take it back.
void MGTouchInput::preview(int panel) {
    auto& info = _battle.BattleInfo;
    _previewed = panel;
    info.saveCharaFieldBackup(0);
    info.moveCharacter(_held->DeckID(), false, panel, true);
    // Cards that also give way in the new preview stay lifted and slide on; those found only in
    // `before` go home below.
    const ChrList before = std::exchange(_displaced, {});
    for (MGChrParam* unit : info.Field(false)) {
        const auto card = _stage.viewOf(*unit);
        // During the trial `FieldNumber` is the tried panel, while the card's `place` is still the
        // real one. If the rules move a unit from 5 to 4, the two differ and its clone slides over
        // 4. This must be read before the backup is restored.
        if (unit == _held || !card || unit->FieldNumber() == card->place().index || unit->IsDead()) continue;
        _displaced.push_back(unit);
        card->setCloneStart(false);
        card->setClonePos(FieldPlace{unit->FieldNumber(), false}.position(), true);
    }
    for (MGChrParam* unit : before)
        if (!contains(_displaced, unit)) cardOf(*unit).setCloneClose();
    info.restoreCharaFieldBackup(0);
    info.destroyCharaFieldBackup();
}

void MGTouchInput::closeClones() {
    // Forgetting the panel lets a return to it start the preview again.
    _previewed = -1;
    for (MGChrParam* unit : std::exchange(_displaced, {})) cardOf(*unit).setCloneClose();
}

bool MGTouchInput::mayGoTo(std::optional<FieldPlace> place) const {
    return place && !place->isEnemy && _battle.StageInfo.onMovePanelCheck(_held->FieldNumber(), place->index, false);
}

MGObject_Char3dView& MGTouchInput::cardOf(const MGChrParam& unit) const { return *_stage.viewOf(unit); }
