/*
 * Sets up the request layer against a local server and turns a subscribed call into one that
 * returns its result. The object enters itself in static pointers of TQWWWManagerBase, which its
 * destructor clears.
 */
#include "support/online.hpp"
#include <nlohmann/json.hpp>

Online::Online() {
    TQGameSettings::Instance()->moveServer(server.url);
    version = Json::parse(engine::WebRequest::get(server.url + "version.json").sendAndWait().body)[0]["DBVer"];
    TQWWWManagerBase::_userInfo = this;
    TQWWWManagerBase::application = this;
    scenes.offer("maintenance", [](Object&) {});
    dialogs = ScriptedDialog::queue(world.root(), templates);
    client = dialogs->object()->add<AppWWWManager>();
}

Online::~Online() {
    TQWWWManagerBase::_userInfo = nullptr;
    TQWWWManagerBase::application = nullptr;
}

std::shared_ptr<void> Online::call(const records::Record& type, APIParameters fields) {
    std::shared_ptr<void> got;
    bool ended = false;
    failed = 0;
    client->call(type, std::move(fields))
        .subscribe(
            client, [&](const std::shared_ptr<void>& result) { got = result; },
            [&](const engine::Error& e) { ended = true, failed = codeOf(e); }, [&] { ended = true; });
    // failed ends as 0 after success, as the error's code after a refusal, and as -1 when 30
    // seconds bring no end.
    if (!within(30, [&] { return ended; })) failed = -1;
    return got;
}

int Online::codeOf(const engine::Error& error) {
    try {
        std::rethrow_exception(error);
    } catch (const CallAPIException& e) {
        return int(e.ErrorCode);
    }
}
