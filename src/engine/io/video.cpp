#include "engine/io/video.hpp"
#include "engine/sources.hpp"

namespace engine {

Observable<bool> (*playVideo)(const Video&) = [](const Video&) { return just(false); };

} // namespace engine
