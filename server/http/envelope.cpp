#include "http/envelope.hpp"
#include "core/cipher/tq_encrypt.hpp"
#include "core/records/all.hpp"
#include "core/records/envelope.hpp"
#include "engine/io/files.hpp"
#include "engine/io/folders.hpp"
#include "engine/io/random.hpp"
#include "http/fullest_values.hpp"
#include "http/made_values.hpp"
#include "http/spoilt_values.hpp"
#include "town/accounts/accounts.hpp"
#include <algorithm>
#include <nlohmann/json.hpp>
#include <span>

using namespace town;
using Header = API_envelope::header;

namespace {

template <class R> constexpr const records::Record& (*fieldsOf)() = &R::fields;
template <> constexpr const records::Record& (*fieldsOf<void>)() = nullptr;

constexpr struct Api {
    std::string_view APIPath;
    const records::Record& (*ParserType)();
} apis[] = {
#define ENDPOINT(name, value, path, result) {path, fieldsOf<result>},
#include "core/records/endpoints.def"
#undef ENDPOINT
};

std::string failed(API_ERROR_CODE code) { return Json{{"header", {{"authFlg", 1}, {"errorCode", int(code)}}}}.dump(); }

void obey(const Order& order, Header& head) {
    head.errorCode = wholeNumber(order.value("code")).value_or(0);
    if (order.has("message")) head.hasError = 1, head.errorTitle = "エラー", head.errorMessage = "できませんでした。";
    if (order.has("maintenance")) {
        head.isMaintenance = "1";
        head.errorTitle = "メンテナンス中";
        head.errorMessage = "ただいま点検をしています。\n終わるまでお待ちください。";
    }
    if (order.has("stop")) {
        head.errorCode = int(API_ERROR_CODE::A_ACCOUNT_STOP_ERROR);
        head.errorTitle = "アカウント停止";
        head.errorMessage = "このアカウントは停止されています。";
    }
}

/// Hands the player's token to a client that lacks it. The one before it is good until the new one has come back once.
void checkToken(const Call& call, const std::string& ordered, Header& head) {
    const std::string& sent = call.own("token");
    if (call.player == -1) { // a stranger has none to hear or to change
        if (sent != ordered) head.newToken = ordered;
        return;
    }
    auto token = note<std::string>(call.player, "token");
    if (token.empty() || (!ordered.empty() && ordered != token)) {
        if (!token.empty()) setNote(call.player, "token before", token);
        setNote(call.player, "token", token = ordered.empty() ? engine::newGuid() : ordered);
    }
    if (sent == token) {
        if (auto before = note<std::string>(call.player, "token before"); dropNote(call.player, "token before"))
            setNote(call.player, "token stale", before);
    } else if (!sent.empty() && sent == note<std::string>(call.player, "token stale")) {
        head.errorCode = int(API_ERROR_CODE::R_ONETIME_TOKEN_TIMEOUT);
        head.errorTitle = "接続が切れました";
        head.errorMessage = "ほかの端末で遊ばれたようです。\nもう一度、起動してください。";
    } else
        head.newToken = token;
}

} // namespace

Envelopes::Envelopes(Hall& hall, const std::string& files) : _hall(hall) {
    for (auto& list : {files + "/version.json", engine::folders().content + "/streaming/version.json"})
        if (engine::files::exists(list))
            for (auto& entry : Json::parse(engine::files::read(list))) _versions.push_back(entry["DBVer"]);
}

std::string Envelopes::versionFor(const Call& call) const {
    if (std::ranges::count(_versions, call["db_version"])) return call["db_version"];
    return _versions.empty() ? "" : _versions.front();
}

std::string Envelopes::unanswered() const {
    std::string paths;
    for (auto& api : apis)
        if (!api.ParserType || !_hall.answers(api.ParserType())) paths += std::string(api.APIPath) + "\n";
    return paths;
}

std::string Envelopes::spoilable() {
    std::string lines;
    for (auto& api : apis) {
        if (!api.ParserType) continue;
        const Json sound = madeValues(api.ParserType());
        for (auto* way : waysToSpoil) {
            Json spoilt = sound;
            spoil(spoilt, api.ParserType(), way);
            if (spoilt != sound) lines += std::string(api.APIPath) + " " + way + "\n";
        }
    }
    return lines;
}

// Only a client that has the key can write "ID::PASSWORD::TIME".
int Envelopes::playerOf(const std::string& proof) {
    std::vector<std::string> said;
    try {
        said = split(TQEncrypt::DecryptRJ256(proof), ':');
    } catch (const std::invalid_argument&) {
    }
    return said.size() < 2 ? -1 : _hall.login(said[0], said[1]);
}

std::string Envelopes::answer(const std::string& path, Call call, const std::string& proof, const Order& order) try {
    return visit(path, call, proof, order);
} catch (const Failure& failure) {
    return failed(failure.code);
} catch (const std::exception& error) {
    log(path + ": " + error.what());
    return failed(API_ERROR_CODE::E_EXCEPTION);
}

std::string Envelopes::visit(const std::string& path, Call& call, const std::string& proof, const Order& order) {
    const std::span list = apis;
    const auto api = std::ranges::find(list, path, &Api::APIPath);
    if (api == list.end()) throw Failure{API_ERROR_CODE::R_UNDEFINED_API};
    const auto* type = api->ParserType ? &api->ParserType() : nullptr;

    Hall::Visit visit(_hall);
    if (int player = playerOf(proof); player == _hall.login(call.own("uid"), call.own("pass"))) call.player = player;

    Header head;
    head.authFlg = call.player != -1 || order.has("made") || (type && _hall.isOpen(*type));
    head.DBVer = order.value("version", versionFor(call));
    if (!head.authFlg) { // the game ends with these words
        head.errorTitle = strangerTitle;
        head.errorMessage = strangerMessage;
    }
    obey(order, head);
    checkToken(call, order.value("token"), head);

    std::string result;
    if (head.authFlg && !head.errorCode && !head.hasError && head.isMaintenance != "1") {
        if (type) result = order.has("made") ? madeValues(*type).dump() : _hall.answer(path, *type, call);
        if (const auto how = order.value("spoilt"); !how.empty() && type) {
            auto values = Json::parse(result);
            spoil(values, *type, how);
            result = values.dump();
        }
        if (order.has("fullest") && type) {
            auto values = Json::parse(result);
            fill(values, *type);
            result = values.dump();
        }
        if (call.player != -1) {
            auto purse = _hall.baseParam(call.player);
            if (order.has("fullest")) fill(purse);
            head.baseParam = Json(purse).dump();
        }
    }
    auto text = R"({"header":)" + toText(head);
    if (!result.empty()) text += R"(,"result":)" + order.value("result", result);
    visit.keep();
    return text + "}";
}
