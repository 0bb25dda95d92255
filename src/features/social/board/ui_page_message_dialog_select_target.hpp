#pragma once
#include "features/social/doors/message_target_info.hpp"
#include "ui/lists/ui_list_view.hpp"
#include "ui/ui_animator_page_app_base.hpp"
#include <optional>

/// A row of the choice.
struct MessageTargetCellInfo : MessageTargetInfo {
    bool IsSelected = false;
};

/// The player chooses a board: one that the server recommends, of somebody he follows, or one he wrote on lately.
class UIPageMessageDialog_SelectTarget : public UIAnimatorPageAppBase {
public:
    static constexpr const char* RES_ID_DIALOG = "RES_ID_UIPAGEMESSAGEDIALOG_SELECTTARGET";

    struct Sender : SenderBase {
        MessageTargetInfo BaseTargetInfo;        ///< what the server recommends by
        MessageTargetInfo Current;               ///< the row that is ticked
        bool IsBBS = false;                      ///< it is chosen to be read, not written on
        std::optional<MessageTargetInfo> Chosen; ///< the dialog's answer
    };

    static void describe(Describe<UIPageMessageDialog_SelectTarget>);

private:
    Routine UIInit() override;
    void UIButtonClicked(UIButton&) override;

    Handle<UILabel> _titleLabel;
    Handle<UIListView> _list;
    Handle<Object> _tabSelectorTransform;

    Ref<Sender> _sender;
    std::map<std::string, List<MessageTargetCellInfo>> _rows; ///< by the name of their tab
};
