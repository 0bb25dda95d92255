// The stage, the player's choice and the sound. What concerns one unit stands in mg_scene_view_units.cpp.
#include "battle/view/mg_scene_view.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "battle/view/hud/marks.hpp"
#include "battle/view/hud/ui_page_main_game.hpp"
#include "battle/view/mg_effect_manager.hpp"
#include "battle/view/mg_manager.hpp"
#include "battle/view/mg_template_manager.hpp"
#include "battle/view/stage/mg_3d_stage_work.hpp"
#include "battle/view/stage/mg_object_background_root.hpp"
#include "battle/view/stage/mg_object_char_3d_view.hpp"
#include "battle/view/stage/mg_touch_input.hpp"
#include "engine/io/random.hpp"
#include "engine/play/tween.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "services/adjust.hpp"

using namespace MGDef;

static Vec3 middleOfField(bool isEnemy) { return FieldPlace{4, isEnemy}.position(); }

MGSceneView::MGSceneView(MGManager& manager, IBattlePage* page, IBattleCutIns* cutIns)
    : _manager(manager), _page(page ? *page : _nothing), _cutIns(cutIns ? *cutIns : _nothing) {}

MGSceneView::~MGSceneView() = default;

void MGSceneView::PlaySound(std::string_view resID) {
    if (!_isAtOnce) TQAudioManager::Play(std::string(resID));
}

void MGSceneView::HideLoadingCover() {
    _isAtOnce = _manager.EffectManager().IsSaveLoading = false;
    if (auto music = MGManager::SelectPlayBGM(_manager.Battle()); !music.empty()) TQAudioManager::Play(music);
    _page.HideLoadingCover();
}

void MGSceneView::playAt(Vec3 floor, std::string resID, std::function<void(Object&)> then) {
    _manager.EffectManager().PlayEffect(floor, std::move(resID), &_manager.Obj3dRoot(), std::move(then));
}

// ---- the stage

Routine MGSceneView::CreateStage(bool isEntry) {
    auto& battle = _manager.Battle();
    auto& templates = _manager.TemplateManager();
    _isAtOnce = _manager.EffectManager().IsSaveLoading = !isEntry;
    _stage = Handle(templates.make("RES_ID_MGOBJECT_FLOORROOT", _manager.Obj3dRoot()))->get<MG3dStageWork>();
    _stage->setUp();
    _input = std::make_unique<MGTouchInput>(battle, *_stage);
    if (Object* place = templates.make("RES_ID_MGOBJECT_BACKGROUNDROOT", *_manager.object()))
        place->get<MGObject_BackgroundRoot>()->setUp(*battle.Record().areaInfo, *_stage);
    if (!isEntry) co_return;
    _stage->setMotion(FIELD_MOTION(engine::randomInt(int(FIELD_MOTION::START_IN), int(FIELD_MOTION::START_IN_3) + 1)));
    co_await until([this] { return _stage->isEndMotion(); });
}

void MGSceneView::setMotion(FIELD_MOTION motion) {
    if (!_stage) return;
    if (motion == FIELD_MOTION::PLAYER_WIN || motion == FIELD_MOTION::PLAYER_LOSE)
        for (bool isEnemy : {false, true}) removeGuardianBeforeEffect(isEnemy);
    _stage->setMotion(motion);
}

void MGSceneView::updatePanel(int panel, bool isEnemy) { _stage->updatePanel({panel, isEnemy}, _isAtOnce); }

void MGSceneView::setDamage(int panel, bool isEnemy, bool isOverall) {
    playAt(FieldPlace{panel, isEnemy}.position(), isOverall ? "RES_ID_EF9005" : "RES_ID_EF9004");
    updatePanel(panel, isEnemy);
}

void MGSceneView::InitPanelColor() { _stage->updateMovableFiledPanel({}); }

void MGSceneView::set3dCameraMotion(int panel, bool isEnemy, float fieldOfView) {
    _stage->set3dCameraMotion(FieldPlace{panel, isEnemy}.position(), fieldOfView);
}

void MGSceneView::reset3dCameraMotion() { _stage->reset3dCameraMotion(); }

// ---- guardians

