// Nothing uses it yet.
#pragma once
#include "core/widgets.hpp"
#include "ui/ui_animator_page_app_base.hpp"

class UIListView;

/// The player's tickets, all or those for one mode.
class UIPageCommon_TicketList : public UIAnimatorPageAppBase {
public:
    static constexpr const char* RES_ID_DIALOG = "RES_ID_UIPAGECOMMON_TICKETLIST";
    enum class FilterDiv { All, ExpeditionOnly, PvPOnly };

    struct Sender : SenderBase {
        UIPageCommon_TicketList::FilterDiv FilterDiv{};
    };
    static void describe(Describe<UIPageCommon_TicketList>);

    /// Opens it above the current page and the navigation. False when that can't be now.
    static bool OpenDialog(TQUIContentManager&, FilterDiv);

protected:
    Routine UIInit() override;
    void UIButtonClicked(engine::UIButton&) override;

private:
    Routine load();
    Routine goShopping();

    Handle<UILabel> _titleLabel, _otherTextLabel;
    Handle<UIListView> _scrollRoot;
    FilterDiv _filter = FilterDiv::All;
};
