// Nothing uses it yet.
#pragma once
#include "core/widgets.hpp"
#include "ui/ui_animator_page_app_base.hpp"

class UICountBadge;

/// A notebook: the day's advice, and short cuts with the counts of what waits behind them.
class UIPageCommon_StrategistNote : public UIAnimatorPageAppBase {
public:
    static constexpr const char* RES_ID = "RES_ID_UIPAGECOMMON_STRATEGISTNOTE";
    struct Sender : SenderBase {
        int MissionClearCount = 0, NewMirvekCount = 0, NewGymCount = 0;
        std::function<void(int)> UpdateCallback; ///< hears each count of missions' rewards
        bool IsProfileActive = false;
    };
    static void describe(Describe<UIPageCommon_StrategistNote>);

protected:
    Routine UIInit() override;
    void UIButtonClicked(engine::UIButton&) override;
    void PlaySE_ButtonPressed(const engine::UIButton&) override;

private:
    void setupMissionButton(int count);

    Handle<UILabel> _labelTodayRecommend, _pickupUnitInfo1, _pickupUnitInfo2;
    Handle<UICountBadge> _labelMissionClearCnt, _labelNewMirvekCnt, _labelNewGymCnt;
    Handle<Object> _profileButtonObj;
};
