#pragma once
#include "engine/io/notifications.hpp"

struct IconBadgeCleanerBinding {
    /// Takes the number off the application's icon, where the device shows one.
    static void Clean() { engine::notifications()->clearBadge(); }
};
