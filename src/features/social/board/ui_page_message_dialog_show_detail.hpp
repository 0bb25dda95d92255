#pragma once
#include "core/widgets.hpp"
#include "features/social/board/message_info.hpp"
#include "ui/ui_animator_page_app_base.hpp"

class UIObject_FavoriteView;
class UIObject_MessageCellLabel;

/// A whole message, and all that the player can do with it.
class UIPageMessageDialog_ShowDetail : public UIAnimatorPageAppBase {
public:
    static constexpr const char* RES_ID_DIALOG = "RES_ID_UIPAGEMESSAGEDIALOG_SHOWDETAIL";

    struct Sender : SenderBase {
        Ref<::MessageInfo> MessageInfo;
        bool IsDeleted = false, IsAuthorBlocked = false; ///< the dialog's answer
    };

    static void describe(Describe<UIPageMessageDialog_ShowDetail>);

private:
    Routine UIInit() override;
    void UIButtonClicked(UIButton&) override;

    Routine moveMenu(bool opens);
    Routine block();
    Routine report();
    Routine remove();
    void reply();
    Routine TransitionWatching(int battleID);

    Handle<UILabel> _ownerNameLabel, _destinationNameLabel;
    Handle<Object> _toMarkObject, _recentlyMarkObject;
    Handle<UIObject_MessageCellLabel> _messageLabel;
    Handle<UIObject_FavoriteView> _favoriteView;
    Handle<UIButton> _followButton, _deleteButton, _blockButton, _reportButton, _replyButton;
    Handle<UIWidget> _menuRootWidget;

    Ref<Sender> _sender;
    Ref<MessageInfo> _message;
    bool _isOpenMenu = false;
    Scope _menuMotion{this};
};
