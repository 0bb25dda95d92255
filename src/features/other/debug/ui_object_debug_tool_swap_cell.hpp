#pragma once
#include "core/widgets.hpp"
#include "ui/lists/list_cell.hpp"

/// A family of pictures that can stand in for one another.
struct ResourceSwapInfo {
    std::string CategoryText, OverviewText;
    std::string RegexText;                   ///< for their names; its one group, "([^&]+)", is what differs
    std::vector<std::string> SwapTargetList; ///< what that group is among the resources
    std::string Selected, Filter;

    /// Those that the filter leaves, and the chosen one: sorted, each once.
    std::vector<std::string> Candidates() const;
};

/// Chooses one of a family, and puts it wherever any of them is shown.
class UIObject_DebugTool_SwapCell : public ListCell<ResourceSwapInfo> {
public:
    static void describe(Describe<UIObject_DebugTool_SwapCell>);

protected:
    void onCreate() override;

private:
    void Show(ResourceSwapInfo&) override;
    void SetSwapTargetPopup();
    void step(int by);
    void ExcuteSwap();

    Handle<UILabel> _overviewLabel, _regexLabel;
    Handle<UIPopupList> _swapTargetPopupList;
    Handle<UIInput> _filterInput;
    Handle<UIButton> _excuteButton, _selectUpButton, _selectDownButton;
};