void MGSceneView::setRideFill(bool isEnemy, bool isFull) {
    removeGuardianBeforeEffect(isEnemy);
    if (!isFull) return;
    auto& circle = _guardianBeforeEffect[isEnemy];
    circle = _manager.TemplateManager().make(isEnemy ? "RES_ID_EF6998_BEFORE" : "RES_ID_EF6999_BEFORE",
                                             _manager.Obj3dRoot());
    if (circle) circle->setPosition(middleOfField(isEnemy));
}

void MGSceneView::removeGuardianBeforeEffect(bool isEnemy) {
    constexpr float fade = 0.4f;
    if (auto circle = std::exchange(_guardianBeforeEffect[isEnemy], {})) {
        Tween::begin(circle.get(), "alpha", fade, 0.f);
        circle->destroyAfter(fade);
    }
}

void MGSceneView::setGuardianStartEffect(bool isEnemy) {
    removeGuardianBeforeEffect(isEnemy);
    playAt(middleOfField(isEnemy), isEnemy ? "RES_ID_EF6998_AFTER" : "RES_ID_EF6999_AFTER");
}

void MGSceneView::playGuardianEffect(MGChrParam& owner, SKILL::TARGET_DIV targets) {
    using enum SKILL::TARGET_DIV;
    const Text& effect = owner.UnitData().GUARDIAN_INFO->EFFECT_FILE_PATH;
    if (effect.empty()) return;
    Vec3 at;
    if (targets >= PLAYER_ALL && targets <= PLAYER_CREATURE) at = middleOfField(owner.IsEnemy());
    if (targets >= ENEMY_ALL && targets <= ENEMY_CREATURE) at = middleOfField(!owner.IsEnemy());
    playAt(at, "RES_ID_" + effect);
}

// ---- what is aimed at

void MGSceneView::CreateTagetEffect(int panel, bool isEnemy) {
    DestroyTagetEffect(isEnemy);
    if (!Panels::all().has(panel)) return;
    auto& mark = _targetEffect[isEnemy];
    mark = _manager.TemplateManager().make("RES_ID_MGOBJECT_TARGET", _manager.Obj3dRoot());
    if (!mark) return;
    mark->setPosition(FieldPlace{panel, isEnemy}.position() + Vec3{0, 20, -10});
    mark->getOrAdd<MGObject_Target>();
}

void MGSceneView::DestroyTagetEffect(bool isEnemy) {
    if (_targetEffect[isEnemy]) _targetEffect[isEnemy]->destroy();
}

void MGSceneView::CreateHuntRaitoText(int itemValue) {
    for (auto* card : cards(true))
        if (card->unit().CanHuntFlg()) card->CreateHuntRaitoText(int(card->unit().getHuntRatio(itemValue, 0)));
}

void MGSceneView::DeleteHuntRaitoText() {
    for (auto* card : cards(true)) card->DeleteHuntRaitoText();
}

void MGSceneView::CreateCanNotHuntEffect() {
    for (auto* card : cards(true))
        if (!card->unit().CanHuntFlg()) card->CreateCanNotCaptureEffect();
}

void MGSceneView::DestroyCanNotHuntEffect() {
    for (auto* card : cards(true)) card->DeleteCanNotCaptureEffect();
}

// ---- the player's choice

void MGSceneView::SwitchPlayerInputIcon(bool isOn) {
    const bool isHisChoice = isOn && !IsAuto() && !_manager.Battle().WatchManager;
    for (auto* card : cards(false))
        card->SwitchInputIcon(isHisChoice && card->unit().checkStatusErrorEffect(SKILL::STATUSERROR_EFFECT::MOVE));
    _input->drop();
}

void MGSceneView::Input(InputData& choice) {
    auto page = _manager.Page<UIPageMainGame>();
    if (_input) _input->update(choice, page && page->IsCan3DTouch());
}

void MGSceneView::AcceptInput(const InputData& choice) {
    const bool isCapture = choice._huntPanel >= 0;
    if (!isCapture && choice._cfPlayerToEnemyPanelID < 0) return;
    PlaySound("RES_ID_SE_UI_BUTTON_MAIN");
    if (AppTutorialManager::Instance()->IsTutorialEnd())
        Adjust::tqTrackEvent(isCapture ? Adjust::ADJUST_EVENT_CAPTURE : Adjust::ADJUST_EVENT_ASULT);
}
