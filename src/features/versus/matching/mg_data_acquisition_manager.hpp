// Nothing uses it yet.
#pragma once
#include "core/game.hpp"
#include "core/records/record.hpp"
#include <optional>

/// What is known of one versus battle before it begins, and the opponent's deck on demand. The pages take all that from
/// the battle's entry; this is for whoever has none.
class MGDataAcquisitionManager {
public:
    struct AreaInfo {
        int Code;
        std::string Name, AreaResource;
    };
    struct EnemyInfo {
        int ID;
        std::string Name, IconResource;
    };
    struct DeckInfo {
        struct DeckCharaInfo {
            int ID, DeckOrder;
            std::string Name, IconResource;
            int PositionCode;
            bool IsUseBattle;
        };
        int DeckID = 0;
        std::vector<DeckCharaInfo> DeckCharaInfoList;
    };

    /// None before the first is made, and after it was removed.
    static const Ref<MGDataAcquisitionManager>& Instance() { return instance; }
    static void CreateInstance() { instance = std::make_shared<MGDataAcquisitionManager>(); }
    static void RemoveInstance() { instance = nullptr; }

    int BattleId = -1, Seed = -1;
    std::optional<AreaInfo> Area;
    std::optional<EnemyInfo> Enemy;
    int SelectDeckID = -1;
    /// The player's three units on the field.
    int DeckCharaOrder1 = -1, DeckCharaOrder2 = -1, DeckCharaOrder3 = -1;
    int CharaPosition1 = -1, CharaPosition2 = -1, CharaPosition3 = -1;

    // Both ask every five seconds until the opponent has chosen, whatever fails, and then keep the answer.

    Observable<DeckInfo> GetEnemyDeckAsObservable() const;
    Observable<DeckInfo> GetFormationedEnemyDeckAsObservable() const;

private:
    using Kept = Ref<std::optional<DeckInfo>>;
    static inline Ref<MGDataAcquisitionManager> instance;
    Kept EnemyDeck = std::make_shared<Kept::element_type>(),
         FormationedEnemyDeck = std::make_shared<Kept::element_type>();
};
