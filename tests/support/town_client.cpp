#include "support/town_client.hpp"
#include "core/cipher/tq_encrypt.hpp"
#include "core/records/user.hpp"
#include "core/settings/secrets.hpp"
#include "net/api/api_answer.hpp"
#include "pages/calls/app_www_manager.hpp"
#include "support/somebody.hpp"
#include <nlohmann/json.hpp>

TownClient::TownClient(LocalServer& town, const std::string& setUps, const std::string& name)
    : _town(town), _url(town.url) {
    const auto key = call<API_user_getRegisterKey::result>()->REGISTER_KEY;
    const auto user =
        call<API_user_registerUser::result>({{"user_name", name}, {"register_code", TQEncrypt::EncryptRJ256(key)}});
    id = user->USER_ID;
    password = user->PASSWORD;
    if (const std::string all = somebody() + setUps; !all.empty()) arrange(all);
}

std::string TownClient::proof() const {
    return engine::escapeForm(TQEncrypt::EncryptRJ256(std::to_string(id) + "::" + password + "::0101000000"));
}

std::shared_ptr<void> TownClient::send(const records::Record& type, const APIParameters& fields) {
    engine::WebFields form;
    for (auto& [name, text] : fields) form.emplace_back(name, text);
    if (!fields.find("request_id")) form.emplace_back("request_id", "test_" + std::to_string(++_calls));
    form.insert(form.end(), {{"uid", std::to_string(id)}, {"pass", password}, {"token", token}});
    const auto reply =
        engine::WebRequest::post(_url + AppWWWManager::getAPIPath(type) + "?id=" + proof(), form).sendAndWait();

    const auto answer = readAnswer(reply, type, std::uint8_t(Secrets::Get().bodyXor));
    if (!answer.header.newToken.empty()) token = answer.header.newToken;
    if (!answer.header.baseParam.empty()) base = Json::parse(answer.header.baseParam).get<decltype(base)>();
    failed = int(answer.code());
    return failed ? nullptr : answer.result;
}

std::string TownClient::page(const std::string& path) {
    return engine::WebRequest::get(_url + path + (path.find('?') == path.npos ? "?k=" : "&k=") + proof())
        .sendAndWait()
        .body;
}
