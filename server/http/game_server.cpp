#include "http/game_server.hpp"
#include "core/records/all.hpp"
#include "core/records/api_error_code.hpp"
#include "engine/io/files.hpp"
#include "engine/io/folders.hpp"
#include "engine/io/gzip.hpp"
#include "engine/io/random.hpp"
#include "http/made_values.hpp"
#include "core/cipher/digest.hpp"
#include "core/cipher/tq_encrypt.hpp"
#include "core/settings/secrets.hpp"
#include <chrono>
#include <fmt/ranges.h>
#include <httplib.h>
#include <nlohmann/json.hpp>
#include <span>
#include <thread>

using Header = API_envelope::header;

template <class R> constexpr const records::Record& (*fieldsOf)() = &R::fields;
template <> constexpr const records::Record& (*fieldsOf<void>)() = nullptr;

static constexpr struct Api {
    std::string_view APIPath;
    const records::Record& (*ParserType)();
} apis[] = {
#define ENDPOINT(name, value, path, result) {path, fieldsOf<result>},
#include "core/records/endpoints.def"
#undef ENDPOINT
};

/// A thread for each connection: some are told to stall, and none may wait for those.
struct Threads : httplib::TaskQueue {
    void enqueue(std::function<void()> connection) override { std::thread(std::move(connection)).detach(); }
    void shutdown() override {}
};

struct Http : httplib::Server {
    /// The library lets five callers wait at the door; the others would try again a second later.
    void widenDoor() { ::listen(svr_sock_, 1000); }
};

/// Carries out the orders that leave the request undone.
static bool refuses(const Order& order, httplib::Response& to) {
    if (order.has("silent")) std::this_thread::sleep_for(std::chrono::minutes(1));
    const auto status = order.value("status");
    if (!status.empty()) to.status = std::stoi(status);
    return !status.empty();
}

static void sendBytes(std::string body, const std::string& kind, const Order& order, httplib::Response& to) {
    if (order.has("garbage")) body = "<html>";
    if (order.has("blank")) body.clear();
    if (body.empty()) return;

    // Handed over piece by piece: the library would pack a whole text once more, for longer than all the rest takes.
    const bool whole = !order.has("stall") && !order.has("cut");
    to.set_content_provider(body.size(), kind.c_str(),
                            [=, stalls = order.has("stall")](std::size_t at, std::size_t, httplib::DataSink& sink) {
                                if (!at) return sink.write(body.data(), whole ? body.size() : body.size() / 2);
                                if (stalls) std::this_thread::sleep_for(std::chrono::minutes(1));
                                return false;
                            });
}

GameServer::GameServer(const std::string& files) : _http(std::make_unique<Http>()) {
    _http->new_task_queue = [] { return new Threads; };
    _http->set_tcp_nodelay(true);
    // Read by ourselves: the library refuses forms of more than 8 kilobytes.
    _http->Post(R"(/appli/.*)",
                [this](const httplib::Request& from, httplib::Response& to, const httplib::ContentReader& read) {
                    std::string form;
                    read([&](const char* bytes, std::size_t count) { return form.append(bytes, count), true; });
                    handle(from, form, to);
                });
    _http->set_mount_point("/", files);
    _http->set_pre_routing_handler([this, files](const httplib::Request& from, httplib::Response& to) {
        using Routing = httplib::Server::HandlerResponse;
        if (from.method != "GET" || from.path.starts_with("/control/")) return Routing::Unhandled;
        const auto order = hear(from.path);
        if (!order) return Routing::Unhandled;
        if (!refuses(*order, to)) {
            auto page = _pages.find(from.path);
            sendBytes(page != _pages.end() ? page->second : engine::files::read(files + from.path),
                      "application/octet-stream", *order, to);
        }
        return Routing::Handled;
    });

    // For testers: orders for the next calls, a line each; one for all others; and what was answered last.
    _http->Post("/control/next", [this](auto& from, auto&) {
        std::lock_guard alone(_lock);
        _orders.clear();
        std::istringstream lines(from.body);
        for (std::string line; std::getline(lines, line);) _orders.push_back(line);
    });
    _http->Post("/control/always", [this](auto& from, auto&) {
        std::lock_guard alone(_lock);
        _standingOrder = from.body;
    });
    // Orders for one request each, also for a file: "PATH N ORDER" meets the Nth for that path from now on. And the
    // paths of all requests since.
    _http->Post("/control/at", [this](auto& from, auto&) {
        std::lock_guard alone(_lock);
        _heard.clear(), _aimed.clear();
        std::istringstream lines(from.body);
        for (Aim aim; lines >> aim.first >> aim.second;) std::getline(lines, _aimed[aim]);
    });
    _http->Get("/control/heard", [this](auto&, auto& to) {
        std::lock_guard alone(_lock);
        to.set_content(fmt::format("{}", fmt::join(_heard, "\n")), "application/octet-stream");
    });
    _http->Get("/control/last", [this](auto&, auto& to) {
        std::lock_guard alone(_lock);
        to.set_content(_last, "application/octet-stream"); // JSON, but the library packs that for long
    });

    for (auto& list : {files + "/version.json", engine::folders().content + "/streaming/version.json"})
        if (engine::files::exists(list))
            for (auto& entry : Json::parse(engine::files::read(list))) _versions.push_back(entry["DBVer"]);
}

GameServer::~GameServer() = default;

void GameServer::page(const std::string& path, std::string text) {
    _pages["/" + path] = text;
    _http->Get("/" + path, [text](auto&, auto& to) { to.set_content(text, "text/plain; charset=utf-8"); });
}

int GameServer::listen(int port) {
    const char* here = "127.0.0.1";
    if (!port)
        port = _http->bind_to_any_port(here);
    else if (!_http->bind_to_port(here, port))
        throw std::runtime_error("port " + std::to_string(port) + " is taken");
    static_cast<Http&>(*_http).widenDoor();
    return port;
}

