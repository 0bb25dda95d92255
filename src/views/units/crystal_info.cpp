/*
 * Copies a capture item's record into a `CrystalInfo`, and loads its picture by the name worked
 * out there.
 */
#include "views/units/crystal_info.hpp"
#include "resources/loading/tq_resource_load_helper.hpp"
#include "ui/picture.hpp"

Observable<std::shared_ptr<SpritePair>> CrystalInfo::GetCacheItemSpritePairObservable() const {
    return TQResourceManager::LoadSpritePairAsObservable(ItemResID);
}

Ref<CrystalInfo> CrystalInfoMapper::ToCrystalInfo(const API_common::captureItemInfo& item,
                                                  TQResourceLoadHelper* loader) {
    // Designated initialisers must follow the order in which the struct declares its fields, so
    // moving a field there means moving it here.
    auto info = std::make_shared<CrystalInfo>(CrystalInfo{.ItemName = item.ITEM_NAME,
                                                          .ItemResID = itemIconResID(item.FILE_PATH),
                                                          .ItemCode = item.ITEM_CODE,
                                                          .Rarity = item.RARE_RANK,
                                                          .Count = item.COUNT,
                                                          .Cost = item.COST,
                                                          .CreateTime = item.CREATE_TIME});
    // Requested under the same name that `GetCacheItemSpritePairObservable` loads, so the page
    // waits for the picture that is shown.
    if (loader) loader->Request<SpritePair>(info->ItemResID);
    return info;
}
