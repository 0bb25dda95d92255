#pragma once
#include "core/widgets.hpp"
#include "ui/ui_animator_page_app_base.hpp"

/// A picture of the page below, to save among the player's own or to share with a message.
class UIPageCommon_ShareDialog : public UIAnimatorPageAppBase {
public:
    struct Sender : SenderBase {
        Handle<Object> _btnObject; ///< the button that led here: it isn't in the picture
        std::string _message;
        std::function<void()> _initEndCallBack; ///< the picture is taken
    };
    static void describe(Describe<UIPageCommon_ShareDialog>);

    /// False when that can't be now.
    static bool openDialog(TQUIContentManager&, Handle<Object> button, std::string message,
                           std::function<void()> initEndCallBack = {});

protected:
    Routine UIInit() override;
    void UIInitEnd() override;
    void UIButtonClicked(engine::UIButton&) override;

private:
    Routine SaveImage();
    Routine ShareImage();
    bool write(const std::string& path);

    Ref<Sender> sender;
    Handle<UITexture> _previewTexture;
    std::shared_ptr<Texture> _screenshotTexture;
};
