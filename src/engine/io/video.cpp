#include "engine/io/video.hpp"
#include "engine/io/files.hpp"
#include "engine/io/folders.hpp"
#include "engine/routine.hpp"
#include "engine/sources.hpp"
#include <csignal>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

namespace engine {

namespace {

constexpr double longestFilm = 300; // seconds: a player that shows one for longer hangs

/// The program that shows a film. It ends with whoever waits for it.
struct Projector {
    pid_t process = 0;
    int status = 0;

    bool hasEnded() {
        if (process && waitpid(process, &status, WNOHANG) != 0) process = 0;
        return !process;
    }
    ~Projector() {
        if (process && kill(process, SIGKILL) == 0) waitpid(process, nullptr, 0);
    }
};

Routine project(Video film, Out<bool> out) {
    const std::string path = folders().content + "/streaming/" + film.file;
    std::vector words{"ffplay", "-fs", "-autoexit", "-loglevel", "quiet", "-i", path.c_str()};
    if (film.endsOnTouch) words.push_back("-exitonmousedown");
    words.push_back(nullptr);

    pid_t process;
    if (!files::exists(path) ||
        posix_spawnp(&process, words[0], nullptr, nullptr, const_cast<char* const*>(words.data()), environ))
        co_return out(false);
    Projector projector{process};
    co_await when([&] { return projector.hasEnded(); }).takeUntil(afterUnscaled(longestFilm));
    out(!projector.process && projector.status == 0);
}

} // namespace

Observable<bool> (*playVideo)(const Video&) = [](const Video& film) {
    return stream<bool>([film](Out<bool> out) { return project(film, out); });
};

} // namespace engine
