#pragma once
#include <string>

namespace engine {

/// Is this an address of http or https?
bool isWebPage(const std::string& url);

/// Shows a web page in the device's browser. False for any other address than http and https, and where nothing can
/// open it. A desktop that has `xdg-open` but no browser only says so in the log.
bool openInBrowser(const std::string& url);

/// What opens it: the system, unless a test takes the addresses.
extern int (*browser)(const char* url);

} // namespace engine
