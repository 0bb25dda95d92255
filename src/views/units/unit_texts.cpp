#include "views/units/unit_texts.hpp"
#include "app/app_define.hpp"
#include "engine/utf8.hpp"

std::string getShareWord(const API_common::charaInfo& unit, const std::string& secret) {
    constexpr std::size_t longestStory = 30;
    std::u32string story = engine::toCharacters(unit.ITEM_DETAIL);
    if (story.size() > longestStory) story = story.substr(0, longestStory) + U"…";
    const std::string kind =
        unit.ITEM_DIV_CODE == AppDefine::HERO ? WORD_LIST::UNIT_TYPE_NAME_HERO : unit.UNIT_TYPE_NAME_1;
    return formatText(WORD_LIST::SHARE_MESSAGE_UNIT_DETAILS, unit.ITEM_NAME, kind, engine::toText(story), secret);
}
