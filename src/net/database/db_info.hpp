#pragma once
#include "core/game.hpp"
#include "core/tq_system_exception.hpp"
#include "engine/io/database.hpp"

namespace TQLib {

/// One local database: where its copy lies, how that is fetched, and the connection to it.
class DBInfo {
public:
    using Connection = std::shared_ptr<engine::Database>;

    class DataBaseOpenException : public TQSystemException {
    public:
        using TQSystemException::TQSystemException;
        enum ERROR_CODE {
            OPEN_FAILED = 14001, ///< what was fetched is no database that can be read
            GET_FAILED = 14002,  ///< it couldn't be fetched
        };
    };

    DBInfo(std::string dbName, bool isUserData, bool isForceUseStreamingAssets = false)
        : _dbName(std::move(dbName)), _isUserData(isUserData), _isForceUseStreamingAssets(isForceUseStreamingAssets) {}

    const std::string& DBName() const { return _dbName; }
    /// The player's own: fetched once, then kept for good.
    bool IsUserData() const { return _isUserData; }
    /// Always taken anew from what ships with the client.
    bool IsForceUseStreamingAssets() const { return _isForceUseStreamingAssets; }

    bool IsOpen() const { return bool(_db); }
    /// The open connection, or none.
    const Connection& DB() const { return _db; }

    /// Opens the database of that version and tells the connection. Fetches it first where it isn't here yet, which
    /// ends only with a file or a `DataBaseOpenException`: a line that falls silent is tried again. `onUpdateDB` runs
    /// after a fetch.
    Observable<Connection> ConnectDBAsObservable(std::string dbVersion, bool isForceUseStreamingAssets = false,
                                                 std::function<void()> onUpdateDB = {});
    Subscription ConnectDB(engine::Owner* owner, std::string dbVersion, bool isForceUseStreamingAssets,
                           std::function<void(Connection)> callback, std::function<void()> onUpdateDB = {});
    void CloseDB() { _db.reset(), ++_changes; }

    /// Grows whenever any database is opened or closed, for who keeps what it read.
    static unsigned Changes() { return _changes; }

    /// Removes the copy: of the player's own database the file alone, as other things of his lie beside it.
    void DeleteCopyDB();
    bool IsExistsCopyDB(const std::string& dbVersion) const;
    std::string GetCopyedDBPath(const std::string& dbVersion) const;
    std::string GetCopyedDBDirectory() const;

private:
    struct Place {
        std::string path, url; ///< where the copy lies or will lie, and where it comes from
        bool reuse;            ///< a copy that is there serves
    };
    Place place(const std::string& dbVersion, bool isForceUseStreamingAssets) const;
    Routine connect(std::string dbVersion, bool isForceUseStreamingAssets, std::function<void()> onUpdateDB,
                    engine::Out<Connection> out);
    bool openCopy(const std::string& path);
    void OpenDB(const std::string& path);

    std::string _dbName;
    bool _isUserData, _isForceUseStreamingAssets;
    Connection _db;
    inline static unsigned _changes = 0;
};

} // namespace TQLib
