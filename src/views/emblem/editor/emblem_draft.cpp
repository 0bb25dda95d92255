/*
 * Holds the emblem being edited as six layers, over a catalogue of the parts that the player has.
 * The catalogue's entries are shared with the lists on screen, while each layer is a copy, so that
 * a layer can be recoloured by itself. When Pick, Color or Swap changes something it ends in
 * update(), which brings the catalogue in line with the layers and then tells the subscribers.
 * Preview() turns the layers into drawable parts, and EmblemID() builds the id from those.
 */
#include "views/emblem/editor/emblem_draft.hpp"
#include <algorithm>

using ColorRecord = API_emblem_getEmblem::colorInfo;
using Type = EmblemParts::PARTS_TYPE;

const ColorRecord* EmblemParts_Editor::ColorInfo(int colorType) const {
    auto found = std::ranges::find(PartsColorList, colorType, &ColorRecord::COLOR);
    return found == PartsColorList.end() ? nullptr : found->get();
}

int EmblemParts_Editor::CurrentPartItemCode() const {
    // A colour type without a record, such as 0 for a part with no colours, falls back on the
    // part's own code.
    auto* color = ColorInfo(PartsSelectedColorType);
    return color ? color->ITEM_CODE : PartsItemCode;
}

std::string EmblemParts_Editor::CurrentPartResID() const {
    auto* color = ColorInfo(PartsSelectedColorType);
    return color ? "RES_ID_I" + color->FILE_PATH : PartsResID;
}

Ref<EmblemParts_Editor> EmblemPartsMapper_Editor::ToEmblemParts_Editor(const API_emblem_getEmblem::partsInfo& record) {
    const int firstColor = record.COLOR_LIST.empty() ? 0 : record.COLOR_LIST[0]->COLOR;
    return std::make_shared<EmblemParts_Editor>(*EmblemPartsMapper::ToEmblemParts(record), record.COLOR_LIST,
                                                firstColor);
}

EmblemDraft::EmblemDraft(const API_emblem_getEmblem::result& owned) {
    for (auto& record : owned.partsList) _catalogue.push_back(EmblemPartsMapper_Editor::ToEmblemParts_Editor(*record));

    // An id stores the item code of a colour, not of a part, so the colours are searched: "201003"
    // stands for 60201003, and the part that has a colour of this code is copied in that colour.
    auto layerOf = [&](int itemCode) -> Part {
        for (auto& part : _catalogue)
            for (auto& color : part->PartsColorList)
                if (color->ITEM_CODE == itemCode && part->PartsType() != Type::NONE) {
                    auto layer = std::make_shared<EmblemParts_Editor>(*part);
                    layer->PartsSelectedColorType = color->COLOR;
                    return layer;
                }
        return nullptr;
    };
    const auto stored = EmblemInfo::LayersOrNone(owned.emblemData);
    // A shorter id leaves the last layers empty; layers beyond the sixth are dropped.
    for (std::size_t i = 0; i < std::min(stored.size(), _layers.size()); ++i)
        _layers[i] = layerOf(stored[i].ItemCode());
    update();
}

EmblemDraft::Part EmblemDraft::LayerOf(Type type) const {
    auto found = std::ranges::find_if(_layers, [&](auto& layer) { return layer && layer->PartsType() == type; });
    return found == _layers.end() ? nullptr : *found;
}

List<EmblemParts_Editor> EmblemDraft::PartsList(Type type) const {
    List<EmblemParts_Editor> parts;
    for (auto& part : _catalogue)
        if (part->PartsType() == type) parts.add(part);
    return parts;
}

void EmblemDraft::Pick(const EmblemParts_Editor& part) {
    auto layer = std::ranges::find(_layers, LayerOf(part.PartsType())); // without one of its type: an empty one
    // All layers are taken and none has this type: nothing changes and nobody is told.
    if (layer == _layers.end()) return;
    *layer = std::make_shared<EmblemParts_Editor>(part);
    update();
}

void EmblemDraft::Color(Type type, int colorType) {
    const Part layer = LayerOf(type);
    if (!layer || !layer->ColorInfo(colorType)) return;
    layer->PartsSelectedColorType = colorType;
    update();
}

void EmblemDraft::Swap(std::size_t layer, std::size_t other) {
    std::swap(_layers.at(layer), _layers.at(other));
    update();
}

/// A part remembers the colour in which it was last worn.
void EmblemDraft::update() {
    // The parts' own codes are compared, not those of the colours, so a part counts as worn in
    // whichever colour it stands.
    for (auto& part : _catalogue) {
        auto worn = std::ranges::find_if(
            _layers, [&](auto& layer) { return layer && layer->PartsItemCode == part->PartsItemCode; });
        part->PartsIsActive = worn != _layers.end();
        if (part->PartsIsActive) part->PartsSelectedColorType = (*worn)->PartsSelectedColorType;
    }
    // Comes last, as subscribers read the flags and colours set above.
    _changed.next();
}

std::vector<Ref<EmblemParts>> EmblemDraft::Preview() const {
    std::vector<Ref<EmblemParts>> parts;
    for (auto& layer : _layers)
        parts.push_back(layer ? std::make_shared<EmblemParts>(layer->PartsDiv, layer->CurrentPartResID(),
                                                              layer->PartsName, layer->CurrentPartItemCode())
                              : nullptr);
    return parts;
}

std::string EmblemDraft::EmblemID() const {
    std::vector<EmblemInfo> stored;
    // An empty layer adds "000000", so the id has 1 + 6 * 6 = 37 signs and keeps each layer's
    // place.
    for (auto& part : Preview()) stored.push_back(EmblemInfoMapper::ToEmblemInfo(part));
    return EmblemInfo::GetEmblemIDFromEmblemInfoList(stored);
}

bool EmblemDraft::HasOnlyOwnedColors() const {
    return std::ranges::all_of(_layers, [](auto& layer) {
        // An empty layer, or one without a record for its colour, doesn't stand in the way of
        // saving.
        auto* color = layer ? layer->ColorInfo(layer->PartsSelectedColorType) : nullptr;
        return !color || color->OWNER_FLG;
    });
}
