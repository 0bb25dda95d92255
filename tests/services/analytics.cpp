/*
 * Runs an OVClient and its Core::Api against a loopback HTTP server and checks what arrives there,
 * in which order, and what happens when answers are bad, late or missing. A test fills the reply
 * queues before it builds a client, because the client sends its opening request by itself.
 * heard() then waits for the sending to settle and returns what the handler recorded under `lock`.
 */
#include "services/ov_api.hpp"
#include "services/ov_client.hpp"
#include "support/logged.hpp"
#include "support/loopback.hpp"
#include "support/town_client.hpp"
#include <future>
#include <gmock/gmock.h>

using namespace orvanta_analytics;
using namespace std::chrono_literals;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

/// The service, which answers as `statuses` and `sessions` say, and well when they have run out.
struct Analytics : testing::Test, Loopback {
    Analytics() {
        server.Post("/v1/(.*)", [this](const httplib::Request& from, httplib::Response& to) {
            // Counted before the stall, so a test can tell that a request has come while its
            // answer is held back. The lock is taken only after it, so heard() isn't blocked
            // meanwhile.
            ++arrived;
            stall();
            std::lock_guard alone(lock);
            _heard.push_back(from.matches[1].str() + " " + from.body);
            headers = from.headers;
            to.set_content(take(sessions, R"({"SessionID":"42","more":1})"), "application/json");
            to.status = take(statuses, 200);
        });
        start();
    }
    // The handler uses this fixture's members, so the server must stop before they are destroyed.
    ~Analytics() override { stop(); }
    // With {200, 200, 500} the first three requests get these and the fourth gets `otherwise`.
    template <class T, class U> static T take(std::deque<T>& from, U otherwise) {
        if (from.empty()) return otherwise;
        const T first = from.front();
        return from.pop_front(), first;
    }
    template <class F> static bool soon(F test) {
        for (int i = 0; i < 10'000 && !test(); ++i) std::this_thread::sleep_for(2ms);
        return test();
    }
    std::vector<std::string> heard() {
        // After the eleventh error the remaining events stay queued, so waiting for an empty queue
        // alone would run out the full 20 seconds.
        soon([&] { return !api.PostRequestStackCount() || api.GetErrorCount() > 10; });
        std::lock_guard alone(lock);
        return _heard;
    }
    Config config() const { return {7, "31415", "write", "read", at("/v1")}; }

    std::mutex lock;
    std::atomic<int> arrived = 0;
    std::deque<int> statuses;
    std::deque<std::string> sessions;
    httplib::Headers headers;
    std::vector<std::string> _heard;
    Core::Api api{1ms};
};

} // namespace

TEST_F(Analytics, TheOpenerComesFirstAndEveryEventCarriesItsSession) {
    // The opener's answer is held back, so the purchase is queued without a session. Its sessionID
    // of 42 below shows that the id is put in on sending.
    stalls = true;
    OVClient client(config(), api);
    client.PurchaseEvent("a\"灯", "1", "JPY", 120, 1); // before the session is known
    stalls = false;
    ASSERT_EQ(heard().size(), 2u);
    client.PlayGameEvent(0.5, 3, false);
    EXPECT_THAT(
        heard(),
        ElementsAre(
            R"(initialize {"eventName":"BuiltInInitialize","params":{},"sessionID":0,"userID":"31415","valueToSum":0})",
            R"(log {"eventName":"BuiltInPurchase","params":{"id":"a\"\u706f","category":"1","currency":"JPY","value":"120",)"
            R"("num_items":"1"},"sessionID":42,"userID":"31415","valueToSum":120})",
            R"(log {"eventName":"BuiltInPlayGame","params":{"with_friend":"False","score":"0.5","game_type":"3"},)"
            R"("sessionID":42,"userID":"31415","valueToSum":1})"));
    for (auto [name, text] :
         {std::pair{"Authorization", "Bearer write"}, {"X-OV-ID", "7"}, {"Content-Type", "application/json"}})
        EXPECT_EQ(headers.find(name)->second, text);
}

TEST_F(Analytics, WhatFailsGoesBehindTheOthers) {
    sessions = {"{}"}; // an opener that brings no session is sent again
    // Both openers get 200, "first" gets 500, and "second" and the repeated "first" get the
    // default 200.
    statuses = {200, 200, 500};
    OVClient client(config(), api);
    ASSERT_EQ(heard().size(), 2u);
    // Keeps "first" unanswered until "second" is queued, so that there is something to go behind.
    stalls = true;
    client.RegisterEvent("first"), client.RegisterEvent("second");
    stalls = false;
    EXPECT_THAT(heard(), ElementsAre(HasSubstr("Initialize"), HasSubstr("Initialize"), HasSubstr("first"),
                                     HasSubstr("second"), HasSubstr("first")));
}

TEST_F(Analytics, NothingIsSentAfterTheEleventhFailure) {
    statuses.assign(11, 500);
    Logged log;
    OVClient client(config(), api);
    EXPECT_EQ(heard().size(), 11u);
    for (int i = 0; i < 200; ++i) client.LevelUpEvent();
    client.EndSession();
    EXPECT_EQ(arrived, 11);
    EXPECT_EQ(log.count("/v1/initialize: 500 Internal Server Error"), 1) << "one line for all of them";
    // The list of events stops at 128 entries, while the count per name goes on to 200.
    EXPECT_EQ(client.Events().size(), 128u);
    EXPECT_EQ(client.EventLogs().at("BuiltInAchievedLevel").Count, 200);
}

TEST_F(Analytics, AStalledServiceHoldsUpNeitherAnEventNorTheEnd) {
    stalls = true;
    // The client is also destroyed inside the task, so the wait covers its destructor.
    auto played = std::async(std::launch::async, [&] {
        OVClient client(config(), api);
        soon([&] { return arrived == 1; });
        client.LoginBonusEvent();
    });
    EXPECT_EQ(played.wait_for(20s), std::future_status::ready) << "the request itself would wait for 30 seconds";
    EXPECT_EQ(api.PostRequestStackCount(), 2);
}

TEST_F(Analytics, TheTownStandsInForTheService) {
    TestTown town;
    OVClient client({7, "31415", "write", "read", town.url + "analytics"}, api);
    client.LevelUpEvent();
    // Only waits here: the requests go to the town, so this fixture's handler records nothing.
    heard();
    EXPECT_GT(client.GetSessionID(), 0);
    EXPECT_EQ(api.PostRequestStackCount() + api.GetErrorCount(), 0);
}
