#pragma once
#include <string>

namespace engine {

/// What a player passes on to friends. Each may be empty.
struct Shared {
    std::string text, link;
    std::string image; ///< the path of a picture file
};

/// Hands it to the device's share sheet. A desktop has none: text and link go to the clipboard, or else the
/// picture's path. False when nothing could be done.
extern bool (*share)(const Shared&);

} // namespace engine
