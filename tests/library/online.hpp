#pragma once
#include "engine/scenes.hpp"
#include "engine/world.hpp"
#include "library/shipped.hpp"
#include "local_server.hpp"
#include "net/app_www_manager.hpp"
#include "net/tq_encrypt.hpp"
#include <chrono>
#include <thread>

/// A client with the request layer only, and a server for it.
class Online : Shipped, TQLib::ITQUserInfo, APIApplication {
public:
    Online() {
        auto& settings = *TQGameSettings::Instance();
        settings.apiBaseURL[ENVIRONMENT_KIND::LOCAL] = settings.apiLongPollingURL[ENVIRONMENT_KIND::LOCAL] = server.url;
        TQWWWManagerBase::_userInfo = this;
        TQWWWManagerBase::application = this;
        scenes.offer("maintenance", [](Object&) {});
        client = world.root().create("server")->add<AppWWWManager>();
    }

    /// Steps frames until `test` holds, for `most` seconds at most. False when it never did.
    template <class F> bool within(double most, F test) {
        for (auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(most);
             std::chrono::steady_clock::now() < end && !test();) {
            world.step(0.01);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return test();
    }

    /// One call to its end. None when it failed; `failed` has the number then.
    template <class R> Ref<R> call(APIParameters fields = {}) {
        return std::static_pointer_cast<R>(call(R::fields(), std::move(fields)));
    }
    std::shared_ptr<void> call(const records::Record& type, APIParameters fields) {
        std::shared_ptr<void> got;
        bool ended = false;
        failed = 0;
        client->call(type, std::move(fields))
            .subscribe(
                client, [&](const std::shared_ptr<void>& result) { got = result; },
                [&](const engine::Error& e) {
                    ended = true;
                    try {
                        std::rethrow_exception(e);
                    } catch (const CallAPIException& x) {
                        failed = int(x.ErrorCode);
                    }
                },
                [&] { ended = true; });
        if (!within(30, [&] { return ended; })) failed = -1;
        return got;
    }

    LocalServer server;
    engine::World world;
    engine::Scenes scenes{world};
    AppWWWManager* client;

    int id = -1, failed = 0, restarts = 0;
    std::string password, version = "1";
    std::map<std::string, std::string> navigation;
    std::vector<Ref<UIMaskDialogSender>> dialogs;

private:
    std::string getEncryptUserInfo() override {
        return TQEncrypt::EncryptRJ256(std::to_string(id) + "::" + password + "::0101000000");
    }
    int getUserId() override { return id; }
    std::string getPassword() override { return password; }
    std::string getAppVersion() override { return "1.0.0"; }
    std::string DBVer() override { return version; }
    void setBaseParam(std::map<std::string, std::string> values) override { navigation = std::move(values); }
    void Restert() override { ++restarts; }
    bool openDialog(Ref<UIMaskDialogSender> dialog) override { return dialogs.push_back(dialog), true; }
};
