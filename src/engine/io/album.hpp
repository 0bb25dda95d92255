#pragma once
#include <string>

namespace engine {

/// Copies a picture file into the device's photo album, and throws when it can't. A desktop has none: there it is the
/// folder "album" among the application's data.
extern void (*addToAlbum)(const std::string& path);

} // namespace engine
