/*
 * Shows a list of crystals in a fixed row of cells. Setting the row's list hands its entries one
 * by one to the cells, and each cell then writes the count and asks for its picture, which comes
 * through an observable of its own. Both subscribe in `onStart`, and from then on changes of the
 * reactive properties drive them.
 */
#include "views/units/ui_common_object_crystal_view.hpp"
#include "core/word_list.hpp"
#include "engine/ui/label.hpp"
#include "resources/loading/sprite_pair.hpp"

COMPONENT(UICommonObject_CrystalCell)
COMPONENT(UICommonObject_CrystalView)

void UICommonObject_CrystalCell::describe(Describe<UICommonObject_CrystalCell> d) {
    d.field("_crystalSprite", &UICommonObject_CrystalCell::_crystalSprite)
        .field("_countLabel", &UICommonObject_CrystalCell::_countLabel);
}

void UICommonObject_CrystalCell::onStart() {
    CrystalInfo.notNone().subscribe(this, [this](const Ref<::CrystalInfo>& crystal) {
        _countLabel->setText(formatText(WORD_LIST::UNIT_POINT, crystal->Count));
        crystal->GetCacheItemSpritePairObservable().subscribe(
            _picture.anew(), [this](auto& picture) { picture->SetSprite(*_crystalSprite); });
    });
}

void UICommonObject_CrystalView::describe(Describe<UICommonObject_CrystalView> d) {
    d.field("_cells", &UICommonObject_CrystalView::_cells);
}

void UICommonObject_CrystalView::onStart() {
    CrystalInfoList.subscribe(this, [this](const std::vector<Ref<CrystalInfo>>& crystals) {
        // The shorter side ends the loop: of 5 crystals, 3 cells show the first 3, while with 2
        // crystals the third cell keeps what it had.
        for (std::size_t i = 0; i < std::min(crystals.size(), _cells.size()); ++i) _cells[i]->CrystalInfo = crystals[i];
    });
}
