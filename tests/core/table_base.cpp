/*
 * Checks that changes to a table are seen by lookups at once but reach its list only through
 * Apply.
 */
#include "core/util/table_base.hpp"
#include <gtest/gtest.h>
#include <string>

using TQLib::Serialize::TableBase;

TEST(TableBase, ChangesReachTheListWhenApplied) {
    TableBase<int, std::string> table;
    table.list = {{1, "a"}, {2, "b"}};
    table.SetValue(2, "B"), table.SetValue(3, "c");
    EXPECT_EQ(table.GetValue(3), "c");
    EXPECT_EQ(table.GetValue(4), "");
    EXPECT_EQ(table.list.size(), 2u);
    table.Apply();
    EXPECT_EQ(table.list.size(), 3u);
    table.Reset();
    EXPECT_EQ(table.GetValue(1), "");

    TableBase<int, int> twice;
    twice.list = {{1, 1}, {1, 2}};
    EXPECT_THROW(twice.GetValue(1), std::invalid_argument);
    // Asked again because a failed first lookup mustn't leave anything behind that answers the
    // second.
    EXPECT_THROW(twice.GetValue(1), std::invalid_argument);
}
