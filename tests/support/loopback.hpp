#pragma once
#include <atomic>
#include <httplib.h>
#include <string>
#include <thread>

/// A web server on this machine alone. Say what it answers, then `start` it.
class Loopback {
public:
    ~Loopback() { stop(); }
    /// Waits for the answers under way. A derived class whose members the handlers use calls it in its destructor.
    void stop() {
        stopping = true;
        server.stop();
        if (_thread.joinable()) _thread.join();
    }
    void start() {
        server.set_keep_alive_max_count(1); // or its end waits for the client
        server.set_keep_alive_timeout(60);  // a busy machine's client takes its time to ask
        server.set_write_timeout(60);       // and to read
        _port = server.bind_to_any_port("127.0.0.1");
        _thread = std::thread([this] { server.listen_after_bind(); });
        while (!server.is_running()) std::this_thread::yield();
    }
    std::string at(const std::string& path) const { return "http://127.0.0.1:" + std::to_string(_port) + path; }

    /// Keeps an answer waiting as long as `stalls`, until the test ends at the latest.
    void stall() const {
        while (stalls && !stopping) std::this_thread::sleep_for(std::chrono::milliseconds(2));
    }

    httplib::Server server;
    std::atomic<bool> stalls = false, stopping = false;

private:
    int _port = 0;
    std::thread _thread;
};
