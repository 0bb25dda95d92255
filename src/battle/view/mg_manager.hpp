#pragma once
#include "battle/flow/battle_context.hpp"
#include "core/tq_custom_behaviour.hpp"

class MG3dStageWork;
class MGEffectManager;
class MGSceneView;
class MGTemplateManager;
class TQUIContentManager;

/// The root of a battle that is seen: it sets the battle up from the stored entry, plays it, and is how everything on
/// the battle's screen reaches it. The battle's page makes it beside itself, from "RES_ID_MGMANAGER".
///
/// It finds those who work with it by what they implement: the page is the `IBattlePage` beside it, and the components
/// of its own object bring the `IBattleCutIns` and the `IBattleExchange`.
class MGManager : public TQCustomBehaviour {
public:
    static void describe(Describe<MGManager>);
    MGManager();
    ~MGManager() override;

    /// None outside a battle.
    static Handle<MGManager> Instance();
    /// Is the battle set up, and all loaded that it shows? Wait for this before asking for anything below: they throw
    /// `Gone` while there is no battle.
    static bool InitEnd();

    /// The rules' state, and `View()` for whoever wants to show something on the stage.
    static BattleContext& Battle();
    static MGBattleInfo& BattleInfo() { return Battle().BattleInfo; }
    static MGStageInfo& StageInfo() { return Battle().StageInfo; }
    /// The battle's own copy of its entry. What a later screen is to read goes into `BattleEntry::GetData()`.
    static Competition_Data& BattleData() { return Battle().BattleData; }
    /// This turn's choices: the page's buttons write there.
    static InputData& TurnInputData() { return Battle().TurnInputData; }

    /// None until the battle has built it.
    static Handle<MG3dStageWork> Stage();
    static MGTemplateManager& TemplateManager();
    static MGEffectManager& EffectManager();
    /// A component of the battle's object: `Part<MGMovieManager>()`.
    template <class T> static Handle<T> Part() { return Instance()->get<T>(); }
    /// The page before the stage, as its own class: `Page<UIPageMainGame>()`.
    template <class T> static Handle<T> Page() { return dynamic_cast<T*>(Instance()->_page.get()); }
    /// Where the battle's dialogs and cut-ins open.
    static TQUIContentManager& ContentManager();
    /// Numbers and words that pop up lie here, above the stage and below the page.
    static Object& WidgetEffectRoot() { return *Instance()->_widgetEffectRoot.operator->(); }
    /// The stage: all that stands in space lies below it.
    static Object& Obj3dRoot() { return *Instance()->_obj3dRoot.operator->(); }

    // Neither takes place while a battle that was left is played again behind the cover.

    static void PlaySound(std::string_view resID);
    static engine::Seconds WaitTime(double seconds) { return Battle().WaitTime(seconds); }

    /// The music of a battle, by its resource id; empty when it has none.
    static std::string SelectPlayBGM(const BattleContext&);

private:
    void onCreate() override;
    void onStart() override;
    void OnDestroySafety() override;
    Routine play();
    Task<bool> resume(Competition_Data&);
    Routine setUp(Ref<Competition_Data>);

    Handle<Object> _widgetEffectRoot, _obj3dRoot;
    Handle<Component> _page;
    std::unique_ptr<IBattleMaster> _master;
    std::unique_ptr<MGSaveManager> _save;
    std::unique_ptr<MGSceneView> _view;
    std::unique_ptr<BattleContext> _battle;
    bool _initEnd = false;
};
