#pragma once

namespace engine {

/// The device's speakers: plays what the mixer gives. Without any the game goes on in silence, with a line in the log.
class SoundDevice {
public:
    SoundDevice();
    ~SoundDevice();
    SoundDevice(const SoundDevice&) = delete;

    void pause(bool);
    /// Is there one that plays? Else somebody has to let the mixer's time pass.
    static bool open() { return _device && !_paused; }

private:
    static inline unsigned _device = 0;
    static inline bool _paused = false;
};

} // namespace engine
