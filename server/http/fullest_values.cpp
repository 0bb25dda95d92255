#include "http/fullest_values.hpp"
#include "town/frame/tables.hpp"
#include "town/frame/texts.hpp"
#include "town/frame/world.hpp"
#include <nlohmann/json.hpp>

namespace {

/// Fields by their names, or by "record.field" where a name means several things.
struct Limit {
    const char* fields;
    int most;
};

/// What players type, in characters.
constexpr Limit typed[] = {
    {"USER_NAME NewUserName uName TARGET_NAME DECK_NAME deckName deck_name joinDeckName", 10},
    {"GUILD_NAME gymInfo.name stageInfo.TITLE result.TITLE", 12},
    {"mascotName mName miniCharaInfo.CHARA_NAME", 8},
    {"COMMENT_MESSAGE", 20},
    {"gymInfo.detail", 80},
    {"BODY", 100},
};

constexpr Limit counted[] = {
    {"GEM CurrentGem CompensationGem OWNER_AMOUNT OWNER_COUNT ownerCount OWNER_TICKET_AMOUNT HAS_AMOUNT "
     "REQUIRE_ITEM_OWNER_COUNT itemInfo.AMOUNT captureItemInfo.COUNT presentInfo.COUNT presentItemInfo.COUNT VM "
     "CURRENT_VM CurrentVm dustPoint",
     99'999},
    {"TOTAL_VM warPoint bestWarPoint", 999'999},
    {"WIN_COUNT LOSE_COUNT DRAW_COUNT BATTLE_COUNT winCount totalWinCount GOOD_COUNT HANDCLAP_COUNT VIEW_COUNT "
     "CHALLENGER_COUNT WINNER_COUNT USER_CLEAR_COUNT WEEKLY_RANK RATING_VALUE BEST_RATING_VALUE USER_RATING USER_RATE "
     "currentRatio bestRatio totalBestRatio PVP_RATIO TOTAL_RATING DEFENSE_COUNT robWarPoint lossWarPoint",
     99'999},
    {"continuousWinCount totalContinuousWinCount winningStreakNum PRESENT_CNT totalPresentCount "
     "newMessageCount newFollowerCount toMeBBSCommentCount gymBBSCommentCount",
     999},
    {"missionClearCnt MISSION_ENABLE_GET_REWARD_CNT", 99},
    {"isOnTheCase isMirvek isSuccession isWinOnTheCase isMirvekBattle", 1}, // every seal that a battle can have
};

/// The tables whose texts reach a page, with their columns: each is a kind.
constexpr std::pair<const char*, const char*> written[] = {
    {"world/cast", "name character"},
    {"goods", "detail"},
    {"emblems", "name"},
    {"heroes", "hint"},
    {"mastery", "task"},
    {"home-advice", "usual"},
    {"home-missions", "title answer"},
    {"home-navigators", "name words"},
    {"home-presents", "title words"},
    {"shop-boxes", "name words"},
    {"shop-wares", "name words"},
    {"quest-maps", "name"},
    {"quest-stages", "name"},
    {"versus-grades", "name"},
};

template <std::size_t n> int limitOf(const Limit (&limits)[n], std::string_view record, std::string_view field) {
    for (auto& limit : limits)
        for (auto& name : town::split(limit.fields))
            if (name == field || name == fmt::format("{}.{}", record, field)) return limit.most;
    return 0;
}

/// It begins as it did, so that a test still finds it.
std::string widened(std::string text, int characters) {
    while (town::lengthOf(text) < characters) text += "魑魅魍魎が跋扈する夜の灯籠祭で驚天動地の大勝負";
    return town::cutTo(text, characters);
}

/// For each text of the town's own, the longest of its kind.
const std::map<std::string, std::string>& longestOfKind() {
    static const auto all = [] {
        std::map<std::string, std::vector<std::string>> kinds;
        for (auto [table, columns] : written)
            for (auto& row : town::table(table))
                for (auto& column : town::split(columns)) kinds[table + (" " + column)].push_back(row[column]);
        for (auto& good : town::table("goods")) // a unit bears its skin's name
            kinds[good["kind"] == "skin" ? "world/cast name" : "goods name"].push_back(good["name"]);
        for (auto& unit : town::world::units())
            for (auto& skill : unit->SKILL_INFO) {
                kinds["skills"].push_back(skill->SKILL_NAME);
                kinds["effects"].push_back(skill->SKILL_DETAIL);
            }

        std::map<std::string, std::string> longest;
        for (auto& [kind, texts] : kinds) {
            // Neither the word for nothing nor a text with a gap to fill is one to swap.
            std::erase_if(texts, [](auto& text) { return text == "なし" || text.find('{') != text.npos; });
            const std::string most = std::ranges::max(texts, {}, town::lengthOf);
            for (auto& text : texts) longest[text] = most;
        }
        return longest;
    }();
    return all;
}

} // namespace

void fill(Json& result, const records::Record& type) {
    if (!result.is_object()) return;
    const auto record = type.name.substr(type.name.rfind(':') + 1);
    for (auto& field : type.fields) {
        const auto value = result.find(field.name);
        if (value == result.end()) continue;
        switch (field.kind->form) {
        case records::Kind::One: fill(*value, field.kind->record()); break;
        case records::Kind::Many:
            for (auto& element : *value) fill(element, field.kind->record());
            break;
        case records::Kind::Whole:
            if (const int most = limitOf(counted, record, field.name)) *value = most;
            break;
        case records::Kind::Words:
            if (!value->is_string() || *value == "") break;
            if (const int most = limitOf(typed, record, field.name))
                *value = widened(*value, most);
            else if (auto longest = longestOfKind().find(*value); longest != longestOfKind().end())
                *value = longest->second;
            break;
        case records::Kind::Flag: break;
        }
    }
}

void fill(std::map<std::string, std::string>& baseParam) {
    for (auto& [name, value] : baseParam)
        if (const int most = limitOf(counted, {}, name)) value = std::to_string(most);
}
