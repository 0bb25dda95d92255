#pragma once
#include "core/game.hpp"
#include "views/emblem/emblem_info.hpp"
#include <memory>

class TQResourceLoadHelper;
struct SpritePair;

/// One layer of an emblem, to be drawn.
struct EmblemParts {
    enum class PARTS_DIV { NONE = 0, DECAL = 2, BACKGROUND = 3 };

    PARTS_DIV PartsDiv = PARTS_DIV::NONE;
    std::string PartsResID, PartsName;
    int PartsItemCode = 0;

    /// Its picture, once that has arrived.
    Observable<std::shared_ptr<SpritePair>> GetCachePartsSpritePairObservable() const;
};

struct EmblemPartsMapper {
    /// With a `loader` the picture is requested there, so that a page can wait for it.
    static std::shared_ptr<EmblemParts> ToEmblemParts(const EmblemInfo&, TQResourceLoadHelper* loader = nullptr);
};
