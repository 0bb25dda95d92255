#pragma once
#include "core/records/common.hpp"
#include "engine/io/database.hpp"
#include "town/world.hpp"

/// All that players have, in one file.
class Players {
public:
    Players(const std::string& file, const World& world);

    struct Account {
        int id = -1; ///< none
        std::string name, password;
        std::string settings; ///< as the client wrote them for its next device; only it can read them
    };

    /// A new player with his starter deck.
    Account add(const std::string& name);
    /// Who has this id and password, or -1.
    int find(const std::string& id, const std::string& password);
    std::string nameOf(int player);
    void rename(int player, const std::string& name);

    /// What he has told the navigator: a question's code, and 2 for yes or 1 for no. A later answer replaces an
    /// earlier.
    using Answers = std::vector<std::pair<int, int>>;
    void keepAnswers(int player, const Answers&);

    /// A code that gives this account to another device, once. An older one is good no more.
    std::string handOver(int player, const std::string& settings);
    /// The account behind the code, with a new password: the old device is out. None for a wrong id or code.
    /// The code is used up when that password first comes back: the answer may get lost on its way.
    Account takeOver(const std::string& id, const std::string& code);

    /// The units of his main deck, the hero first.
    List<API_common::charaInfo> mainDeck(int player);

    /// What he has besides units. The values here are a new player's.
    struct State {
        int gems = 250, ap = 30;
        int unread = 1; ///< comments to him on the board: the town's welcome
        std::string emblem = "e201010205000300020";
    };
    State stateOf(int player);
    /// False, and nothing changes, when he can't pay.
    bool buyAp(int player, int ap, int gems);
    /// How many different units he has.
    int kindsOwned(int player);

private:
    std::string setPassword(int player);
    engine::Database _file;
    const World& _world;
};
