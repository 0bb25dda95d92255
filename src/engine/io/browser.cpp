#include "engine/io/browser.hpp"
#include <SDL.h>

namespace engine {

int (*browser)(const char* url) = SDL_OpenURL;

bool isWebPage(const std::string& url) { return url.starts_with("https://") || url.starts_with("http://"); }

bool openInBrowser(const std::string& url) { return isWebPage(url) && browser(url.c_str()) == 0; }

} // namespace engine
