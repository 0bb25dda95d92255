#include "net/api/tq_www_manager_base.hpp"
#include "core/settings/secrets.hpp"
#include "core/settings/tq_game_settings.hpp"
#include "core/system_error_manager.hpp"
#include "core/tq_debug.hpp"
#include "core/util/under_way.hpp"
#include "core/util/web_address.hpp"
#include "net/api/data_binder.hpp"
#include "net/api/tq_kpi_manager_base.hpp"
#include "net/causes.hpp"
#include "net/preferences/tq_util_data_recorder.hpp"
#include <algorithm>
#include <fmt/format.h>

using ERROR_CODE = API_ERROR_CODE;

static constexpr const char* APITokenKey = "AppWWWManager_API_TOKEN";

/// No call can go on after these, whoever made it.
static bool endsTheGame(ERROR_CODE code) {
    constexpr ERROR_CODE all[] = {ERROR_CODE::SYSTEM_ERROR_MESSAGE, ERROR_CODE::R_UNAUTHORIZED,
                                  ERROR_CODE::R_ONETIME_TOKEN_TIMEOUT, ERROR_CODE::A_ACCOUNT_STOP_ERROR,
                                  ERROR_CODE::A_MAINTENANCE};
    return std::ranges::count(all, code);
}

static std::string message(ERROR_CODE code) {
    switch (code) {
    case ERROR_CODE::WWW_CONNECT_ERROR: return "WWWエラーが発生しました";
    case ERROR_CODE::WWW_TIMEOUT_ERROR: return "タイムアウトエラーが発生しました";
    case ERROR_CODE::JSON_FORMAT_ERROR: return "フォーマットエラーが発生しました";
    default: return "リザルトデータの取得に失敗しました" + std::to_string(int(code));
    }
}

static CallAPIException failure(const std::string& path, ERROR_CODE code, const std::exception_ptr& why) {
    const CallAPIException all(message(code), std::make_exception_ptr(CallAPIException(path, why, code)), code);
    TQDebug::LogWarning(withCauses(std::make_exception_ptr(all))); // not every caller tells of it
    return all;
}

/// What an answer that could be read says against the call.
static std::string refusal(const API_envelope::header& header) {
    return fmt::format("authFlg {}, errorMessage '{}'", header.authFlg, header.errorMessage);
}

Observable<APIAnswer> TQWWWManagerBase::callAPICore(std::string path, APIParameters fields,
                                                    const records::Record& result) {
    return engine::defer([=, this, &result, self = Handle(this)]() -> Observable<APIAnswer> {
        if (!self || SystemErrorManager::IsMaintenance()) {
            TQDebug::LogWarning("メンテナンスページです。API呼び出しをスキップします。\n", path);
            return engine::nothing<APIAnswer>();
        }
        auto request = engine::WebRequest::post(createWwwUrl(path), createWwwForm(fields));
        if (!isConfidential(request.url)) { // each call carries the password
            const auto host = placeOf(originOf(request.url));
            return engine::failure<APIAnswer>(
                failure(path, ERROR_CODE::WWW_CONNECT_ERROR,
                        std::make_exception_ptr(std::runtime_error(
                            host.empty() ? "the settings name no server for this environment"
                                         : host + " is asked neither over HTTPS nor on this machine"))));
        }
        request.headers = {{"Accept", "application/x-tq_proto_v1"}};
        request.timeout = _timeoutSec;
        request.followsRedirections = false, request.mostBytes = mostAnswerBytes;
        return request.send().map([=, &result, waits = std::make_shared<UnderWay>()](const engine::WebReply& reply) {
            auto answer = readAnswer(reply, result, std::uint8_t(Secrets::Get().bodyXor));
            try {
                if (self) self->take(path, fields, answer);
            } catch (const std::exception& error) { // the server has done its part all the same
                TQDebug::LogError(error.what(), path);
            }
            if (answer.code() == ERROR_CODE::NO_ERROR) return answer;
            throw failure(path, answer.code(),
                          answer.error ? answer.error
                                       : std::make_exception_ptr(std::runtime_error(refusal(answer.header))));
        });
    });
}

void TQWWWManagerBase::take(const std::string& path, const APIParameters& fields, const APIAnswer& answer) {
    auto& header = answer.header;
    // Who has an old token is told to start again. That helps if he comes without one, and gets the new one.
    if (!header.newToken.empty() || answer.code() == ERROR_CODE::R_ONETIME_TOKEN_TIMEOUT)
        engine::guarded([&] { TQUtil_DataRecorder::saveStringData(APITokenKey, _apiTokenCache = header.newToken); });
    if (answer.code() == ERROR_CODE::NO_ERROR) {
        if (auto trackers = TQKpiManagerBase::Instance()) trackers->OnCallApiFinished(path, fields, header);
        if (onCallApiCompleted) onCallApiCompleted(path, fields, header);
    } else if (endsTheGame(answer.code())) {
        TQDebug::LogWarning("<WWW RESULT ERROR>メンテ中またはシステムエラーメッセージ表示\n");
        TQDebug::LogError(
            fmt::format("the server has ended the game with code {}: {}", int(answer.code()), refusal(header)), path);
        if (onCallApiFailed) onCallApiFailed();
        SystemErrorManager::OpenMaintenance(header.errorTitle, header.errorMessage, header.errorDetailUrl);
    }
}

std::string TQWWWManagerBase::createWwwUrl(const std::string& path) {
    bool polls = std::ranges::count(ApiLongPolling_WhiteList(), path);
    return (polls ? TQGameSettings::GetCurrentLongPollingApiBaseURL() : TQGameSettings::GetCurrentApiBaseURL()) + path +
           "?id=" + engine::escapeForm(_userInfo->getEncryptUserInfo()) +
           "&opensocial_owner_id=" + std::to_string(_userInfo->getUserId());
}

engine::WebFields TQWWWManagerBase::createWwwForm(const APIParameters& fields) {
    engine::WebFields form;
    for (auto& [name, text] : fields) form.emplace_back(name, text);
    form.emplace_back("uid", std::to_string(_userInfo->getUserId()));
    form.emplace_back("pass", _userInfo->getPassword());
    form.emplace_back("token", APIToken());
    form.emplace_back("version", _userInfo->getAppVersion());
    form.emplace_back("db_version", application->DBVer());
    form.emplace_back("os_div", "2");
    return form;
}

const std::string& TQWWWManagerBase::APIToken() {
    if (_apiTokenCache.empty()) _apiTokenCache = TQUtil_DataRecorder::loadStringData(APITokenKey);
    return _apiTokenCache;
}
