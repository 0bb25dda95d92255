/*
 * Checks that formatText puts values into numbered places, padded or grouped where asked.
 */
#include "core/word_list.hpp"
#include <gtest/gtest.h>

TEST(WordList, PlacesAreFilled) {
    EXPECT_EQ(formatText(WORD_LIST::LIMIT_DATE, 2026, 12, 31, "23:59"), "2026年12月31日 23:59まで");
    // The sign isn't counted in the padding, so D2 turns -5 into -05. Places without a value stay
    // as written.
    struct {
        const char* text;
        int value;
        const char* filled;
    } cases[] = {
        {"第{0:D3}期", 7, "第007期"}, {"{0:000}勝", 1234, "1234勝"},        {"{0:#,0}個", 1234567, "1,234,567個"},
        {"{0:#,0}個", 123, "123個"},  {"{0:#,0}個", -123456, "-123,456個"}, {"{0:D2}", -5, "-05"},
        {"{1} {0} {", 5, "{1} 5 {"},
    };
    for (auto& c : cases) EXPECT_EQ(formatText(c.text, c.value), c.filled);
    EXPECT_STREQ(WORD_LIST::TITLE_UI_USER_VERSION_FORMAT, "ver  {0}");
}
