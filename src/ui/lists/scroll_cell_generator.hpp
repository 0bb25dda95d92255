#pragma once
#include "core/game.hpp"
#include "ui/lists/scroll_item.hpp"

/// Along which axis a list scrolls.
enum class Arrangement { Horizontal, Vertical };
inline bool readText(std::string_view text, Arrangement& arrangement) {
    return engine::readName(text, {"horizontal", "vertical"}, arrangement);
}
/// Towards which side the places of its cells grow.
enum class Pivot { LeftOrBottom, RightOrTop };
inline bool readText(std::string_view text, Pivot& pivot) {
    return engine::readName(text, {"leftOrBottom", "rightOrTop"}, pivot);
}

/// Shows a list of any length with a few cells: those that leave the window on one side show the items that enter on
/// the other. Nothing is made or destroyed while it scrolls.
///
/// It follows its cell root, the object that a scroll view moves. The items stay their owner's. It has the size of the
/// list as it was: make another one when items come or go.
class ScrollCellGenerator {
public:
    struct Layout {
        Arrangement arrangement = Arrangement::Vertical;
        Pivot mainPivot = Pivot::RightOrTop;  ///< along the axis
        Pivot subPivot = Pivot::LeftOrBottom; ///< across it
        Vec2 cellScale;                       ///< from cell to cell
        int columnLimit = 1;                  ///< cells side by side across the axis
    };
    /// Makes as many cells as are given or needed, whichever is less. Throws `std::invalid_argument` for a layout
    /// that is none.
    ScrollCellGenerator(int cellCount, const Object& cellTemplate, ScrollItems dataList, Object& cellRoot, Layout);
    /// With cells that are there already, below the cell root.
    ScrollCellGenerator(std::vector<IScrollableCell*> cellList, ScrollItems dataList, Object& cellRoot, Layout);
    ~ScrollCellGenerator() { Dispose(); }
    ScrollCellGenerator(const ScrollCellGenerator&) = delete;

    /// Those that are still there.
    std::vector<IScrollableCell*> CellList() const;
    engine::Owner& owner() { return _running; }

    /// Shows what begins with this item.
    void UpdateStartIndex(int startIndex);
    /// Puts another item into the list, and shows it where the old one was seen. Throws `std::out_of_range`.
    void UpdateData(const ScrollItem& item, int targetIndex);

    /// Destroys the cells and ends.
    void Dispose();

private:
    struct Cell {
        Handle<Object> object;
        IScrollableCell* cell;
    };
    void setUp(Object& cellRoot);
    void addBounds(Object& cellRoot);
    void follow();
    void place(const Cell&);
    bool across() const { return _layout.arrangement == Arrangement::Horizontal; }
    float pitch() const { return across() ? _layout.cellScale.x : _layout.cellScale.y; }
    float along(const Object& root) const { return across() ? root.position().x : root.position().y; }

    Layout _layout;
    ScrollItems _dataList;
    std::vector<Cell> _cellList;
    Handle<Object> _root, _widget;
    Scope _running;
    float _origin = 0;
    int _startIndex = 0;
};
