#include "views/emblem/emblem_parts.hpp"
#include "resources/loading/tq_resource_load_helper.hpp"

Observable<std::shared_ptr<SpritePair>> EmblemParts::GetCachePartsSpritePairObservable() const {
    return TQResourceManager::LoadSpritePairAsObservable(PartsResID);
}

std::shared_ptr<EmblemParts> EmblemPartsMapper::ToEmblemParts(const EmblemInfo& layer, TQResourceLoadHelper* loader) {
    auto part = std::make_shared<EmblemParts>(EmblemParts{.PartsDiv = EmblemParts::PARTS_DIV(layer.ItemDiv),
                                                          .PartsResID = "RES_ID_I" + std::to_string(layer.ItemCode()),
                                                          .PartsName = "装備中パーツ",
                                                          .PartsItemCode = layer.ItemCode()});
    if (loader) loader->Request<SpritePair>(part->PartsResID);
    return part;
}
