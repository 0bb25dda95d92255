#include "views/arrival/arrived_skin_view.hpp"
#include "engine/ui/sprite.hpp"
#include "ui/picture.hpp"

COMPONENT(ArrivedSkinView)

void ArrivedSkinView::describe(Describe<ArrivedSkinView> d) {
    d.field("_skinIcon", &ArrivedSkinView::_skinIcon)
        .field("_sprGetSkinNew", &ArrivedSkinView::_sprGetSkinNew)
        .field("_sprGetSkin", &ArrivedSkinView::_sprGetSkin);
}

void ArrivedSkinView::Show(const API_common::getUnitResult& unit) {
    object()->setActive(bool(unit.SKIN_INFO));
    if (!unit.SKIN_INFO) return;
    showPicture(*_skinIcon, itemIconResID(unit.SKIN_INFO->FILE_PATH));
    _sprGetSkinNew->setActive(unit.SKIN_GET_DIV == API_common::NewSkin);
    _sprGetSkin->setActive(unit.SKIN_GET_DIV == API_common::OwnedSkin);
}
