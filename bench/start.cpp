// What the client costs from its start to the title's first picture, in all its threads and in the system: each run is
// a first start on a new device, against the local server. Only the graphics driver's own cache is warm.
#include "core/settings/amend.hpp"
#include "support/local_server.hpp"
#include <algorithm>
#include <nlohmann/json.hpp>
#include <sys/resource.h>

namespace fs = std::filesystem;

/// Runs a program with these words, and tells the seconds that processors have spent on it.
template <class... Words> static double cost(const std::string& program, Words... words) {
    const pid_t child = fork();
    if (!child) execl(program.c_str(), program.c_str(), words..., nullptr), _exit(127);
    int status = 0;
    rusage used{};
    if (wait4(child, &status, 0, &used) < 0 || status) throw std::runtime_error(program + " failed");
    auto seconds = [](timeval t) { return double(t.tv_sec) + double(t.tv_usec) / 1e6; };
    return seconds(used.ru_utime) + seconds(used.ru_stime);
}

/// The built client in a place of its own, with the settings of a test.
static void install(const fs::path& place) {
    fs::remove_all(place), fs::create_directories(place / "content");
    fs::create_hard_link(BUILD_DIR "/mirvek", place / "mirvek");
    for (auto folder : {"content/resources", "content/streaming"})
        fs::copy(fs::path(BUILD_DIR) / folder, place / folder,
                 fs::copy_options::recursive | fs::copy_options::create_hard_links);
    const fs::path settings = "content/resources/Settings";
    for (auto& file : fs::directory_iterator(BUILD_DIR / settings)) {
        auto json = nlohmann::ordered_json::parse(engine::files::read(file.path()));
        settings::amend(file.path().stem(), json);
        engine::files::write(place / settings / file.path().filename(), json.dump());
    }
}

int main() {
    const fs::path place = BUILD_DIR "/installed";
    LocalServer server;
    install(place);
    const std::string town = "-town=" + server.url;
    setenv("XDG_DATA_HOME", (place / "device/data").c_str(), true);
    setenv("XDG_CACHE_HOME", (place / "device/cache").c_str(), true);
    setenv("MESA_SHADER_CACHE_DIR", (place / "driver").c_str(), true);

    bool allHold = true;
    for (auto [window, limit] : {std::pair{"-window=480x852", 3.}, {"-window=1080x1920", 4.}}) {
        // The quickest run of each counts: whatever else the machine does only slows it.
        double empty = 1e9, client = 1e9;
        for (int run = 0; run < 15; ++run) {
            fs::remove_all(place / "device");
            empty = std::min(empty, cost(BUILD_DIR "/empty_window", window));
            client = std::min(client, cost(place / "mirvek", window, "-hurry-to-title", town.c_str()));
        }
        const bool holds = client <= empty * limit;
        allHold &= holds;
        std::printf("an empty window %.0f ms, the client %.0f ms\n", empty * 1000, client * 1000);
        std::printf("to the title, %s: %.2f times, at most %.1f: %s\n", window, client / empty, limit,
                    holds ? "holds" : "FAILS");
    }
    fs::remove_all(place);
    return !allHold;
}
