/*
 * Finds, fetches, opens and deletes the local copy of one database. A connect works out path and
 * address, tries a copy that may be reused, and otherwise fetches one, opens it and clears away
 * other versions. Opening closes the old connection first and sets the new one only after its
 * checks pass, so a failed open leaves the database closed. Errors on the way are wrapped in a
 * DataBaseOpenException that keeps the first one as its cause.
 */
#include "net/database/db_info.hpp"
#include "core/settings/tq_game_settings.hpp"
#include "core/tq_debug.hpp"
#include "core/util/plain_path.hpp"
#include "core/util/tq_utility.hpp"
#include "engine/io/files.hpp"
#include "engine/io/folders.hpp"
#include "engine/io/sealed.hpp"
#include "net/patient_fetch.hpp"
#include "net/remove_other_versions.hpp"
#include <filesystem>
#include <set>

namespace TQLib {

namespace {

namespace fs = std::filesystem;
using Failure = DBInfo::DataBaseOpenException;

constexpr double patience = 10, pause = 5; // seconds without a byte, and before the next try

/// The password of what the server publishes; empty when that lies open.
std::string passwordNow() {
    auto settings = TQGameSettings::Instance();
    if (!settings) throw Failure("there are no game settings", Failure::OPEN_FAILED);
    return settings->dbEncrypt ? settings->dbSecurityPass : "";
}

/// The player's own is written to, and holds no secret: what was published sealed lies open from its arrival on.
void openForGood(const std::string& path, const std::string& password) {
    // A file that isn't sealed is left untouched, so this can run at every open.
    const std::string bytes = engine::files::read(path);
    if (engine::Seal::isOn(bytes)) engine::files::write(path, engine::Seal(password, bytes).open(bytes));
}

} // namespace

std::string DBInfo::GetCopyedDBDirectory() const {
    auto& base = _isUserData ? engine::folders().data : engine::folders().cache;
    return base + "/" + fs::path(_dbName).stem().string() + "CopyDBRoot";
}

std::string DBInfo::GetCopyedDBPath(const std::string& dbVersion) const {
    // The player's own has one file whatever the version; the others have one file for each
    // version, such as "applidataCopyDBRoot/12" for version "12" of "applidata".
    const std::string file = _isUserData ? _dbName : dbVersion + fs::path(_dbName).extension().string();
    return GetCopyedDBDirectory() + "/" + file;
}

bool DBInfo::IsExistsCopyDB(const std::string& dbVersion) const {
    return engine::files::exists(GetCopyedDBPath(dbVersion));
}

void DBInfo::DeleteCopyDB() {
    CloseDB();
    // The empty version has no effect here, since the player's path is made from the name alone.
    engine::files::remove(_isUserData ? GetCopyedDBPath({}) : GetCopyedDBDirectory());
}

DBInfo::Place DBInfo::place(const std::string& dbVersion, bool isForceUseStreamingAssets) const {
    // Without a version there is nothing to ask the server for, so the shipped database is taken.
    const bool shipped = dbVersion.empty() || isForceUseStreamingAssets;
    Place place;
    place.path = GetCopyedDBPath(dbVersion);
    if (shipped && !_isUserData) {
        const auto extension = fs::path(_dbName).extension().string();
        // Keeps a shipped copy apart from a downloaded one of the same version: "12.db" becomes
        // "12_ForceUseStreamingAssets.db", and without an extension the mark simply goes at the
        // end.
        place.path.insert(place.path.size() - extension.size(), "_ForceUseStreamingAssets");
    }
    // A shipped copy is fetched again at each connect, except for the player's own, which would
    // lose what he has written.
    place.reuse = _isUserData || !(_isForceUseStreamingAssets || shipped);

    const std::string beside = TQUtility::StreamingAssetsURL();
    place.url = _isForceUseStreamingAssets || shipped ? beside : TQGameSettings::GetCurrentDBURL();
    // Only the server's address has the version in it: its URL, then "12", then "/applidata". What
    // ships lies directly under the streaming assets.
    if (place.url != beside) place.url += dbVersion;
    place.url += "/" + _dbName;
    return place;
}

/// Whatever else it holds: without one of these no page or no battle begins. Then it is another database, or damaged.
static void checkTables(const std::string& dbName, engine::Database& db) {
    constexpr std::pair<std::string_view, const char*> needed[] = {
        {"main_resource_info", "RES_ID_INFO_MST"}, {"main_resource_info", "BUNDLE_INFO_MST"},
        {"applidata", "SKILL_ERROR_STATUS_MST"},   {"applidata", "TEST_SKILL_EFFECT_MASTER"},
        {"applidata", "TEST_SKILL_TARGET_MST"},
    };
    // The names are read once and compared in memory. A database that `needed` doesn't list, such
    // as "userdata", passes whatever it holds.
    std::set<std::string> held;
    db.run("SELECT name FROM sqlite_master WHERE type = 'table'", {}, [&](auto& row) { held.insert(row.text(0)); });
    for (auto& [database, table] : needed)
        if (database == dbName && !held.contains(table))
            throw engine::DatabaseError("it lacks the table " + std::string(table), true);
}

void DBInfo::OpenDB(const std::string& path) {
    CloseDB();
    const std::string password = passwordNow();
    if (_isUserData && !password.empty()) openForGood(path, password);
    // The player's own was unsealed just above, so it is opened without a password even when the
    // settings have one.
    auto db = std::make_shared<engine::Database>(path, _isUserData ? "" : password);
    try {
        db->check();
        checkTables(_dbName, *db);
    } catch (const engine::DatabaseError&) {
        // A sealed file opened without a password fails like a damaged one. Only that case gets a
        // clearer message; all others go on unchanged.
        if (!password.empty() || !engine::Seal::isOn(engine::files::read(path))) throw;
        throw engine::DatabaseError(path + ": it is sealed, and the settings have no password for it", true);
    }
    // A successful open raises the count twice, once in CloseDB and once here. The count is shared
    // by all databases, so a change in one also outdates what was kept from another.
    _db = std::move(db), ++_changes;
}

/// Opens a copy from before. One that is damaged makes room for a new one; the player's own is kept beside it.
bool DBInfo::openCopy(const std::string& path) {
    if (!engine::files::exists(path)) return false;
    try {
        OpenDB(path);
        return true;
    } catch (const engine::DatabaseError& e) {
        // Only damage costs the file its place. Any other error, such as missing game settings,
        // goes up to connect and leaves the copy where it is.
        if (!e.damaged) throw;
        const std::string why = e.what();
        TQDebug::LogError((why.starts_with(path) ? why : path + ": " + why) + ", so it is fetched anew");
        _isUserData ? engine::files::move(path, path + ".broken") : engine::files::remove(path);
        return false;
    }
}

Routine DBInfo::connect(std::string dbVersion, bool isForceUseStreamingAssets, std::function<void()> onUpdateDB,
                        engine::Out<Connection> out) {
    const std::string named = "\nDBName : " + _dbName;
    // Must come before place(), which puts the version into a file path and a URL.
    if (!isPlainSegment(dbVersion))
        throw Failure("DBの取得に失敗しました" + named,
                      std::make_exception_ptr(std::runtime_error("DBVer can't be '" + dbVersion + "'")),
                      Failure::GET_FAILED);
    const Place from = place(dbVersion, isForceUseStreamingAssets);
    try {
        // A copy that opens ends the routine here, without a call to onUpdateDB. When openCopy
        // returns false, the way leads on to the fetch.
        if (from.reuse && openCopy(from.path)) {
            out(_db);
            co_return;
        }
    } catch (...) {
        throw Failure(" DBのオープンに失敗しました" + named, std::current_exception(), Failure::OPEN_FAILED);
    }

    // Told before the copy takes its place: whoever is killed in between would else find it there, and never be told.
    auto makeRoom = [this, onUpdateDB] {
        if (onUpdateDB) onUpdateDB();
        // The old connection has to let go of the file before another takes its path.
        CloseDB();
    };
    // Handed over anew on each turn of the loop below, so it keeps the place and makeRoom by value
    // and moves only its own argument.
    auto fetch = [from, makeRoom](std::function<void(double)> progress) {
        return TQUtility::copyByteDataAsObservable(from.url, from.path, makeRoom, std::move(progress));
    };
    // A false result means another try after the pause, without a limit on their number; only an
    // exception ends the loop as GET_FAILED.
    try {
        while (!co_await patientFetch(patience, fetch)) co_await seconds(pause);
    } catch (...) {
        throw Failure("DBの取得に失敗しました" + named, std::current_exception(), Failure::GET_FAILED);
    }

    try {
        OpenDB(from.path);
    } catch (...) {
        // Left in place, the bad file would be found by the next connect. Except for the player's
        // own, the whole folder of copies goes with it.
        DeleteCopyDB();
        throw Failure(" DBのオープンに失敗しました" + named, std::current_exception(), Failure::OPEN_FAILED);
    }
    if (!_isUserData) removeOtherVersions(from.path); // beside the player's own lies his battle
    out(_db);
}

Observable<DBInfo::Connection> DBInfo::ConnectDBAsObservable(std::string dbVersion, bool isForceUseStreamingAssets,
                                                             std::function<void()> onUpdateDB) {
    // The arguments are copied, but `this` is a bare pointer: the DBInfo must outlive the running
    // connect.
    return engine::stream<Connection>([=, this](engine::Out<Connection> out) {
        return connect(dbVersion, isForceUseStreamingAssets, onUpdateDB, out);
    });
}

Subscription DBInfo::ConnectDB(engine::Owner* owner, std::string dbVersion, bool isForceUseStreamingAssets,
                               std::function<void(Connection)> callback, std::function<void()> onUpdateDB) {
    return ConnectDBAsObservable(std::move(dbVersion), isForceUseStreamingAssets, std::move(onUpdateDB))
        .subscribe(owner, callback);
}

} // namespace TQLib
