#include "http/game_server.hpp"
#include "core/cipher/tq_encrypt.hpp"
#include "core/records/bind.hpp"
#include "core/settings/secrets.hpp"
#include "core/util/plain_path.hpp"
#include "engine/io/files.hpp"
#include "engine/io/gzip.hpp"
#include "engine/utf8.hpp"
#include <algorithm>
#include <chrono>
#include <filesystem>
#include <httplib.h>
#include <nlohmann/json.hpp>
#include <thread>

namespace {

constexpr std::size_t largestBody = 16 << 20;
constexpr const char* bytes = "application/octet-stream"; // the library would pack a text, and take long over it
const std::string control = "/control/";

/// A thread for each connection: some are told to stall, and none may wait for those.
struct Threads : httplib::TaskQueue {
    using Taken = decltype(std::declval<httplib::TaskQueue&>().enqueue({})); // nothing, or true in later versions
    Taken enqueue(std::function<void()> connection) override {
        std::thread(std::move(connection)).detach();
        return Taken(true);
    }
    void shutdown() override {}
};

struct Http : httplib::Server {
    /// The library lets five callers wait at the door; the others would try again a second later.
    void widenDoor() { ::listen(svr_sock_, 1000); }
};

/// Any web page can make a browser send to this machine: it then names that page as the origin, or a host of its own.
bool isForeign(const httplib::Request& from) {
    const auto host = from.get_header_value("Host");
    const auto name = host.substr(0, host.find(':'));
    return from.has_header("Origin") || (name != "127.0.0.1" && name != "localhost");
}

bool isReadable(const town::Call& call) {
    return std::ranges::all_of(call.fields,
                               [](auto& field) { return engine::validUtf8(field.second) == field.second; });
}

/// Carries out the orders that leave the request undone.
bool refuses(const Order& order, httplib::Response& to) {
    if (order.has("silent")) std::this_thread::sleep_for(std::chrono::minutes(1));
    const auto status = wholeNumber(order.value("status"));
    if (status) to.status = *status;
    return status.has_value();
}

void sendBytes(std::string body, const std::string& kind, const Order& order, httplib::Response& to) {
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

std::string packed(const std::string& text) {
    auto message = Json::to_msgpack(Json::parse(text));
    return {message.begin(), message.end()};
}

void sendAnswer(const std::string& text, const Order& order, httplib::Response& to) {
    if (order.has("json")) return sendBytes(text, "application/json", order, to);
    if (order.has("msgpack")) return sendBytes(packed(text), "application/x-msgpack", order, to);
    to.set_header("X-TQ-ENCRYPT", "1");
    to.set_header("X-TQ-CMP", "1");
    sendBytes(TQEncrypt::xorConvert(engine::gzip(packed(text)), static_cast<unsigned char>(Secrets::Get().bodyXor)),
              "application/x-tq_proto_v1", order, to);
}

/// Read by ourselves: the library refuses forms of more than 8 kilobytes.
town::Web readBody(const httplib::Request& from, const httplib::ContentReader& read) {
    town::Web web;
    std::string* into = &web.body;
    auto take = [&](const char* piece, std::size_t count) { return into->append(piece, count).size() <= largestBody; };
    if (from.is_multipart_form_data())
        read([&](const httplib::MultipartFormData& part) { return (into = &web.files[part.name]); }, take);
    else
        read(take);
    return web;
}

} // namespace

GameServer::GameServer(town::Hall& hall, const std::string& files, bool forTesters)
    : _hall(hall), _files(files), _envelopes(hall, files), _http(std::make_unique<Http>()) {
    if (forTesters) _testers.emplace();
    _http->new_task_queue = [] { return new Threads; };
    _http->set_tcp_nodelay(true);
    _http->set_payload_max_length(largestBody);
    _http->set_write_timeout(60); // a busy client takes its time with a package
    // The library's own options would let a second server share the port, and the calls.
    _http->set_socket_options([](socket_t socket) {
        const int yes = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });
    _http->Get(".*", [this](const httplib::Request& from, httplib::Response& to) {
        if (isForeign(from))
            to.status = 403;
        else
            get(from, to);
    });
    // The body is read in any case: left on the connection, it would count as the next request.
    _http->Post(".*", [this](const httplib::Request& from, httplib::Response& to, const httplib::ContentReader& read) {
        auto web = readBody(from, read);
        if (isForeign(from))
            to.status = 403;
        else if (to.status < 400)
            post(from, std::move(web), to);
    });
}

GameServer::~GameServer() = default;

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

void GameServer::get(const httplib::Request& from, httplib::Response& to) {
    if (_testers && from.path == control + "unanswered") return to.set_content(_envelopes.unanswered(), bytes);
    if (_testers && from.path == control + "spoilable") return to.set_content(Envelopes::spoilable(), bytes);
    if (_testers && from.path.starts_with(control))
        if (auto told = _testers->ask(from.path.substr(control.size()))) return to.set_content(*told, bytes);

    serve(from, {}, to);
}

void GameServer::post(const httplib::Request& from, town::Web web, httplib::Response& to) {
    if (from.path.starts_with("/appli/")) return call(from, web.body, to);
    if (_testers && from.path == control + "arrange") return arrange(from, web.body, to);
    if (_testers && from.path.starts_with(control) && _testers->tell(from.path.substr(control.size()), web.body))
        return;
    serve(from, std::move(web), to);
}

void GameServer::serve(const httplib::Request& from, town::Web web, httplib::Response& to) {
    const Order order = _testers ? _testers->hear(from.path).value_or(Order()) : Order();
    if (refuses(order, to)) return;
    if (_hall.hasPage(from.path.substr(1))) {
        auto text = page(from, web);
        to.status = web.status;
        sendBytes(std::move(text), web.kind, order, to);
    } else if (from.method != "POST" && isPlainPath(from.path) && from.path.starts_with('/') &&
               std::filesystem::is_regular_file(_files + from.path))
        sendBytes(engine::files::read(_files + from.path), bytes, order, to);
    else
        to.status = 404;
}

void GameServer::call(const httplib::Request& from, const std::string& form, httplib::Response& to) {
    town::Call call;
    httplib::detail::parse_query_text(form, call.fields);
    Order order = _testers ? _testers->orderFor(from.path, call) : Order();
    if (!isReadable(call)) order = Order("status=400");
    if (refuses(order, to)) return;

    std::unique_lock alone(_lock);
    const auto text = _envelopes.answer(from.path.substr(1), std::move(call), from.get_param_value("id"), order);
    if (_testers) _testers->answered(text);
    alone.unlock();
    sendAnswer(text, order, to);
}

std::string GameServer::page(const httplib::Request& from, town::Web& web) try {
    town::Call call{from.params};
    if (from.get_header_value("Content-Type").starts_with("application/x-www-form-urlencoded"))
        httplib::detail::parse_query_text(web.body, call.fields);
    if (!isReadable(call)) {
        web.status = 400;
        return {};
    }
    web.method = from.method;
    web.authorization = from.get_header_value("Authorization");

    std::lock_guard alone(_lock);
    town::Hall::Visit visit(_hall);
    call.player = _envelopes.playerOf(call[call.has("k") ? "k" : "id"]);
    auto text = _hall.page(from.path.substr(1), call, web);
    visit.keep();
    return text;
} catch (const std::exception& error) {
    town::log(from.path + ": " + error.what());
    web.status = 500;
    return {};
}

void GameServer::arrange(const httplib::Request& from, const std::string& setUps, httplib::Response& to) try {
    std::lock_guard alone(_lock);
    to.set_content(_hall.arrange(wholeNumber(from.get_param_value("player")).value_or(0), setUps), bytes);
} catch (const std::exception& error) {
    to.status = 400;
    to.set_content(error.what(), bytes);
}
