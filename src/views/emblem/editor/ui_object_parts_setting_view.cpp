/*
 * Lets the player pick parts by type and colour them. Press() sorts a click into tab, listed part
 * or colour button, and passes the last two on to the draft. The draft's Changed() leads back to
 * redraw(), which refreshes the list and the colour row, so Press() needn't touch them itself.
 * _listType is the type on show: it decides which parts are listed and which layer the colour row
 * edits.
 */
#include "views/emblem/editor/ui_object_parts_setting_view.hpp"
#include "app/app_click_sounds.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "ui/lists/ui_list_view.hpp"
#include "ui/picture.hpp"
#include "ui/widgets/ui_common_object_on_off_button.hpp"
#include <algorithm>

COMPONENT(UIObject_PartsCell)
COMPONENT(UIObject_ColorSelector)
COMPONENT(UIObject_PartsSettingView)

using Cell = UIObject_PartsCell;
using Selector = UIObject_ColorSelector;
using View = UIObject_PartsSettingView;

static void playSelecting() { TQAudioManager::Play("RES_ID_SE_UI_Button_Selecting"); }

/// Which of these a button is; their number when it is none of them.
static std::size_t placeAmong(const std::vector<Handle<UICommonObject_OnOffButton>>& row, const UIButton& button) {
    return std::ranges::find(row, button.object(), [](auto& one) { return one->object(); }) - row.begin();
}

void Cell::describe(Describe<Cell> d) {
    d.field("_nameLabel", &Cell::_nameLabel)
        .field("_partImage", &Cell::_partImage)
        .field("_selectedMark", &Cell::_selectedMark)
        .field("_colorCells", &Cell::_colorCells)
        .field("_colorMarks", &Cell::_colorMarks);
}

void Cell::Show(EmblemParts_Editor& part) {
    _nameLabel->setText(part.PartsName);
    showPicture(*_partImage, part.PartsResID);
    _selectedMark->setActive(part.PartsIsActive);
    // Without a colour type above 0 there is nothing to tell apart, so the whole row is hidden.
    _colorCells->setActive(std::ranges::any_of(part.PartsColorList, [](auto& color) { return color->COLOR > 0; }));
    for (int type = 1; auto& mark : _colorMarks) {
        auto* color = part.ColorInfo(type++);
        mark->setActive(color && color->OWNER_FLG);
    }
}

void Selector::describe(Describe<Selector> d) {
    d.field("_colorCells", &Selector::_colorCells).field("_locks", &Selector::_locks);
}

void Selector::initColorList(const EmblemParts_Editor* part) {
    for (std::size_t i = 0; i < _colorCells.size(); ++i) {
        const int type = int(i) + 1;
        auto* color = part ? part->ColorInfo(type) : nullptr;
        _colorCells[i]->SetBool(color && type == part->PartsSelectedColorType);
        // A colour that the part has can be pressed even if the player doesn't own it; it only
        // gets a lock.
        _colorCells[i]->get<UIButton>()->setEnabled(color);
        _colorCells[i]->get<UIWidget>()->setAlpha(color ? 1 : 0.4f);
        _locks[i]->setActive(color && !color->OWNER_FLG);
    }
}

int Selector::ColorOf(const UIButton& button) const {
    const std::size_t place = placeAmong(_colorCells, button);
    return place < _colorCells.size() ? int(place) + 1 : 0;
}

void View::describe(Describe<View> d) {
    d.field("_tabs", &View::_tabs)
        .field("_list", &View::_list)
        .field("_countLabel", &View::_countLabel)
        .field("_colorSelector", &View::_colorSelector);
}

Routine View::SetUp(Ref<EmblemDraft> draft) {
    _draft = std::move(draft);
    _draft->Changed().subscribe(this, [this] { redraw(); });
    showTab(0);
    co_await _list->Shown();
}

void View::Press(UIButton& button) {
    // The page hands over its own buttons too; they match none of the three tests and do nothing
    // here.
    if (const std::size_t tab = placeAmong(_tabs, button); tab < _tabs.size()) {
        if (EmblemParts::TYPES[tab] == _listType) return AppClickSounds::KeepSilent();
        playSelecting();
        showTab(tab);
    } else if (const auto part = itemOf<EmblemParts_Editor>(button)) {
        // Asked before Pick(), which marks the part as active.
        if (!part->PartsIsActive) playSelecting();
        _draft->Pick(*part);
    } else if (const int color = _colorSelector->ColorOf(button)) {
        // There is a layer here, as initColorList() enables a colour button only when the layer of
        // this type has that colour.
        if (color != _draft->LayerOf(_listType)->PartsSelectedColorType) playSelecting();
        _draft->Color(_listType, color);
    }
}

void View::showTab(std::size_t shown) {
    // Set first, as redraw() looks up the layer of this type.
    _listType = EmblemParts::TYPES[shown];
    for (std::size_t tab = 0; tab < _tabs.size(); ++tab) _tabs[tab]->SetBool(tab == shown);
    const auto parts = _draft->PartsList(_listType);
    _list->Show(parts);
    long owned = 0;
    // Counts colours, not parts: one part with two owned colours out of four adds 2.
    for (auto& part : parts)
        owned += std::ranges::count_if(part->PartsColorList, [](auto& color) { return color->OWNER_FLG; });
    _countLabel->setText(std::to_string(owned));
    redraw();
}

void View::redraw() {
    // The list was given the catalogue's own entries, which the draft changes in place, so it
    // needs no new parts.
    _list->Refresh();
    _colorSelector->initColorList(_draft->LayerOf(_listType).get());
}
