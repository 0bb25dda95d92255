#pragma once
#include "core/tq_manager_base.hpp"
#include "net/api/api_answer.hpp"
#include "net/api/api_application.hpp"
#include "net/api/api_parameters.hpp"
#include "net/api/itq_user_info.hpp"

/// One call to the game server: a form posted, the answer's header checked, its token kept, and the client sent to the
/// maintenance screen when the server says so. It knows no endpoint: `AppWWWManager` does.
class TQWWWManagerBase : public TQManagerBase<class AppWWWManager> {
public:
    using ERROR_CODE = API_ERROR_CODE;
    using CallAPIException = ::CallAPIException;
    using Header = API_envelope::header;

    /// Who calls, and the application around it. Both are there before the first manager and outlive the last.
    inline static TQLib::ITQUserInfo* _userInfo = nullptr;
    inline static APIApplication* application = nullptr;

    /// Seconds for a call as a whole.
    double _timeoutSec = 10;
    /// Run after each good call, and before the client leaves for the maintenance screen.
    std::function<void(const std::string& path, const APIParameters&, const Header&)> onCallApiCompleted;
    std::function<void()> onCallApiFailed;

protected:
    /// Sends the form anew at each subscription. Tells the good answer, or fails with `CallAPIException`. During
    /// maintenance it sends nothing and ends without a value.
    Observable<APIAnswer> callAPICore(std::string path, APIParameters, const records::Record& result);

    /// The paths whose answers the server holds back until there is something to tell.
    virtual const std::vector<std::string>& ApiLongPolling_WhiteList() = 0;

private:
    std::string createWwwUrl(const std::string& path);
    engine::WebFields createWwwForm(const APIParameters&);
    /// What an answer means for more than its caller: a new token, trackers, maintenance.
    void take(const std::string& path, const APIParameters&, const APIAnswer&);
    const std::string& APIToken();

    std::string _apiTokenCache;
};
