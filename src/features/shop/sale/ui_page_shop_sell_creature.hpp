/*
 * Declares the page that lists the servants on sale. It starts from a list its opener has already
 * fetched, and later either changes that list after a sale or replaces it with a fresh one.
 */
#pragma once
#include "core/records/chara.hpp"
#include "core/widgets.hpp"
#include "features/shop/doors/goods_changed.hpp"
#include "ui/ui_page_app_base.hpp"
#include "ui/with_state_tweens.hpp"

class UIListView;

/// The servants whose growth can be turned back into soul crystals now. The sale itself is made on a unit's detail.
class UIPageShop_SellCreature : public WithStateTweens<UIPageAppBase> {
public:
    static constexpr const char* RES_ID = "RES_ID_UIPAGESHOP_SELLCREATURE";
    static void describe(Describe<UIPageShop_SellCreature>);

    struct Sender : SenderBase {
        // Must be set before the page opens: `UIInit` takes it over and the list is filled from it
        // without a null check.
        Ref<API_chara_getSaleList::result> saleInfo;
    };

protected:
    Routine UIInit() override;
    bool OnStateIdle_OtherPageOpenCheck() override;
    void UIButtonClicked(UIButton&) override;
    void PlaySE_ButtonPressed(const UIButton&) override;
    void GNaviSetting() override;

private:
    enum class DISPLAY_INFO_TYPE { COST, SPEED };
    using Sale = Ref<API_chara_getSaleList::SaleCharaInfo>;

    Routine setUpSpoilList();
    Routine renew();
    void switchDisplayInfo(DISPLAY_INFO_TYPE);
    void openServantDetail(Sale);
    // `remainNum` is the number of sales left as the detail page reports it. It goes into the
    // record for the cell to show.
    Routine afterSale(Sale, Ref<API_chara_sellChara::result>, int remainNum);
    Routine leave();

    Handle<UILabel> _labelCurrentCrystalNum, _labelInfoDisplay;
    Handle<UIListView> _servantListScrollGen;

    // Shared with the sender until `renew` replaces it, so a sale's new crystal count is written
    // into the sender's copy too.
    Ref<API_chara_getSaleList::result> _saleInfo;
    SeenMark<GoodsChanged> _goods;
    // Kept across a renewed list, and applied again each time the list is filled.
    DISPLAY_INFO_TYPE _displayInfoType = DISPLAY_INFO_TYPE::COST;
};
