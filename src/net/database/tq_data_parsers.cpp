/*
 * Rebuilds the party table and fills it with teams 1 to 3; newData only inserts and clears
 * nothing, so CreateTabel goes first where an empty table is wanted.
 */
#include "net/database/tq_data_parsers.hpp"

void TQDataParser_PartyInfo::CreateTabel() const {
    DropTable();
    CreateTable();
}

void TQDataParser_PartyInfo::newData() const {
    for (int i = 1; i <= 3; ++i) {
        TQParsedInfo_PartyInfo team;
        team._id = i;
        team._name = "TEAM_" + std::to_string(i);
        team._guardianid = 1;
        team._chracter_1 = 1, team._chracter_2 = 2, team._chracter_3 = 3, team._chracter_4 = 4, team._chracter_5 = 5;
        DataInsert(team);
    }
}
