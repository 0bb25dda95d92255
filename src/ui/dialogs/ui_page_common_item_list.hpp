#pragma once
#include "core/records/user.hpp"
#include "core/widgets.hpp"
#include "ui/ui_animator_page_app_base.hpp"

class UICommonObject_TabList4;
class UIListView;

/// All that the player holds, on three tabs, with the way to where he gets more.
class UIPageCommon_ItemList : public UIAnimatorPageAppBase {
public:
    static constexpr const char* RES_ID_DIALOG = "RES_ID_UIPAGECOMMON_ITEMLIST";
    enum class TAB_DIV { TICKET, MEDAL, OTHER };
    /// Which tickets are listed.
    enum class FilterDiv { All, ExpeditionOnly, PvPOnly, Herose };

    struct Sender : SenderBase {
        TAB_DIV DefaultDiv{};
        UIPageCommon_ItemList::FilterDiv FilterDiv{};
    };
    static void describe(Describe<UIPageCommon_ItemList>);

    /// Opens it above the current page and the navigation. False when that can't be now.
    static bool OpenDialog(TQUIContentManager&, TAB_DIV defaultDiv, FilterDiv filterDiv);

protected:
    Routine UIInit() override;
    void UIButtonClicked(engine::UIButton&) override;

private:
    void showTab();
    void goShopping();

    Handle<UICommonObject_TabList4> _tabListObject;
    Handle<UIListView> _scrollRoot;
    Handle<UILabel> _otherTextLabel, _labelShopLink;
    Handle<Object> _btShop;
    List<API_user_getTicketList::tabInfo> _tabs;
};
