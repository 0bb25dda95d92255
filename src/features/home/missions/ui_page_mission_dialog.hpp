/*
 * Declares the page that shows a fetched mission reward, together with the data its opener has to
 * hand over. The opener fills a Sender and passes it along with RES_ID.
 */
#pragma once
#include "core/widgets.hpp"
#include "ui/ui_animator_page_app_base.hpp"

/// A mission's reward, just fetched. Of a secret one it also tells what the secret was.
class UIPageMission_Dialog : public UIAnimatorPageAppBase {
public:
    static constexpr const char* RES_ID = "RES_ID_UIPAGEMISSION_DIALOG";
    // For a secret mission the opener puts the mission's detail text into MISSION_NAME, otherwise
    // its title.
    struct Sender : SenderBase {
        std::string REWARD_NAME, REWARD_FILE_PATH, MISSION_NAME;
        int REWARD_AMOUNT = 0;
        bool SECRET_FLG = false;
    };
    static void describe(Describe<UIPageMission_Dialog>);

protected:
    bool leadsOn() const override { return true; }
    Routine UIInit() override;
    void OnShowEnd() override;
    // The button's name isn't looked at: whichever one reports a click closes the page.
    void UIButtonClicked(engine::UIButton&) override { Close(); }

private:
    Handle<Object> _normalPanel, _secretPanel;
    Handle<UILabel> _labelSecretMission, _labelSecretRewardName, _labelNormalRewardName;
    Handle<UISprite> _spReward;
};
