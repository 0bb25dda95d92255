/*
 * The page asks for the offer as it opens, and its one purchase button leads either to `buy` or to
 * `offerGems`, depending on whether the paid gems cover the price.
 */
#pragma once
#include "core/records/shop.hpp"
#include "features/shop/doors/ui_page_gem_premium.hpp"
#include "ui/ui_animator_page_app_base.hpp"

/// Sells the premium pass, for paid gems.
class UIPageGem_Premium : public UIAnimatorPageAppBase {
public:
    using Sender = UIPageGem_Premium_Sender;
    static void describe(Describe<UIPageGem_Premium>);

protected:
    Routine UIInit() override;
    void UIButtonClicked(UIButton&) override;

private:
    Routine load();
    Routine buy();
    Routine offerGems();

    Handle<UITexture> _bannerTexture;
    Handle<UILabel> _catchCopyLabel, _premiumPeriodLabel, _requireGemLabel;
    Handle<UIButton> _btnPremium;
    // Null until `load` has succeeded. `buy` and `UIButtonClicked` read it without a check and
    // rely on the button being off until then.
    Ref<API_shop_getPremiumInfo::result> _apiResult;
};
