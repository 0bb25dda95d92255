#pragma once
#include "core/records/chara.hpp"
#include "core/records/gacha.hpp"
#include "core/widgets.hpp"
#include "features/shop/doors/goods_changed.hpp"
#include "ui/ui_animator_page_app_base.hpp"

class UIObjectGacha_GachaMenu;

/// The merchant's tent: his boxes side by side, and the ways to skins, gems and the sale of units. A draw hands over
/// to `UIPageCommon_GachaBox`; after its last unit this page opens again, on the same box.
class UIPageShop_Main : public UIAnimatorPageAppBase {
public:
    static constexpr const char* RES_ID = "RES_ID_UIPAGESHOP_MAIN";
    static void describe(Describe<UIPageShop_Main>);

    /// Begins the calls that the page will need.
    static void CallPreAPI();

protected:
    Routine UIInit() override;
    bool OnStateIdle_OtherPageOpenCheck() override;
    void UIButtonClicked(UIButton&) override;
    void PlaySE_ButtonPressed(const UIButton&) override;
    void GNaviSetting() override;

private:
    /// `way`: 0 is the single draw of the page in the middle, 1 its six.
    Routine askToDraw(std::size_t way);
    Routine PlayGacha(Ref<API_gacha_getList::gachaInfo>, Ref<API_gacha_getList::gachaPage>);
    Routine recount();

    void openSale();

    Handle<UIObjectGacha_GachaMenu> _gachaMenu;
    Handle<UIButton> _btBuy, _btSellCreature;

    Ref<API_gacha_getList::result> _gachaListResult;
    Ref<API_chara_getSaleList::result> _saleListResult; ///< none in the tutorial
    SeenMark<GoodsChanged> _goods;
};
