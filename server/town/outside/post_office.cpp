// The town's post office stands in for Twitter. It has one account, and checks PINs and tokens, but no signatures.
#include "core/cipher/digest.hpp"
#include "core/records/takeover.hpp"
#include "engine/io/random.hpp"
#include "town/accounts/accounts.hpp"
#include "town/frame/area.hpp"

namespace town {

namespace {

constexpr auto standsIn = "これは町の郵便局です。Twitterには、つながっていません。\n\n";

/// A parameter of the header "Authorization".
std::string told(const Web& web, const std::string& name) {
    const auto at = web.authorization.find(name + "=\"");
    if (at == std::string::npos) return {};
    const auto from = at + name.size() + 2;
    return web.authorization.substr(from, web.authorization.find('"', from) - from);
}

std::string unknown(Web& web) {
    web.status = 401;
    return {};
}

bool wasIssued(const Call& call) {
    return db().has("select 1 from post_token where token = ? and secret = ?", digest::sha256(call["access_token"]),
                    digest::sha256(call["access_token_secret"]));
}

// ---- the service

std::string requestToken(const Call&, Web&) {
    const auto token = secret(24);
    db().run("delete from post_pin where at < ?", now() - aDay);
    db().run("insert into post_pin values (?, ?, ?)", token, std::to_string(engine::randomInt(1'000'000, 10'000'000)),
             now());
    return fmt::format("oauth_token={}&oauth_token_secret={}", token, secret(24));
}

std::string pinPage(const Call& call) {
    const auto pin = db().one<std::string>("select pin from post_pin where token = ?", call["oauth_token"]);
    return standsIn + (pin ? "PINコード: " + *pin + "\n" : "このページは、もう使えません。\n");
}

std::string accessToken(const Call&, Web& web) {
    if (!db().run("delete from post_pin where token = ? and pin = ?", told(web, "oauth_token"),
                  told(web, "oauth_verifier")))
        return unknown(web);
    const auto token = secret(24), itsSecret = secret(24);
    db().run("insert into post_token values (?, ?)", digest::sha256(token), digest::sha256(itsSecret));
    return fmt::format("oauth_token={}&oauth_token_secret={}&user_id=1&screen_name=town_post", token, itsSecret);
}

std::string update(const Call& call, Web& web) {
    if (!db().has("select 1 from post_token where token = ?", digest::sha256(told(web, "oauth_token"))))
        return unknown(web);
    const bool hasPicture = web.files.contains("media[]");
    db().run("insert into tweet values (?, ?, ?)", hasPicture ? web.files["status"] : call["status"], hasPicture,
             now());
    return "{}";
}

std::string timeline(const Call&) {
    std::string page = standsIn;
    for (auto& [text, hasPicture, at] :
         db().all<std::tuple<std::string, bool, Time>>("select * from tweet order by rowid desc limit 50"))
        page += fmt::format("@town_post {}{}\n{}\n\n", dateText(at), hasPicture ? " （画像つき）" : "", text);
    return page;
}

// ---- the game's side. Each sign-in brings new tokens, so it is the account that is bound.

void link(const Call& call, API_takeover_setTwitterToken::result& to) {
    const int bound = note(theTown, "post.player", call.player);
    if (!wasIssued(call))
        to.error = "認証エラーが発生しました。";
    else if (bound != call.player)
        to.error = "このアカウントは、別のデータと連携しています。";
    else {
        setNote(theTown, "post.player", call.player);
        setNote(theTown, "post.settings", call["ctx"]);
        to.is_twitter_auth = 1;
    }
}

void logIn(const Call& call, API_takeover_TwitterLogin::result& to) {
    constexpr int unknownToken = 3107, notBound = 3110;
    if (!wasIssued(call)) refuse(to.errorCode, unknownToken);
    if (!(to.USER_ID = note(theTown, "post.player"))) refuse(to.errorCode, notBound);
    to.USER_NAME = nameOf(to.USER_ID);
    to.PASSWORD = newPassword(to.USER_ID);
    to.CTX = note<std::string>(theTown, "post.settings");
}

const Area area([](Town& town) {
    town.table("post_pin", "token text primary key, pin text, at integer");
    town.table("post_token", "token text primary key, secret text");
    town.table("tweet", "text text, picture integer, at integer");

    town.page("twitter/", timeline);
    town.service("twitter/oauth/request_token", requestToken);
    town.page("twitter/oauth/authenticate", pinPage);
    town.service("twitter/oauth/access_token", accessToken);
    town.service("twitter/1.1/statuses/update.json", update);
    town.service("twitter/1.1/statuses/update_with_media.json", update);

    town.on<API_takeover_setTwitterToken::result>(link);
    town.onOpen<API_takeover_TwitterLogin::result>(logIn);
    town.neverAgain<API_takeover_TwitterLogin::result>(); // its answer holds a password
});

} // namespace

} // namespace town
