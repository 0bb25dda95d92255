#include "features/social/doors/ui_page_message_dialog_message_view_my_page.hpp"
#include "app/app_gnavi_static_param.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "features/social/board/ui_page_message_dialog_message_view_base.hpp"
#include "pages/tq_stack_manager.hpp"
#include "ui/widgets/ui_count_badge.hpp"

/// The player's own way to the boards: the world's, his gym's, what was written to him, by him, and by whom he follows.
class UIPageMessageDialog_MessageView_MyPage : public UIPageMessageDialog_MessageView_Base {
public:
    using Sender = UIPageMessageDialog_MessageView_MyPage_Sender;
    static void describe(Describe<UIPageMessageDialog_MessageView_MyPage>);

private:
    enum TabMode { World, Gym, ToMe, FromMe, TimeLine };
    inline static const struct {
        const char *button, *description;
    } tabs[] = {
        {"WorldBBSButton", WORD_LIST::MESSAGE_UI_WORLD_BOARD_DESCRIPTION},
        {"GymBBSButton", WORD_LIST::MESSAGE_UI_GYM_BOARD_DESCRIPTION},
        {"ToMeButton", WORD_LIST::MESSAGE_UI_TOME_BOARD_DESCRIPTION},
        {"FromMeButton", WORD_LIST::MESSAGE_UI_FROM_ME_BOARD_DESCRIPTION},
        {"TimeLineButton", WORD_LIST::MESSAGE_UI_TIME_LINE_BOARD_DESCRIPTION},
    };
    static constexpr const char* lastTabKey = "MESSAGE_VIEW_TYPE";

    Routine UIInit() override;
    void UIButtonClicked(UIButton&) override;
    static LoadInfo loadInfoOf(TabMode);
    void choose(TabMode);

    Handle<UICountBadge> _toMeBBSCommentCount, _gymCommentCount;
    Handle<UILabel> _descriptionLabel;
    Handle<Object> _noGymLabel, _listObject;
    Handle<UIButton> _writeButton;
};

using HomeBoard = UIPageMessageDialog_MessageView_MyPage;

COMPONENT(UIPageMessageDialog_MessageView_MyPage)

void HomeBoard::describe(Describe<HomeBoard> d) {
    using T = HomeBoard;
    d.base<UIPageMessageDialog_MessageView_Base>()
        .field("_toMeBBSCommentCount", &T::_toMeBBSCommentCount)
        .field("_gymCommentCount", &T::_gymCommentCount)
        .field("_descriptionLabel", &T::_descriptionLabel)
        .field("_writeButton", &T::_writeButton)
        .field("_noGymLabel", &T::_noGymLabel)
        .field("_listObject", &T::_listObject);
}

Routine HomeBoard::UIInit() {
    auto state = AppGNaviStaticParam::Instance();
    state->ToMeBBSCommentCountProperty.subscribe(this, [this](int count) { _toMeBBSCommentCount->SetCount(count); });
    state->GymBBSCommentCountProperty.subscribe(this, [this](int count) { _gymCommentCount->SetCount(count); });
    NeedSenderObject<Sender>()->_tweenObservable.subscribe(this, [this](Vec3 scale) {
        for (auto& badge : {_toMeBBSCommentCount, _gymCommentCount}) badge->object()->setScale(scale);
    });
    // He may have been let into a gym since the navigation last asked.
    if (!state->GymID) co_await state->waitAWhileFor(state->ResetGlobalInfo(), 3);
    const auto last = TQStackManager::get<TabMode>(lastTabKey);
    choose(last ? *last : World);
    co_return;
}

HomeBoard::LoadInfo HomeBoard::loadInfoOf(TabMode tab) {
    switch (tab) {
    case World: return {MessageTargetInfo::World()};
    case Gym:
        return {{MessageTargetCodeDiv::Gym, AppGNaviStaticParam::Instance()->GymID, WORD_LIST::MESSAGE_UI_GYM_BOARD}};
    case ToMe: return {.request = RequestDiv::ToTarget};
    case FromMe: return {.request = RequestDiv::FromTarget, .cell = "RES_ID_UIOBJECT_MESSAGECELL_HISTORY"};
    case TimeLine: break;
    }
    return {.request = RequestDiv::TimeLine};
}

void HomeBoard::choose(TabMode tab) {
    if (!ShowTab(tabs[tab].button, loadInfoOf(tab))) return;
    TQStackManager::set(lastTabKey, tab);
    _descriptionLabel->setText(std::string(tabs[tab].description) + "\n" + WORD_LIST::MESSAGE_UI_MAX_MESSAGE_COUNT);

    auto state = AppGNaviStaticParam::Instance();
    if (tab == ToMe) state->ToMeBBSCommentCountProperty = 0;
    if (tab == Gym) state->GymBBSCommentCountProperty = 0;

    const bool lacksGym = tab == Gym && state->GymID == 0;
    _noGymLabel->setActive(lacksGym);
    _listObject->setActive(!lacksGym);
    _writeButton->setEnabled(!lacksGym);
}

void HomeBoard::UIButtonClicked(UIButton& button) {
    for (TabMode tab : {World, Gym, ToMe, FromMe, TimeLine})
        if (button.name() == tabs[tab].button) return choose(tab);
    UIPageMessageDialog_MessageView_Base::UIButtonClicked(button);
}
