#include "battle/view/mg_manager.hpp"
#include "app/app_save_data.hpp"
#include "app/battle_entry.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "battle/view/battle_master_tables.hpp"
#include "battle/view/end/mg_phase_battle_end.hpp"
#include "battle/view/hud/mg_mini_chara_manager.hpp"
#include "battle/view/mg_effect_manager.hpp"
#include "battle/view/mg_net_work.hpp"
#include "battle/view/mg_scene_view.hpp"
#include "battle/view/mg_template_manager.hpp"
#include "battle/view/stage/mg_3d_stage_work.hpp"
#include "core/util/upper_case.hpp"
#include "engine/io/clock.hpp"
#include "engine/log.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "services/adjust.hpp"
#include "ui/screens.hpp"

COMPONENT(MGManager)

static Handle<MGManager> instance;

void MGManager::describe(Describe<MGManager> d) {
    d.field("WidgetEffectRoot", &MGManager::_widgetEffectRoot).field("Obj3dRoot", &MGManager::_obj3dRoot);
}

MGManager::MGManager() = default;
MGManager::~MGManager() = default;

Handle<MGManager> MGManager::Instance() { return instance; }
bool MGManager::InitEnd() { return instance && instance->_initEnd; }

BattleContext& MGManager::Battle() {
    if (!instance->_battle) throw engine::Gone();
    return *instance->_battle;
}

Handle<MG3dStageWork> MGManager::Stage() { return InitEnd() ? instance->_view->stage() : nullptr; }
MGTemplateManager& MGManager::TemplateManager() { return *instance->get<MGTemplateManager>(); }
MGEffectManager& MGManager::EffectManager() { return *instance->get<MGEffectManager>(); }
TQUIContentManager& MGManager::ContentManager() { return *instance->object()->above<TQUIContentManager>(); }

void MGManager::PlaySound(std::string_view resID) {
    if (instance && instance->_battle) instance->_battle->PlaySound(resID);
}

std::string MGManager::SelectPlayBGM(const BattleContext& battle) {
    static constexpr const char* BY_MAP_CODE[] = {"RES_ID_BGM_EXPEDITION_BATTLE", "RES_ID_BGM_PVP_LOCALBATTLE",
                                                  "RES_ID_BGM_PVP_THRONEBATTLE", "RES_ID_BGM_PVP_THRONEBATTLE",
                                                  "RES_ID_BGM_EVENT_BATTLE"};
    auto& record = battle.Record();
    if (!record.fieldInfo->BGM_FILE_PATH.empty()) return "RES_ID_" + upperCase(record.fieldInfo->BGM_FILE_PATH);
    switch (battle.BattleData.BTType) {
    case BattleType::PvP:
    case BattleType::Watching:
        return std::size_t(record.battleMapCode) < std::size(BY_MAP_CODE) ? BY_MAP_CODE[record.battleMapCode] : "";
    case BattleType::Quest:
    case BattleType::StageMaker:
    case BattleType::StrategistMastery:
        if (std::ranges::any_of(battle.BattleInfo.All(true), &MGChrParam::IsBoss))
            return "RES_ID_BGM_EXPEDITION_BOSSBATTLE";
        [[fallthrough]];
    default: return "RES_ID_BGM_EXPEDITION_BATTLE";
    }
}

// ---- its life

void MGManager::onCreate() { instance = this; }
void MGManager::onStart() { run(play()); }

/// The rules stop first: they call the view.
void MGManager::OnDestroySafety() {
    _initEnd = false;
    _battle.reset();
    AppSaveData::FinishWriting();
}

Routine MGManager::play() {
    try {
        auto entry = BattleEntry::GetData();
        if (!entry) throw std::runtime_error("no battle was entered");
        _save = std::make_unique<MGSaveManager>(AppSaveData::BattleSave(), *entry);
        if (_save->IsSave() && !co_await resume(*entry))
            co_return TQUISystemManager::setScreenChange(SCREEN_LIST::ELECTION);
        co_await setUp(entry);
    } catch (...) {
        engine::report(std::current_exception());
    }
    if (_initEnd)
        co_await _battle->Play();
    else // a battle that makes no sense is not begun
        AppTutorialManager::Instance()->LeadOn(ContentManager());
}

/// Completes the entry of the battle that the save holds. False when the server has gone on to another, or he has gone
/// on with this one on another device.
Task<bool> MGManager::resume(Competition_Data& entry) {
    entry.BTID = _save->BattleID();
    entry.BTType = _save->BattleType();
    entry.ChrDic = _save->PlayerDec();
    co_await get<MGNetWork>()->getBattleInfo(entry);
    if (entry.BattleInfo->battleId == entry.BTID && !_save->IsOutdated(entry.BattleInfo->capturedList)) co_return true;
    _save->Clear();
    co_return false;
}

/// An update may have changed an ailment while he was away. His turns are played again by the rules of their time.
static void keepRules(MGSaveManager& save, BattleMasterTables& tables) {
    const auto rules = save.AilmentRules();
    if (rules.empty()) return save.KeepAilmentRules(tables.ailmentRules());
    try {
        tables.takeAilmentRules(rules);
    } catch (const std::exception& damage) { // he goes on by those of today
        engine::logError(std::string("the save's ailments are unreadable: ") + damage.what());
    }
}

Routine MGManager::setUp(Ref<Competition_Data> entry) {
    auto* page = object()->parent()->below<IBattlePage>();
    _page = dynamic_cast<Component*>(page);
    if (!entry->BattleInfo) throw std::runtime_error("the battle has no record");

    const bool isScripted = entry->BTType == BattleType::Tutorial || entry->BTType == BattleType::Capture;
    auto tables = std::make_unique<BattleMasterTables>();
    if (entry->BTType == BattleType::Quest) keepRules(*_save, *tables);
    _master = std::move(tables);
    _view = std::make_unique<MGSceneView>(*this, page, get<IBattleCutIns>());
    _battle = std::make_unique<BattleContext>(
        *entry, BattleServices{.frames = frames(),
                               .master = *_master,
                               .exchange = get<IBattleExchange>(),
                               .view = _view.get(),
                               .clock = [] { return engine::realTime(instance->frames()); },
                               .save = _save.get(),
                               .script = isScripted ? &AppTutorialManager::Instance()->Input() : nullptr,
                               .ending = MGPhase_BattleEnd});
    if (_battle->IsRefused()) co_return _save->Clear();
    AdjustSettings::Instance(); // read now, and not at the first cross-fire
    if (auto* mascot = object()->parent()->below<MGMiniCharaManager>()) co_await mascot->Load();
    if (auto music = SelectPlayBGM(*_battle); !music.empty()) TemplateManager().setRequest(music);
    co_await TemplateManager().Load(*_battle);

    _initEnd = true;
    co_await nextFrame(); // whoever waited for it is ready before the first phase
    if (_battle->IsReplay()) co_return;
    _view->HideLoadingCover();
    _battle->Save();
}
