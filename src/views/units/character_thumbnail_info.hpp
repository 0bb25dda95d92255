#pragma once
#include "core/game.hpp"
#include "core/records/battle.hpp"
#include "core/records/pvp.hpp"
#include "core/records/quest.hpp"
#include "core/records/unit.hpp"

class TQResourceLoadHelper;
struct SpritePair;

/// What a unit's thumbnail shows. `CharacterThumbnailInfoMapper` makes it; every view of that unit may share it.
struct CharacterThumbnailInfo {
    enum ATTRIBUTE { NONE, ROCK, SCISSORS, PAPER };
    using Picture = std::shared_ptr<SpritePair>;

    int CharaID = 0; ///< 0: not a unit that somebody owns
    int ItemCode = 0;
    std::string CharaName;
    int FrameRarity = 0, HeroMasteryLv = 0;
    int HP = 0, Atk = 0;
    int DeckOrder = 1;
    ATTRIBUTE Attribute = NONE;
    std::string CharacterThumbnailResID;
    int ChargeSkillPoint = 0; ///< how many lamps awaken it
    bool IsLeader = false;

    // The pictures round the unit's own. Empty: it has no such picture.

    std::string AttributeIconResID() const;
    std::string FrameResID() const;
    std::string HPBackgroundResID() const;
    std::string SkillBackgroundResID() const;
    std::string HeroMasteryLvResID() const;
    /// The server's name for the unit's pictures.
    std::string FILE_PATH() const;

    // Each picture when it has arrived. The first three tell their overrides too.

    Observable<Picture> GetCacheCharacterThumbnailSpritePairObservable() const;
    Observable<Picture> GetCacheFrameSpritePairObservable() const;
    Observable<Picture> GetCacheHeroMasterySpritePairObservable() const;
    Observable<Picture> GetCacheHPBackgroundSpritePairObservable() const;
    Observable<Picture> GetCacheSkillBackgroundSpritePairObservable() const;
    Observable<Picture> GetCacheAttributeIconSpritePairObservable() const;

    /// Set one to show another picture than the unit's own, wherever this is shown: a skin's frame, for one.
    ReactiveProperty<Picture> OverrideThumbnailSpritePair, OverrideFrameSpritePair, HeroMasterySpritePair;

    /// Asks a page's loader for all its pictures, so that the page can wait for them.
    void Request(TQResourceLoadHelper&) const;
};

/// Thumbnails of the server's records. With a `loader` their pictures are requested there; views don't need that.
struct CharacterThumbnailInfoMapper {
    static constexpr const char* CHARACTER_THUMBNAIL_RESID_EMPTY = "RES_ID_I504_EMPTY_ICON";
    using Info = Ref<CharacterThumbnailInfo>;
    using Loader = TQResourceLoadHelper;

    static Info ToCharacterThumbnailInfo(const API_common::charaInfo&, Loader* loader = nullptr);

    // A unit of a deck: with its place there, and the life that it has left.

    static Info ToCharacterThumbnailInfo(const API_battle_getBattleInfo::deckInfo&, Loader* loader = nullptr);
    static Info ToCharacterThumbnailInfo(const API_quest_getAreaList::deckInfo&, Loader* loader = nullptr);
    /// A slot whose unit isn't among `units` is an empty one.
    static Info ToCharacterThumbnailInfo(const API_unit_getHeroList::positionInfo&,
                                         const List<API_common::charaInfo>& units, Loader* loader = nullptr);

    // Only a name and a picture.

    static Info ToCharacterThumbnailInfo(const API_pvp_getDalvoraList::heroInfo&, Loader* loader = nullptr);
    static Info ToCharacterThumbnailInfo(const API_quest_getStageList::achievementInfo&, Loader* loader = nullptr);
    static Info ToCharacterThumbnailInfo(const API_common::skinInfo&, Loader* loader = nullptr);

    /// How many lamps awaken a unit with these skills.
    static int GetAwakeLevel(const List<API_common::skillInfo>&);
};
