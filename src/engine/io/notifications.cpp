#include "engine/io/notifications.hpp"
#include "engine/io/clock.hpp"
#include "engine/io/program.hpp"

namespace engine {

void DesktopNotifications::schedule(const std::string& label, const std::string& text, double time) {
    _waiting[label] = {text, time};
}

void DesktopNotifications::update() {
    for (auto one = _waiting.begin(); one != _waiting.end();) {
        const bool due = one->second.time <= now();
        if (due && _enabled) show(one->second.text);
        one = due ? _waiting.erase(one) : std::next(one);
    }
}

void DesktopNotifications::show(const std::string& text) {
    startProgram({"notify-send", "--", _sender.c_str(), text.c_str()}, "a notification can't be shown");
}

std::unique_ptr<Notifications>& notifications() {
    static std::unique_ptr<Notifications> used = std::make_unique<DesktopNotifications>();
    return used;
}

} // namespace engine
