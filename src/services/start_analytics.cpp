#include "services/start_analytics.hpp"
#include "app/account_manager.hpp"
#include "core/settings/secrets.hpp"
#include "engine/io/random.hpp"
#include "services/ov_client.hpp"

void startAnalytics() {
    constexpr double project = 7;
    auto& account = AccountManager::Instance();
    // Who has no account yet is somebody new to the service, for as long as the process runs.
    const auto user = account.hasAccount() ? std::to_string(account.getUserId()) : engine::newGuid();
    auto& secrets = Secrets::Get();
    orvanta_analytics::OVClient::GetInstance(
        orvanta_analytics::Config{project, user, secrets.analyticsWriteToken, secrets.analyticsReadToken});
}
