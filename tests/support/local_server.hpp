#pragma once
#include "engine/io/files.hpp"
#include "engine/io/web.hpp"
#include <csignal>
#include <cstdio>
#include <filesystem>
#include <stdexcept>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

/// The game server as a process of its own, on a free port and with no players yet, for as long as this lives.
class LocalServer {
public:
    /// `content`: what it hands out and shares with the client. The built content, unless a test has its own.
    explicit LocalServer(std::string content = BUILD_DIR "/content") : _content(std::move(content)) {
        _folder = (std::filesystem::temp_directory_path() / "mirvek-server-XXXXXX").string();
        if (!mkdtemp(_folder.data())) throw std::runtime_error("no folder for the server");
        start("0");
    }
    LocalServer(const LocalServer&) = delete;
    ~LocalServer() {
        stop();
        engine::files::remove(_folder);
    }

    /// Kills it and starts it anew, with the same players and address.
    void restart() {
        const std::string port = url.substr(url.rfind(':') + 1, url.size() - url.rfind(':') - 2);
        for (int tries = 0;; ++tries) {
            stop();
            try {
                return start(port);
            } catch (const std::exception&) { // another program's request may go out from that port for a moment
                if (tries == 100) throw;
                usleep(50'000);
            }
        }
    }

    /// Its address, with a slash at the end.
    std::string url;
    /// Are the testers' doors open, from its next start on?
    bool forTesters = true;

    /// The database in which it keeps all that players have.
    std::string playersFile() const { return _folder + "/players"; }

    /// Set-ups of the town, for the player who registered last unless one is named: "own gem 500, ram; wait 1d; dice
    /// 7". Returns what they told: "amount gem". `grep -r 'setUp(\|question(' server` finds them all.
    std::string arrange(const std::string& setUps, int player = 0) {
        return tell("arrange?player=" + std::to_string(player), setUps);
    }
    /// How many of a good he has.
    int amount(const std::string& word, int player = 0) { return std::stoi(arrange("amount " + word, player)); }

    // Orders for its answers, in the words of server/http/order.hpp.

    /// One line for each of the next calls.
    void next(const std::string& lines) { tell("next", lines); }
    /// For all calls that have no line of their own.
    void always(const std::string& order) { tell("always", order); }
    /// For single requests, those for files too: a line "PATH N ORDER" meets the Nth for that path from now on.
    void at(const std::string& lines) { tell("at", lines); }
    /// The PATH by which a client asks for a package.
    std::string pathOf(const std::string& package) const {
        const std::filesystem::path served = _content + "/server";
        for (auto& file : std::filesystem::recursive_directory_iterator(served))
            if (file.path().filename() == package)
                return "/" + file.path().parent_path().lexically_relative(served).string() + "//" + package;
        throw std::runtime_error("the server has no package " + package);
    }
    /// The paths of all requests since `at`, a line each.
    std::string heard() const { return engine::WebRequest::get(url + "control/heard").sendAndWait().body; }
    /// The JSON text of its last answer, in whatever form that was sent.
    std::string last() const { return engine::WebRequest::get(url + "control/last").sendAndWait().body; }

private:
    void start(const std::string& port) {
        int said[2];
        if (pipe(said)) throw std::runtime_error("no pipe for the server");
        const std::string data = playersFile();
        _process = fork();
        if (!_process) {
            prctl(PR_SET_PDEATHSIG, SIGKILL); // a killed test leaves none behind
            dup2(said[1], STDOUT_FILENO);
            close(said[0]), close(said[1]);
            execl(BUILD_DIR "/server", "server", "-port", port.c_str(), "-data", data.c_str(), "-content",
                  _content.c_str(), forTesters ? "-testers" : nullptr, nullptr);
            _exit(127);
        }
        close(said[1]);
        url.clear();
        for (char c; read(said[0], &c, 1) == 1 && c != '\n';) url += c;
        close(said[0]);
        if (!url.starts_with("http")) throw std::runtime_error("the server didn't start");
    }
    void stop() {
        if (_process > 0) kill(_process, SIGKILL), waitpid(_process, nullptr, 0);
        _process = -1;
    }
    std::string tell(const std::string& what, const std::string& text) {
        engine::WebRequest request{url + "control/" + what, "POST"};
        request.headers = {{"Content-Type", "text/plain"}};
        request.body = text;
        auto reply = request.sendAndWait();
        if (!reply.ok()) throw std::runtime_error("server: " + text + ": " + reply.error + " " + reply.body);
        return reply.body;
    }
    pid_t _process = -1;
    std::string _content, _folder;
};
