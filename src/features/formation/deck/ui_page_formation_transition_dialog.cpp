#include "core/widgets.hpp"
#include "engine/ui/button.hpp"
#include "features/formation/doors/ui_page_formation_main.hpp"
#include "features/formation/formation_info.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "ui/screens.hpp"
#include "ui/ui_animator_page_app_base.hpp"

/// Asks where the player wants to go from the deck editor: back to the heroes, or straight to a fight.
class UIPageFormation_TransitionDialog : public UIAnimatorPageAppBase {
public:
    using Sender = UIPageFormation_Main_Sender; ///< it is handed on

    static void describe(Describe<UIPageFormation_TransitionDialog> d) {
        using T = UIPageFormation_TransitionDialog;
        d.field("_btQuest", &T::_btQuest).field("_btMakers", &T::_btMakers);
    }

private:
    static constexpr struct {
        std::string_view button;
        const char* screen;
    } ways[] = {{"bt_Quest", SCREEN_LIST::QUEST},
                {"bt_Story", SCREEN_LIST::HEROES},
                {"bt_Makers", SCREEN_LIST::STAGE_MAKER},
                {"bt_Battle", SCREEN_LIST::DALVORA}};

    Routine UIInit() override {
        const auto heroList = FormationInfo::Of(*ContentRoot)->HeroList;
        _btQuest->setEnabled(heroList->questDisableFlg == 0);
        _btMakers->setEnabled(heroList->makerDisableFlg == 0);
        co_return;
    }

    void UIButtonClicked(UIButton& button) override {
        if (button.name() == "bt_Formation")
            ContentRoot->PageOpen(Sender::RES_ID,
                                  {.sender = std::make_shared<Sender>(NeedSenderObject<Sender>()->TargetHeroItemCode)});
        for (auto& way : ways)
            if (button.name() == way.button) TQUISystemManager::setScreenChange(way.screen, {.isForceSamePage = true});
    }

    Handle<UIButton> _btQuest, _btMakers;
};

COMPONENT(UIPageFormation_TransitionDialog)
