/*
 * Looks up the registered databases by name and passes the work on to their DBInfo. It keeps no
 * connections itself: the list in TQDBSettings holds the objects, and each of them owns its own
 * connection. Calls for one database go through GetDBInfo, while those for all walk the list.
 */
#include "net/database/tq_db_manager.hpp"
#include "engine/log.hpp"
#include "net/database/tq_db_settings.hpp"

using TQLib::DBInfo;

TQDBManager& TQDBManager::Instance() {
    static TQDBManager instance;
    return instance;
}

DBInfo& TQDBManager::GetDBInfo(const std::string& dbName) {
    // Names are compared whole and the first match wins. The reference points into the list's own
    // object, so a later open or close shows through it.
    for (auto& info : TQDBSettings::DBInfoList())
        if (info->DBName() == dbName) return *info;
    throw std::invalid_argument("DBInfoが登録されていません \nDBName : " + dbName);
}

engine::Database& TQDBManager::Open(const std::string& dbName) {
    DBInfo& info = GetDBInfo(dbName);
    if (!info.IsOpen()) throw engine::DatabaseError(dbName + " isn't open");
    // The reference holds no share in the connection: it may dangle once the database is closed or
    // reopened. Whoever needs it longer should copy the pointer from DB().
    return *info.DB();
}

Observable<DBInfo::Connection> TQDBManager::ConnectAllDBAsObservable(std::string dbVersion,
                                                                     bool isForceUseStreamingAssets,
                                                                     UpdateSelector onUpdateDBSelector) {
    // The lambda copies its arguments because it outlives this call. The list is walked and the
    // selector asked in there, not here.
    return engine::defer([=] {
        std::vector<Observable<Connection>> connections;
        for (auto& info : TQDBSettings::DBInfoList())
            connections.push_back(info->ConnectDBAsObservable(dbVersion, isForceUseStreamingAssets,
                                                              onUpdateDBSelector ? onUpdateDBSelector(info->DBName())
                                                                                 : std::function<void()>()));
        // Merged rather than chained, so one slow fetch doesn't hold up the others.
        return engine::merge(connections);
    });
}

Subscription TQDBManager::ConnectAllDB(engine::Owner* owner, std::string dbVersion, std::function<void()> onCompleted,
                                       bool isForceUseStreamingAssets, UpdateSelector onUpdateDBSelector) {
    // Single connections are ignored, and an error goes to the report, not to onCompleted.
    return ConnectAllDBAsObservable(std::move(dbVersion), isForceUseStreamingAssets, std::move(onUpdateDBSelector))
        .subscribe(owner, [] {}, [](const engine::Error& e) { engine::report(e); }, onCompleted);
}

Observable<DBInfo::Connection> TQDBManager::ConnectDBAsObservable(const std::string& dbName, std::string dbVersion,
                                                                  bool isForceUseStreamingAssets,
                                                                  std::function<void()> onUpdateDB) {
    // The name is looked up at once, so an unknown one throws from this call and not through the
    // observable.
    return GetDBInfo(dbName).ConnectDBAsObservable(std::move(dbVersion), isForceUseStreamingAssets,
                                                   std::move(onUpdateDB));
}

Subscription TQDBManager::ConnectDB(engine::Owner* owner, const std::string& dbName, std::string dbVersion,
                                    std::function<void(Connection)> callback, bool isForceUseStreamingAssets,
                                    std::function<void()> onUpdateDB) {
    return GetDBInfo(dbName).ConnectDB(owner, std::move(dbVersion), isForceUseStreamingAssets, std::move(callback),
                                       std::move(onUpdateDB));
}

void TQDBManager::CloseAll() {
    // Counts as a change for each database, even one that was already closed.
    for (auto& info : TQDBSettings::DBInfoList()) info->CloseDB();
}
void TQDBManager::DeleteCopyDBAll() {
    // This takes in databases registered as the player's own, whose written data goes with the
    // file.
    for (auto& info : TQDBSettings::DBInfoList()) info->DeleteCopyDB();
}
