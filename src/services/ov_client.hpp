#pragma once
#include <optional>
#include <string>

namespace orvanta_analytics {

/// Who the client is at the analytics service.
struct Config {
    double ProjectId = 0;
    std::string Uid;
    std::string WriteToken, ReadToken;
    std::string TrackingUrl = {}, PredictionUrl = {}; ///< empty: the service's own
    bool IsDebug = false;
};

/// The client of the analytics service. It knows who the player is there; it has no events yet, and sends nothing.
class OVClient {
public:
    /// The one client of this process, made from the first configuration that it is given. Throws
    /// `std::invalid_argument` while there has been none.
    static OVClient& GetInstance(std::optional<Config> config = {});

    const Config& config() const { return _config; }

private:
    explicit OVClient(Config config) : _config(std::move(config)) {}
    Config _config;
};

} // namespace orvanta_analytics
