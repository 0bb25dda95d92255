#include "features/other/library/ui_object_library_cell.hpp"
#include "core/util/tenths.hpp"
#include "core/word_list.hpp"
#include "engine/ui/label.hpp"

using Cell = UIObjectLibraryCell;
using Value = UIPageCreatureListBase::DISPLAY_INFO_TYPE;
COMPONENT(UIObjectLibraryCell)

void Cell::describe(Describe<Cell> d) {
    d.field("_thumbnail", &Cell::_thumbnail)
        .field("_captionLabel", &Cell::_captionLabel)
        .field("_valueLabel", &Cell::_valueLabel);
}

const char* Cell::NameOf(Value value) {
    switch (value) {
    case Value::COST: return WORD_LIST::COST;
    case Value::SPEED: return WORD_LIST::MAIN_GAME_SPD;
    case Value::ATK: return WORD_LIST::MAIN_GAME_ATK;
    case Value::HP: return WORD_LIST::MAIN_GAME_MAX_HP;
    default: return WORD_LIST::NAME_LIBRARY_ID;
    }
}

static std::string textOf(const LibraryInfo& entry, Value value) {
    if (value == Value::NUMBER) return formatText("{0:D4}", entry.LibNumber);
    const auto& unit = entry.ServantData;
    if (!unit) return "--";
    if (value == Value::SPEED) return tenthsText(unit->SPD());
    return std::to_string(value == Value::COST ? unit->COST() : value == Value::ATK ? unit->ATK() : unit->HP());
}

void Cell::Show(LibraryRow& row) {
    using enum LibraryInfo::GET_DIV;
    const auto& entry = *row.info;
    _captionLabel->setText(NameOf(row.shows));
    _valueLabel->setText(textOf(entry, row.shows));

    const bool isKnown = entry.ServantData && (entry.GetDiv == ACQUISITION || entry.GetDiv == DISCOVERY);
    _thumbnail->object()->setActive(isKnown);
    if (!isKnown) return;
    const float light = entry.GetDiv == ACQUISITION ? 1 : 0.3f;
    _thumbnail->ChangeCharacterColorFunction = [light](auto&) { return engine::Color{light, light, light, 1}; };
    _thumbnail->ChangeFrameColorFunction = _thumbnail->ChangeCharacterColorFunction;
    _thumbnail->CharacterInfo(CharacterThumbnailInfoMapper::ToCharacterThumbnailInfo(*entry.ServantData->ChrInfo()));
}
