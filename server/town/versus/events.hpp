#pragma once
#include "battle/model/mg_def.hpp"
#include "town/frame/days.hpp"
#include "town/frame/tables.hpp"
#include "town/frame/texts.hpp"
#include "town/units/units.hpp"

namespace town::versus {

/// A row of versus-events.tsv: where players meet, and who may.
class Event {
public:
    using Kind = MGDef::BATTLE_MAP_CODE;

    /// By its key: "ladder", "free", "disciple" … Battles of one that has left the table count as free ones.
    explicit Event(std::string_view key);
    /// By the code that a client sent; none when there is none.
    static std::optional<Event> find(int code);
    static Event ladder() { return Event("ladder"); }

    const Row& row() const { return *_row; }
    const std::string& key() const { return _row->key; }
    /// In one line.
    std::string name() const { return replaced(row()["name"], "\n", " "); }
    Kind kind() const;
    bool isFree() const { return kind() == Kind::FREE_BATTLE; }
    /// The players' disciples fight it, each client by itself.
    bool isForDisciples() const { return key() == "disciple"; }
    /// The ticket that an entry takes, and how many.
    static constexpr const char* ticket = "ticket-versus";
    int tickets() const { return _row->number("tickets"); }

    /// None for one that is always open.
    std::optional<Days> days() const { return Days::of(row()); }
    bool isOpen() const { return !days() || days()->contain(); }
    bool allows(const std::string& hero) const;

    /// What keeps a player out: the first that is true.
    enum class Lock { None, Days, Rating, Hero, Ticket };
    Lock lockFor(int player) const;

    /// The deck that he names, if he may enter with it now. `isLent`: the hero's deck as the town lends it.
    std::optional<Deck> admit(int player, Chosen, bool isLent) const;

private:
    const Row* _row;
};

/// A text of versus-words.tsv.
inline const std::string& words(std::string_view key) { return table("versus-words")[key]["text"]; }

} // namespace town::versus
