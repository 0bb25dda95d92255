#pragma once
#include "core/records/record.hpp"
#include "core/records/common.hpp"

namespace API_unit_getHeroList {
/// A `DECK_GROUP_CODE` that is no hero's: of the deck that a gym's master lends, and of those that a stage does.
enum LentGroup : int { MastersDeck = 50110981, StagesDeck = 50110991, StagesOtherDeck };
}
namespace API_unit_getHeroList { RECORD(positionInfo,
  (int, POSITION_CODE), // 1 the hero, 2 to 9 his servants
  (int, CHARA_ID),
  (int, LEADER_FLG),
  (int, ATTRIBUTE_CODE)) } // MGDef::ATTRIBUTE
namespace API_unit_getHeroList { RECORD(deckInfo,
  (int, DECK_CODE), // 1 to 3
  (int, DECK_GROUP_CODE), // ITEM_CODE of its hero
  (List<API_unit_getHeroList::positionInfo>, CHARA_INFO_LIST), // only the places that are filled
  (Text, DECK_NAME)) }
// For the formation pages; with `battle_div` and `place_code`, for the choice of a hero before that battle. A deck that
// is lent there comes with a hero of its own, whose ITEM_CODE is a LentGroup.
namespace API_unit_getHeroList { RECORD(result,
  (List<API_common::charaInfo>, aryCharaInfo), // all heroes, also those that he hasn't got
  (List<API_unit_getHeroList::deckInfo>, aryDeckInfo), // three for each hero of his, by DECK_CODE
  (int, CURRENT_DECK_GROUP_CODE), // the hero whom he plays
  (int, SUB_CURRENT_DECK_GROUP_CODE), // the hero whom his disciple plays
  (List<API_common::heroLevelUpInfo>, heroLevelUpList), // the next mastery of each; none for who has the last
  (Ref<API_common::itemInfo>, ownerHeroLevelUpItemInfo), // nothing reads it
  (int, actionDisabledFlg), // masteries are closed for now
  (int, questDisableFlg), // quests are
  (int, makerDisableFlg)) } // the stage maker is
namespace API_unit_getListSetting {
/// A call's `param_div`: the stage makers' list has other units than one's own.
enum ListDiv : int { OwnUnits, MakersUnits };
}
// Nothing reads it.
namespace API_unit_getListSetting { RECORD(requireDustPoint,
  (int, RARE_RANK),
  (int, REQUIRE_COUNT)) }
// How a list is read that comes in pages: the next calls have `offset`, from 1, and `limit`.
namespace API_unit_getListSetting { RECORD(result,
  (int, total), // his servants
  (int, getNum), // how many make a page; 0: one page has all
  (int, dustPoint), // his soul crystals
  (List<API_unit_getListSetting::requireDustPoint>, requireDustPoint)) }
namespace API_unit_getList {
/// A call's `item_gp`, also for heroes and settings.
enum ItemGroup : int { Units = 5 };
}
namespace API_unit_getList { RECORD(result,
  (int, total), // nothing reads it
  (List<API_common::charaInfo>, aryCharaInfo)) } // the page's servants, without heroes
// Anybody's deck, or with `mascot_flg` 1 his disciple's.
namespace API_unit_getMainDeckInfo { RECORD(result,
  (List<API_common::charaInfo>, deckInfo), // the hero too
  (Text, deckName)) }
// One of his own decks before a battle, or one that is lent to him there.
namespace API_unit_getDeckInfo { RECORD(result,
  (List<API_common::charaInfo>, deckInfo), // the hero too
  (Text, deckName)) }
namespace API_unit_getHeroLevelUpList { RECORD(result,
  (List<API_common::heroLevelUpInfo>, heroLevelUpList), // all masteries, the lowest first
  (int, heroLevel)) } // the one that he has
namespace API_unit_heroLevelUp { RECORD(result,
  (int, errorCode)) }
namespace API_unit_levelUp { RECORD(result,
  (int, successFlg), // it has the next level, for as many crystals as its NEXT_LEVEL_EXP
  (int, errorCode)) } // nothing reads it
namespace API_unit_getShareInfo { RECORD(result,
  (Text, secretText)) } // a line about the unit, for who tells others of it
