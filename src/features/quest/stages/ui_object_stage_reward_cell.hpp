#pragma once
#include "core/widgets.hpp"
#include "ui/lists/list_cell.hpp"
#include "views/stages/select_stage_info.hpp"

/// A stage's mission, and what it brings. Its star is lit once it was met; it has a stamp when that was before.
class UIObject_StageRewardCell : public ListCell<SelectStageInfo::RewardInfo> {
public:
    static void describe(Describe<UIObject_StageRewardCell>);

    /// Its star is dark for so long, and then falls into its place.
    void Celebrate(double delay);

private:
    void Show(SelectStageInfo::RewardInfo&) override;

    Handle<UISprite> _rewardSprite, _cleardSprite;
    Handle<UILabel> _taskLabel, _rewardLabel;
    Handle<Object> _compreteMark;
    Scope _celebration{this};
};

/// A row of such stars, one for each of the stage's missions. Those that are left over are hidden.
void showClearMarks(const std::vector<Handle<UISprite>>& marks, const SelectStageInfo&);
