// The town's post office stands in for Twitter. Each player may have a letter box there, which is his account: the page
// with the PINs has one for each. It checks PINs and tokens, but no signatures.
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

/// Whose box the call's tokens open: 0 for a new one, none when nobody issued them.
std::optional<int> ownerOfTokens(const Call& call) {
    return db().one<int>("select player from post_key where token = ? and secret = ?",
                         digest::sha256(call["access_token"]), digest::sha256(call["access_token_secret"]));
}

// ---- the service

std::string requestToken(const Call&, Web&) {
    const auto token = secret(24);
    db().run("delete from post_code where at < ?", now() - aDay);
    auto owners = db().all<int>("select player from post_box order by rowid");
    owners.insert(owners.begin(), 0);
    std::set<int> pins;
    while (pins.size() < owners.size()) pins.insert(engine::randomInt(1'000'000, 10'000'000));
    for (int owner : owners)
        db().run("insert into post_code values (?, ?, ?, ?)", token, std::to_string(pins.extract(pins.begin()).value()),
                 owner, now());
    return fmt::format("oauth_token={}&oauth_token_secret={}", token, secret(24));
}

std::string pinPage(const Call& call) {
    std::string page;
    for (auto& [pin, owner] : db().all<std::pair<std::string, int>>(
             "select pin, player from post_code where token = ? order by rowid", call["oauth_token"]))
        page += (owner ? nameOf(owner) + "の郵便受け" : "新しい郵便受け") + "のPINコード: " + pin + "\n";
    return standsIn + (page.empty() ? "このページは、もう使えません。\n" : page);
}

std::string accessToken(const Call&, Web& web) {
    const auto owner = db().one<int>("select player from post_code where token = ? and pin = ?",
                                     told(web, "oauth_token"), told(web, "oauth_verifier"));
    if (!owner) return unknown(web);
    db().run("delete from post_code where token = ?", told(web, "oauth_token"));
    const auto token = secret(24), itsSecret = secret(24);
    db().run("insert into post_key values (?, ?, ?)", digest::sha256(token), digest::sha256(itsSecret), *owner);
    return fmt::format("oauth_token={}&oauth_token_secret={}&user_id=1&screen_name=town_post", token, itsSecret);
}

std::string update(const Call& call, Web& web) {
    if (!db().has("select 1 from post_key where token = ?", digest::sha256(told(web, "oauth_token"))))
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
        page += fmt::format("@town_post {}{}\n{}\n\n", dateText(at, "yyyy/MM/dd HH:mm"),
                            hasPicture ? " （画像つき）" : "", text);
    return page;
}

// ---- the game's side. Each sign-in brings new tokens, so it is the account that is bound.

void link(const Call& call, API_takeover_setTwitterToken::result& to) {
    const auto owner = ownerOfTokens(call);
    if (!owner)
        to.error = "認証エラーが発生しました。";
    else if (*owner && *owner != call.player)
        to.error = "このアカウントは、別のデータと連携しています。";
    else {
        db().run("insert or replace into post_box values (?, ?)", call.player, call["ctx"]);
        db().run("update post_key set player = ? where token = ?", call.player, digest::sha256(call["access_token"]));
        to.is_twitter_auth = 1;
    }
}

void logIn(const Call& call, API_takeover_TwitterLogin::result& to) {
    using enum API_takeover_TwitterLogin::ErrorCode;
    const auto owner = ownerOfTokens(call);
    if (!owner) refuse(to.errorCode, UnknownToken);
    if (!(to.USER_ID = *owner)) refuse(to.errorCode, NotLinked);
    to.USER_NAME = nameOf(to.USER_ID);
    to.PASSWORD = newPassword(to.USER_ID);
    to.CTX = db().value<std::string>("select settings from post_box where player = ?", to.USER_ID);
}

const Area area([](Town& town) {
    town.table("post_box", "player integer primary key, settings text");
    town.table("post_code", "token text, pin text, player integer, at time");
    town.table("post_key", "token text primary key, secret text, player integer");
    town.table("tweet", "text text, picture integer, at time");

    town.once("a letter box for each player", [] { // once all shared the first one's
        if (const int first = note(theTown, "post.player"))
            db().run("insert into post_box values (?, ?)", first, note<std::string>(theTown, "post.settings"));
    });
    town.once("keys of the shared letter box", [] { // devices still have them
        if (db().has("select 1 from sqlite_master where name = 'post_token'"))
            db().run("insert or ignore into post_key select token, secret, ? from post_token",
                     note(theTown, "post.player"));
    });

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
