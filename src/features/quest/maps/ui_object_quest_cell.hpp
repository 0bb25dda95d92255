#pragma once
#include "core/widgets.hpp"
#include "features/quest/maps/select_quest_info.hpp"
#include "resources/loading/tq_resource_load_helper.hpp"
#include "ui/lists/list_cell.hpp"

/// A map's card: in the strip of maps, and at the head of its stages.
class UIObject_QuestCell : public ListCell<SelectQuestInfo> {
public:
    static void describe(Describe<UIObject_QuestCell>);
    /// Those that its map has now.
    void ShowConditions();

private:
    void Show(SelectQuestInfo&) override;
    Routine showPictures(Ref<SelectQuestInfo>);
    Routine countDown(Ref<SelectQuestInfo>);

    Handle<UISprite> _frameSprite, _questSprite;
    Handle<UITexture> _backgroundTexture, _characterTexture;
    Handle<UILabel> _nameLabel, _limitLabel, _conditionsLabel;
    Handle<Object> _limitDisplayObject, _lockObjectRoot, _loadingViewObject;
    TQResourceLoadHelper _loader{this};
    Scope _shown{this};
};
