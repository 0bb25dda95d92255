#pragma once
#include "net/database/tq_db_parser_base.hpp"
#include <array>

class AppDataParser_WatchedBattleTbl;
/// A battle of others that the player has opened to watch. `Insert(true)` notes it, once however often he does.
class AppParsedInfo_WatchedBattleInfo
    : public TQParsedRow<AppParsedInfo_WatchedBattleInfo, AppDataParser_WatchedBattleTbl> {
public:
    int watchedBattleID = 0;

    static auto columns() { return std::array{column<&AppParsedInfo_WatchedBattleInfo::watchedBattleID>("BATTLE_ID")}; }
};
class AppDataParser_WatchedBattleTbl
    : public TQDBParserBase<AppDataParser_WatchedBattleTbl, AppParsedInfo_WatchedBattleInfo> {
public:
    std::string DBName() const override { return "watched_battle_id"; }
    std::string TableName() const override { return "WATCHED_BATTLE_TBL"; }
};
