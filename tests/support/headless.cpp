#include <cstdlib>
#include <filesystem>

/// Tests and benchmarks open no window and make no noise, unless their environment says so, and what they write for
/// themselves stays in the build's folder.
static const bool isHeadless = [] {
    setenv("SDL_VIDEODRIVER", "offscreen", false);
    setenv("SDL_AUDIODRIVER", "dummy", false);
    setenv("TEST_TMPDIR", std::filesystem::absolute(BUILD_DIR).c_str(), false);
    return true;
}();
