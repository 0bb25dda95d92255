#pragma once
#include "battle/model/battle_view.hpp"
#include "battle/view/stage/field_place.hpp"
#include "core/records/battle.hpp"
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"
#include "engine/draw/ray.hpp"

class MG3dStageWork;
class MGCardFace;
class MGCardMarks;

/// A unit on the stage: a card that stands on its panel, plays its motions, and can be lifted by the finger.
class MGObject_Char3dView : public TQCustomBehaviour {
public:
    using MOTION = MGDef::CHARA3D_MOTION;
    static void describe(Describe<MGObject_Char3dView>);

    /// Before anything else. It stays hidden.
    void dataSetup(MGChrParam&, MG3dStageWork&);
    MGChrParam& unit() const { return *_unit; }
    MGCardFace& face() const { return *_face; }

    /// It comes onto its panel, with the entry of its kind unless `atOnce`.
    void enter(bool atOnce);
    void hide();

    // Motions

    /// In place of the one that it plays. A dying card takes none.
    void setMotion(MOTION);
    MOTION motion() const { return _motion; }
    /// Has it nothing to do?
    bool IsStandby() const;
    /// False only while a motion is on its way to this mark: one that was cut off has passed them all.
    bool isTriggered(ANIMATION_TRIGGER trigger) const { return !(_marksAhead >> int(trigger) & 1); }
    /// Shows the ailments and shields that its unit has now.
    void CreateSkillEffect(bool atOnce);
    /// The bottle that its next capture shows.
    void SetCaptureCrystal(Ref<API_battle_getBattleInfo::captureItemInfo> item) { _captureItem = std::move(item); }

    // Its place

    FieldPlace place() const { return _place; }
    /// It hops there, unless it is there.
    void MovePosition(FieldPlace);
    /// Where its middle is seen on the page.
    Vec2 ScreenPos() const;
    /// Is it seen along this line, while it stands on its panel?
    bool covers(const engine::Ray&) const;

    // While the player chooses. A lifted card is half clear and only shows where it would go; its unit stays.

    void SwitchInputIcon(bool isOn) { _mayMove = isOn; }
    /// `isMain`: the one under the finger; others make way for it.
    void setCloneStart(bool isMain);
    /// Over this point of the floor.
    void setClonePos(Vec3 floor, bool isAnimation);
    /// It slides home.
    void setCloneClose();
    bool isCloneAlive() const { return _clone != Clone::NONE; }

    // While a capture is aimed

    void CreateHuntRaitoText(int percent);
    void DeleteHuntRaitoText();
    void CreateCanNotCaptureEffect();
    void DeleteCanNotCaptureEffect();

private:
    void onUpdate() override;
    void arrange();
    void play(MOTION);
    void endMotion();
    Routine hop(Vec3 from, Vec3 to);
    Routine slideClone(Vec3 to);
    void putDown();
    void playEffect(const std::string& name, Vec3 at, Object& parent);

    // What its motions call
    void motionTrigger_Sound(const std::string& name);
    void generateEffect(const std::string& name);
    void generateUnitEffect(const std::string& name);
    void generateWidgetEffect(const std::string& name);
    void setStageHeroDeadMotion();
    void setCameraMotion();
    void resetCameraMotion();

    Handle<Animator> _animator;
    Handle<Object> _lift;  ///< all of it, as the finger carries it
    Handle<Object> _stand; ///< faces the camera, in the stage's units
    Handle<Object> _card;  ///< the same in the card's
    Handle<Object> _sway;
    Handle<UIWidget> _objSprInput; ///< says that it may move
    Handle<UIWidget> _sheet, _shadow, _flash, _stone;
    Handle<MGCardFace> _face;
    Handle<MGCardMarks> _marks;

    MGChrParam* _unit = nullptr;
    Handle<MG3dStageWork> _stage;
    FieldPlace _place;
    MOTION _motion = MOTION::IDLE;
    unsigned _marksAhead = 0; ///< a bit for each `ANIMATION_TRIGGER`
    bool _isStone = false, _isMoving = false, _hasCamera = false, _mayMove = false;
    float _swayPhase = 0;
    Vec3 _inputIconBase;
    enum class Clone { NONE, LIFTED, CLOSING } _clone = Clone::NONE;
    Ref<API_battle_getBattleInfo::captureItemInfo> _captureItem;
    Handle<Object> _huntRaitoText, _canNotCaptureEffect;
    Scope _moves{this}, _slides{this};
};
