#pragma once
#include "battle/model/mg_def.hpp"
#include "battle/model/panels.hpp"
#include "battle/view/stage/mg_object_3d_field_panel.hpp"
#include "battle/view/stage/mg_touch_record.hpp"

class MGChrParam;
class MGFilterValues;
class MGObject_Char3dView;
class MGTemplateManager;
namespace engine {
class UICamera;
}

/// The stage: both fields with the cards that stand on them, the camera, and what the finger does there.
class MG3dStageWork : public TQCustomBehaviour {
public:
    using FIELD_MOTION = MGDef::FIELD_MOTION;
    static void describe(Describe<MG3dStageWork>);

    /// Asks for a field's floor, whole and broken. An index that has none gives the first.
    static void loadFloorModel(MGTemplateManager&, int modelIndex);
    /// Lays the panels of the running battle.
    void setUp();

    // The floor

    void setMotion(FIELD_MOTION);
    FIELD_MOTION getCurrentMotion() const { return _currentMotion; }
    bool isEndMotion() const { return _currentMotion == FIELD_MOTION::IDLE; }

    MGObject_3dFieldPanel& panelAt(FieldPlace place) const { return *_panels[place.isEnemy][place.index]; }
    /// Shows a panel as the rules have it: its paint, its item, whole or broken.
    void updatePanel(FieldPlace, bool atOnce);
    /// Lights these of the player's panels, and no other.
    void updateMovableFiledPanel(Panels);

    // The cards

    /// Makes a unit's card, still hidden.
    void addUnit(MGChrParam&);
    /// None before it has entered.
    Handle<MGObject_Char3dView> viewOf(const MGChrParam&) const;

    // The camera

    engine::UICamera& camera() const { return *_camera; }
    /// Moves it close to a point of the floor.
    void set3dCameraMotion(Vec3 target, float fieldOfView);
    void reset3dCameraMotion();
    /// Does it stand where the place behind the stage was drawn for?
    bool isCameraAtRest() const { return !_isFraming && !_isLeaning; }

    const MGTouchRecord& touch() const { return _touch; }

private:
    void onUpdate() override;
    void pickTouch();
    void holdAt(Vec2 page);
    bool isForAnother(Vec2 page) const;
    std::optional<FieldPlace> cardAt(Vec2 page) const;
    void wave(const std::string& state);
    void motionTrigger_Sound(const std::string& name);

    Handle<Animator> _animator;
    Handle<engine::UICamera> _camera;
    Handle<Object> _lean, _shake, _playerField, _enemyField, _panelTemplate;
    Handle<MGFilterValues> _filterValues;

    std::shared_ptr<engine::Template> _brokenModel;
    Handle<MGObject_3dFieldPanel> _panels[2][9];
    Panels _broken[2];
    std::vector<Handle<MGObject_Char3dView>> _units;
    FIELD_MOTION _currentMotion = FIELD_MOTION::IDLE;
    Vec3 _cameraOriginPos;
    float _cameraOriginFOV = 0;
    bool _isFraming = false, _isLeaning = false;

    MGTouchRecord _touch;
    std::optional<Vec2> _touchedAt; ///< where the finger came down, until it has moved
    bool _isForAnother = false;     ///< it came down on something that hides the field
};
