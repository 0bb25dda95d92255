/*
 * Checks number conversion in unusual bases in both directions, at the limits of the target types
 * and with the exact message of a refusal. A log builder's indentation is checked at the end.
 */
#include "core/util/radix_convert.hpp"
#include "core/util/tq_log_builder.hpp"
#include <gtest/gtest.h>
#include <stdexcept>

static std::string ternary(std::uint64_t n) { return RadixConvert::ToString(n, 3, false); }

TEST(RadixConvert, ReadsAndWritesEachBase) {
    EXPECT_EQ(RadixConvert::ToInt32("zz", 36), 1295);
    EXPECT_EQ(RadixConvert::ToInt32("ZZ", 36), 1295);
    EXPECT_EQ(RadixConvert::ToString(35, 36, true), "Z");
    EXPECT_EQ(RadixConvert::ToString(35, 36, false), "z");
    EXPECT_EQ(RadixConvert::ToString(0, 5, false), "0");
    // -1 is widened with its sign to 64 bits, so it is written as the greatest unsigned value.
    EXPECT_EQ(RadixConvert::ToString(std::int16_t(-1), 3, false), ternary(UINT64_MAX));
    EXPECT_EQ(RadixConvert::ToUInt64(ternary(UINT64_MAX), 3), UINT64_MAX);
    // 96 bits are the limit: this value survives the way there and back, and one more overflows on
    // reading, though it can still be written.
    const auto largest = (RadixConvert::Decimal(1) << 96) - 1;
    EXPECT_TRUE(RadixConvert::ToDecimal(RadixConvert::ToString(largest, 7, false), 7) == largest);
    EXPECT_THROW(RadixConvert::ToDecimal(RadixConvert::ToString(largest + 1, 7, false), 7), std::overflow_error);
}

TEST(RadixConvert, SaysWhatIsWrong) {
    struct {
        std::string text;
        int radix;
        const char* told;
    } cases[] = {
        {"", 3, "数値文字列が指定されていません。"},
        {"12", 10, "2, 8, 10, 16進数には標準の変換を使ってください。"},
        {"12", 37, "3～36進数にしか対応していません。"},
        {"12", 1, "3～36進数にしか対応していません。"},
        {"3", 3, "数値が範囲外です。"},
        {"-1", 3, "数値が範囲外です。"},
        {ternary(32768), 3, "数値が最大値を超えました。"},
    };
    // A conversion that doesn't throw goes on to ADD_FAILURE, so silence fails the test too.
    for (auto& c : cases) try {
            RadixConvert::ToInt16(c.text, c.radix);
            ADD_FAILURE() << c.text;
        } catch (const std::exception& e) {
            EXPECT_STREQ(e.what(), c.told);
        }
    EXPECT_EQ(RadixConvert::ToInt16(ternary(32767), 3), 32767);
}

TEST(TQLogBuilder, Indents) {
    TQLogBuilder log;
    log.Add("a"), log.IndentUp(), log.Add("b");
    EXPECT_TRUE(log.IndentDown());
    log.Add("c");
    EXPECT_EQ(log.getLog(), "a\n    b\nc\n");
    // The indent is already 0, so there is no level to leave.
    EXPECT_FALSE(log.IndentDown());
}
