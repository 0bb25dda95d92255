#pragma once
#include "net/database/db_info.hpp"

/// The way to the local databases, by name.
class TQDBManager {
public:
    using Connection = TQLib::DBInfo::Connection;
    /// Gives what to run after a database of that name was fetched anew; may give nothing.
    using UpdateSelector = std::function<std::function<void()>(const std::string& dbName)>;

    static TQDBManager& Instance();

    /// Throws `std::invalid_argument` for a name that isn't registered.
    TQLib::DBInfo& GetDBInfo(const std::string& dbName);
    bool IsOpen(const std::string& dbName) { return GetDBInfo(dbName).IsOpen(); }
    /// The open database. Throws `engine::DatabaseError` while it is closed.
    engine::Database& Open(const std::string& dbName);

    /// Connects all at the same time and tells each connection. The first failure ends it.
    Observable<Connection> ConnectAllDBAsObservable(std::string dbVersion, bool isForceUseStreamingAssets = false,
                                                    UpdateSelector onUpdateDBSelector = {});
    Subscription ConnectAllDB(engine::Owner* owner, std::string dbVersion, std::function<void()> onCompleted,
                              bool isForceUseStreamingAssets = false, UpdateSelector onUpdateDBSelector = {});
    Observable<Connection> ConnectDBAsObservable(const std::string& dbName, std::string dbVersion,
                                                 bool isForceUseStreamingAssets = false,
                                                 std::function<void()> onUpdateDB = {});
    Subscription ConnectDB(engine::Owner* owner, const std::string& dbName, std::string dbVersion,
                           std::function<void(Connection)> callback, bool isForceUseStreamingAssets = false,
                           std::function<void()> onUpdateDB = {});

    void Close(const std::string& dbName) { GetDBInfo(dbName).CloseDB(); }
    void CloseAll();
    void DeleteCopyDB(const std::string& dbName) { GetDBInfo(dbName).DeleteCopyDB(); }
    void DeleteCopyDBAll();
    bool IsExistsCopyDB(const std::string& dbName, const std::string& dbVersion) {
        return GetDBInfo(dbName).IsExistsCopyDB(dbVersion);
    }
};
