#pragma once
#include "core/widgets.hpp"
#include "ui/ui_animator_page_app_base.hpp"

/// Celebrates a hero's new mastery.
class UIPageCommon_MasteryLevelUp : public UIAnimatorPageAppBase {
public:
    static constexpr const char* RES_ID = "RES_ID_UIPAGECOMMON_MASTERYLEVELUP";

    struct Sender : SenderBase {
        std::string UnitFilePath;
        int BeforeLevel = 0, NextLevel = 0;
        /// Told when the page has gone, unless the whole screen goes.
        std::function<void()> Callback;
    };

    static void describe(Describe<UIPageCommon_MasteryLevelUp>);

protected:
    bool leadsOn() const override { return true; }
    Routine UIInit() override;
    void OnShowStart() override;
    void UIOnDelete() override;
    void UIButtonClicked(UIButton&) override;
    void PlaySE_ButtonPressed(const UIButton&) override;

private:
    /// The seal has come down.
    void Land();

    Handle<UITexture> _mainTexture;
    Handle<UISprite> _masterySprite, _formerSprite; ///< the new seal comes down on the old
    Handle<Object> _scraps;
    bool _isClosed = false;
};
