#include "engine/sound/sound_device.hpp"
#include "engine/io/clock.hpp"
#include "engine/log.hpp"
#include "engine/sound/mixer.hpp"
#include <SDL2/SDL.h>
#include <limits>
#include <stdexcept>
#include <string>
#include <thread>
#include <utility>

namespace engine {

/// Throws where there are none. While a sound server has none yet, as when it has just started anew, this waits for
/// them.
static unsigned openSpeakers() {
    SDL_AudioSpec wanted{};
    wanted.freq = Mixer::rate, wanted.format = AUDIO_F32SYS, wanted.channels = 2, wanted.samples = 1024;
    wanted.callback = [](void*, Uint8* to, int bytes) {
        Mixer::main().mix(reinterpret_cast<float*>(to), bytes / int(2 * sizeof(float)));
    };
    if (!SDL_InitSubSystem(SDL_INIT_AUDIO)) {
        if (const unsigned device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0)) return device;
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
    throw std::runtime_error(std::string("no sound: ") + SDL_GetError());
}

SoundDevice::SoundDevice() {
    _paused = false;
    Mixer::main(); // made before the device's thread asks for it, and so gone after it
}

/// A sound server that has stopped asking for more, as while it has no speakers, would hold up the game's end for good.
SoundDevice::~SoundDevice() {
    std::packaged_task<void()> close(end);
    const auto closed = close.get_future();
    std::thread(std::move(close)).detach();
    closed.wait_for(std::chrono::milliseconds(500));
}

/// Once for each that was opened: SDL would end the window's events, too.
void SoundDevice::end() {
    if (!_device) return;
    SDL_CloseAudioDevice(std::exchange(_device, 0));
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

void SoundDevice::pause(bool on) {
    if (_device) SDL_PauseAudioDevice(_device, on);
    _paused = on;
}

void SoundDevice::lose(unsigned device) {
    if (!_device || device != _device) return;
    // Another driver could take the card before the sound server is back.
    if (const char* driver = SDL_GetCurrentAudioDriver()) SDL_SetHint(SDL_HINT_AUDIODRIVER, driver);
    end();
    _wasLost = true;
}

void SoundDevice::update() {
    if (_device || realTime() < _looksAgain) return;
    if (!_opening.valid()) { // the game goes on meanwhile
        _asked = realTime();
        std::packaged_task<unsigned()> open(openSpeakers);
        _opening = open.get_future();
        std::thread([open = std::move(open)]() mutable { open(), SDL_TLSCleanup(); }).detach();
    }
    if (_opening.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return;
    try {
        _device = _opening.get();
        pause(_paused);
    } catch (const std::runtime_error& why) {
        if (!_wasLost && !_looksAgain) logError(why.what());
        // A sound server that let us wait may have them later. Without one the answer comes at once.
        const bool mayCome = _wasLost || realTime() - _asked > 5;
        _looksAgain = mayCome ? realTime() + 2 : std::numeric_limits<double>::infinity();
    }
}

} // namespace engine
