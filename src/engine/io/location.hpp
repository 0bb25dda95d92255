#pragma once
#include <memory>

namespace engine {

/// Finds out where on earth the device is.
class Location {
public:
    enum class State { Stopped, Searching, Found, Failed };
    struct Place {
        float latitude = 0, longitude = 0; ///< degrees
    };
    virtual ~Location() = default;

    /// Has the player allowed the application to know?
    virtual bool allowed() const = 0;
    virtual void start() = 0;
    virtual void stop() = 0;
    virtual State state() const = 0;
    /// The last one found.
    virtual Place place() const = 0;
};

/// For a device that can't tell: it is where it was told to be. Without a place the player hasn't allowed it.
class FixedLocation : public Location {
public:
    FixedLocation() = default;
    explicit FixedLocation(Place place) : _place(place), _known(true) {}
    bool allowed() const override { return _known; }
    void start() override { _state = _known ? State::Found : State::Failed; }
    void stop() override { _state = State::Stopped; }
    State state() const override { return _state; }
    Place place() const override { return _place; }

private:
    Place _place;
    bool _known = false;
    State _state = State::Stopped;
};

/// The one in use, never none. The application sets a fixed place, a phone build the device's own.
std::unique_ptr<Location>& location();

} // namespace engine
