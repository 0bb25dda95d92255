#include "battle/view/battle_master_tables.hpp"
#include "support/logged.hpp"
#include "support/started.hpp"
#include <gtest/gtest.h>

TEST(BattleMasterTables, ABadRowHarmsOnlyItself) {
    Started client;
    {
        engine::Database db(client.root + "/content/streaming/applidata");
        db.run("DROP TABLE SKILL_ERROR_STATUS_MST");
        db.run("CREATE TABLE SKILL_ERROR_STATUS_MST (ID, NAME, MOVE)");
        db.run("INSERT INTO SKILL_ERROR_STATUS_MST VALUES (7, 'first', 1), (7, 'second', 0), (8, 'odd', 'x'), (9, '', "
               "'')");
    }
    Logged log;
    client.open();
    BattleMasterTables tables;
    ASSERT_TRUE(tables.ailment(7) && tables.ailment(9));
    EXPECT_EQ(tables.ailment(7)->NAME, "first");
    EXPECT_FALSE(tables.ailment(8));
    EXPECT_EQ(log.count("SKILL_ERROR_STATUS_MST: the row ID=8 is left out"), 1);
}
