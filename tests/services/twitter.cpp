/*
 * Runs the Twitter sign-in and posting calls against a local server that records each request,
 * then has a separate script judge the signatures. A test sets `reply`, runs a call to its end
 * with failure() and looks into `heard`. The order of calls matters, since the tokens from one
 * answer sign the requests that follow. The last test checks that the debug tracker leaves
 * credentials out of its line.
 */
#include "services/twitter.hpp"
#include "core/records/envelope.hpp"
#include "engine/world.hpp"
#include "net/api/api_parameters.hpp"
#include "services/kpi_tracker_debug.hpp"
#include "services/service_settings.hpp"
#include "services/twitter_signature.hpp"
#include "support/browser.hpp"
#include "support/loopback.hpp"
#include "support/shipped.hpp"
#include <gmock/gmock.h>
#include <spawn.h>
#include <sys/wait.h>

using testing::HasSubstr;
using testing::Not;
using TwitterConnector::Twitter;

namespace {

/// A service that keeps each request as it came over the wire.
struct TwitterWire : testing::Test, Shipped, Loopback {
    struct Heard {
        std::string method, url, authorization, form, status, picture;
    };

    TwitterWire() {
        auto hear = [this](const httplib::Request& from, httplib::Response& to) {
            // The full address with its query is kept, because an OAuth signature covers both. A
            // multipart body isn't part of the signature, so `form` stays empty for it and its
            // parts go to `status` and `picture`.
            heard.push_back({from.method, at(from.target), from.get_header_value("Authorization"),
                             from.is_multipart_form_data() ? "" : from.body, from.get_file_value("status").content,
                             from.get_file_value("media[]").content});
            to.set_content(reply, "text/plain");
        };
        server.Get(".*", hear).Post(".*", hear);
        start();
        ServiceSettings::Reload();
        ServiceSettings::Instance()->twitterURL = at("");
        // The apostrophe, space and exclamation mark must be percent-encoded in the signing key,
        // so a wrong encoding shows.
        Twitter::ConsumerKey = "game", Twitter::ConsumerSecret = "game's secret!";
    }

    /// What it failed with; empty when it went well.
    template <class T> std::string failure(const Observable<T>& call) {
        // No value means that the call is still running, and an empty text that it completed. The
        // loop below plays the world until one of the callbacks sets it.
        std::optional<std::string> end;
        call.subscribe(
            &world.root(), [&] { end = ""; },
            [&](const engine::Error& error) {
                try {
                    std::rethrow_exception(error);
                } catch (const std::exception& e) {
                    end = e.what();
                }
            });
        while (!end) engine::WebRequest::awaitAll(10), world.step(0.1);
        return *end;
    }

    /// By a library that isn't ours.
    static bool isAccepted(Heard request, std::string tokenSecret) {
        // The script takes these by position. It exits with 0 for a good signature and 3 for a bad
        // one; any other status, or a failed start, which leaves `end` at -1, fails the test as a
        // judge that didn't run.
        std::string words[] = {"/usr/bin/python3",      SOURCE_DIR "/tests/services/judge_signature.py",
                               request.method,          request.url,
                               request.authorization,   request.form,
                               Twitter::ConsumerSecret, tokenSecret};
        std::vector<char*> line;
        for (auto& word : words) line.push_back(word.data());
        // posix_spawn needs a null at the end, and `words` must outlive these pointers.
        line.push_back(nullptr);
        pid_t judge;
        int end = -1;
        if (!posix_spawn(&judge, line[0], nullptr, nullptr, line.data(), environ)) waitpid(judge, &end, 0);
        EXPECT_THAT(WEXITSTATUS(end), testing::AnyOf(0, 3)) << "the judge didn't run";
        return end == 0;
    }

    engine::World world;
    std::vector<Heard> heard;
    std::string reply;
};

} // namespace

