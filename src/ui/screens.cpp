#include "ui/screens.hpp"
#include "app/account_manager.hpp"
#include "app/app_gnavi_static_param.hpp"
#include "core/records/chara.hpp"
#include "core/records/gym.hpp"
#include "features/shop/doors/ui_page_gem.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/tq_stack_manager.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/ui_screen_result.hpp"

// A screen's template says which page it opens first, its music, and whether the navigation lies over it.
#define SCREEN(Name)                                                                                                   \
    struct Name : TQUIScreenBase {                                                                                     \
        static void describe(Describe<Name> d) { d.base<TQUIScreenBase>(); }                                           \
    };                                                                                                                 \
    COMPONENT(Name)

SCREEN(UIScreenTitle)
SCREEN(UIScreenRegist)
SCREEN(UIScreenTutorial)
SCREEN(UIScreenTalkStory)
SCREEN(UIScreenMypage)
SCREEN(UIScreenQuestSelect)
SCREEN(UIScreenHeroesQuestSelect)
SCREEN(UIScreenStageProgress)
SCREEN(UIScreenElection)
SCREEN(UIScreenEmblemEditor)
SCREEN(UIScreenDalvora)
SCREEN(UIScreenFreeBattle)
SCREEN(UIScreenWatching)
SCREEN(UIScreenMirvek)
SCREEN(UIScreenBlackList)
SCREEN(UIScreenStageMaker)
SCREEN(UIScreenShop)
SCREEN(UIScreenOther)
SCREEN(UIScreenDebug)
#undef SCREEN

COMPONENT(UIScreenResult)

/// The screen of a dialog, which opens above its first page: so there is something to come back to.
class ScreenOfDialog : public TQUIScreenBase {
protected:
    explicit ScreenOfDialog(const char* dialog) : _dialog(dialog) {}

private:
    void UIInitEnd() override {
        TQUIScreenBase::UIInitEnd();
        run([this]() -> Routine {
            co_await whenFree(this);
            co_await whenIdle(&CacheStackManager());
            CacheStackManager().PageOpenOverFrame(_dialog);
        });
    }
    const char* _dialog;
};

struct UIScreenGem : ScreenOfDialog {
    UIScreenGem() : ScreenOfDialog(UIPageGem_Sender::RES_ID) {}
    static void describe(Describe<UIScreenGem> d) { d.base<TQUIScreenBase>(); }
};
COMPONENT(UIScreenGem)

struct UIScreenMission : ScreenOfDialog {
    UIScreenMission() : ScreenOfDialog("RES_ID_UIPAGEMISSION_MAIN") {}
    static void describe(Describe<UIScreenMission> d) { d.base<TQUIScreenBase>(); }
};
COMPONENT(UIScreenMission)

/// Asks how things stand, without keeping anybody waiting for it.
static void refreshGlobalInfo() {
    auto state = AppGNaviStaticParam::Instance();
    if (state) state->run(state->ResetGlobalInfo());
}

/// Whoever leaves it may have changed what the navigation shows.
struct UIScreenCharacterSelect : TQUIScreenBase {
    static void describe(Describe<UIScreenCharacterSelect> d) { d.base<TQUIScreenBase>(); }
    Routine CloseUI() override {
        refreshGlobalInfo();
        return TQUIScreenBase::CloseUI();
    }
};
COMPONENT(UIScreenCharacterSelect)

/// The hero that was looked at last becomes the main one.
struct UIScreenFormation : TQUIScreenBase {
    static void describe(Describe<UIScreenFormation> d) { d.base<TQUIScreenBase>(); }
    Routine CloseUI() override {
        const auto hero = TQStackManager::get<int>("STACK_LAST_SELECT_HERO");
        TQStackManager::set("STACK_LAST_SELECT_HERO", -1); // the next visit may end before it has shown one
        if (hero && *hero != -1)
            co_await loadResult<API_chara_setMainDeck::result>(
                {{"item_group_code", *hero}, {"change_type", API_chara_setMainDeck::CurrentHero}});
        refreshGlobalInfo();
        co_await TQUIScreenBase::CloseUI();
    }
};
COMPONENT(UIScreenFormation)

/// The same under another name.
struct UIScreenPartySelect : UIScreenFormation {
    static void describe(Describe<UIScreenPartySelect> d) { d.base<UIScreenFormation>(); }
};
COMPONENT(UIScreenPartySelect)

/// Opens with the player's gym, or with those that he could join.
class UIScreenGym : public TQUIScreenBase {
public:
    static void describe(Describe<UIScreenGym> d) { d.base<TQUIScreenBase>(); }

private:
    using Gym = API_gym_getDetail::result;

    Routine UIInit() override {
        const auto gym = co_await loadResult<Gym>({{"user_id", AccountManager::Instance().getUserId()}});
        if (gym && gym->ErrorInfo && gym->ErrorInfo->errorCode > 0)
            run(tellAndLeave(gym->ErrorInfo));
        else if (gym)
            take(gym);
        co_await TQUIScreenBase::UIInit();
    }

    void take(const Ref<Gym>& gym) {
        auto& stack = CacheStackManager().Stack();
        stack.set<int>("AGENT_POLICY", gym->myAgentPolicy);
        const bool belongs = gym->gymInfo && gym->gymInfo->id > 0;
        belongs ? stack.set(gym) : stack.set(gym->waitingGymInfo);
        setPageTarget(belongs ? "RES_ID_UIPAGEGYM_TOP" : "RES_ID_UIPAGEGYM_UNASSIGNED");
    }

    /// Among the screen's own pages, once the first is up: only there it lies above the navigation.
    Routine tellAndLeave(Ref<API_common::errorInfo> error) {
        co_await whenFree(this);
        co_await whenIdle(&CacheStackManager());
        UIPageCommon_OkDialog::openDialog(CacheStackManager(), error->errorTitle, error->errorMessage, false,
                                          [] { TQUISystemManager::setScreenChange(SCREEN_LIST::MYPAGE); });
    }
};
COMPONENT(UIScreenGym)
