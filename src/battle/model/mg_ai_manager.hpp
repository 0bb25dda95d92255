#pragma once
#include "battle/model/chr_list.hpp"
#include "battle/model/mg_ai_logic.hpp"
#include <optional>
#include <vector>

class BattleContext;

/// The computer opponent, and the player's own side in auto play. It tries every move on the battle itself, follows one
/// exchange of attacks, and puts all back. It never draws from the network generator.
class MGAIManager {
public:
    /// A choice, or a candidate for one.
    struct ChrMovePoint {
        int DeckID = 0;      ///< who moves; 0: nobody
        int PanelIndex = -1; ///< where to
        float Point = 0;
        bool IsCrossFire = false;
        int CrossFireIndex = -1; ///< the panel of the other field that it is fired at

        bool IsStable() const { return DeckID < 1 && PanelIndex == -1; }
    };
    using MovePointList = std::vector<ChrMovePoint>;

    explicit MGAIManager(BattleContext& battle);

    /// Chooses for a side. The battle is as before when it returns.
    ChrMovePoint MoveCalculation(bool isEnemy);

private:
    struct Simulated {
        MGChrParam* unit;
        int hp;
    };
    const MGUserParam& profile() const { return _isEnemy ? _enemyUserParam : _playerUserParam; }
    int livingUnits(bool isEnemy) const;

    MovePointList GetBestMovePointList(int backupIndex, bool isEnemy);
    ChrMovePoint GetBestMovePoint(MovePointList& list, bool isEnemy, bool enableAssault, int enemySelectCount);
    int crossFireTarget() const;
    float EvaluationMovePoint(int deckID, bool isEnemy, int panelIndex, int backupIndex);
    float EvaluationDamage(const Simulated& attacker, bool isOwn, const MGAILogic& logic);
    float itemValue(const MGChrParam& unit, int effectType, const MGAILogic& logic) const;
    void tryMove(const ChrMovePoint& move, bool isEnemy);

    BattleContext& _battle;
    const MGUserParam _enemyUserParam, _playerUserParam;
    bool _isEnemy = false;                         ///< who is searched for
    std::optional<MGAILogic> _attacker, _defender; ///< the weights of this search, for its side and the other
    std::vector<int> _startPanels[2];              ///< by place in the field list: where the units stood
    std::optional<ChrMovePoint> _stableMovePoint;  ///< staying, as it was valued last for the searching side
    std::vector<Simulated> _units;                 ///< the living ones in speed order, while a move is valued
};