TEST_F(TwitterWire, EveryRequestIsSignedAsOAuthSays) {
    using Statuses = Twitter::API::Statuses;
    // The text mixes a line break, non-ASCII letters and reserved characters, which OAuth wants
    // percent-encoded. The picture holds a zero byte, so its length of 7 is given.
    const std::string status = "灯りが\n点いた !*'()~+&=", png("\x89PNG\0\r\n", 7);
    reply = "oauth_token=asked&oauth_token_secret=asked-secret";
    const auto asking = Twitter::OAuth::GetRequestTokenAsObservable();
    // Each subscription sends a request of its own, so this makes heard[0] and heard[1].
    ASSERT_EQ(failure(asking) + failure(asking), "");
    EXPECT_NE(heard[0].authorization, heard[1].authorization) << "a retry has a new nonce";
    EXPECT_EQ(Browser::opened.back(), at("/oauth/authenticate?oauth_token=asked"));

    reply = "oauth_token_secret=his-secret&oauth_token=his&user_id=5&screen_name=yui";
    ASSERT_EQ(failure(Twitter::OAuth::GetAccessTokenAsObservable("4820917")), "");
    ASSERT_EQ(failure(Statuses::POST_Update::CallAPIAsObservable(status, {{.placeId = "a b", .latitude = 35.5}, true})),
              "");
    ASSERT_EQ(failure(Twitter::APIWapper::PostTweet::PostTweetAsObservable(status, png)), "");

    // The token secret behind each request: none for the two request tokens, the asked one for the
    // exchange, and his own for the two posts.
    const char* secrets[] = {"", "", "asked-secret", "his-secret", "his-secret"};
    ASSERT_EQ(heard.size(), std::size(secrets));
    for (std::size_t i = 1; i < heard.size(); ++i) {
        EXPECT_TRUE(isAccepted(heard[i], secrets[i])) << heard[i].url;
        EXPECT_THAT(heard[i].url + heard[i].authorization + heard[i].form, Not(HasSubstr("secret")));
    }
    EXPECT_EQ(heard[4].status + heard[4].picture, status + png);
    // One changed letter in the form must be refused, which shows that the judge does check the
    // body.
    heard[3].form += "x";
    EXPECT_FALSE(isAccepted(heard[3], "his-secret"));
    // The default port and the query are left out of the normalized address.
    EXPECT_EQ(TwitterConnector::NormalizeUrl("https://api.example:443/a?b=1"), "https://api.example/a");
}

TEST_F(TwitterWire, WhatCantBeRightIsNeitherSentNorStored) {
    // A lantern takes two UTF-16 units, so 70 make 140 and are accepted, while one more letter
    // makes 141.
    std::string longest;
    for (int i = 0; i < 70; ++i) longest += "🏮";
    for (auto text : {std::string(), longest + "a"})
        EXPECT_THAT(failure(Twitter::APIWapper::PostTweet::PostTweetAsObservable(text)),
                    HasSubstr("Illegal string length"));
    EXPECT_TRUE(heard.empty());
    EXPECT_EQ(failure(Twitter::APIWapper::PostTweet::PostTweetAsObservable(longest)), "");

    // An empty screen name spoils the whole answer, so its token isn't stored either.
    reply = "oauth_token=his&oauth_token_secret=his-secret&user_id=5&screen_name=";
    EXPECT_EQ(failure(Twitter::OAuth::GetAccessTokenAsObservable("1")), "failed access token acquisition...");
    EXPECT_EQ(Twitter::TokenHolder::AccessToken().Token, "");

    ServiceSettings::Instance()->twitterURL = "http://twitter.example";
    EXPECT_FALSE(Twitter::IsAvailable()) << "no credentials in the clear";
}

TEST(KpiTrackerDebug, NamesCredentialsButDoesNotTellThem) {
    KpiTrackerDebug tracker;
    std::string line;
    tracker.write = [&](const std::string& written) { line = written; };
    tracker.OnCallWebAPI("a.json", {{"code", 7}, {"ctx", "secret"}, {"access_token", "secret"}}, {});
    EXPECT_THAT(line, HasSubstr("a.json, param=[code=7, ctx=, access_token=, ]"));
}
