#include "engine/io/notifications.hpp"
#include "engine/io/clock.hpp"
#include "engine/log.hpp"
#include <spawn.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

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
    const char* words[] = {"notify-send", "--", _sender.c_str(), text.c_str(), nullptr};
    pid_t process;
    if (posix_spawnp(&process, words[0], nullptr, nullptr, const_cast<char* const*>(words), environ))
        return logError("a notification can't be shown: this desktop has no notify-send");
    std::thread([process] { waitpid(process, nullptr, 0); }).detach();
}

std::unique_ptr<Notifications>& notifications() {
    static std::unique_ptr<Notifications> used = std::make_unique<DesktopNotifications>();
    return used;
}

} // namespace engine
