#include "features/social/gym/gym.hpp"
#include "app/app_gnavi_static_param.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"

int storedPolicy(TQUIContentManager& pages, const char* key) {
    const auto policy = pages.Stack().get<int>(key);
    return policy ? *policy : 0;
}

Routine explainGyms(Handle<TQUIContentBase> page) {
    return notice(page, WORD_LIST::GYM_UI_TITLE, WORD_LIST::GYM_UI_INFORMATION);
}

void GymAgentButton(UIButton& button, bool isMaster, int policy) {
    button.setNormalSprite(policy ? "CommonUI_btn_03" : "CommonUI_btn_04");
    UILabel& label = *button.object()->below<UILabel>();
    label.setText(isMaster ? policy ? WORD_LIST::GYM_UI_MATCHING_LEAVE_ON : WORD_LIST::GYM_UI_MATCHING_LEAVE_OFF
                  : policy ? WORD_LIST::GYM_UI_MATCHING_AGENT_ON
                           : WORD_LIST::GYM_UI_MATCHING_AGENT_OFF);
    label.setGradient(policy != 0);
}

Ref<MirvekUserInfo> cardOfMaster(const API_common::userInfo& record) {
    auto master = MirvekInfoMapper::ToMirvekGymInfo(record);
    master->AgentPolicy = 0;
    return master;
}

Routine changeMembership(Handle<TQUIContentBase> page, const char* nextPage, List<API_common::gymInfo> asked) {
    auto& stack = page->ContentRoot->Stack();
    stack.set(asked);
    stack.set<int>(GYM_POLICY, 0);
    auto state = AppGNaviStaticParam::Instance();
    state->run(state->ResetGlobalInfo()); // the board's gym tab goes by it
    co_await whenFree(page);
    page->ContentRoot->PageOpen(nextPage);
}
