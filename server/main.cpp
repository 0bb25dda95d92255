// server [-port N] [-data FILE] [-content FOLDER]: the game server on this machine, for this machine.
#include "town/endpoints.hpp"
#include "engine/io/files.hpp"
#include "engine/io/folders.hpp"
#include <cstring>
#include <iostream>

int main(int count, char** words) try {
    auto& folders = engine::folders() = engine::Folders::usual("mirvek-server");
    std::string data = folders.data + "/players";
    int port = 8010;
    for (int i = 1; i + 1 < count; i += 2)
        if (!std::strcmp(words[i], "-port"))
            port = std::stoi(words[i + 1]);
        else if (!std::strcmp(words[i], "-data"))
            data = words[i + 1];
        else if (!std::strcmp(words[i], "-content"))
            folders.content = words[i + 1];
        else
            throw std::invalid_argument(std::string("server [-port N] [-data FILE] [-content FOLDER], not ") +
                                        words[i]);

    engine::files::makeFolder(engine::files::folderOf(data));
    World world(folders.content + "/server/world.json");
    Players players(data, world);
    GameServer server(folders.content + "/server");
    offerAccounts(server, players, world);
    offerNavigation(server, players);
    offerTalks(server, players, folders.content + "/server/talks.json");

    port = server.listen(port);
    std::cout << "http://127.0.0.1:" << port << "/" << std::endl;
    server.run();
} catch (const std::exception& e) {
    std::cerr << "server: " << e.what() << "\n";
    return 1;
}
