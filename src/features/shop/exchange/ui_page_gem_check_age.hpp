#pragma once
#include "features/shop/doors/ui_page_gem.hpp"
#include "ui/ui_animator_page_app_base.hpp"

/// Asks once for the player's age bracket, of those in the exchange's sender. It closes when one is stored.
class UIPageGem_CheckAge : public UIAnimatorPageAppBase {
public:
    static constexpr const char* RES_ID = "RES_ID_UIPAGEGEM_CHECKAGE";
    static void describe(Describe<UIPageGem_CheckAge>);

protected:
    Routine UIInit() override;
    void UIButtonClicked(UIButton&) override;

private:
    Routine choose(int bracket);

    std::vector<Handle<UILabel>> _labelsBtnAge, _labelsAge; ///< of "btnAge1" to "btnAge3"
    List<API_shop_getList::AgeInfo> _brackets;
};
