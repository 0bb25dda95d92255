#include "features/social/gym/gym.hpp"
#include "app/app_gnavi_static_param.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/screens.hpp"

int storedPolicy(TQUIContentManager& pages, const char* key) {
    const auto policy = pages.Stack().get<int>(key);
    return policy ? *policy : 0;
}

Routine explainGyms(Handle<TQUIContentBase> page) {
    return notice(page, "ジム",
                  "マスターは門下生に弟子出場用デッキ\nを貸し出すことができます（公式戦・フリーバトル）\n\n"
                  "門下生が１勝するごとにマスターには\n使用デッキ問わずスター50個が贈られます\n\n"
                  "※ジムはいつでもやめる事ができます※");
}

void GymAgentButton(UIButton& button, bool isMaster, int policy) {
    button.setNormalSprite(policy ? "CommonUI_btn_03" : "CommonUI_btn_04");
    UILabel& label = *button.object()->below<UILabel>();
    label.setText(std::string(isMaster ? "おまかせ" : "エージェント") + (policy ? "\nON" : "\nOFF"));
    label.setGradient(policy != 0);
}

Routine changeMembership(Handle<TQUIContentBase> page, const char* nextPage) {
    auto& stack = page->ContentRoot->Stack();
    stack.set(List<API_common::gymInfo>());
    stack.set<int>(GYM_POLICY, 0);
    auto state = AppGNaviStaticParam::Instance();
    state->run(state->ResetGlobalInfo()); // the board's gym tab goes by it
    co_await whenFree(page);
    page->ContentRoot->PageOpen(nextPage);
}

void showGymNavigation() {
    auto state = AppGNaviStaticParam::Instance();
    state->SetDrawMode(AppGNaviStaticParam::DRAW_MODE::GENERAL);
    state->SetBackButton_ScreenMoveTarget(SCREEN_LIST::MYPAGE);
}
