#pragma once

namespace engine {
class Scenes;
}

/// Offers the scenes of the game: "boot", which starts it, and "maintenance", which keeps a client out of a closed or
/// failing one. Afterwards `scenes.load("boot")` is all that a program or a test has to do.
void offerAppScenes(engine::Scenes& scenes);
