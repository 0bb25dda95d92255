#include "engine/io/browser.hpp"
#include "engine/io/program.hpp"

namespace engine {

int (*browser)(const char* url) = [](const char* url) {
    return startProgram({"xdg-open", url}, "a web page can't be shown") ? 0 : -1;
};

bool isWebPage(const std::string& url) { return url.starts_with("https://") || url.starts_with("http://"); }

bool openInBrowser(const std::string& url) { return isWebPage(url) && browser(url.c_str()) == 0; }

} // namespace engine
