#pragma once
#include "http/envelope.hpp"
#include "http/testers.hpp"

namespace httplib {
class Server;
struct Request;
struct Response;
} // namespace httplib

/// The town's side of HTTP: calls, web pages and files. It listens to this machine only, and not to what a web page
/// makes a browser send.
class GameServer {
public:
    /// `files`: the folder with what is downloaded from here. `forTesters` opens /control and heeds orders.
    GameServer(town::Hall&, const std::string& files, bool forTesters);
    ~GameServer();

    /// Takes a port, a free one for 0, and tells which.
    int listen(int port);
    /// Answers until the process ends.
    void run();

private:
    void get(const httplib::Request&, httplib::Response&);
    void post(const httplib::Request&, town::Web, httplib::Response&);
    /// A web page; for who only gets, also a file.
    void serve(const httplib::Request&, town::Web, httplib::Response&);
    void call(const httplib::Request&, const std::string& form, httplib::Response&);
    std::string page(const httplib::Request&, town::Web&);
    void arrange(const httplib::Request&, const std::string& setUps, httplib::Response&);

    town::Hall& _hall;
    std::string _files;
    Envelopes _envelopes;
    std::optional<Testers> _testers;
    std::mutex _lock; ///< the town does one thing at a time
    std::unique_ptr<httplib::Server> _http;
};
