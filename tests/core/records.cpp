/*
 * Feeds JSON to the record reader and checks the fields and log lines that come of it, then how
 * records are copied, written and picked from one another. Log lines reach the tests through a
 * global sink that appends to one shared list. A sink stays in place after its test, so a test
 * that counts lines has to start with that list empty.
 */
#include "core/records/all.hpp"
#include "core/records/bind.hpp"
#include "core/records/readings.hpp"
#include "core/tq_debug.hpp"
#include "engine/log.hpp"
#include <gmock/gmock.h>
#include <nlohmann/json.hpp>

using testing::AllOf, testing::Contains, testing::ElementsAre, testing::HasSubstr, testing::StartsWith;

static std::vector<std::string> lines;

TEST(Records, BindWhatFitsAndSayWhatDoesNot) {
    engine::logSink = [](std::string_view line) { lines.emplace_back(line); };
    auto unit = records::read<API_common::charaInfo>(Json::parse(R"({
        "CHARA_ID": 7, "LEVEL": "12", "COST": 2.5, "RARE_RANK": true, "MAX_LEVEL": "", "TOTAL_HP": 3000000000, "nope": 1,
        "ITEM_NAME": "影丸", "FILE_PATH": 31, "ITEM_DETAIL": ["secret"], "GUARDIAN_INFO": [],
        "SKILL_INFO": [{"SKILL_NAME": "一閃"}, 5], "SKIN_LIST": "no list", "LEVEL_UP_INFO": null, "CHARA_ID": 8})"));
    // CHARA_ID is sent twice and the later value wins.
    EXPECT_EQ(unit->CHARA_ID, 8);
    EXPECT_EQ(unit->LEVEL, 12);
    // A fraction, a boolean, an empty text and a number beyond 32 bits leave their fields at 0.
    EXPECT_EQ(unit->COST + unit->RARE_RANK + unit->MAX_LEVEL + unit->TOTAL_HP, 0);
    EXPECT_EQ(unit->ITEM_NAME, "影丸");
    EXPECT_EQ(unit->FILE_PATH, "31");
    EXPECT_EQ(unit->ITEM_DETAIL, "");
    EXPECT_TRUE(unit->GUARDIAN_INFO);
    // The 5 is no record, yet it keeps its place in the list.
    ASSERT_EQ(unit->SKILL_INFO.size(), 2u);
    EXPECT_EQ(unit->SKILL_INFO[0]->SKILL_NAME, "一閃");
    EXPECT_TRUE(unit->SKIN_LIST.empty());
    ASSERT_EQ(lines.size(), 7u);
    // The refused list's content must stay out of the log.
    for (auto& line : lines) EXPECT_EQ(line.find("secret"), line.npos);
    EXPECT_THAT(lines, Contains(AllOf(StartsWith("jsonデータのマッピング先の型が不正\n"),
                                      HasSubstr("セット内容=[2.5]\nmsg=COST"))));
    EXPECT_THAT(lines, Contains(AllOf(StartsWith("パースのバインド時にエラー発生\n"), HasSubstr("key=[SKIN_LIST]"))));
    EXPECT_THAT(lines, Contains(HasSubstr("skillInfo expects a record, not this number")));
}

TEST(Records, TheWholeLogNamesWhatWasSentInVain) {
    lines.clear();
    engine::logSink = [](std::string_view line) { lines.emplace_back(line); };
    TQDebug::tellsAll = true;
    records::read<API_shop_getList::shopItemInfo>(Json::parse(R"({"Amount": 1, "ITEM_NAME": "x"})"));
    // tellsAll is static and would otherwise stay on for later tests.
    TQDebug::tellsAll = false;
    EXPECT_THAT(lines, ElementsAre(HasSubstr("shopItemInfo has no field Amount")));
}

TEST(Records, AValueIsReadByItsTextForm) {
    auto unit = records::read<API_common::charaInfo>(
        Json::parse(R"({"LEVEL": 12.0, "COST": " +3", "ITEM_NAME": 1.5, "FILE_PATH": true})"));
    // 12.0 and a text with a blank and a plus sign still count as whole numbers, while 2.5 above
    // didn't.
    EXPECT_EQ(std::tie(unit->LEVEL, unit->COST, unit->ITEM_NAME, unit->FILE_PATH), std::tuple(12, 3, "1.5", "True"));
}

TEST(Records, OneFlagIsTrueOrFalseInAnyCase) {
    engine::logSink = [](std::string_view) {};
    const std::pair<const char*, bool> cases[] = {{"\"True\"", true},   {"\"tRUE\"", true}, {"true", true},
                                                  {"\"False\"", false}, {"\"1\"", false},   {"1", false}};
    for (auto& [sent, value] : cases)
        EXPECT_EQ(records::read<API_mix_getList::mixInfo>(Json{{"IS_MIX", Json::parse(sent)}})->IS_MIX, value) << sent;
}

TEST(Records, HoldersShareAListAndAClonePartsFromIt) {
    API_common::charaInfo one;
    auto other = one;
    one.SKILL_INFO.add().SKILL_NAME = "一閃";
    // Copying a record shares its list, so what one adds the other sees.
    ASSERT_EQ(other.SKILL_INFO.size(), 1u);
    auto clone = records::clone(one);
    clone->SKILL_INFO[0]->SKILL_NAME = "二連";
    EXPECT_EQ(other.SKILL_INFO[0]->SKILL_NAME, "一閃");
    EXPECT_EQ(records::write(*records::read<API_common::charaInfo>(records::write(*clone))), records::write(*clone));
}

TEST(Records, AUnitsCopySharesItsSkillsButNotTheirList) {
    API_common::getUnitResult obtained;
    obtained.charaInfo = std::make_shared<API_common::charaInfo>();
    auto& skills = obtained.charaInfo->SKILL_INFO;
    skills.add(), skills.add();
    auto copy = Clone(obtained);
    // Written through the copy and seen in the original below: the list is new, but its elements
    // are the same records. That is shallower than records::clone, which copies the elements too.
    copy->charaInfo->SKILL_INFO[0]->SKILL_NAME = "一閃";
    copy->charaInfo->SKILL_INFO.clear();
    ASSERT_EQ(skills.size(), 2u);
    EXPECT_EQ(skills[0]->SKILL_NAME, "一閃");
    EXPECT_FALSE(copy->SKIN_INFO);
}

TEST(Records, NumberedFieldsAndWrittenLineBreaksAreRead) {
    auto log = records::read<API_common::battleLog>(Json::parse(R"({"POSITION_CODE_8": 4, "RESERVE_CODE_1": 7})"));
    EXPECT_EQ((*log).*API_common::POSITION_CODE[8], 4);
    // The reserve codes count from 1, so index 0 is RESERVE_CODE_1, while position index 8 is
    // POSITION_CODE_8.
    EXPECT_EQ((*log).*API_common::RESERVE_CODE[0], 7);
    EXPECT_EQ(withLineBreaks("a\\nb\\n"), "a\nb\n");
}

TEST(Records, PartOfATutorialsResultIsAnotherEndpoints) {
    API_tutorial_manageProgress::result whole;
    whole.totalCount = 3, whole.gachaPageList.add();
    // Fields are carried over by name; asking for totalCount, as below, is refused with an
    // exception.
    auto list = records::part<API_gacha_getList::result>(whole, {"gachaPageList", "ticketItemList"});
    EXPECT_EQ(list->gachaPageList, whole.gachaPageList);
    EXPECT_THROW(records::part<API_gacha_getList::result>(whole, {"totalCount"}), std::invalid_argument);
}
