#pragma once
#include "features/shop/doors/ui_page_gem.hpp"
#include "ui/ui_animator_page_app_base.hpp"

class UICommonObject_TabList4;
class UIListView;

/// The exchange: the server's wares in three tabs, under the player's gems.
class UIPageGem : public UIAnimatorPageAppBase {
public:
    using Sender = UIPageGem_Sender;
    using TAB_LIST = Sender::TAB_LIST;
    static void describe(Describe<UIPageGem>);

protected:
    Routine UIInit() override;
    void UIButtonClicked(UIButton&) override;
    void PlaySE_ButtonPressed(const UIButton&) override;

private:
    using Ware = Ref<API_shop_getList::shopItemInfo>;

    Routine load(bool isRefresh);
    void showTab(bool staysPut);
    void UpdateGemCount(int vm, int gem, int compensationGem);
    void openItemList();
    Task<Ware> renewed(Ware);
    Routine select(Ware);
    Routine exchange(Ware);

    Handle<UIListView> _textEnableScrollRoot, _textDisableScrollRoot; ///< with a text above it, and without
    Handle<UICommonObject_TabList4> _tabListObject;
    Handle<UILabel> _labelGemSum, _labelInfo, _labelItemList;
    Handle<UILabel> _labelGemFree; ///< shows the paid gems
    Handle<Object> _btItemList;

    Ref<Sender> _sender;
    double callAPITime = 0; ///< when the list came
};
