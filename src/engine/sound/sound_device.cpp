#include "engine/sound/sound_device.hpp"
#include "engine/io/clock.hpp"
#include "engine/log.hpp"
#include "engine/sound/mixer.hpp"
#include <SDL2/SDL.h>
#include <string>

namespace engine {

void SoundDevice::begin() {
    SDL_AudioSpec wanted{};
    wanted.freq = Mixer::rate, wanted.format = AUDIO_F32SYS, wanted.channels = 2, wanted.samples = 1024;
    wanted.callback = [](void*, Uint8* to, int bytes) {
        Mixer::main().mix(reinterpret_cast<float*>(to), bytes / int(2 * sizeof(float)));
    };
    Mixer::main(); // made before the device's thread asks for it, and so gone after it
    if (!SDL_InitSubSystem(SDL_INIT_AUDIO)) _device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (_device)
        pause(_paused);
    else if (!_looksAgain)
        logError(std::string("no sound: ") + SDL_GetError());
}

void SoundDevice::end() {
    if (_device) SDL_CloseAudioDevice(_device);
    _device = 0;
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
    _looksAgain = realTime();
}

void SoundDevice::update() {
    if (!_looksAgain || realTime() < _looksAgain) return;
    begin();
    if (_device)
        _looksAgain = 0;
    else
        end(), _looksAgain = realTime() + 2;
}

} // namespace engine
