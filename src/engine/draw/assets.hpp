#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class Atlas;
struct Model;
struct Movie;
class Texture;

/// The pictures, movies and models that templates name: "common" is the file "common.atlas" or "common.png" in one of
/// these folders. Each is loaded once, and stays as long as anyone shows it.
namespace assets {

/// The later folder goes first. An open `Archive` is one too.
void addFolder(const std::string& path);
void removeFolder(const std::string& path);

/// Hears the name that no folder has, and may add the one that does.
inline void (*whenMissing)(const std::string& name) = nullptr;

/// None, and a line in the log, when there is none or it is broken.
std::shared_ptr<Atlas> atlas(const std::string& name);
std::shared_ptr<Texture> texture(const std::string& name);
std::shared_ptr<Movie> movie(const std::string& name);
std::shared_ptr<Model> model(const std::string& name); ///< NAME.obj

/// The same for a file wherever it lies. Its name is known from then on.
std::shared_ptr<Atlas> atlasFrom(const std::string& path);
std::shared_ptr<Texture> textureFrom(const std::string& path);
std::shared_ptr<Movie> movieFrom(const std::string& path);

/// May this file be loaded without a stop? The first question begins to decode its pictures in the background: a
/// picture, those of an atlas or a movie, or all that a template names. Ask until the answer is yes: `co_await
/// until(…)`.
bool ready(const std::string& path);

/// The textures that somebody holds now, those of atlases too.
std::vector<std::shared_ptr<Texture>> textures();

/// What code made or found elsewhere, under a name of its own.
void offer(const std::string& name, std::shared_ptr<Atlas>);

} // namespace assets

} // namespace engine
