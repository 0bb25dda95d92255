#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"
#include "views/emblem/editor/emblem_draft.hpp"

/// One layer, by the name of its part.
class UIObject_LayerCell : public TQCustomBehaviour {
public:
    static void describe(Describe<UIObject_LayerCell>);

    /// None: an empty layer.
    void Show(const EmblemParts*);

private:
    Handle<UILabel> _nameLabel;
    Handle<Object> _settingObject;
};

/// The layer that the player carries: it follows his finger.
class UIObject_SwipeLayerCell : public TQCustomBehaviour {
public:
    static void describe(Describe<UIObject_SwipeLayerCell>);

    /// None hides it.
    void Carry(const EmblemParts*);
    void onUpdate() override;

private:
    Handle<UILabel> _nameLabel;
};

/// The pane where two layers change places when one is dragged onto the other.
class UIObject_LayerSettingView : public TQCustomBehaviour {
public:
    static void describe(Describe<UIObject_LayerSettingView>);

    /// From now on it edits this.
    void SetUp(Ref<EmblemDraft>);

private:
    void redraw();
    void drop(const Object& dragged, std::size_t onto);

    std::vector<Handle<UIObject_LayerCell>> _layerCells;
    Handle<UIObject_SwipeLayerCell> _swipeCell;
    Ref<EmblemDraft> _draft;
};
