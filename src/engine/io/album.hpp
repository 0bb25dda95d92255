#pragma once
#include <string>

namespace engine {

/// Copies a picture file into the device's photo album, and throws when it can't. A desktop has none: there it is the
/// folder "album" among the application's data.
extern void (*addToAlbum)(const std::string& path);

/// Where the player keeps his own pictures, for whoever writes there himself. It may not be there yet.
std::string picturesFolder();
/// Tells the device's album of a new file in there. A desktop needs no telling.
extern void (*tellAlbum)(const std::string& path);

} // namespace engine
