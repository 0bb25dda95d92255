#pragma once
#include "core/game.hpp"
#include "core/records/emblem.hpp"
#include "views/emblem/emblem_info.hpp"

class TQResourceLoadHelper;
struct SpritePair;

/// One layer of an emblem, to be drawn.
struct EmblemParts {
    enum class PARTS_DIV { NONE = 0, DECAL = 2, BACKGROUND = 3 };
    /// Each has the thousand item codes from its number on.
    enum class PARTS_TYPE {
        NONE = 0,
        DECAL_CENTER = 60201000,
        DECAL_SIDE = 60202000,
        DECAL_HEADER = 60203000,
        DECAL_FOOTER = 60204000,
        DECAL_FLAME = 60205000,
        BACKGROUND = 60300000,
    };
    /// In the order of the editor's tabs.
    static constexpr PARTS_TYPE TYPES[] = {PARTS_TYPE::DECAL_CENTER, PARTS_TYPE::DECAL_SIDE,  PARTS_TYPE::DECAL_HEADER,
                                           PARTS_TYPE::DECAL_FOOTER, PARTS_TYPE::DECAL_FLAME, PARTS_TYPE::BACKGROUND};
    /// A type's place there; -1 for `NONE`.
    static int PART_TYPE_TO_ID(PARTS_TYPE);
    static PARTS_TYPE GetPartsTypeFromItemCode(int itemCode);

    PARTS_DIV PartsDiv = PARTS_DIV::NONE;
    std::string PartsResID, PartsName;
    int PartsItemCode = 0;

    PARTS_TYPE PartsType() const { return GetPartsTypeFromItemCode(PartsItemCode); }
    /// Its picture, once that has arrived.
    Observable<std::shared_ptr<SpritePair>> GetCachePartsSpritePairObservable() const;
};

/// With a `loader` the pictures are requested there, so that a page can wait for them.
struct EmblemPartsMapper {
    static Ref<EmblemParts> ToEmblemParts(const EmblemInfo&, TQResourceLoadHelper* loader = nullptr);
    static Ref<EmblemParts> ToEmblemParts(const API_emblem_getEmblem::partsInfo&,
                                          TQResourceLoadHelper* loader = nullptr);
    /// All that an id shows. One that is malformed is logged, and has no parts.
    static std::vector<Ref<EmblemParts>> ToEmblemPartsList(std::string_view id, TQResourceLoadHelper* loader = nullptr);
};

struct EmblemInfoMapper {
    /// How an id stores this part. None: an empty layer.
    static EmblemInfo ToEmblemInfo(const Ref<EmblemParts>&);
};
