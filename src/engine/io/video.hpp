#pragma once
#include "engine/stream.hpp"
#include <string>

namespace engine {

/// A film for the device's own player: whole and undistorted on black, over everything and without controls.
struct Video {
    std::string file; ///< among those that ship beside the program
    bool endsOnTouch = false;
};

/// Plays it. Tells once, when the screen is the program's again: false when it couldn't be played. A desktop
/// hands it to `ffplay`, where that is installed.
extern Observable<bool> (*playVideo)(const Video&);

} // namespace engine
