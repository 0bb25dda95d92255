#include "engine/frames.hpp"
#include "engine/io/clock.hpp"
#include "engine/io/files.hpp"
#include "engine/io/folders.hpp"
#include "engine/io/web.hpp"
#include "support/hooked.hpp"
#include "support/loopback.hpp"
#include <gmock/gmock.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

using namespace engine;
using testing::HasSubstr;

namespace {

/// A server on loopback, and an owner whose frames go on until something has happened.
struct WebTest : testing::Test, Owner, Loopback {
    WebTest() {
        server.Get("/hello", [](const httplib::Request&, httplib::Response& to) {
            to.set_header("X-Kind", "greeting");
            to.set_content("こんにちは", "text/plain");
        });
        server.Get("/moved", [](auto&, httplib::Response& to) { to.set_redirect("/hello"); });
        server.Get("/to-file", [](auto&, httplib::Response& to) { to.set_redirect("file:///etc/hostname"); });
        server.Get("/broken",
                   [](auto&, httplib::Response& to) { to.status = 503, to.set_content("closed", "text/plain"); });
        server.Get("/slow", [this](auto&, httplib::Response& to) {
            ++slow;
            while (!stopping) std::this_thread::sleep_for(std::chrono::milliseconds(2));
            to.set_content("late", "text/plain");
        });
        server.Get("/long",
                   [](auto&, httplib::Response& to) { to.set_content(std::string(3'000'000, 'x'), "text/plain"); });
        server.Post("/echo", [](const httplib::Request& from, httplib::Response& to) {
            std::string answer =
                from.get_header_value("Content-Type") + "\n" + from.get_header_value("X-Extra") + "\n" + from.body;
            for (auto& [name, file] : from.files)
                answer += name + "|" + file.filename + "|" + file.content_type + "|" + file.content + "\n";
            to.set_content(answer, "text/plain");
        });
        server.new_task_queue = [] { return new httplib::ThreadPool(12); };
        start();
    }
    Frames& frames() override { return time; }

