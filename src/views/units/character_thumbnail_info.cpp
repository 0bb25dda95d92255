/*
 * Makes thumbnails of the server's records, and derives from their fields the names under which
 * pictures are loaded. Each mapper overload starts from `named`, `ofUnit`, `ofDeck` or
 * `emptySlot`, sets what its record knows better, and ends in `requested`. That step comes last
 * because the names are worked out from the fields at that moment. The getters load by the same
 * names when a view asks for a picture.
 */
#include "views/units/character_thumbnail_info.hpp"
#include "app/app_define.hpp"
#include "app/hero_ornaments.hpp"
#include "battle/skills/mg_def_skill.hpp"
#include "core/word_list.hpp"
#include "resources/loading/tq_resource_load_helper.hpp"
#include <algorithm>

using Thumbnail = CharacterThumbnailInfo;
using Mapper = CharacterThumbnailInfoMapper;

namespace {

constexpr std::string_view CHARACTER_THUMBNAIL_RESID_FORMAT = "RES_ID_I{0}_ICON";
// Cut from the format itself, as "RES_ID_I" and "_ICON", so that `FILE_PATH` still undoes what
// `named` builds when the format changes.
constexpr auto PICTURE_BEFORE = CHARACTER_THUMBNAIL_RESID_FORMAT.substr(0, CHARACTER_THUMBNAIL_RESID_FORMAT.find('{')),
               PICTURE_BEHIND = CHARACTER_THUMBNAIL_RESID_FORMAT.substr(CHARACTER_THUMBNAIL_RESID_FORMAT.find('}') + 1);

// An empty name never reaches the resource manager, so the getters can pass on the name of a
// picture that a unit doesn't have.
Observable<Thumbnail::Picture> load(const std::string& resID) {
    return resID.empty() ? engine::nothing<Thumbnail::Picture>() : TQResourceManager::LoadSpritePairAsObservable(resID);
}

// Each change of the override drops the load that was under way: a picture is passed on as it is,
// and null brings back the unit's own. The lambda keeps its own copy of the name, so later changes
// to the fields don't reach a stream already made.
Observable<Thumbnail::Picture> loadUnless(const Observable<Thumbnail::Picture>& overridden, std::string resID) {
    return overridden.switchMap([resID = std::move(resID)](const Thumbnail::Picture& other) {
        return other ? engine::just(other) : load(resID);
    });
}

template <class Record> Mapper::Info named(const Record& record) {
    auto info = std::make_shared<Thumbnail>();
    info->ItemCode = record.ITEM_CODE;
    info->CharaName = record.ITEM_NAME;
    info->CharacterThumbnailResID = formatText(CHARACTER_THUMBNAIL_RESID_FORMAT, record.FILE_PATH);
    // Such a record may have no stats. With 1 it doesn't fall under the `HP < 1` that
    // `CreateCharacterMiniDetailInfo` takes as unable to fight; `ofUnit` overwrites both.
    info->HP = info->Atk = 1;
    return info;
}

Mapper::Info ofUnit(const API_common::charaInfo& unit, bool leads) {
    auto info = named(unit);
    info->CharaID = unit.CHARA_ID;
    // Whole tens of the rank choose the frame: 35 gives 3. A leader gets 0, which only has to pass
    // the range check in `FrameResID`, as its frame goes by mastery.
    info->FrameRarity = leads ? 0 : unit.RARE_RANK / 10;
    // This depends on the unit's kind and not on `leads`, so a hero in another slot keeps its
    // level, though `HeroMasteryLvResID` shows it only for a leader.
    info->HeroMasteryLv = unit.ITEM_DIV_CODE == AppDefine::HERO ? unit.LEVEL : 0;
    info->HP = unit.TOTAL_HP;
    info->Atk = unit.TOTAL_ATTACK;
    // The clamp keeps the cast within the enum: -1 becomes `NONE`, and 7 becomes `PAPER`.
    info->Attribute = Thumbnail::ATTRIBUTE(std::clamp(unit.ATTRIBUTE_CODE, 0, 3));
    info->ChargeSkillPoint = Mapper::GetAwakeLevel(unit.SKILL_INFO);
    info->IsLeader = leads;
    return info;
}

// `CharaID` stays 0, which marks a slot without a unit.
Mapper::Info emptySlot(bool leads) {
    auto info = std::make_shared<Thumbnail>();
    info->CharaName = "Empty";
    info->FrameRarity = leads ? 0 : 1;
    info->CharacterThumbnailResID = Mapper::CHARACTER_THUMBNAIL_RESID_EMPTY;
    info->IsLeader = leads;
    return info;
}

template <class Entry> Mapper::Info ofDeck(const Entry& entry) {
    auto info = entry.charaInfo ? Mapper::ToCharacterThumbnailInfo(*entry.charaInfo) : emptySlot(false);
    // Replaces the full health that `ofUnit` took from `TOTAL_HP` with what is left.
    info->HP = entry.NOW_HP;
    info->DeckOrder = entry.DECK_ORDER;
    return info;
}

Mapper::Info requested(Mapper::Info info, TQResourceLoadHelper* loader) {
    if (loader) info->Request(*loader);
    return info;
}

} // namespace

std::string Thumbnail::AttributeIconResID() const {
    // The number has two digits, so `SCISSORS`, which is 2, ends in "_02".
    return Attribute == NONE ? "" : formatText("RES_ID_COMMONUI_ICO_ATTRIBUTE_{0:D2}", int(Attribute));
}

