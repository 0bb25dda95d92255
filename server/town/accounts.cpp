#include "core/records/readings.hpp"
#include "core/records/session.hpp"
#include "core/records/system.hpp"
#include "core/records/takeover.hpp"
#include "core/records/user.hpp"
#include "town/endpoints.hpp"
#include "engine/io/files.hpp"
#include "engine/io/folders.hpp"
#include "engine/io/random.hpp"
#include "core/cipher/tq_encrypt.hpp"
#include <set>
#include <sstream>

static std::string text(const std::string& name) {
    return engine::files::read(engine::folders().content + "/resources/texts/" + name);
}

/// What is said while the client downloads, and who says it.
static List<API_system_initialize::downloadTipsInfo> tips(const World& world) {
    List<API_system_initialize::downloadTipsInfo> list;
    std::istringstream lines(text("tips.tsv"));
    std::string line;
    std::getline(lines, line); // the heads
    while (std::getline(lines, line)) {
        auto tab = line.find('\t');
        auto& tip = list.add();
        tip.SIGNATURE = world.nameOf(line.substr(0, tab));
        tip.TEXT = withLineBreaks(line.substr(tab + 1));
    }
    return list;
}

void offerAccounts(GameServer& server, Players& players, const World& world) {
    server.login = [&](auto& id, auto& password) { return players.find(id, password); };

    server.page("web/rules.html", text("terms.txt"));
    server.page("web/help.html", text("help.txt"));
    server.page("site/", "ミルベクダルボラ\n\n手元のサーバーには、公式サイトがありません。\n");
    server.page("site/contact/form.php", "お問い合わせ\n\n手元のサーバーは、お問い合わせを受け付けていません。\n");

    server.onOpen<API_system_initialize::result>([all = tips(world)](auto&, auto& to) { to.downloadTipsList = all; });

    auto keys = std::make_shared<std::set<std::string>>();
    server.onOpen<API_user_getRegisterKey::result>([keys](auto&, auto& to) {
        to.REGISTER_KEY = engine::newGuid();
        keys->insert(to.REGISTER_KEY);
    });
    server.neverAgain<API_user_getRegisterKey::result>();
    // The key comes back encrypted, and serves once. Without a password in the answer the client begins anew.
    server.onOpen<API_user_registerUser::result>([&, keys](const Call& call, auto& to) {
        try {
            if (call["user_name"].empty() || !keys->erase(TQEncrypt::DecryptRJ256(call["register_code"]))) return;
        } catch (const std::invalid_argument&) {
            return;
        }
        auto account = players.add(call["user_name"]);
        to.USER_ID = account.id, to.PASSWORD = account.password;
    });
    server.on<API_user_changeUserInfo::result>([&](const Call& call, auto& to) {
        if (!call["user_name"].empty()) players.rename(call.player, call["user_name"]);
        to.NewUserName = players.nameOf(call.player);
    });

    // 0: go on with the account that the client has. 4: it is none of ours.
    server.onOpen<API_session_check::result>([](const Call& call, auto& to) {
        to.SessionStatus = call.player == -1 ? 4 : 0;
        to.TQSession = engine::newGuid();
    });
    server.on<API_session_update::result>([](auto&, auto& to) { to.TQSession = engine::newGuid(); });

    server.on<API_takeover_getCode::result>(
        [&](const Call& call, auto& to) { to.takeOverCode = players.handOver(call.player, call["ctx"]); });
    server.onOpen<API_takeover_registerCode::result>([&](const Call& call, auto& to) {
        auto account = players.takeOver(call["user_id"], call["takeOverCode"]);
        to.USER_ID = account.id, to.USER_NAME = account.name;
        to.PASSWORD = account.password, to.CTX = account.settings;
    });
}
