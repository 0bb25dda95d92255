#pragma once

namespace engine {
class Application;
class Scenes;
} // namespace engine

/// Offers the scenes of the game: "boot", which starts it, and "maintenance", which keeps a client out of a closed or
/// failing one. Afterwards `scenes.load("boot")` is all that a program or a test has to do.
void offerAppScenes(engine::Scenes& scenes);

/// For measuring the start: takes its waits and fades away, and ends the program with the title's first picture.
void hurryToTitle(engine::Scenes& scenes, engine::Application& application);
