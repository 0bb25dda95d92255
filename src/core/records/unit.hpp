#pragma once
#include "core/records/record.hpp"
#include "core/records/common.hpp"

namespace API_unit_getHeroList {
/// A `DECK_GROUP_CODE` that is no hero's: of the deck that a gym's master lends, and of those that a stage does.
enum LentGroup { MastersDeck = 50110981, StagesDeck = 50110991, StagesOtherDeck };
}
namespace API_unit_getHeroList { RECORD(positionInfo,
  (int, POSITION_CODE),
  (int, CHARA_ID),
  (int, LEADER_FLG),
  (int, ATTRIBUTE_CODE)) }
namespace API_unit_getHeroList { RECORD(deckInfo,
  (int, DECK_CODE),
  (int, DECK_GROUP_CODE),
  (List<API_unit_getHeroList::positionInfo>, CHARA_INFO_LIST),
  (Text, DECK_NAME)) }
namespace API_unit_getHeroList { RECORD(result,
  (List<API_common::charaInfo>, aryCharaInfo),
  (List<API_unit_getHeroList::deckInfo>, aryDeckInfo),
  (int, CURRENT_DECK_GROUP_CODE),
  (int, SUB_CURRENT_DECK_GROUP_CODE),
  (List<API_common::heroLevelUpInfo>, heroLevelUpList),
  (Ref<API_common::itemInfo>, ownerHeroLevelUpItemInfo),
  (int, actionDisabledFlg),
  (int, questDisableFlg),
  (int, makerDisableFlg)) }
namespace API_unit_getListSetting {
/// A call's `param_div`: the stage makers' list has other units than one's own.
enum ListDiv { OwnUnits, MakersUnits };
}
namespace API_unit_getListSetting { RECORD(requireDustPoint,
  (int, RARE_RANK),
  (int, REQUIRE_COUNT)) }
namespace API_unit_getListSetting { RECORD(result,
  (int, total),
  (int, getNum),
  (int, dustPoint),
  (List<API_unit_getListSetting::requireDustPoint>, requireDustPoint)) }
namespace API_unit_getList {
/// A call's `item_gp`, also for heroes and settings.
enum ItemGroup { Units = 5 };
}
namespace API_unit_getList { RECORD(result,
  (int, total),
  (List<API_common::charaInfo>, aryCharaInfo)) }
namespace API_unit_getMainDeckInfo { RECORD(result,
  (List<API_common::charaInfo>, deckInfo),
  (Text, deckName)) }
namespace API_unit_getDeckInfo { RECORD(result,
  (List<API_common::charaInfo>, deckInfo),
  (Text, deckName)) }
namespace API_unit_getHeroLevelUpList { RECORD(result,
  (List<API_common::heroLevelUpInfo>, heroLevelUpList),
  (int, heroLevel)) }
namespace API_unit_heroLevelUp { RECORD(result,
  (int, errorCode)) }
namespace API_unit_levelUp { RECORD(result,
  (int, successFlg),
  (int, errorCode)) }
namespace API_unit_getShareInfo { RECORD(result,
  (Text, secretText)) }
