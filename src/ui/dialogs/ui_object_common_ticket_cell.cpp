/*
 * Fills one row of a list with the name, the amount held and the picture of a good.
 */
#include "ui/dialogs/ui_object_common_ticket_cell.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/sprite.hpp"
#include "ui/picture.hpp"

using Cell = UIObjectCommon_TicketCell;
COMPONENT(UIObjectCommon_TicketCell)

void Cell::describe(Describe<Cell> d) {
    d.field("_ticketNameLabel", &Cell::_ticketNameLabel)
        .field("_ownerCountLabel", &Cell::_ownerCountLabel)
        .field("_ticketSprite", &Cell::_ticketSprite);
}

void Cell::Show(TicketViewCellInfo& held) {
    _ticketNameLabel->setText(held.TicketName);
    // The unit follows without a blank: 3 and "pcs" read "3pcs".
    _ownerCountLabel->setText(std::to_string(held.OwnerCount) + held.UnitName);
    showPicture(*_ticketSprite, held.TicketResID);
}
