#include "engine/io/share.hpp"
#include <SDL.h>

namespace engine {

bool (*share)(const Shared&) = [](const Shared& what) {
    std::string copied = what.text + (what.text.empty() || what.link.empty() ? "" : "\n") + what.link;
    if (copied.empty()) copied = what.image;
    return !copied.empty() && SDL_SetClipboardText(copied.c_str()) == 0;
};

} // namespace engine
