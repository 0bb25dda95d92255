#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "ui/lists/scroll_item.hpp"

class UITemplate_ScrollViewGenerator;

/// A list of maps, stages or events: its cells fly in one after another, and out again. It can't be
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
    /// How far it has been scrolled, from 0 to 1.
    float Progress() const;

private:
    Routine fly(bool in);
    Routine flyIn(Handle<Object> cell);
    Routine flyOut(Handle<Object> cell);

    Handle<UITemplate_ScrollViewGenerator> _list;
    Vec2 _from;         ///< where a cell comes from, seen from its place
    std::string _sound; ///< of each that comes
    ScrollItems _items;
    Vec2 _beginning; ///< where the scroll view stands when the first item is in front
};
