/*
 * Shows one owned unit, or an empty slot, with a footer that holds a caption and a value. The ways
 * to set a unit all lead to `SetUpServant`, which switches between thumbnail and empty frame,
 * rewrites the footer and then tells listeners if the unit is another one. What the footer shows
 * is kept in `_infoType` and `_isCountView`, apart from the unit, so it outlasts a change of unit.
 * The marks are separate objects that setting a unit doesn't touch.
 */
#include "views/units/ui_object_common_servant_icon.hpp"
#include "core/util/tenths.hpp"
#include "core/word_list.hpp"
#include "engine/ui/label.hpp"
#include "views/units/ui_common_object_character_thumbnail.hpp"
#include "views/units/unit_texts.hpp"

COMPONENT(UIObjectCommon_ServantIcon)

using Cell = UIObjectCommon_ServantIcon;

static std::string valueText(const ParsedData_ServantUniq& unit, Cell::INFO_TYPE type) {
    switch (type) {
    case Cell::INFO_TYPE::COST: return affinityCostText(unit);
    case Cell::INFO_TYPE::SPD: return tenthsText(unit.SPD());
    case Cell::INFO_TYPE::ATK: return std::to_string(unit.ATK());
    case Cell::INFO_TYPE::HP: return std::to_string(unit.HP());
    }
    return {};
}

void Cell::describe(Describe<Cell> d) {
    d.field("_thumbnail", &Cell::_thumbnail)
        .field("_objThumbnail", &Cell::_objThumbnail)
        .field("_nullFrame", &Cell::_nullFrame)
        .field("_footer", &Cell::_footer)
        .field("_selectedIcon", &Cell::_selectedIcon)
        .field("_costOverIcon", &Cell::_costOverIcon)
        .field("_removeLabel", &Cell::_removeLabel)
        .field("_otherView", &Cell::_otherView)
        .field("_limitView", &Cell::_limitView)
        .field("_captionLabel", &Cell::_captionLabel)
        .field("_valueLabel", &Cell::_valueLabel)
        .field("_otherLabel", &Cell::_otherLabel)
        .field("_limitDateLabel", &Cell::_limitDateLabel);
}

void Cell::SetUp(Ref<UIDataServantCellInfo> cellInfo, bool dispCostInfo) {
    _cellInfo = std::move(cellInfo);
    // Only this way in sets `_cellInfo`; a direct call of `SetUpServant` leaves the earlier one in
    // place.
    SetUpServant(_cellInfo ? _cellInfo->Servant() : nullptr, dispCostInfo);
}

void Cell::SetUpServant(Unit unit, bool dispCostInfo) {
    // Has to be compared before the move below overwrites `_servant`.
    const bool another = unit != _servant;
    _servant = std::move(unit);
    _thumbnail->CharacterInfo(_servant ? _servant->ThumbnailInfo : nullptr);
    _objThumbnail->setActive(bool(_servant));
    _nullFrame->setActive(!_servant);
    _footer->setActive(dispCostInfo || !_servant);
    setFooterInfo();
    // Sent last, so that a listener finds the cell complete. Setting the same unit again refreshes
    // the values without this event.
    if (another) inScreenEvent.next(this);
}

void Cell::SetUpServantCount(Unit unit) {
    // Set before the unit, since `SetUpServant` writes the footer. Nothing here sets it back, and
    // it takes precedence over `_infoType`: `ChangeInfo` still stores its type, but the footer
    // goes on showing the count.
    _isCountView = true;
    SetUpServant(std::move(unit));
}

void Cell::ChangeInfo(INFO_TYPE type) {
    _infoType = type;
    setFooterInfo();
}

void Cell::setFooterInfo() {
    // Indexed by `INFO_TYPE`, so the order must be that of the enum: COST, SPD, ATK, HP.
    static const char* const captions[] = {WORD_LIST::COST, WORD_LIST::MAIN_GAME_SPD, WORD_LIST::MAIN_GAME_ATK,
                                           WORD_LIST::MAIN_GAME_MAX_HP};
    _captionLabel->setText(_isCountView ? WORD_LIST::REMAINING : captions[int(_infoType)]);
    // An empty slot shows a dash in the count view too, where `LimitCount` would give 0.
    if (!_servant) return _valueLabel->setText("-");
    _valueLabel->setText(_isCountView ? std::to_string(LimitCount()) : valueText(*_servant, _infoType));
}

void Cell::setButtonActive(bool active) {
    // Takes `active` by value, because the thumbnail keeps the function after this call has
    // returned.
    auto tint = [active](auto&) { return active ? COL_ENABLE : COL_DESNABLE; };
    _thumbnail->ChangeCharacterColorFunction = tint;
    _thumbnail->ChangeFrameColorFunction = tint;
    _thumbnail->UpdateColor();
}

void Cell::SetSelectedIcon(bool isSelected) { _selectedIcon->setActive(isSelected); }
// No flag is kept beside the icon: its active state is the selection.
bool Cell::IsSelected() const { return _selectedIcon->active(); }
void Cell::SetCostOverIcon(bool isCostOver) { _costOverIcon->setActive(isCostOver); }
void Cell::SetDrawParameter(bool isDraw) { _thumbnail->IsShowData(isDraw); }

void Cell::setLimitDateText(std::string limitDate) {
    // The test must precede the next line, which moves the text away.
    _limitView->setActive(!limitDate.empty());
    _limitDateLabel->setText(std::move(limitDate));
}

bool Cell::ShowRemoveLabel() const { return _removeLabel->active(); }
void Cell::ShowRemoveLabel(bool show) { _removeLabel->setActive(show); }
bool Cell::ShowOtherLabel() const { return _otherView->active(); }
void Cell::ShowOtherLabel(bool show) { _otherView->setActive(show); }
void Cell::SetOtherLabelText(std::string text) { _otherLabel->setText(std::move(text)); }

UICommonObject_CharacterThumbnail* Cell::CharaThumbnail() const { return _thumbnail.get(); }
