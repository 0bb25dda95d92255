/*
 * Turns stored layers and server records into drawable parts, and parts back into stored layers. A
 * part keeps its full item code, from which its type is worked out, and a resource id, by which
 * its picture is loaded. Both kinds of source end in requested(), which asks the loader for the
 * picture if there is one.
 */
#include "views/emblem/emblem_parts.hpp"
#include "core/word_list.hpp"
#include "resources/loading/tq_resource_load_helper.hpp"
#include <algorithm>

int EmblemParts::PART_TYPE_TO_ID(PARTS_TYPE type) {
    auto found = std::ranges::find(TYPES, type);
    return found == std::end(TYPES) ? -1 : int(found - TYPES);
}

EmblemParts::PARTS_TYPE EmblemParts::GetPartsTypeFromItemCode(int itemCode) {
    constexpr int moreCenters = 60206000;
    // Drops the last three digits: 60203017 becomes 60203000, DECAL_HEADER. The thousand codes
    // from 60206000 on have no enumerator and count as DECAL_CENTER.
    const int base = itemCode / 1000 * 1000;
    if (base == moreCenters) return PARTS_TYPE::DECAL_CENTER;
    return PART_TYPE_TO_ID(PARTS_TYPE(base)) < 0 ? PARTS_TYPE::NONE : PARTS_TYPE(base);
}

Observable<std::shared_ptr<SpritePair>> EmblemParts::GetCachePartsSpritePairObservable() const {
    return TQResourceManager::LoadSpritePairAsObservable(PartsResID);
}

static Ref<EmblemParts> requested(EmblemParts part, TQResourceLoadHelper* loader) {
    // Has to come before the move, which takes the resource id out of the part.
    if (loader) loader->Request<SpritePair>(part.PartsResID);
    return std::make_shared<EmblemParts>(std::move(part));
}

// An id holds no name and no file, so the name is a common one and the picture goes by the item
// code.
Ref<EmblemParts> EmblemPartsMapper::ToEmblemParts(const EmblemInfo& layer, TQResourceLoadHelper* loader) {
    return requested({.PartsDiv = EmblemParts::PARTS_DIV(layer.ItemDiv),
                      .PartsResID = "RES_ID_I" + std::to_string(layer.ItemCode()),
                      .PartsName = WORD_LIST::ENBLEM_UI_EQUIPPED_PARTS,
                      .PartsItemCode = layer.ItemCode()},
                     loader);
}

Ref<EmblemParts> EmblemPartsMapper::ToEmblemParts(const API_emblem_getEmblem::partsInfo& part,
                                                  TQResourceLoadHelper* loader) {
    // The server's 602 becomes 2, DECAL.
    return requested({.PartsDiv = EmblemParts::PARTS_DIV(part.PARTS_DIV - EmblemInfo::EMBLEM_PARTS_BASE_DIV),
                      .PartsResID = "RES_ID_I" + part.FILE_PATH,
                      .PartsName = part.ITEM_NAME,
                      .PartsItemCode = part.ITEM_CODE},
                     loader);
}

std::vector<Ref<EmblemParts>> EmblemPartsMapper::ToEmblemPartsList(std::string_view id, TQResourceLoadHelper* loader) {
    std::vector<Ref<EmblemParts>> parts;
    for (auto& layer : EmblemInfo::LayersOrNone(id))
        if (layer.ItemDiv) parts.push_back(ToEmblemParts(layer, loader)); // 0: the player left it empty
    return parts;
}

EmblemInfo EmblemInfoMapper::ToEmblemInfo(const Ref<EmblemParts>& part) {
    // 60201003 is stored as {2, 1003}, from which ItemCode() gets the full code back.
    return part ? EmblemInfo{int(part->PartsDiv), part->PartsItemCode % 100'000} : EmblemInfo{};
}
