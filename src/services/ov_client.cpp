#include "services/ov_client.hpp"
#include <stdexcept>

namespace orvanta_analytics {

OVClient& OVClient::GetInstance(std::optional<Config> config) {
    static std::optional<OVClient> instance;
    if (!instance) {
        if (!config) throw std::invalid_argument("config parameter is required on first call.");
        instance = OVClient(std::move(*config));
    }
    return *instance;
}

} // namespace orvanta_analytics
