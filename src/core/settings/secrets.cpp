/*
 * Fills the secrets from parsed JSON and checks them before they are handed out. Instance() loads
 * them through read, which takes what it finds; what is missing or has a wrong size only comes out
 * in Get.
 */
#include "core/settings/secrets.hpp"
#include <nlohmann/json.hpp>
#include <stdexcept>

void Secrets::read(const nlohmann::ordered_json& json) {
    // An absent key keeps the member's default; a value of the wrong type throws, and
    // settings::load turns that into false.
    auto take = [&](const char* name, auto& to) { to = json.value(name, to); };
    take("SHARED_KEY", SHARED_KEY);
    take("SHARED_IV", SHARED_IV);
    take("SHA256_PRIVATE_KEY", SHA256_PRIVATE_KEY);
    take("fileNamePassword", fileNamePassword);
    take("bodyXor", bodyXor);
    take("dbSecurityPass", dbSecurityPass);
    take("twitterConsumerKey", twitterConsumerKey);
    take("twitterConsumerSecret", twitterConsumerSecret);
    take("analyticsWriteToken", analyticsWriteToken);
    take("analyticsReadToken", analyticsReadToken);
}

const Secrets& Secrets::Get() {
    auto need = [](bool given, const char* what) {
        if (!given) throw std::runtime_error(std::string("Settings/Secrets.json: ") + what);
    };
    const Secrets* s = Instance();
    // This has to come first: the checks below go through the pointer.
    need(s, "can't be read");
    need(s->SHARED_KEY.size() == 32, "SHARED_KEY must have 32 bytes");
    need(s->SHARED_IV.size() == 32, "SHARED_IV must have 32 bytes");
    need(!s->SHA256_PRIVATE_KEY.empty(), "SHA256_PRIVATE_KEY is missing");
    need(!s->fileNamePassword.empty(), "fileNamePassword is missing");
    // The default of -1 fails here, so a missing bodyXor is noticed too; 0 passes.
    need(s->bodyXor >= 0 && s->bodyXor < 256, "bodyXor must be a byte");
    return *s;
}
