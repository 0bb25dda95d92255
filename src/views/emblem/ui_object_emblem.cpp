/*
 * Draws an emblem as a stack of sprites, made anew whenever EmblemPartsList changes.
 */
#include "views/emblem/ui_object_emblem.hpp"
#include "resources/loading/sprite_pair.hpp"

COMPONENT(UIObject_Emblem)

void UIObject_Emblem::SetEmblemID(std::string_view id) { EmblemPartsList = EmblemPartsMapper::ToEmblemPartsList(id); }

void UIObject_Emblem::onStart() {
    EmblemPartsList.subscribe(this, [this](const PartsList& parts) { redraw(parts); });
}

void UIObject_Emblem::redraw(const PartsList& parts) {
    // The list is emptied first, so the indices below count from 0 again.
    for (auto& layer : std::exchange(_layers, {}))
        if (layer) layer->destroy();

    const Handle base = get<UIWidget>();
    for (auto& part : parts) {
        const int index = int(_layers.size());
        Object* layer = object()->create("EmblemPartsSprite(AutoInstantiated)" + std::to_string(index));
        _layers.push_back(layer);
        auto* sprite = layer->add<UISprite>();
        // The first part lies on top: over a base of depth 10, three parts get 13, 12 and 11.
        sprite->setDepth(base->depth() + int(parts.size()) - index);
        sprite->setSize(base->size());
        // An empty layer keeps its sprite, without a picture, so the indices still match the
        // parts.
        if (!part) continue;
        part->GetCachePartsSpritePairObservable().subscribe(sprite,
                                                            [sprite](auto& picture) { picture->SetSprite(*sprite); });
    }
}
