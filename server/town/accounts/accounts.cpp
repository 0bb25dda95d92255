// The way to the title and past it: initialize, session, registration, takeover.
#include "town/accounts/accounts.hpp"
#include "core/cipher/digest.hpp"
#include "core/cipher/tq_encrypt.hpp"
#include "core/records/session.hpp"
#include "core/records/system.hpp"
#include "core/records/takeover.hpp"
#include "core/records/user.hpp"
#include "core/util/signs.hpp"
#include "engine/io/files.hpp"
#include "engine/io/folders.hpp"
#include "engine/io/random.hpp"
#include "engine/utf8.hpp"
#include "town/frame/area.hpp"

namespace town {

std::string secret(std::size_t length) {
    static constexpr std::string_view signs = "abcdefghijkmnpqrstuvwxyz23456789";
    std::string text = engine::secureBytes(length);
    for (char& c : text) c = signs[static_cast<unsigned char>(c) % signs.size()];
    return text;
}

std::string newPassword(int player) {
    auto password = secret(24);
    db().run("update player set password = ? where id = ?", digest::sha256(password), player);
    return password;
}

namespace {

/// Well above what the client's fields take.
constexpr int longestName = 32;

std::string shippedText(const std::string& name) {
    return engine::files::read(engine::folders().content + "/resources/texts/" + name);
}

/// In one line: the town's pages take what a line begins with for a title or a link.
bool isName(const std::string& text) {
    return !text.empty() && lengthOf(text) <= longestName && text.find_first_of("\r\n") == text.npos &&
           !hasForbiddenWord(text);
}

/// What is said while the client downloads, and who says it.
void initialize(const Call&, API_system_initialize::result& to) {
    const auto lines = split(shippedText("tips.tsv"), '\n');
    for (auto line = lines.begin() + 1; line != lines.end(); ++line) {
        const auto cells = split(*line, '\t');
        auto& tip = to.downloadTipsList.add();
        if (auto* speaker = world::findUnit(cells.front())) tip.SIGNATURE = speaker->ITEM_NAME;
        tip.TEXT = replaced(cells.back(), "\\n", "\n");
    }
}

void getRegisterKey(const Call&, API_user_getRegisterKey::result& to) {
    to.REGISTER_KEY = engine::newGuid();
    db().run("delete from register_key where at < ?", now() - aDay);
    db().run("insert into register_key values (?, ?)", to.REGISTER_KEY, now());
}

/// The key comes back encrypted, and serves once.
bool usesUpKey(const std::string& code) try {
    return db().run("delete from register_key where key = ?", TQEncrypt::DecryptRJ256(code));
} catch (const std::invalid_argument&) {
    return false;
}

/// Without a password in the answer the client begins anew.
void registerUser(const Call& call, API_user_registerUser::result& to) {
    if (!isName(call["user_name"]) || !usesUpKey(call["register_code"])) return;
    // Ids can't be guessed from one another.
    do to.USER_ID = engine::randomInt(100'000'000, 1'000'000'000);
    while (findPlayer(to.USER_ID));
    db().run("insert into player (id, name, born) values (?, ?, ?)", to.USER_ID, call["user_name"], now());
    to.PASSWORD = newPassword(to.USER_ID);
    welcome(to.USER_ID);
}

/// Without a name in the answer the client says that it was refused.
void changeUserInfo(const Call& call, API_user_changeUserInfo::result& to) {
    if (!isName(call["user_name"])) return;
    db().run("update player set name = ? where id = ?", call["user_name"], call.player);
    to.NewUserName = call["user_name"];
}

void checkSession(const Call& call, API_session_check::result& to) {
    to.SessionStatus = call.player == -1 ? API_session_check::Refused : API_session_check::Good;
    to.TQSession = engine::newGuid();
    if (call.player == -1) made(to.ErrorInfo) = {strangerTitle, strangerMessage};
}

constexpr const char* codeBefore = "accounts.code-before";

std::string codeOf(int player) {
    return db().value<std::string>("select coalesce(code, '') from player where id = ?", player);
}

/// A code that gives this account to another device, once. The one before it stays good until either is used, since
/// the player may never hear of the new one. The settings are as the client wrote them for its next device; only it can
/// read them.
void handOver(const Call& call, API_takeover_getCode::result& to) {
    to.takeOverCode = secret(12);
    setNote(call.player, codeBefore, codeOf(call.player));
    db().run("update player set code = ?, settings = ? where id = ?", digest::sha256(to.takeOverCode), call["ctx"],
             call.player);
}

/// A code as people copy and type it: with a blank at its end, in capitals, in an input method's wide letters.
std::string typedCode(std::string_view text) {
    const auto narrow = shifted(engine::toCharacters(trimmed(text)), U'！', U'～', -0xFEE0);
    return engine::toText(toLower(narrow));
}

/// The account behind the code, with a new password: the old device is out.
void takeOver(const Call& call, API_takeover_registerCode::result& to) {
    const int player = call.number("user_id");
    const std::string code = digest::sha256(typedCode(call["takeOverCode"])), given = "given " + code;
    to.USER_ID = -1;
    if (const auto stored = codeOf(player);
        stored != given && stored != code && note<std::string>(player, codeBefore) != code)
        return;
    db().run("update player set code = ? where id = ?", given, player);
    dropNote(player, codeBefore);
    to.USER_ID = player;
    to.USER_NAME = nameOf(player);
    to.PASSWORD = newPassword(player);
    to.CTX = db().value<std::string>("select settings from player where id = ?", player);
}

const Area area([](Town& town) {
    town.table("register_key", "key text primary key, at time");

    town.page("web/rules.html", [](auto&) { return shippedText("terms.txt"); });
    town.page("web/help.html", [](auto&) { return shippedText("help.txt"); });

    town.onOpen<API_system_initialize::result>(initialize);
    town.onOpen<API_user_getRegisterKey::result>(getRegisterKey);
    town.neverAgain<API_user_getRegisterKey::result>(); // strangers' request ids can be alike
    town.onOpen<API_user_registerUser::result>(registerUser);
    town.on<API_user_changeUserInfo::result>(changeUserInfo);
    town.onOpen<API_session_check::result>(checkSession);
    town.on<API_session_update::result>([](auto&, auto& to) { to.TQSession = engine::newGuid(); });
    town.on<API_takeover_getCode::result>(handOver);
    town.onOpen<API_takeover_registerCode::result>(takeOver);
});

} // namespace

} // namespace town
