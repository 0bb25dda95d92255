#pragma once
#include "engine/io/web_carrier.hpp"
#include "support/hooked.hpp"
#include "support/player.hpp"

/// A player whose game is the same at each run, however long it lasts. His device's clock and the town's begin at the
/// same noon and go with the frames; requests reach the server one by one, and time out by the game's time.
class Clockwork {
    /// It stands first: the server must know the time as it starts.
    struct Noon {
        Noon();
        ~Noon();
    } _noon;
    Hooked<engine::ClockSource> _clock;
    Hooked<decltype(engine::webCarrier)> _carrier;

public:
    explicit Clockwork(const std::string& content = "/content");

    /// What befalls the requests from now on: an order for the server, or "slow", for answers that take some seconds.
    /// "silent" and "stall" cost no real time here.
    void orders(const std::string& words);
    /// Set-ups of the town. When they let time pass, it does so for the device too.
    void arranges(const std::string& setUps);

    Player player;

private:
    static Routine carry(engine::WebRequest, engine::Out<engine::WebReply>);
    static void windTown();
};
