#pragma once
#include "core/records/bbs.hpp"
#include "features/social/board/message_info.hpp"
#include "ui/lists/ui_list_view.hpp"
#include "ui/ui_animator_page_app_base.hpp"

/// What all boards do: list messages, open one, give it a blossom, write another. Their tabs are their own.
class UIPageMessageDialog_MessageView_Base : public UIAnimatorPageAppBase {
public:
    static void describe(Describe<UIPageMessageDialog_MessageView_Base>);

protected:
    using RequestDiv = API_bbs_getMessageList::RequestDiv;
    using OrderDiv = API_bbs_getMessageList::OrderDiv;

    /// What a tab shows.
    struct LoadInfo {
        MessageTargetInfo target;
        RequestDiv request = RequestDiv::FromTargetAndToTarget;
        OrderDiv order = OrderDiv::Latest;
        const char* cell = "RES_ID_UIOBJECT_MESSAGECELL";
    };

    /// Lights the tab of this name, and loads what it shows. False, with nothing done, when it is the lit one.
    bool ShowTab(const std::string& button, LoadInfo);

    void UIButtonClicked(UIButton&) override;

private:
    enum class Place { Top, Kept };
    /// What he has just done to these messages. It is shown also when the server can't be asked anew.
    using Deed = std::function<void(std::vector<Ref<MessageInfo>>&)>;
    Routine Reload(Place, Deed deed = {});
    Routine showDetail(Ref<MessageInfo>);
    Routine write();

    Handle<UIListView> _list;
    Handle<Object> _selectCorsor;
    std::string _tab;
    LoadInfo _loadInfo;
    List<MessageInfo> _messages;
    Scope _loading{this}; ///< only the last tab's answer is shown
};