std::string Thumbnail::FrameResID() const {
    // The range is checked for leaders too. Beyond it there is no frame: a rank of 60 gives 6, and
    // so an empty name.
    if (FrameRarity < 0 || FrameRarity > 5) return {};
    if (IsLeader) return formatText("RES_ID_COMMONUI_THUMB_FRAME_00{0}", ornamentsOf(HeroMasteryLv));
    return formatText("RES_ID_COMMONUI_THUMB_FRAME_{0:D2}", FrameRarity);
}

std::string Thumbnail::HPBackgroundResID() const {
    return IsLeader ? formatText("RES_ID_COMMONUI_THUMB_BG_03{0}", ornamentsOf(HeroMasteryLv))
                    : "RES_ID_COMMONUI_THUMB_BG_04";
}

std::string Thumbnail::SkillBackgroundResID() const {
    return IsLeader ? formatText("RES_ID_COMMONUI_THUMB_BG_01{0}", ornamentsOf(HeroMasteryLv))
                    : "RES_ID_COMMONUI_THUMB_BG_02";
}

std::string Thumbnail::HeroMasteryLvResID() const {
    return IsLeader && HeroMasteryLv >= 1 ? formatText("RES_ID_COMMONUI_ICO_MASTERY_{0:D2}_S", HeroMasteryLv) : "";
}

// Takes the prefix off before it tests the ending, so the two can't overlap. "RES_ID_I12_ICON"
// gives "12"; the picture of an empty slot gives "504_EMPTY", not an empty string.
std::string Thumbnail::FILE_PATH() const {
    std::string_view id = CharacterThumbnailResID;
    if (!id.starts_with(PICTURE_BEFORE)) return {};
    id.remove_prefix(PICTURE_BEFORE.size());
    return id.ends_with(PICTURE_BEHIND) ? std::string(id.substr(0, id.size() - PICTURE_BEHIND.size())) : "";
}

Observable<Thumbnail::Picture> Thumbnail::GetCacheCharacterThumbnailSpritePairObservable() const {
    return loadUnless(OverrideThumbnailSpritePair, CharacterThumbnailResID);
}
Observable<Thumbnail::Picture> Thumbnail::GetCacheFrameSpritePairObservable() const {
    return loadUnless(OverrideFrameSpritePair, FrameResID());
}
Observable<Thumbnail::Picture> Thumbnail::GetCacheHeroMasterySpritePairObservable() const {
    return loadUnless(HeroMasterySpritePair, HeroMasteryLvResID());
}
Observable<Thumbnail::Picture> Thumbnail::GetCacheHPBackgroundSpritePairObservable() const {
    return load(HPBackgroundResID());
}
Observable<Thumbnail::Picture> Thumbnail::GetCacheSkillBackgroundSpritePairObservable() const {
    return load(SkillBackgroundResID());
}
Observable<Thumbnail::Picture> Thumbnail::GetCacheAttributeIconSpritePairObservable() const {
    return load(AttributeIconResID());
}

// Asks for the unit's own pictures only; overrides are pictures already and have no name to
// request.
void Thumbnail::Request(TQResourceLoadHelper& loader) const {
    for (auto& id : {CharacterThumbnailResID, FrameResID(), HeroMasteryLvResID(), HPBackgroundResID(),
                     SkillBackgroundResID(), AttributeIconResID()})
        if (!id.empty()) loader.Request<SpritePair>(id);
}

Mapper::Info Mapper::ToCharacterThumbnailInfo(const API_common::charaInfo& unit, Loader* loader) {
    return requested(ofUnit(unit, unit.ITEM_DIV_CODE == AppDefine::HERO), loader);
}

Mapper::Info Mapper::ToCharacterThumbnailInfo(const API_battle_getBattleInfo::deckInfo& entry, Loader* loader) {
    return requested(ofDeck(entry), loader);
}

Mapper::Info Mapper::ToCharacterThumbnailInfo(const API_quest_getAreaList::deckInfo& entry, Loader* loader) {
    return requested(ofDeck(entry), loader);
}

Mapper::Info Mapper::ToCharacterThumbnailInfo(const API_unit_getHeroList::positionInfo& slot,
                                              const List<API_common::charaInfo>& units, Loader* loader) {
    // Here the slot decides who leads, while the overload for a lone unit goes by `ITEM_DIV_CODE`.
    const bool leads = slot.LEADER_FLG == 1;
    auto unit = std::ranges::find_if(units, [&](auto& one) { return one && one->CHARA_ID == slot.CHARA_ID; });
    auto info = unit == units.end() ? emptySlot(leads) : ofUnit(**unit, leads);
    info->DeckOrder = slot.POSITION_CODE;
    return requested(info, loader);
}

Mapper::Info Mapper::ToCharacterThumbnailInfo(const API_pvp_getDalvoraList::heroInfo& hero, Loader* loader) {
    auto info = named(hero);
    // The mastery level stays 0, so the frame and backgrounds are those of a leader at level 0,
    // without a mastery icon.
    info->IsLeader = true;
    return requested(info, loader);
}

Mapper::Info Mapper::ToCharacterThumbnailInfo(const API_quest_getStageList::achievementInfo& reward, Loader* loader) {
    return requested(named(reward), loader);
}

Mapper::Info Mapper::ToCharacterThumbnailInfo(const API_common::skinInfo& skin, Loader* loader) {
    return requested(named(skin), loader);
}

// The first charge skill counts. Null entries are passed over, and a unit without such a skill
// gets 0.
int Mapper::GetAwakeLevel(const List<API_common::skillInfo>& skills) {
    constexpr int charge = int(MGDef::SKILL::SKILL_DIV::CHARGE);
    for (auto& skill : skills)
        if (skill && skill->SKILL_DIV == charge) return skill->CHARGE_COUNT;
    return 0;
}
