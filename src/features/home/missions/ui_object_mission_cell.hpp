#pragma once
#include "core/records/mission.hpp"
#include "core/widgets.hpp"
#include "ui/lists/list_cell.hpp"

using Mission = API_mission_getMissionList::mission_info;

using API_mission_getMissionList::MISSION_CLEAR_DIV;
using enum MISSION_CLEAR_DIV;

/// A mission with its reward and how far he has come. "btnReward" fetches the reward, "btnMove" leads to where it is
/// played.
class UIObjectMissionCell : public ListCell<Mission> {
public:
    static void describe(Describe<UIObjectMissionCell>);

private:
    void Show(Mission&) override;

    Handle<UILabel> _labelMission, _labelReward, _labelStep;
    Handle<UISprite> _spReward;
    Handle<Object> _spClear, _btnMove, _btnReward;
};

/// "ジェム 150個"
std::string rewardText(const std::string& name, int amount);
