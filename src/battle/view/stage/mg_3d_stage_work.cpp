#include "battle/view/stage/mg_3d_stage_work.hpp"
#include "battle/view/hud/skill_detail.hpp"
#include "battle/view/mg_manager.hpp"
#include "battle/view/mg_template_manager.hpp"
#include "battle/view/stage/mg_camera_3d_filter.hpp"
#include "battle/view/stage/mg_object_char_3d_view.hpp"
#include "core/dialog_depth.hpp"
#include "core/tq_debug.hpp"
#include "engine/io/random.hpp"
#include "engine/play/animator.hpp"
#include "engine/play/tween.hpp"
#include "engine/ui/pointer.hpp"
#include "engine/ui/stage.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "resources/loading/tq_resource_manager.hpp"
#include "ui/mask/ui_mask_object_widget_pickup_frame.hpp"
#include <fmt/format.h>

COMPONENT(MG3dStageWork)

using enum MGDef::FIELD_MOTION;
using engine::Ease;

namespace {

/// By `FIELD_MOTION`.
constexpr const char* motionDataTable[] = {
    "an_FloorRoot_Start_In",
    "an_FloorRoot_Start_In_02",
    "an_FloorRoot_Start_In_03",
    "an_FloorRoot_Player_Damage_S",
    "an_FloorRoot_Player_Damage",
    "an_FloorRoot_Player_Damage_L",
    "an_FloorRoot_Player_Win",
    "an_FloorRoot_Player_Lose",
    "an_FloorRoot_Enemy_FieldSelect_In",
    "an_FloorRoot_Enemy_FieldSelect_Out",
    "an_FloorRoot_Idle",
    "an_FloorRoot_HeroDead",
};

/// A motion that runs through the slabs: when it reaches each. An entry takes both fields, the others the player's.
struct Wave {
    std::string_view state;
    bool isEntry;
    float (*delay)(Vec3 at);
};
constexpr Wave WAVES[] = {
    {"Flip", true, [](Vec3 at) { return (at.z + 251) * 0.0012f + (at.x + 100) * 0.0002f; }},
    {"Fall", true, [](Vec3 at) { return (at.length() - 55) * 0.003f; }},
    {"Hop", false, [](Vec3 at) { return (at.z - 55 + at.x + 100) * 0.0015f; }},
    {"Sag", false, [](Vec3 at) { return (at.z - 55) * 0.002f + std::abs(at.x) * 0.001f; }},
};

/// 256 is full light. A record without any has it too.
engine::Color lightOf(const API_battle_getBattleInfo::areaInfo& area) {
    if (area.AMBIENT_R <= 0 && area.AMBIENT_G <= 0 && area.AMBIENT_B <= 0) return {};
    auto share = [](int value) { return std::clamp(float(value) / 256, 0.f, 1.f); };
    return {share(area.AMBIENT_R), share(area.AMBIENT_G), share(area.AMBIENT_B)};
}

/// Whole, and broken.
std::array<std::string, 2> floorModels(int modelIndex) {
    auto id = [&](int state) { return fmt::format("RES_ID_MDLFLOOR{:03}_{}_FIX", modelIndex, state); };
    if (!TQResourceManager::HasResourceID(id(1))) modelIndex = 1;
    return {id(1), id(2)};
}

std::shared_ptr<engine::Template> loadedModel(const std::string& id) {
    auto model = MGManager::TemplateManager().get(id);
    if (!model) TQDebug::Log("ステージモデルの取得に失敗：" + id);
    return model;
}

} // namespace

void MG3dStageWork::describe(Describe<MG3dStageWork> d) {
    using T = MG3dStageWork;
    d.field("animator", &T::_animator)
        .field("World3dCamera", &T::_camera)
        .field("Lean", &T::_lean)
        .field("Shake", &T::_shake)
        .field("filterValues", &T::_filterValues)
        .field("PlayerField", &T::_playerField)
        .field("EnemyField", &T::_enemyField)
        .field("Panel", &T::_panelTemplate)
        .operation("wave", &T::wave)
        .operation("motionTrigger_Sound", &T::motionTrigger_Sound);
}

