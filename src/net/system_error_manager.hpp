#pragma once
#include <string>

/// What the maintenance screen tells the player: set it just before that scene is loaded.
struct SystemErrorManager {
    inline static std::string Title, Message, Url;
};
