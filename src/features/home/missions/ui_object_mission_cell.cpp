/*
 * Fills one row of the mission list from a mission record: its title, the reward's text and
 * picture, the progress, and which of the mark and the two buttons is on. Show sets each bound
 * widget anew, so a cell that is given another mission keeps nothing of the former one. rewardText
 * stands outside the class because the reward dialog words its reward with it too.
 */
#include "features/home/missions/ui_object_mission_cell.hpp"
#include "core/util/tenths.hpp"
#include "core/word_list.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/sprite.hpp"
#include "ui/picture.hpp"

using Cell = UIObjectMissionCell;
COMPONENT(UIObjectMissionCell)

std::string rewardText(const std::string& name, int amount) {
    return formatText(WORD_LIST::MISSION_UI_COUNT, name, amount);
}

void Cell::describe(Describe<Cell> d) {
    d.field("_labelMission", &Cell::_labelMission)
        .field("_labelReward", &Cell::_labelReward)
        .field("_labelStep", &Cell::_labelStep)
        .field("_spReward", &Cell::_spReward)
        .field("_spClear", &Cell::_spClear)
        .field("_btnMove", &Cell::_btnMove)
        .field("_btnReward", &Cell::_btnReward);
}

void Cell::Show(Mission& mission) {
    const bool inTenths = mission.MISSION_DIV == API_mission_getMissionList::CountsInTenths;
    // Progress and goal go through the same conversion, so the two numbers of the step label stay
    // in one unit.
    const auto count = [&](int n) { return inTenths ? tenthsText(n) : std::to_string(n); };
    _labelMission->setText(mission.TITLE);
    _labelReward->setText(rewardText(mission.REWARD_ITEM_NAME, mission.REWARD_ITEM_AMOUNT));
    _labelStep->setText(formatText(WORD_LIST::MISSION_UI_PROGRESS, count(mission.USER_COUNT), count(mission.COUNT)));
    showPicture(*_spReward, itemIconResID(mission.REWARD_FILE_PATH));

    // At most one of the three below is on: the clear mark for RECEIVED, the reward button for
    // NOT_RECEIVE, the move button for other states. An open mission with RANDOM_FLG 1 has none.
    const bool open = mission.CLEAR_FLG != RECEIVED && mission.CLEAR_FLG != NOT_RECEIVE;
    _spClear->setActive(mission.CLEAR_FLG == RECEIVED);
    _btnReward->setActive(mission.CLEAR_FLG == NOT_RECEIVE);
    _btnMove->setActive(open && mission.RANDOM_FLG != 1);
}
