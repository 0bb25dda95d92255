#pragma once
#include "core/records/quest.hpp"
#include "town/frame/clock.hpp"
#include "town/frame/tables.hpp"
#include "town/shop/goods.hpp"
#include <optional>

// The maps and stages of content/town, and how far a player has come with them.
namespace town::quest {

/// A row of quest-maps.tsv.
struct Map {
    const Row& row;

    static std::optional<Map> find(int code);
    int code() const { return row.number("map"); }
    int group() const { return row.number("group"); }

    /// When its days end; 0 when it is always there, and none outside its days.
    std::optional<Time> end() const;
    /// In tenths; 0 when it asks for none.
    int leastRating() const;
    /// Is it among his maps at all, open or locked?
    bool isListed() const { return row["after"] != "never" && end(); }
    bool isOpen(int player) const;
};
std::vector<Map> maps();

struct Mission {
    std::string kind, value; ///< "turns" and "12"
    Good reward;
};

/// What a player has done on a stage.
struct Progress {
    bool cleared = false;
    bool caught = false; ///< he has brought its target home
    int missions = 0;    ///< a bit for each that he has met
    bool hasMet(std::size_t mission) const { return missions >> mission & 1; }
};

/// A row of quest-stages.tsv.
struct Stage {
    const Row& row;

    static std::optional<Stage> find(int code);
    int code() const { return row.number("stage"); }
    Map map() const { return Map::find(code() / 100).value(); }
    bool isLesson() const { return code() >= 900'000; }

    /// What follows a rule's name, which may be nothing. None when the stage hasn't that rule.
    std::optional<std::string> rule(std::string_view name) const;
    /// The same as a number; else 0.
    int ruleNumber(std::string_view name) const;
    /// What entering costs besides action points.
    std::optional<Good> ticket() const;
    const std::string& target() const { return row["target"]; }
    std::vector<Mission> missions() const;
    std::string taskOf(const Mission&) const;
    /// Its rows of quest-waves.tsv.
    std::vector<const Row*> waves() const;
    /// The id of its story with this ending, "001" before it or "002" after; empty when there is none.
    std::string story(std::string_view ending) const;

    Progress progress(int player) const;
    void keep(int player, const Progress&) const;
    bool isOpen(int player) const;
};
std::vector<Stage> stagesOf(const Map&);

/// The mark on each stage that he has set out for.
inline constexpr const char* startedMark = "quest.started";

/// A mission as any of the answers tells it, before its reward is given. `state`: its `CLEAR_TIMING`.
template <class R> void describeMission(R& to, int player, const Stage& stage, const Mission& mission, int state) {
    const Good reward = state == API_common::CLEARD ? mission.reward : asReceived(player, mission.reward);
    describe(to, reward);
    to.DETAIL = stage.taskOf(mission);
    to.ITEM_DIV_GROUP = item(reward.word).kind == "skin" ? API_quest_getStageList::SkinGroup : 0;
    to.IS_CLEAR = state;
}

// As the lists tell them to this player.
Ref<API_quest_getMapList::mapInfo> mapInfo(int player, const Map&);
Ref<API_quest_getStageList::stageInfo> stageInfo(int player, const Stage&);

/// A talk as it comes along with another answer: the bare table of its steps.
Ref<API_common::talkInfo> talkItem(const std::string& id);

} // namespace town::quest
