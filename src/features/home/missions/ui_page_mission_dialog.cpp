/*
 * Shows the reward that the mission page has just fetched, on one of two panels. All it shows
 * comes from the Sender, so it asks the server for nothing. UIInit fills the panels, and the sound
 * waits for OnShowEnd.
 */
#include "features/home/missions/ui_page_mission_dialog.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/sprite.hpp"
#include "features/home/missions/ui_object_mission_cell.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "ui/picture.hpp"

using Dialog = UIPageMission_Dialog;
COMPONENT(UIPageMission_Dialog)

void Dialog::describe(Describe<Dialog> d) {
    d.field("_normalPanel", &Dialog::_normalPanel)
        .field("_secretPanel", &Dialog::_secretPanel)
        .field("_labelSecretMission", &Dialog::_labelSecretMission)
        .field("_labelSecretRewardName", &Dialog::_labelSecretRewardName)
        .field("_labelNormalRewardName", &Dialog::_labelNormalRewardName)
        .field("_spReward", &Dialog::_spReward);
}

Routine Dialog::UIInit() {
    const auto reward = NeedSenderObject<Sender>();
    // Exactly one panel is on. The same flag picks the label for the reward's name below, so the
    // two choices must change together or the name lands on the label of the other kind.
    _secretPanel->setActive(reward->SECRET_FLG);
    _normalPanel->setActive(!reward->SECRET_FLG);
    _labelSecretMission->setText(reward->MISSION_NAME);
    (reward->SECRET_FLG ? _labelSecretRewardName : _labelNormalRewardName)
        ->setText(rewardText(reward->REWARD_NAME, reward->REWARD_AMOUNT));
    showPicture(*_spReward, itemIconResID(reward->REWARD_FILE_PATH));
    co_await nextFrame();
}

void Dialog::OnShowEnd() { TQAudioManager::Play("RES_ID_SE_UI_GET_ITEM"); }
