#pragma once
#include "core/widgets.hpp"
#include "ui/lists/list_cell.hpp"
#include "views/stages/select_stage_info.hpp"

class UICommonObject_CharacterThumbnail;

/// A stage in its map's list. Its buttons: "_cellStageButton", "_thumbnail" (who can be caught there),
/// "_skinThumbnail", and "_cellDetailButton" for its missions, which it hides: the confirmation lists them.
class UIObject_StageCell : public ListCell<SelectStageInfo> {
public:
    static void describe(Describe<UIObject_StageCell>);

private:
    void Show(SelectStageInfo&) override;
    void showPrizes(const SelectStageInfo&);

    Handle<UISprite> _backgroundSprite, _detailButtonSprite, _separatorSprite, _ticketSprite;
    Handle<UILabel> _stageLabel, _ticketLabel, _difficultyLabel, _apLabel;
    Handle<UIWidget> _face; ///< all that is written on it
    Handle<UIButton> _cellStageButton;
    std::vector<Handle<UISprite>> _cleardMarkList;
    Handle<UIGrid> _targetThumbnailRoot;
    Handle<UICommonObject_CharacterThumbnail> _thumbnail, _skinThumbnail;
    Handle<Object> _lock;
    Handle<Object> _getLabel, _hasNotSkinMark; ///< they cover the tags that say he has it
};
