#pragma once
#include "core/widgets.hpp"
#include "ui/lists/list_cell.hpp"
#include "views/emblem/editor/emblem_draft.hpp"

class UICommonObject_OnOffButton;
class UIListView;

/// A part to pick, with a mark for each colour that the player has of it.
class UIObject_PartsCell : public ListCell<EmblemParts_Editor> {
public:
    static void describe(Describe<UIObject_PartsCell>);

private:
    void Show(EmblemParts_Editor&) override;

    Handle<UILabel> _nameLabel;
    Handle<UISprite> _partImage;
    Handle<Object> _selectedMark, _colorCells;
    std::vector<Handle<Object>> _colorMarks; ///< by colour type, from 1
};

/// The colours of one part.
class UIObject_ColorSelector : public TQCustomBehaviour {
public:
    static void describe(Describe<UIObject_ColorSelector>);

    /// None: there is nothing to colour.
    void initColorList(const EmblemParts_Editor*);
    /// The colour type of one of its buttons; 0 for any other.
    int ColorOf(const UIButton&) const;

private:
    std::vector<Handle<UICommonObject_OnOffButton>> _colorCells; ///< by colour type, from 1
    std::vector<Handle<Object>> _locks;
};

/// The pane where parts and colours are picked: a tab for each type of part.
class UIObject_PartsSettingView : public TQCustomBehaviour {
public:
    static void describe(Describe<UIObject_PartsSettingView>);

    /// From now on it edits this. It ends when the first list is there.
    Routine SetUp(Ref<EmblemDraft>);
    /// Does what the button is for, if it is one of this pane's.
    void Press(UIButton&);

private:
    void showTab(std::size_t);
    void redraw();

    std::vector<Handle<UICommonObject_OnOffButton>> _tabs; ///< in the order of `EmblemParts::TYPES`
    Handle<UIListView> _list;
    Handle<UILabel> _countLabel;
    Handle<UIObject_ColorSelector> _colorSelector;

    Ref<EmblemDraft> _draft;
    EmblemParts::PARTS_TYPE _listType{};
};
