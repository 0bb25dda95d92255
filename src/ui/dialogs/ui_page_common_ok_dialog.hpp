#pragma once
#include "core/widgets.hpp"
#include "ui/ui_animator_page_app_base.hpp"

/// A message, and "ＯＫ".
class UIPageCommon_OkDialog : public UIAnimatorPageAppBase {
public:
    static constexpr const char* RES_ID_DIALOG = "RES_ID_UIPAGECOMMON_OKDIALOG";

    struct Sender : SenderBase {
        std::string _title, _message;
        bool _allClose = false;          ///< "ＯＫ" leads to the lowest page
        std::function<void()> _callback; ///< told when the dialog has gone, however
        std::string _resIDName;          ///< "ＯＫ" leads to this page, in place of all that are there

    protected:
        void OnEnd(END) override {
            if (_callback) _callback();
        }
    };

    static void describe(Describe<UIPageCommon_OkDialog>);

    /// Opens one above the current page and the navigation. False when that can't be now: nobody will be told.
    static bool openDialog(TQUIContentManager&, std::string title, std::string message, bool allClose = false,
                           std::function<void()> callback = {}, std::string resIDName = {});

protected:
    bool leadsOn() const override { return true; }
    Routine UIInit() override;
    void UIButtonClicked(engine::UIButton&) override;

private:
    Ref<Sender> sender;
    Handle<UILabel> _titleLabel, _messageLabel;
};

/// Tells the player something over this page, as soon as it is free. It goes on when the dialog has gone.
Routine notice(Handle<TQUIContentBase> page, std::string title, std::string message);
