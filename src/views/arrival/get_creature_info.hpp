#pragma once
#include "core/records/chara.hpp"

/// The units that the player has just got, to be presented one after the other. Whoever opens the presentation leaves
/// one in its manager's `Stack()`, as a `Ref`.
class GetCreatureInfo {
public:
    using Unit = Ref<API_common::getUnitResult>;

    /// What he can do with a unit. The last choice lies in `TQStackManager`, as an int.
    using Choice = API_chara_selectOverlapProcessing::Choice;
    static constexpr int NO_CHOICE = -1;
    static constexpr const char* STACK_GET_CREATURE_RESULT = "STACK_GET_CREATURE_RESULT";
    using enum API_common::GET_DIV;

    GetCreatureInfo() = default;
    explicit GetCreatureInfo(const List<API_common::getUnitResult>& units) { SetUnitData(units); }
    /// Appends them.
    void SetUnitData(const List<API_common::getUnitResult>& units);

    const List<API_common::getUnitResult>& UnitDataList() const { return _unitData; }
    int UnitIndex() const { return _unitIndex; }
    /// None past the end.
    Unit GetCurrentUnitData() const;
    void SetNextUnit() { ++_unitIndex; }

    // What became of the current unit changes those that follow.

    void Converted();
    /// `owned`: how his own unit stands now. It replaces this copy and all later ones.
    void Mixed(const API_common::getUnitResult& owned);

private:
    void chainCrystals(int crystals);

    List<API_common::getUnitResult> _unitData;
    int _unitIndex = 0;
};

/// Sets the unit's own record back to how it stood before its gain: the detail page lets it grow from there.
void showFromBefore(API_common::getUnitResult&);
