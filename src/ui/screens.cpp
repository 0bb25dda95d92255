#include "ui/screens.hpp"
#include "app/account_manager.hpp"
#include "app/app_gnavi_static_param.hpp"
#include "core/records/chara.hpp"
#include "core/records/gym.hpp"
#include "core/ui/load_sequence_handler.hpp"
#include "core/ui/tq_stack_manager.hpp"
#include "core/ui/tq_ui_system_manager.hpp"
#include "core/ui/web_api_call_handler.hpp"
#include "resources/tq_resource_manager.hpp"
#include "ui/ui_page_common_ok_dialog.hpp"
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
SCREEN(UIScreenGem)
SCREEN(UIScreenMission)
SCREEN(UIScreenPartySelect)
SCREEN(UIScreenOther)
SCREEN(UIScreenDebug)
#undef SCREEN

COMPONENT(UIScreenResult)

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
        if (auto hero = TQStackManager::get<int>("STACK_LAST_SELECT_HERO"); hero && *hero != -1)
            co_await LoadSequenceHandler({std::make_shared<WebAPICallHandler<API_chara_setMainDeck::result>>(
                                             APIParameters{{"item_group_code", *hero}, {"change_type", "1"}})})
                .AsObservable();
        refreshGlobalInfo();
        co_await TQUIScreenBase::CloseUI();
    }
};
COMPONENT(UIScreenFormation)

/// Opens with the player's gym, or with those that he could join.
struct UIScreenGym : TQUIScreenBase {
    static void describe(Describe<UIScreenGym> d) { d.base<TQUIScreenBase>(); }

    Routine UIInit() override {
        using Gym = API_gym_getDetail::result;
        Ref<Gym> gym;
        co_await LoadSequenceHandler({std::make_shared<WebAPICallHandler<Gym>>(
                                         APIParameters{{"user_id", AccountManager::Instance().getUserId()}},
                                         [&](const Ref<Gym>& result) { gym = result; })})
            .AsObservable();
        if (gym) take(gym);
        co_await TQUIScreenBase::UIInit();
    }

private:
    void take(const Ref<API_gym_getDetail::result>& gym);
};
COMPONENT(UIScreenGym)

void UIScreenGym::take(const Ref<API_gym_getDetail::result>& gym) {
    if (auto& error = gym->ErrorInfo; error && error->errorCode > 0) {
        run([](UIScreenGym* self, Ref<API_common::errorInfo> error) -> Routine {
            co_await whenFree(self);
            UIPageCommon_OkDialog::openDialog(*self->ContentRoot, error->errorTitle, error->errorMessage,
                                              [] { TQUISystemManager::setScreenChange(SCREEN_LIST::MYPAGE); });
        }(this, error));
        return;
    }
    auto& stack = CacheStackManager().Stack();
    stack.set<int>("AGENT_POLICY", gym->myAgentPolicy);
    if (gym->gymInfo && gym->gymInfo->id > 0) {
        stack.set(gym);
        setPageTarget(TQResourceManager::GetResIDAtResName("UIPageGym_Top"));
    } else {
        stack.set(gym->waitingGymInfo);
        setPageTarget(TQResourceManager::GetResIDAtResName("UIPageGym_Unassigned"));
    }
}
