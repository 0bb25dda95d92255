/*
 * Gives an item on the field its picture, its depth and its first motion, and keeps the item for
 * the panel to ask about.
 */
#include "battle/view/stage/mg_object_3d_item.hpp"
#include "battle/view/mg_manager.hpp"
#include "battle/view/mg_template_manager.hpp"
#include "battle/view/stage/field_place.hpp"
#include "engine/play/animator.hpp"
#include "engine/ui/sprite.hpp"

COMPONENT(MGObject_3dItem)

void MGObject_3dItem::describe(Describe<MGObject_3dItem> d) {
    d.field("_sprite", &MGObject_3dItem::_sprite).field("animator", &MGObject_3dItem::_animator);
}

// The item must not be none, as its path is read here. If no picture is found under that name, the
// sprite keeps the one it has.
void MGObject_3dItem::show(Item item, bool atOnce) {
    _item = std::move(item);
    _sprite->setDepth(StageDepth::ITEMS);
    if (auto picture = MGManager::TemplateManager().get<Sprite>("RES_ID_ENGINE_SPRITE_I" + _item->FILE_PATH + "_ICON"))
        picture->SetSprite(*_sprite);
    // An item that is there at once starts out lying; otherwise it is seen to fall.
    _animator->restart(atOnce ? "Lies" : "Falls");
}