void MG3dStageWork::loadFloorModel(MGTemplateManager& templates, int modelIndex) {
    for (auto& id : floorModels(modelIndex)) {
        TQDebug::Log("ロードリクエスト：" + id);
        templates.setRequest(id);
    }
}

void MG3dStageWork::setUp() {
    auto& record = MGManager::Battle().Record();
    object()->above<engine::UIStage>()->setCamera(_camera.get());
    _cameraOriginPos = _camera->object()->position();
    _cameraOriginFOV = _camera->fieldOfView();
    const auto models = floorModels(record.fieldInfo->MODEL_INDEX);
    const auto whole = loadedModel(models[0]);
    _brokenModel = loadedModel(models[1]);
    for (bool isEnemy : {false, true})
        for (int index : Panels::all()) {
            Object* made = _panelTemplate->copy(isEnemy ? *_enemyField : *_playerField);
            made->name = fmt::format("{}Panel{}", isEnemy ? "Enemy" : "Player", index);
            made->setActive(true);
            auto panel = _panels[isEnemy][index] = made->get<MGObject_3dFieldPanel>();
            panel->setUp({index, isEnemy}, lightOf(*record.areaInfo));
            if (whole) panel->setFloorMdl(*whole);
        }
}

void MG3dStageWork::onUpdate() {
    if (!_panels[0][0]) return; // not set up
    if (_currentMotion != IDLE && _animator->finished()) setMotion(IDLE);
    pickTouch();
    const float time = float(frames().time), gust = engine::noise(2 * time, 1);
    const MGObject_3dFieldPanel::Flicker flicker{0.85f + 0.15f * gust * gust, 0.7f + 0.3f * engine::noise(time, 100)};
    for (auto& field : _panels)
        for (auto& panel : field) panel->shine(float(frames().delta), flicker);
}

// ---- the floor

void MG3dStageWork::setMotion(FIELD_MOTION motion) {
    if (std::size_t(motion) >= std::size(motionDataTable)) return;
    if (motion == ENEMY_SELECT_OUT && !_isLeaning) return;
    // A motion that is cut off leaves nothing behind. Only the lean outlasts its own.
    if (motion != IDLE) {
        _isLeaning = motion == ENEMY_SELECT_IN;
        for (auto& moved : {_lean, _shake, _playerField, _enemyField}) moved->setPosition({}), moved->setRotation({});
        _filterValues->reset();
    }
    _currentMotion = motion;
    _animator->restart(motionDataTable[int(motion)]);
}

void MG3dStageWork::wave(const std::string& state) {
    const Wave* wave = std::ranges::find(WAVES, state, &Wave::state);
    if (wave == std::end(WAVES)) throw std::invalid_argument("the floor has no wave " + state);
    for (bool isEnemy : {false, true})
        for (int index : Panels::all())
            if (const FieldPlace place{index, isEnemy}; wave->isEntry || !isEnemy)
                panelAt(place).play(state, wave->delay(place.position()), wave->isEntry);
}

void MG3dStageWork::motionTrigger_Sound(const std::string& name) { MGManager::PlaySound("RES_ID_" + name); }

void MG3dStageWork::updatePanel(FieldPlace place, bool atOnce) {
    auto& rules = MGManager::StageInfo();
    auto& shown = panelAt(place);
    shown.setRide(rules.isRidePanel(place.index, place.isEnemy), atOnce);
    shown.SetCurrentItem(rules.getItem(place.index, place.isEnemy), atOnce);
    if (!rules.isDamageMax(place.index, place.isEnemy) || _broken[place.isEnemy].has(place.index)) return;
    _broken[place.isEnemy].add(place.index);
    if (_brokenModel) shown.setFloorMdl(*_brokenModel);
    if (!atOnce) shown.play("Jolt", 0, false);
}

