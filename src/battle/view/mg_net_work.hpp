#pragma once
#include "battle/flow/server_exchange.hpp"
#include "core/tq_custom_behaviour.hpp"

/// The exchange of a battle that is seen: it calls as all pages do, and asks the player when that fails.
///
///     co_await MGManager::Part<MGNetWork>()->SendDataRequest(MGManager::Battle(), MGNetWork::API_SEND::END);
class MGNetWork : public TQCustomBehaviour, public ServerExchange {
public:
    static void describe(Describe<MGNetWork>) {}

private:
    Observable<Answer> request(const records::Record& result, const Form&) override;
    Routine awaitRetry(std::string error) override;
};
