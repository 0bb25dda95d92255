#pragma once
#include "core/widgets.hpp"
#include "pages/tq_ui_content_manager.hpp"

/// The page that sells the premium pass.
struct UIPageGem_Premium_Sender : TQUIContentBase::SenderBase {
    static constexpr const char* RES_ID = "RES_ID_UIPAGEGEM_PREMIUM";
    explicit UIPageGem_Premium_Sender(int targetItemCode = 0) : TargetItemCode(targetItemCode) {}

    int TargetItemCode; ///< which pass; 0: the server's choice
};

/// Above the current page and the navigation, or in place of that page. False when that can't be now.
inline bool openPremium(TQUIContentManager& pages, int targetItemCode = 0, bool isSwap = false) {
    const PageOpening how{.sender = std::make_shared<UIPageGem_Premium_Sender>(targetItemCode)};
    return isSwap ? pages.SwapPage(UIPageGem_Premium_Sender::RES_ID, how)
                  : pages.PageOpenOverFrame(UIPageGem_Premium_Sender::RES_ID, how);
}

/// Asks whether the player has the pass. A page's button that offers it says so, and can be pressed only if he hasn't.
/// `isRefresh`: he isn't asked when the call fails, and the pass's end that was told last counts.
Task<bool> checkPass(Handle<engine::UIButton> offer, Handle<engine::UILabel> caption, bool isRefresh);