void MG3dStageWork::updateMovableFiledPanel(Panels movable) {
    for (int index : Panels::all()) panelAt({index, false}).setMovable(movable.has(index));
}

// ---- the cards

void MG3dStageWork::addUnit(MGChrParam& unit) {
    Object* made = MGManager::TemplateManager().make("RES_ID_MGOBJECT_3DUNIT", MGManager::Obj3dRoot());
    if (!made) return;
    _units.emplace_back(made->get<MGObject_Char3dView>())->dataSetup(unit, *this);
}

Handle<MGObject_Char3dView> MG3dStageWork::viewOf(const MGChrParam& unit) const {
    for (auto& view : _units)
        if (&view->unit() == &unit) return view;
    return {};
}

// ---- the camera

void MG3dStageWork::set3dCameraMotion(Vec3 target, float fieldOfView) {
    _isFraming = true;
    const Vec3 to{target.x * 0.5f, _cameraOriginPos.y, target.z - _cameraOriginPos.z};
    Tween::begin(_camera->object(), "position", 0.3f, to, Ease::OutCubic);
    Tween::begin(_camera->object(), "fieldOfView", 0.3f, fieldOfView, Ease::OutCubic);
}

void MG3dStageWork::reset3dCameraMotion() {
    _isFraming = false;
    Tween::begin(_camera->object(), "position", 0.2f, _cameraOriginPos, Ease::InOutQuad);
    Tween::begin(_camera->object(), "fieldOfView", 0.2f, _cameraOriginFOV, Ease::InOutQuad);
}

// ---- the finger

void MG3dStageWork::pickTouch() {
    auto& pointer = Pointer::of(*this);
    if (pointer.began()) {
        _touchedAt = pointer.start();
        _isForAnother = isForAnother(*_touchedAt);
        if (!_isForAnother) holdAt(*_touchedAt);
    }
    if ((pointer.held() || pointer.began() || pointer.lifted()) && !_isForAnother) holdAt(pointer.position());
    if (pointer.lifted())
        _touch.lift();
    else if (!pointer.held())
        _touch = {};
}

/// Until the finger has moved by more than a hand shakes, it means what it came down on: the panel, or a card that
/// covers a part of the one behind.
void MG3dStageWork::holdAt(Vec2 page) {
    constexpr float stillWithin = 32;
    if (_touchedAt && (page - *_touchedAt).length() > stillWithin) _touchedAt.reset();
    const auto floorAt = [this](Vec2 at) {
        const engine::Ray ray = _camera->ray(at);
        return ray.at(ray.along.y < 0 ? -ray.from.y / ray.along.y : 1e3f);
    };
    const auto card = _touchedAt ? cardAt(*_touchedAt) : std::nullopt;
    _touch.hold(floorAt(page), card ? card : FieldPlace::at(floorAt(_touchedAt.value_or(page))));
}

/// A unit's detail hides a field. And the page knows of its own dialogs, but not of the system's, nor of the question
/// whether the game shall end. A tutorial's frame lies above it too, and asks for the very panel.
bool MG3dStageWork::isForAnother(Vec2 page) const {
    const auto& pointer = Pointer::of(*this);
    if (pointer.depth() >= dialogDepth) return true; // a quick tap's answer may have closed the question already
    const auto touched = pointer.objectsAt(page);
    if (touched.empty()) return false;
    Object& topmost = *touched.front();
    if (topmost.above<UIMaskObject_WidgetPickupFrame>()) return false;
    if (topmost.above<MGObject_SkillDetail>()) return !MGManager::Battle().Script(); // a lesson may point through it
    return topmost.above<TQUIContentManager>() != &MGManager::ContentManager();
}

/// The place of the nearest card that is seen at a point of the page.
std::optional<FieldPlace> MG3dStageWork::cardAt(Vec2 page) const {
    std::optional<FieldPlace> nearest;
    for (auto& view : _units)
        if (view->covers(_camera->ray(page)) && (!nearest || view->place().position().z > nearest->position().z))
            nearest = view->place();
    return nearest;
}
