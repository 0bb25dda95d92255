#include "features/quest/stages/ui_object_stage_reward_cell.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/sprite.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "resources/tweens/tweener.hpp"
#include "ui/picture.hpp"

COMPONENT(UIObject_StageRewardCell)

using Cell = UIObject_StageRewardCell;

static void light(UISprite& star, bool lit) {
    star.setColor(lit ? engine::Color{} : engine::Color{0.3f, 0.3f, 0.3f, 1});
}

void showClearMarks(const std::vector<Handle<UISprite>>& marks, const SelectStageInfo& stage) {
    for (std::size_t i = 0; i < marks.size(); ++i) {
        const bool used = i < stage.RewardInfoList.size();
        marks[i]->object()->setActive(used);
        if (used) light(*marks[i], stage.RewardInfoList[i]->IsMet());
    }
}

void Cell::describe(Describe<Cell> d) {
    d.field("_rewardSprite", &Cell::_rewardSprite)
        .field("_cleardSprite", &Cell::_cleardSprite)
        .field("_taskLabel", &Cell::_taskLabel)
        .field("_rewardLabel", &Cell::_rewardLabel)
        .field("_compreteMark", &Cell::_compreteMark);
}

void Cell::Show(SelectStageInfo::RewardInfo& reward) {
    _celebration.end();
    showPicture(*_rewardSprite, reward.RewardResID);
    _taskLabel->setText(reward.TaskText);
    _rewardLabel->setText(reward.RewardText);
    light(*_cleardSprite, reward.IsMet());
    _compreteMark->setActive(reward.IsClear == SelectStageInfo::RewardInfo::CLEAR_TIMING::CLEARD);
}

void Cell::Celebrate(double delay) {
    light(*_cleardSprite, false);
    engine::after(delay).subscribe(_celebration.anew(), [this] {
        light(*_cleardSprite, true);
        get<Tweener>()->Play("AN_ClearMark_Get");
        TQAudioManager::Play("RES_ID_SE_UI_GET_ITEM");
    });
}
