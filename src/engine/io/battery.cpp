#include "engine/io/battery.hpp"
#include <SDL.h>

namespace engine {

Battery (*battery)() = [] {
    int percent = -1;
    SDL_PowerState state = SDL_GetPowerInfo(nullptr, &percent);
    return Battery{percent < 0 ? -1 : float(percent) / 100,
                   state == SDL_POWERSTATE_CHARGING || state == SDL_POWERSTATE_CHARGED};
};

} // namespace engine
