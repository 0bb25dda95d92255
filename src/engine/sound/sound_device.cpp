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
        std::packaged_task<unsigned()> open(openSpeakers);
        _opening = open.get_future();
        std::thread([open = std::move(open)]() mutable { open(), SDL_TLSCleanup(); }).detach();
    }
    if (_opening.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return;
    try {
        _device = _opening.get();
        pause(_paused);
    } catch (const std::runtime_error& why) {
        if (!_wasLost) logError(why.what());
        _looksAgain = _wasLost ? realTime() + 2 : std::numeric_limits<double>::infinity();
    }
}

} // namespace engine
