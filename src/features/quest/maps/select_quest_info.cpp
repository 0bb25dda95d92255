#include "features/quest/maps/select_quest_info.hpp"
#include "app/start/app_manager.hpp"
#include "core/records/readings.hpp"
#include "core/util/tenths.hpp"
#include "core/util/whole_of.hpp"
#include "core/word_list.hpp"
#include "engine/io/clock.hpp"
#include <algorithm>
#include <cmath>

std::optional<int> SelectQuestInfo::RemainTime() const {
    if (!EndTime) return {};
    return std::max(0, wholeOf(std::ceil(*EndTime - engine::realTime())));
}

static std::string conditionsOf(const API_quest_getMapList::mapInfo& map) {
    const auto& ticket = map.REQUIRE_TICKET_INFO;
    if (map.REQUIRE_RATE != 0) return formatText(WORD_LIST::QUEST_UI_CONDITIONS, tenthsText(map.REQUIRE_RATE));
    if (!ticket) return WORD_LIST::QUEST_UI_NO_LIMIT;
    const bool stars = ticket->ITEM_NAME == "Vm";
    return formatText(stars ? WORD_LIST::QUEST_UI_CONSUMPTION_STAR : WORD_LIST::QUEST_UI_POSSESSION_TICKET,
                      ticket->OWNER_COUNT);
}

Ref<SelectQuestInfo> SelectQuestInfoMapper::ToSelectQuestInfo(const API_quest_getMapList::mapInfo& map) {
    auto info = std::make_shared<SelectQuestInfo>();
    info->QuestID = map.QUEST_MAP_CODE;
    info->QuestName = withLineBreaks(map.QUEST_MAP_NAME);
    info->BackgroundResID = AppManager::GetFilePathToResourceID(AppDefine::BG_QUEST_BATTLE, map.BACKGROUND_FILE_PATH);
    info->CharacterResID = AppManager::GetFilePathToResourceID(AppDefine::UNIT_FULL, map.CHARACTER_FILE_PATH);
    info->FrameResID = map.COLOR_DIV == API_quest_getMapList::RedFrame    ? "RES_ID_QUESTSCREEN_BG_06"
                       : map.COLOR_DIV == API_quest_getMapList::GoldFrame ? "RES_ID_QUESTSCREEN_BG_05"
                                                                          : "RES_ID_QUESTSCREEN_BG_04";
    if (map.ICON_DIV > 0) info->IconResID = formatText("QuestScreen_deco_stage_{0:D2}", map.ICON_DIV);
    info->ConditionsText = conditionsOf(map);
    if (map.REMAIN_SECOND != -1) info->EndTime = engine::realTime() + map.REMAIN_SECOND;
    info->IsUnlook = map.LOCK_DIV == 1;
    info->WebViewURL = map.WEBVIEW_URL;
    return info;
}
