#pragma once
#include "features/maker/maker_page.hpp"

/// The two moments that get a picture: a stage is finished, and it is published.
class UIPageStageMaker_ImageDialog : public UIPageStageMaker_DialogBase {
public:
    static constexpr const char* RES_ID_DIALOG = "RES_ID_UIPAGESTAGEMAKER_IMAGEDIALOG";

    struct Sender : SenderBase {
        std::string _title, _message;
        std::string _spriteName;  ///< empty: the template's picture
        bool _isOkDialog = false; ///< it tells, and offers to share a stage; else it asks

        // When it tells.
        int _stageID = 0;
        std::string _stageName;
        bool _allClose = false;          ///< "ＯＫ" leads to the lowest page
        std::string _resIDName;          ///< "ＯＫ" leads to this page, in place of all that are there
        std::function<void()> _callback; ///< told when the dialog has gone

        // When it asks.
        std::string _yesText, _noText;
        std::function<void(bool)> _bCallback;  ///< hears the answer, while the dialog still closes
        std::function<void()> _deleteCallBack; ///< told when the dialog has gone

    protected:
        void OnEnd(END) override {
            if (auto& gone = _isOkDialog ? _callback : _deleteCallBack) gone();
        }
    };

    static void describe(Describe<UIPageStageMaker_ImageDialog>);

    /// Above the current page and the navigation. False when that can't be now: nobody will be told.
    static bool openDialog(TQUIContentManager&, Ref<Sender>);

    // Both wait until the page is free, and go on when the dialog has gone.

    /// True: he tries it at once.
    static Task<bool> askToTest(Handle<TQUIContentBase> page);
    static Routine tellPublished(Handle<TQUIContentBase> page, int stageID, std::string stageName, bool allClose);

protected:
    Routine UIInit() override;
    void UIButtonClicked(UIButton&) override;

private:
    Handle<UILabel> _titleLabel, _messageLabel, _yesLabel, _noLabel;
    Handle<UISprite> _sprite;
    Handle<Object> _okButtonRoot, _yesNoButtonRoot;
};
