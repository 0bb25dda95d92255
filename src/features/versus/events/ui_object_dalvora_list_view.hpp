#pragma once
#include "core/widgets.hpp"
#include "features/versus/events/dalvora_info.hpp"
#include "resources/loading/tq_resource_load_helper.hpp"
#include "ui/lists/list_cell.hpp"

class FlyingList;

/// An event's card. A locked one can be tapped too: its page tells why.
class UIObject_DalvoraCell : public ListCell<DalvoraInfo> {
public:
    static constexpr const char* RES_ID = "RES_ID_UIOBJECT_DALVORACELL";
    static void describe(Describe<UIObject_DalvoraCell>);

private:
    void Show(DalvoraInfo&) override;
    Routine showPictures(Ref<DalvoraInfo>);

    Handle<UISprite> _frameSprite;
    Handle<UITexture> _backgroundTexture, _symbolSprite;
    Handle<UILabel> _titleLabel, _periodLabel, _userRatingLabel, _requireLabel;
    Handle<Object> _periodRoot, _lockObjectRoot, _loadingViewObject;
    TQResourceLoadHelper _loader{this};
    Scope _shown{this};
};

/// The strip of these cards, over a dot for each. The lit one follows the strip.
class UIObject_DalvoraListView : public TQCustomBehaviour {
public:
    static void describe(Describe<UIObject_DalvoraListView>);

    /// Nothing is seen before `Open`.
    void SetUp(const engine::Template& cell, const List<DalvoraInfo>&);
    Routine Open();
    Routine Close();

private:
    void onUpdate() override;

    Handle<FlyingList> _strip;
    Handle<engine::UIGrid> _pageMarkGrid;
    Handle<Object> _emptyView;
    Handle<Object> _dot; ///< hidden: the others are its copies
    std::vector<Handle<UISprite>> dotSpriteList;
};
