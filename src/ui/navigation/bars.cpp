#include "ui/navigation/bars.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "ui/screens.hpp"

static AppGNaviStaticParam& show(Bars bars) {
    auto& state = *AppGNaviStaticParam::Instance();
    state.SetDrawMode(bars);
    return state;
}

void hideBars() { show(Bars::HIDE); }

void showBarsBackHome(Bars bars) {
    if (TQUISystemManager::Instance()->CurrentSceneName() == SCREEN_LIST::MYPAGE)
        showBarsBackBelow(bars);
    else
        showBarsBackToScreen(bars, SCREEN_LIST::MYPAGE);
}

void showBarsBackBelow(Bars bars) { show(bars).SetBackButton_BackPage(); }

void showBarsBackToScreen(Bars bars, std::string screen) {
    show(bars).SetBackButton_ScreenMoveTarget(screen.empty() ? SCREEN_LIST::MYPAGE : std::move(screen));
}

void showBarsBackToPage(Bars bars, std::string page, AppGNaviStaticParam::Sender sender) {
    show(bars).SetBackButton_PageMoveTarget(std::move(page), std::move(sender), false);
}
