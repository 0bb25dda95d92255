#pragma once
#include "http/call.hpp"
#include "core/records/bind.hpp"
#include "core/records/envelope.hpp"
#include "http/order.hpp"
#include <deque>
#include <functional>
#include <memory>
#include <mutex>
#include <optional>

namespace httplib {
class Server;
struct Request;
struct Response;
} // namespace httplib

/// The game server, small: it stands where the real one would, for playing here and for tests. It listens to this
/// machine only. Endpoints say what they do with `on`; all others answer with an empty result.
class GameServer {
public:
    /// `files`: the folder with what is downloaded from here.
    explicit GameServer(const std::string& files);
    ~GameServer();

    /// What the endpoint of that result does: it fills the result that it is handed.
    template <class R> void on(std::function<void(const Call&, R&)> answer) {
        _endpoints[&R::fields()].answer = [answer](const Call& call, void* result) {
            answer(call, *static_cast<R*>(result));
        };
    }
    /// The same for one that may be called without an account.
    template <class R> void onOpen(std::function<void(const Call&, R&)> answer) {
        on<R>(std::move(answer));
        _endpoints[&R::fields()].open = true;
    }

    /// Its answer is never given a second time. Strangers' request ids can be alike, and nothing else tells them apart.
    template <class R> void neverAgain() { _endpoints[&R::fields()].repeats = false; }

    /// A web page, as a text that the client sets itself.
    void page(const std::string& path, std::string text);

    /// Who calls with this id and password, or -1.
    std::function<int(const std::string& id, const std::string& password)> login;

    /// What a player hears with every good answer, as things stand after the call.
    std::function<std::map<std::string, std::string>(int player)> baseParam;

    /// Takes a port, a free one for 0, and tells which.
    int listen(int port);
    /// Answers until the process ends.
    void run();

private:
    struct Endpoint {
        std::function<void(const Call&, void* result)> answer;
        bool open = false, repeats = true;
    };
    using Aim = std::pair<std::string, long>; ///< a path, and which request for it
    struct Answered {
        std::string call, text;
    };

    void handle(const httplib::Request&, const std::string& form, httplib::Response&);
    std::string answer(const std::string& path, const Call&, const Order&);
    API_envelope::header header(const Call&, const Order&, bool open);
    bool isOwn(const httplib::Request&, const Call&) const;
    void send(const std::string& text, const Order&, httplib::Response&);
    Order orderFor(const Call&);
    std::optional<Order> hear(const std::string& path);

    std::unique_ptr<httplib::Server> _http;
    std::mutex _lock; ///< one call at a time changes anything
    std::map<const records::Record*, Endpoint> _endpoints;
    std::map<std::string, std::string> _tokens; ///< by user id
    std::deque<Answered> _answered;             ///< the latest: a call that is sent again gets its first answer
    std::map<std::string, std::string> _pages;  ///< by path
    std::deque<std::string> _orders;
    std::deque<std::string> _heard; ///< the paths of the latest requests
    std::map<Aim, std::string> _aimed;
    std::string _standingOrder, _last;
    std::vector<std::string> _versions; ///< of the local databases: what is downloaded, what ships with the client
};
