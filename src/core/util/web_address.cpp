#include "core/util/web_address.hpp"
#include <initializer_list>

std::string_view originOf(std::string_view url) {
    const auto host = url.find("://");
    return host == url.npos ? "" : url.substr(0, url.find_first_of("/?#", host + 3));
}

std::string placeOf(std::string_view url) {
    const auto scheme = url.find("://");
    if (scheme != url.npos) url.remove_prefix(scheme + 3);
    url = url.substr(0, url.find_first_of("?#"));
    const auto user = url.substr(0, url.find('/')).rfind('@');
    return std::string(user == url.npos ? url : url.substr(user + 1));
}

bool isConfidential(std::string_view url) {
    const auto origin = originOf(url);
    if (origin.starts_with("https://")) return true;
    for (std::string_view here : {"http://127.0.0.1", "http://localhost", "http://[::1]"}) {
        if (!origin.starts_with(here)) continue;
        const auto port = origin.substr(here.size());
        return port.empty() || (port[0] == ':' && port.find_first_not_of("0123456789", 1) == port.npos);
    }
    return false;
}
