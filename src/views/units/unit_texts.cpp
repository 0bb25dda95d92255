/*
 * Builds the texts shown or shared about a unit: its share message, its cost with affinity, and
 * its name with the title cut off or set apart.
 */
#include "views/units/unit_texts.hpp"
#include "app/app_define.hpp"
#include "engine/utf8.hpp"
#include "views/units/parsed_data_servant.hpp"

std::string getShareWord(const API_common::charaInfo& unit, const std::string& secret) {
    constexpr std::size_t longestStory = 30;
    std::u32string story = engine::toCharacters(unit.ITEM_DETAIL);
    // Counted in characters, not bytes, so none is cut in two. A story of 31 becomes 30 and the
    // ellipsis; one of 30 stays whole.
    if (story.size() > longestStory) story = story.substr(0, longestStory) + U"…";
    const std::string kind =
        unit.ITEM_DIV_CODE == AppDefine::HERO ? WORD_LIST::UNIT_TYPE_NAME_HERO : unit.UNIT_TYPE_NAME_1;
    return formatText(WORD_LIST::SHARE_MESSAGE_UNIT_DETAILS, unit.ITEM_NAME, kind, engine::toText(story), secret);
}

std::string affinityCostText(const ParsedData_ServantStatic& unit) {
    if (unit.TargetHeroID > 0 && unit.AffinityType() == AppDefine::GREAT_AFFINITY)
        return formatText("[ffb400]{0} ◎[-]", unit.AffinityCost());
    if (unit.TargetHeroID > 0 && unit.AffinityType() == AppDefine::GOOD_AFFINITY)
        return formatText("[ff8c8c]{0} ◯[-]", unit.AffinityCost());
    // Reached without a hero, and also under a hero with neither of the two affinities: then the
    // plain cost stands without a sign.
    return std::to_string(unit.COST());
}

static constexpr std::string_view titleEnd = "】";

std::string withoutTitle(const std::string& name) {
    const auto at = name.find(titleEnd);
    return at == name.npos ? name : name.substr(at + titleEnd.size());
}

std::string withTitleAbove(std::string name) {
    // Each closing bracket gets a break, even one at the very end. Searching on from `at + 1`
    // keeps the same bracket from being found again.
    for (auto at = name.find(titleEnd); at != name.npos; at = name.find(titleEnd, at + 1))
        name.insert(at + titleEnd.size(), "\n");
    return name;
}
