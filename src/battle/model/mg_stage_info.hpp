#pragma once
#include "battle/model/chr_list.hpp"
#include "battle/model/mg_def.hpp"
#include "battle/model/panels.hpp"
#include "core/records/battle.hpp"

class BattleContext;

/// The two fields that face each other: who stands on a panel, what lies there, and which panels are painted. Column c
/// of one field faces column 2 - c of the other.
class MGStageInfo {
public:
    using Item = Ref<API_battle_getBattleInfo::FIELD_DROP_INFO>;

    explicit MGStageInfo(BattleContext& battle);

    // Ranges and moves

    /// The panels of a range seen from a panel, as they lie on its own field or, mirrored, on the facing one. Empty
    /// where the range needs a panel and there is none.
    static Panels getRangePanelList(MGDef::TARGET_RANGE, int panel, bool isMirvekTeam);

    /// The panels of both fields whose units a unit's range reaches.
    struct Range {
        const MGStageInfo& stage;
        Panels panels[2];
        bool has(const MGChrParam&) const;
    };
    Range GetRange(MGDef::TARGET_RANGE, const MGChrParam& trigger) const;

    /// Where the unit on this panel may move to; its own panel is among them.
    Panels getMovableFieldIndexList(int panel, bool isEnemy) const;
    bool onMovePanelCheck(int startPanel, int endPanel, bool isEnemy) const;

    // Who stands where. Dead units stay on their panels until the map is rebuilt.

    /// The deck id of the unit on a panel; -1: none.
    int getCharaID(int panel, bool isEnemy) const;
    /// The panels on which no living unit stands.
    Panels freePanels(bool isEnemy) const;
    /// To be called after every change of a unit's panel.
    void UpdateFieldDic();

    // Paint. A fully painted field calls its side's guardian.

    /// Paints the panels under all living units.
    void UpdateFieldRideFlg();
    /// Paints panels of both fields, or clears them.
    void updateFieldRideEvenOnceFlg(Panels player, Panels enemy, bool isDelete);
    bool GetAllRideFlg(bool isEnemy) const { return _fields[isEnemy].ride == Panels::all(); }
    void ClearPanelRideFlg(bool isEnemy);
    bool isRidePanel(int panel, bool isEnemy) const { return _fields[isEnemy].ride.has(panel); }
    /// Panels on which nobody stands, painted ones or others.
    Panels getRaidPanelList(bool isRaid, bool isEnemy) const;

    // Items

    /// What the turn start brings: at most one kind of item, on both fields.
    void LotteryFieldItem();
    /// Onto a free panel. False: there is none.
    bool DropFieldItem(const Item& item, bool isEnemy);
    void DropFieldItem(int itemCode, int panel, bool isEnemy);
    Item GetDropItemInfo(int itemCode) const;
    const Item& getItem(int panel, bool isEnemy) const { return _fields[isEnemy].items[std::size_t(panel)]; }
    /// Every living unit takes what lies on its panel.
    void ReflectionFieldItem();
    void ReflectionFieldItem(MGChrParam&);

    // A guardian or a cross-fire breaks the floor where it strikes. It is only to be seen.

    void setDamage(int panel, bool isEnemy, bool isOverall);
    bool isDamageMax(int panel, bool isEnemy) const { return _fields[isEnemy].broken.has(panel); }

private:
    struct Field {
        int charaIds[9];
        Item items[9];
        Panels ride, broken;
        bool isRideFill = false; ///< the view shows that it is fully painted
    };

    Panels livingUnits(bool isEnemy) const;

    BattleContext& _battle;
    Field _fields[2];
    std::vector<int> _dropRates; ///< of the record's items, and last the chance that none drops
};
