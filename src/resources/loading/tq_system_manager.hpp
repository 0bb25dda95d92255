#pragma once
#include "core/tq_manager_base.hpp"
#include "core/tq_system_exception.hpp"
#include "net/database/tq_db_manager.hpp"

/// Start-up: which data belong to this build, and whether all is ready. The application's root is the one class derived
/// from it.
class TQSystemManager : public TQManagerBase<TQSystemManager> {
public:
    /// What the server offers for one version of the application.
    struct VersionInfo {
        std::string AppVer;
        std::string DBVer;                   ///< of the local databases
        std::string MainProjBundleSigneture; ///< where the packages of the main project lie
        std::string ResProjBundleSigneture;  ///< the same for the resource project
    };

    class SystemInitializeException : public TQSystemException {
    public:
        using TQSystemException::TQSystemException;
        enum ERROR_CODE {
            NOTHING_APP_VERSION_INFO = 11001,
            VERSION_INFO_JSON_FORMAT = 11002,
            GET_VERTION_INFO_JSON = 11003
        };
    };

    static void describe(Describe<TQSystemManager>) {}

    /// Has the whole start-up ended? Screens and resource loads wait for it.
    static bool IsInit();
    /// What `GetVersionInfoObservable` told last, or none.
    static const VersionInfo* getVersionInfo();

    /// Fetches the version list anew at each subscription and tells this build's entry, or fails with
    /// `SystemInitializeException`.
    Observable<VersionInfo> GetVersionInfoObservable();

    /// The plain way up to date: the version list, then the databases, then the packages' manifests. A failure ends it
    /// with a line in the log. `onUpdateDBSelector` gives what to run after a database was fetched anew.
    Routine AwaitableUpdateData(TQDBManager::UpdateSelector onUpdateDBSelector);

protected:
    bool _isInit = false;

private:
    Routine fetchVersionInfo(engine::Out<VersionInfo> out);
    std::optional<VersionInfo> _verInfo;
};
