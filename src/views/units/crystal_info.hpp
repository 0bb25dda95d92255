// Nothing uses it yet.
#pragma once
#include "core/game.hpp"
#include "core/records/common.hpp"

class TQResourceLoadHelper;
struct SpritePair;

/// What servants are captured with, and how many of it the player has.
struct CrystalInfo {
    std::string ItemName, ItemResID;
    int ItemCode = 0, Rarity = 0, Count = 0, Cost = 0, CreateTime = 0;

    /// Its picture, once that has arrived.
    Observable<std::shared_ptr<SpritePair>> GetCacheItemSpritePairObservable() const;
};

struct CrystalInfoMapper {
    /// With a `loader` the picture is requested there, so that a page can wait for it.
    static Ref<CrystalInfo> ToCrystalInfo(const API_common::captureItemInfo&, TQResourceLoadHelper* loader = nullptr);
};
