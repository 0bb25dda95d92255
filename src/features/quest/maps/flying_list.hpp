#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "ui/lists/scroll_item.hpp"

class UITemplate_ScrollViewGenerator;

/// The list of the maps, and that of a map's stages: its cells fly in one after another, and out again. It can't be
/// scrolled meanwhile.
class FlyingList : public TQCustomBehaviour {
public:
    static void describe(Describe<FlyingList>);

    /// Makes the cells, which aren't seen before `Open`. The item of the index `first` stands at the beginning, or as
    /// near to it as the list's end allows.
    void SetUp(const engine::Template& cell, ScrollItems items, int first = 0);
    Routine Open();
    Routine Close();

    /// In the order of their items.
    std::vector<IScrollableCell*> CellList() const;

private:
    Routine fly(bool in);
    Routine flyCell(Handle<Object> cell, double delay, bool in);

    Handle<UITemplate_ScrollViewGenerator> _list;
    Vec2 _from;         ///< where a cell comes from, seen from its place
    std::string _sound; ///< of each that comes
    ScrollItems _items;
};
