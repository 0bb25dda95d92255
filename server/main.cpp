// The town: the game's server on this machine, for this machine.
#include "engine/io/clock.hpp"
#include "engine/io/crash_trace.hpp"
#include "engine/io/files.hpp"
#include "engine/io/folder_lock.hpp"
#include "engine/io/folders.hpp"
#include "http/game_server.hpp"
#include "rehearsal.hpp"
#include "town/frame/area.hpp"
#include <filesystem>
#include <iostream>
#include <unistd.h>

/// Where the town runs that has these players. Another start of the same user finds it so; a town of another user, or
/// whatever else listens on this machine, never.
static std::string addressBeside(const std::string& players) { return engine::files::folderOf(players) + "/address"; }

/// The versions that this game may have. A town keeps those with which it began: a game with others would be asked to
/// update for ever.
static std::string versions() {
    const std::string list = engine::folders().content + "/streaming/version.json";
    return engine::files::exists(list) ? engine::files::read(list) : "";
}

/// The port that the settings name, or any other while somebody else has it.
static int listen(GameServer& server) {
    try {
        return server.listen(8010);
    } catch (const std::exception&) {
        return server.listen(0);
    }
}

int main(int count, char** words) try {
    engine::traceCrashes();
    const std::string usage = "server [-port N] [-data FILE] [-content FOLDER] [-testers|-check]";
    auto& folders = engine::folders() = engine::Folders::usual("mirvek-server");
    std::string data = folders.data + "/players", port;
    bool forTesters = false, checks = false;
    const std::map<std::string, std::string*> values = {
        {"-port", &port}, {"-data", &data}, {"-content", &folders.content}};
    for (int i = 1; i < count; ++i) {
        const std::string word = words[i];
        if (word == "-testers")
            forTesters = true;
        else if (word == "-check")
            checks = true;
        else if (values.contains(word) && i + 1 < count)
            *values.at(word) = words[++i];
        else
            throw std::invalid_argument("can't use '" + word + "': " + usage);
    }
    if (checks) return rehearse(), 0;
    data = std::filesystem::absolute(data); // its folder has the address too
    const int number = port.empty() ? 0 : wholeNumber(port).value_or(-1);
    if (number < 0 || number > 65535) throw std::invalid_argument("'" + port + "' is no port");

    // For a game that is to be played again: the town is founded then, and its clock moves only by "wait".
    if (forTesters && std::getenv("TOWN_TIME")) {
        engine::clockSource.now = [] { return std::atof(std::getenv("TOWN_TIME")); };
    } else if (forTesters && std::getenv("TOWN_AHEAD")) {
        static const auto system = engine::clockSource.now;
        engine::clockSource.now = [] { return system() + std::atof(std::getenv("TOWN_AHEAD")); };
    }

    const engine::FolderLock players(engine::files::folderOf(data));
    const std::string address = addressBeside(data), known = address + ".versions";
    if (players.isTaken()) {
        if (!port.empty()) throw std::runtime_error("another server has opened " + data);
        for (int tries = 0; tries < 100 && !engine::files::exists(address); ++tries) usleep(100'000); // it may begin
        if (!engine::files::exists(address))
            throw std::runtime_error("another server has opened " + data +
                                     " and doesn't say where it runs: close the game that started it");
        if (!engine::files::exists(known) || engine::files::read(known) != versions())
            throw std::runtime_error("the town that runs is of another version: close the game that started it");
        std::cout << engine::files::read(address) << " runs already" << std::endl;
        return 0;
    }
    engine::files::remove(address);
    town::Hall hall(data);
    if (forTesters) hall.arrange(0, "dice 1"); // each run of a test meets the same town
    GameServer server(hall, folders.content + "/server", forTesters);
    town::ownAddress =
        "http://127.0.0.1:" + std::to_string(port.empty() ? listen(server) : server.listen(number)) + "/";
    engine::files::write(known, versions());
    engine::files::write(address, town::ownAddress);
    std::cout << town::ownAddress << std::endl;
    server.run();
} catch (const std::exception& e) {
    std::cerr << "server: " << e.what() << "\n";
    return 1;
}
