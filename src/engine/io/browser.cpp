#include "engine/io/browser.hpp"
#include <SDL.h>

namespace engine {

int (*browser)(const char* url) = SDL_OpenURL;

bool openInBrowser(const std::string& url) {
    return (url.starts_with("https://") || url.starts_with("http://")) && browser(url.c_str()) == 0;
}

} // namespace engine
