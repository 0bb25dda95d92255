#pragma once
#include <string>
#include <vector>

class BattleContext;

/// One side's situation and choice in one turn against the computer. The server learns of them at the battle's end; the
/// names are its own.
struct MGNpcBattleData {
    MGNpcBattleData(BattleContext& battle, bool isEnemy);

    int turn;
    int choice_d_order;             ///< who was chosen to move; 0: nobody
    int isFor;                      ///< 1: the cross-fire was chosen
    int for_choice;                 ///< its panel; -1: none
    std::vector<int> reserve_code;  ///< the bench, by deck order
    std::vector<int> position_code; ///< who stands on each of the nine panels; 0: nobody
    int thinkTime;                  ///< seconds

    std::string getJsonData() const;
};