void GameServer::run() { _http->listen_after_bind(); }

/// Notes a request, and tells the order that was aimed at it.
std::optional<Order> GameServer::hear(const std::string& path) {
    std::lock_guard alone(_lock);
    if (_heard.size() == 1000) _heard.pop_front();
    _heard.push_back(path);
    auto aimed = _aimed.extract({path, std::ranges::count(_heard, path)});
    return aimed ? std::optional<Order>(aimed.mapped()) : std::nullopt;
}

/// What the tester wants of this answer: as the call itself says, or the next line, or as always.
Order GameServer::orderFor(const Call& call) {
    if (!call["order"].empty()) return call["order"];
    std::lock_guard alone(_lock);
    if (_orders.empty()) return _standingOrder;
    Order next = _orders.front();
    _orders.pop_front();
    return next;
}

void GameServer::handle(const httplib::Request& from, const std::string& form, httplib::Response& to) {
    Call call;
    httplib::detail::parse_query_text(form, call.fields);
    const auto aimed = hear(from.path);
    const Order order = aimed ? *aimed : orderFor(call);
    if (refuses(order, to)) return;
    std::string text;
    {
        std::lock_guard alone(_lock);
        if (isOwn(from, call)) call.player = login(call.own("uid"), call.own("pass"));
        _last = text = answer(from.path.substr(1), call, order);
    }
    send(text, order, to);
}

/// Does the address say the same as the form? Only a client that has the key can write that.
bool GameServer::isOwn(const httplib::Request& from, const Call& call) const {
    try {
        auto text = TQEncrypt::DecryptRJ256(from.get_param_value("id"));
        return text.starts_with(call.own("uid") + "::" + call.own("pass") + "::");
    } catch (const std::exception&) {
        return false;
    }
}

std::string GameServer::answer(const std::string& path, const Call& call, const Order& order) {
    std::span list = apis;
    auto api = std::ranges::find(list, path, &Api::APIPath);
    if (api == list.end() || path.empty())
        return Json{{"header", {{"authFlg", 1}, {"errorCode", int(API_ERROR_CODE::R_UNDEFINED_API)}}}}.dump();

    // A client that didn't hear the answer sends the same again. It mustn't buy twice.
    std::string same = path;
    for (auto& [name, text] : call.fields)
        if (name != "token") same += "\n" + name + "=" + text;
    if (!call["request_id"].empty())
        for (auto& before : _answered)
            if (before.call == same) return before.text;

    const Endpoint none;
    auto endpoint = api->ParserType ? _endpoints.find(&api->ParserType()) : _endpoints.end();
    auto& does = endpoint == _endpoints.end() ? none : endpoint->second;
    Header head = header(call, order, does.open);
    Json envelope = {{"header", records::write(head)}};
    const bool good = head.authFlg && !head.errorCode && !head.hasError && head.isMaintenance != "1";
    if (good && api->ParserType) {
        auto& type = api->ParserType();
        auto result = type.make();
        if (does.answer && !order.has("made")) does.answer(call, result.get());
        const auto written = order.value("result");
        envelope["result"] = !written.empty()    ? Json::parse(written)
                             : order.has("made") ? madeValues(type)
                                                 : records::write(result.get(), type);
    }
    if (good && call.player != -1) envelope["header"]["baseParam"] = Json(baseParam(call.player)).dump();
    auto text = envelope.dump();
    if (good && does.repeats) _answered.push_back({std::move(same), text});
    if (_answered.size() > 300) _answered.pop_front();
    return text;
}

Header GameServer::header(const Call& call, const Order& order, bool open) {
    Header head;
    head.authFlg = open || call.player != -1 || order.has("made");
    head.errorCode = std::stoi(order.value("code", "0"));
    head.DBVer = order.value("version", std::ranges::count(_versions, call["db_version"]) ? call["db_version"]
                                        : _versions.empty()                               ? ""
                                                                                          : _versions.front());
    if (order.has("message")) head.hasError = 1, head.errorTitle = "エラー", head.errorMessage = "できませんでした。";
    if (order.has("maintenance")) {
        head.isMaintenance = "1", head.errorTitle = "メンテナンス中";
        head.errorMessage = "ただいま点検をしています。\n終わるまでお待ちください。";
    }
    if (order.has("stop")) {
        head.errorCode = int(API_ERROR_CODE::A_ACCOUNT_STOP_ERROR), head.errorTitle = "アカウント停止";
        head.errorMessage = "このアカウントは停止されています。";
    }
    if (call.player == -1 && !order.has("made")) return head;
    auto& token = _tokens[call.own("uid")];
    token = order.value("token", token.empty() ? engine::newGuid() : token);
    if (call.own("token") != token) head.newToken = token;
    return head;
}

static std::string packed(const std::string& text) {
    auto bytes = Json::to_msgpack(Json::parse(text));
    return {bytes.begin(), bytes.end()};
}

static std::string mixed(std::string bytes) {
    return TQEncrypt::xorConvert(std::move(bytes), static_cast<unsigned char>(Secrets::Get().bodyXor));
}

void GameServer::send(const std::string& text, const Order& order, httplib::Response& to) {
    std::string body = text, kind = "application/x-tq_proto_v1";
    if (order.has("json"))
        kind = "application/json";
    else if (order.has("msgpack"))
        body = packed(text), kind = "application/x-msgpack";
    else {
        body = mixed(engine::gzip(packed(text)));
        to.set_header("X-TQ-ENCRYPT", "1");
        to.set_header("X-TQ-CMP", "1");
    }
    sendBytes(std::move(body), kind, order, to);
}
