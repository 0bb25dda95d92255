#pragma once
#include "core/cipher/tq_encrypt.hpp"
#include "engine/scenes.hpp"
#include "engine/world.hpp"
#include "pages/calls/app_www_manager.hpp"
#include "support/local_server.hpp"
#include "support/scripted_dialog.hpp"
#include "support/shipped.hpp"
#include <chrono>
#include <thread>

/// A client with the request layer only, and a server for it.
class Online : Shipped, TQLib::ITQUserInfo, APIApplication {
public:
    Online();
    ~Online();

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
    std::shared_ptr<void> call(const records::Record&, APIParameters fields);
    static int codeOf(const engine::Error&);

    LocalServer server;
    TestTemplates templates;
    engine::World world;
    engine::Scenes scenes{world};
    UIMaskDialogQueue* dialogs;
    AppWWWManager* client;

    int id = -1, failed = 0, restarts = 0;
    std::string password;
    std::string version; ///< of the local databases: that of the server
    std::map<std::string, std::string> navigation;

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
    bool openDialog(std::shared_ptr<UIMaskDialogSender> dialog) override { return dialogs->openDialog(dialog), true; }
};