    /// Steps frames until `test` holds, for a few seconds at most.
    template <class F> bool within(F test) {
        for (int i = 0; i < 5000 && !test(); ++i) {
            time.step(0.01);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return test();
    }
    WebReply reply(const WebRequest& request) {
        std::optional<WebReply> got;
        request.send().subscribe(this, [&](const WebReply& r) { got = r; });
        EXPECT_TRUE(within([&] { return got.has_value(); })) << request.url;
        return got.value_or(WebReply{});
    }

    Frames time;
    std::atomic<int> slow = 0;
};

TEST_F(WebTest, TellsWhatTheServerSaid) {
    WebReply r = reply(WebRequest::get(at("/moved")));
    EXPECT_TRUE(r.ok()) << r.error;
    EXPECT_EQ(r.status, 200);
    EXPECT_EQ(r.body, "こんにちは");
    EXPECT_EQ(r.url, at("/hello"));
    ASSERT_TRUE(r.header("X-KIND"));
    EXPECT_EQ(*r.header("X-KIND"), "greeting");
    EXPECT_FALSE(r.header("LOCATION")) << "the head of the redirection isn't the reply's";
}

TEST_F(WebTest, SendsFormsBodiesAndFiles) {
    auto form = WebRequest::post(at("/echo"), {{"uid", "7"}, {"name", "火 &+"}, {"uid", "8"}});
    form.headers = {{"X-Extra", "yes"}};
    EXPECT_EQ(reply(form).body, "application/x-www-form-urlencoded\nyes\nuid=7&name=%E7%81%AB+%26%2B&uid=8");

    WebRequest raw{at("/echo"), "POST", {{"Content-Type", "application/json"}}};
    raw.body = "{\"a\":1}";
    EXPECT_EQ(reply(raw).body, "application/json\n\n{\"a\":1}");
    EXPECT_EQ(raw.sendAndWait().body, "application/json\n\n{\"a\":1}");

    WebRequest files{at("/echo"), "POST"};
    files.parts = {{"media[]", std::string("\0png", 4), "a.png", "image/png"}, {"text", "hi"}};
    EXPECT_THAT(reply(files).body, HasSubstr(std::string("media[]|a.png|image/png|\0png\n", 29) + "text|||hi\n"));
}

TEST_F(WebTest, AFaultIsToldByTheReply) {
    WebReply broken = reply(WebRequest::get(at("/broken")));
    EXPECT_EQ(broken.status, 503);
    EXPECT_THAT(broken.error, HasSubstr("503"));
    EXPECT_EQ(broken.body, "closed");

    WebRequest late = WebRequest::get(at("/slow"));
    late.timeout = 0.05;
    EXPECT_THAT(reply(late).error, HasSubstr("timed out"));

    WebRequest forged = WebRequest::get(at("/hello"));
    forged.headers = {{"A", "b\r\nCookie: c"}};
    WebRequest onlyThere = WebRequest::get(at("/moved")), brief = WebRequest::get(at("/hello"));
    onlyThere.followsRedirections = false, brief.mostBytes = 10;
    for (const WebRequest& bad : {WebRequest::get("http://127.0.0.1:1/"), WebRequest::get("nonsense"), onlyThere, brief,
                                  WebRequest::get("ftp://127.0.0.1/"), WebRequest::get(at("/to-file")), forged}) {
        WebReply r = reply(bad);
        EXPECT_FALSE(r.ok()) << bad.url;
        EXPECT_EQ(r.body, "") << bad.url;
    }
}

TEST_F(WebTest, EndingTheSubscriptionCancels) {
    int told = 0;
    Scope page(this);
    WebRequest::get(at("/slow")).send().subscribe(&page, [&] { ++told; });
    ASSERT_TRUE(within([&] { return slow == 1; }));
    page.end();
    stopping = true;
    EXPECT_EQ(reply(WebRequest::get(at("/hello"))).body, "こんにちは");
    EXPECT_EQ(told, 0);

    // From inside the handler that hears the progress.
    WebRequest file = WebRequest::get(at("/long"));
    double heard = 0;
    file.progress = [&](double p) { heard = p, page.end(); };
    file.send().subscribe(&page, [&] { ++told; });
    EXPECT_TRUE(within([&] { return heard > 0; }));
    reply(WebRequest::get(at("/hello")));
    EXPECT_EQ(told, 0);
}

TEST_F(WebTest, OfManyAtOnceNoneWaitsForTheOthers) {
    int answered = 0;
    for (int i = 0; i < 10; ++i)
        WebRequest::get(at("/slow")).send().subscribe(this, [&](const WebReply& r) { answered += r.ok(); });
    EXPECT_TRUE(within([&] { return slow == 10; })) << slow;
    stopping = true;
    EXPECT_TRUE(within([&] { return answered == 10; })) << answered;
}

TEST_F(WebTest, ThisMachineIsReachedPastAProxy) {
    setenv("http_proxy", "http://127.0.0.1:1/", 1), unsetenv("no_proxy"), unsetenv("NO_PROXY");
    EXPECT_EQ(reply(WebRequest::get(at("/hello"))).body, "こんにちは");
    unsetenv("http_proxy");
}

/// A server whose every connection dies after its first answer, without a word: what a change of networks leaves.
struct DyingLines {
    DyingLines() {
        sockaddr_in here{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
        socklen_t size = sizeof here;
        bind(door, reinterpret_cast<sockaddr*>(&here), size), listen(door, 9);
        getsockname(door, reinterpret_cast<sockaddr*>(&here), &size);
        url = "http://127.0.0.1:" + std::to_string(ntohs(here.sin_port));
        _thread = std::thread([this] {
            for (int line; (line = accept(door, nullptr, nullptr)) >= 0; lines.push_back(line)) {
                char request[999];
                const std::string_view answer = "HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\nhi";
                if (recv(line, request, sizeof request, 0) > 0) send(line, answer.data(), answer.size(), 0);
            }
        });
    }
    ~DyingLines() {
        shutdown(door, SHUT_RDWR), _thread.join(), close(door);
        for (int line : lines) close(line);
    }
    int door = socket(AF_INET, SOCK_STREAM, 0);
    std::vector<int> lines;
    std::string url;

private:
    std::thread _thread;
};

TEST_F(WebTest, AfterASilenceTheNextRequestTakesANewConnection) {
    DyingLines server;
    const WebRequest request{.url = server.url, .timeout = 2.5};
    int answers = 0;
    for (int i = 0; i < 3; ++i) request.send().subscribe(this, [&](auto&) { ++answers; });
    ASSERT_TRUE(within([&] { return answers == 3; }));
    EXPECT_TRUE(reply(request).timedOut);
    EXPECT_EQ(reply(request).body, "hi");
}

TEST_F(WebTest, AfterASleepNoneTakesAConnectionFromBefore) {
    const Hooked longAgo(clockSource.realTime, [] { return -9.; }); // else the next test's would be new ones, too
    DyingLines server;
    const WebRequest request{.url = server.url, .timeout = 1};
    EXPECT_EQ(reply(request).body, "hi");
    WebRequest::distrustConnections();
    EXPECT_EQ(reply(request).body, "hi");
}

TEST_F(WebTest, TellsProgressUpToTheEnd) {
    WebRequest file = WebRequest::get(at("/long"));
    std::vector<double> heard;
    file.progress = [&](double p) { heard.push_back(p); };
    EXPECT_EQ(reply(file).body.size(), 3'000'000u);
    ASSERT_FALSE(heard.empty());
    EXPECT_TRUE(std::is_sorted(heard.begin(), heard.end()));
    EXPECT_EQ(heard.back(), 1);
}

TEST_F(WebTest, ReadsFilesOfTheApplicationOnly) {
    const std::string folder = testing::TempDir() + "web test";
    const auto read = [&](const std::string& path) {
        return reply(WebRequest::get("file://" + std::regex_replace(folder + path, std::regex(" "), "%20")));
    };
    files::makeFolder(folder + "/content");
    files::write(folder + "/content/a.txt", "inside");
    files::write(folder + "/secret.txt", "outside");
    Folders before = std::exchange(folders(), {folder + "/data", folder + "/cache", folder + "/content"});
    EXPECT_EQ(read("/content/a.txt").body, "inside");
    for (auto path : {"/secret.txt", "/content/../secret.txt", "/content/%2e%2e/secret.txt", "/content/none.txt"}) {
        WebReply r = read(path);
        EXPECT_FALSE(r.ok()) << path;
        EXPECT_EQ(r.body, "") << path;
    }
    folders() = before;
    files::remove(folder);
}

} // namespace
