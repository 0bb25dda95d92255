#pragma once
#include "battle/flow/competition_data.hpp"
#include "pages/tq_stack_manager.hpp"

/// Where the record of the next battle waits between screens. The rules know no such place: a battle is handed its own.
struct BattleEntry {
    /// The last one saved counts. All who read it share it.
    static void Save(Ref<Competition_Data> data) { TQStackManager::set(Competition_Data::KEY_NAME, std::move(data)); }
    /// None until one was saved.
    static Ref<Competition_Data> GetData() { return TQStackManager::get<Competition_Data>(Competition_Data::KEY_NAME); }
};
