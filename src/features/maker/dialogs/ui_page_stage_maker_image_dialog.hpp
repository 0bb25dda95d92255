#pragma once
#include "features/maker/maker_page.hpp"

/// The two moments that get a picture: a stage is finished, and it is published.
class UIPageStageMaker_ImageDialog : public UIPageStageMaker_DialogBase {
public:
    static constexpr const char* RES_ID_DIALOG = "RES_ID_UIPAGESTAGEMAKER_IMAGEDIALOG";

    struct Sender : SenderBase {
        std::string _title, _message, _spriteName;
        bool _isOkDialog = false; ///< it only tells, and offers to share this stage; else it asks
        int _stageID = 0;
        std::string _stageName;
        std::string _yesText, _noText;
        bool isYes = false; ///< the answer
    };

    static void describe(Describe<UIPageStageMaker_ImageDialog>);

    // Both go on when the dialog has gone.

    /// True: he tries it at once.
    static Task<bool> askToTest(Handle<TQUIContentBase> page);
    static Routine tellPublished(Handle<TQUIContentBase> page, int stageID, std::string stageName);

protected:
    Routine UIInit() override;
    void UIButtonClicked(UIButton&) override;

private:
    Handle<UILabel> _titleLabel, _messageLabel, _yesLabel, _noLabel;
    Handle<UISprite> _sprite;
    Handle<Object> _okButtonRoot, _yesNoButtonRoot;
};
