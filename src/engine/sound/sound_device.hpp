#pragma once
#include <future>

namespace engine {

/// The device's speakers: plays what the mixer gives. Without any the game goes on in silence, with a line in the log.
class SoundDevice {
public:
    SoundDevice();
    ~SoundDevice();
    SoundDevice(const SoundDevice&) = delete;

    void pause(bool);
    /// A device has gone. When it is this one, as after the system's sound server has started anew, `update` looks for
    /// another until there is one.
    void lose(unsigned device);
    void update();
    /// Is there one that plays? Else somebody has to let the mixer's time pass.
    static bool open() { return _device && !_paused; }

private:
    static void end();

    static inline unsigned _device = 0;
    static inline bool _paused = false;
    std::future<unsigned> _opening;
    double _asked = 0;      ///< when, for those
    bool _wasLost = false;  ///< so there are some
    double _looksAgain = 0; ///< when, while there are none
};

} // namespace engine
