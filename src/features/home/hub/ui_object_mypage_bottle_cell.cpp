/*
 * Shows one slot and works out how it stands. The record given to CellInfo is the only state:
 * GetCurrentStatus reads the status from it and from the clock, and CellInfo and ResetBottle
 * choose between lock and button by that answer.
 */
#include "features/home/hub/ui_object_mypage_bottle_cell.hpp"
#include "app/app_gnavi_static_param.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/particles.hpp"
#include "engine/ui/sprite.hpp"
#include "ui/picture.hpp"

using Cell = UIObject_MypageBottleCell;
using enum Cell::CRYSTAL_CREATE_STATUS;
COMPONENT(UIObject_MypageBottleCell)

void Cell::describe(Describe<Cell> d) {
    d.field("SpriteCapture", &Cell::SpriteCapture)
        .field("labelTime", &Cell::labelTime)
        .field("btnPopup", &Cell::btnPopup)
        .field("bgLock", &Cell::bgLock)
        .field("getParticle", &Cell::getParticle);
}

void Cell::CellInfo(Info info) {
    cellInfo = std::move(info);
    const bool locked = GetCurrentStatus() == LOCKED;
    bgLock->setActive(locked);
    btnPopup->object()->setActive(!locked);
}

void Cell::OnClick(std::function<void(const Info&)> handler) {
    // Reads cellInfo at the time of the tap, so a handler set once gets the record that the cell
    // holds then.
    btnPopup->clicked.set(this, [this, handler] { handler(cellInfo); });
}

void Cell::SpriteResID(const std::string& resID) { showPicture(*SpriteCapture, resID); }

Cell::CRYSTAL_CREATE_STATUS Cell::GetCurrentStatus() {
    labelTime->setText("");
    const auto status = cellInfo ? CRYSTAL_CREATE_STATUS(cellInfo->STATUS) : LOCKED;
    if (status != GENERATION_IN) return status;
    // With 7530 seconds left the label reads 02:05; in the last minute it reads 00:00 and the
    // status is still GENERATION_IN.
    const double left = AppGNaviStaticParam::Instance()->SecondsUntil(cellInfo->END_DATE);
    if (left <= 0) return GENERATED;
    labelTime->setText(formatText("{0:00}:{1:00}", int(left / 3600), int(left / 60) % 60));
    return GENERATION_IN;
}

void Cell::ResetBottle() {
    // A fresh record, so that others who share the old one don't see it change. The slot number is
    // carried over.
    auto empty = std::make_shared<API_user_mainPage::createInfo>();
    empty->SLOT_ID = cellInfo ? cellInfo->SLOT_ID : 0;
    empty->STATUS = int(UNGENERATED);
    SpriteResID("");
    CellInfo(empty);
}

void Cell::creageGetEffect() {
    getParticle->setActive(true);
    getParticle->get<engine::UIParticles>()->play();
}
