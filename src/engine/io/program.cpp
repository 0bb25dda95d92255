#include "engine/io/program.hpp"
#include "engine/log.hpp"
#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

namespace engine {

bool startProgram(std::vector<const char*> words, const std::string& loss) {
    const std::string fault = loss + ": " + words[0] + " fails, or isn't there";
    words.push_back(nullptr);
    posix_spawn_file_actions_t silence;
    posix_spawn_file_actions_init(&silence);
    for (int stream : {STDOUT_FILENO, STDERR_FILENO})
        posix_spawn_file_actions_addopen(&silence, stream, "/dev/null", O_WRONLY, 0);
    pid_t process;
    const int error =
        posix_spawnp(&process, words[0], &silence, nullptr, const_cast<char* const*>(words.data()), environ);
    posix_spawn_file_actions_destroy(&silence);
    if (error) return logError(fault), false;

    std::thread([process, fault] {
        int status = 0;
        if (waitpid(process, &status, 0) == process && status) logError(fault);
    }).detach();
    return true;
}

} // namespace engine
