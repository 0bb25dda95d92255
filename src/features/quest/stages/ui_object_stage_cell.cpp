#include "features/quest/stages/ui_object_stage_cell.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/grid.hpp"
#include "engine/ui/label.hpp"
#include "features/quest/stages/ui_object_stage_reward_cell.hpp"
#include "resources/loading/tq_resource_manager.hpp"
#include "ui/picture.hpp"
#include "views/units/ui_common_object_character_thumbnail.hpp"

COMPONENT(UIObject_StageCell)

using Cell = UIObject_StageCell;

void Cell::describe(Describe<Cell> d) {
    d.field("_backgroundSprite", &Cell::_backgroundSprite)
        .field("_detailButtonSprite", &Cell::_detailButtonSprite)
        .field("_separatorSprite", &Cell::_separatorSprite)
        .field("_ticketSprite", &Cell::_ticketSprite)
        .field("_stageLabel", &Cell::_stageLabel)
        .field("_ticketLabel", &Cell::_ticketLabel)
        .field("_difficultyLabel", &Cell::_difficultyLabel)
        .field("_apLabel", &Cell::_apLabel)
        .field("_face", &Cell::_face)
        .field("_lock", &Cell::_lock)
        .field("_cellStageButton", &Cell::_cellStageButton)
        .field("_cleardMarkList", &Cell::_cleardMarkList)
        .field("_targetThumbnailRoot", &Cell::_targetThumbnailRoot)
        .field("_thumbnail", &Cell::_thumbnail)
        .field("_skinThumbnail", &Cell::_skinThumbnail)
        .field("_getLabel", &Cell::_getLabel)
        .field("_hasNotSkinMark", &Cell::_hasNotSkinMark);
}

void Cell::Show(SelectStageInfo& stage) {
    showPicture(*_backgroundSprite, stage.BackgroundResID);
    showPicture(*_detailButtonSprite, stage.DetailButtonResID);
    _detailButtonSprite->object()->setActive(false);
    showPicture(*_separatorSprite, stage.SeparatorResID);
    _cellStageButton->setEnabled(stage.IsUnlock);
    _lock->setActive(!stage.IsUnlock);
    _face->setAlpha(stage.IsUnlock ? 1 : 0.6f);
    _stageLabel->setText(stage.Title);
    _difficultyLabel->setText(std::to_string(stage.Difficulty));
    _apLabel->setText("AP  " + std::to_string(stage.CostAp));
    _ticketLabel->setText(stage.Cost > 0 ? "×" + std::to_string(stage.Cost) : "");
    showPicture(*_ticketSprite, stage.Cost > 0 ? stage.CostResID : "");
    showClearMarks(_cleardMarkList, stage);
    showPrizes(stage);
}

void Cell::showPrizes(const SelectStageInfo& stage) {
    _thumbnail->object()->setActive(bool(stage.CaptureTargetThumbnailInfo));
    _thumbnail->CharacterInfo(stage.CaptureTargetThumbnailInfo);
    _getLabel->setActive(!stage.IsCaptured);

    const auto skin = stage.SkinReward();
    _skinThumbnail->object()->setActive(bool(skin));
    _skinThumbnail->CharacterInfo(skin ? skin->ThumbnailInfo : nullptr);
    if (skin)
        TQResourceManager::LoadSpritePairAsObservable("RES_ID_COMMONUI_THUMB_FRAME_SKIN")
            .subscribe(this, [card = skin->ThumbnailInfo](auto& frame) { card->OverrideFrameSpritePair = frame; });
    _hasNotSkinMark->setActive(skin && !skin->IsMet());
    _targetThumbnailRoot->reposition();
}
