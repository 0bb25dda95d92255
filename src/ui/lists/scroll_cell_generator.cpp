/*
 * Shows a long list with a few cells that are reused as their root moves. Both constructors
 * collect the cells and pass on to `setUp`, which adds a widget of the whole list's size, notes
 * where the root stands and listens to the layout. From then on `follow` turns the root's position
 * into a start index, and `UpdateStartIndex` hands cells whose items left the window to those that
 * entered. A cell's position comes from its item's index, not from its own place in `_cellList`.
 */
#include "ui/lists/scroll_cell_generator.hpp"
#include "engine/ui/widget.hpp"
#include "engine/world.hpp"
#include <algorithm>
#include <cmath>
#include <stdexcept>

// `LeftOrBottom` lets coordinates rise from 0, `RightOrTop` lets them fall: rows of 100 then lie
// at 0, -100, -200.
static float sign(Pivot pivot) { return pivot == Pivot::LeftOrBottom ? 1 : -1; }

static ScrollCellGenerator::Layout checked(ScrollCellGenerator::Layout layout) {
    if (layout.arrangement != Arrangement::Horizontal && layout.arrangement != Arrangement::Vertical)
        throw std::invalid_argument("Arrangementが不正です");
    for (Pivot pivot : {layout.mainPivot, layout.subPivot})
        if (pivot != Pivot::LeftOrBottom && pivot != Pivot::RightOrTop) throw std::invalid_argument("Pivotが不正です");
    // At least 1, because rows and columns are found by dividing by it.
    layout.columnLimit = std::max(layout.columnLimit, 1);
    return layout;
}

ScrollCellGenerator::ScrollCellGenerator(int cellCount, const Object& cellTemplate, ScrollItems dataList,
                                         Object& cellRoot, Layout layout)
    : _layout(checked(layout)), _dataList(std::move(dataList)), _running(&cellRoot) {
    for (int i = 0; i < std::min(cellCount, _dataList.size()); ++i) {
        Object* object = cellTemplate.copy(cellRoot);
        object->setScale({1, 1, 1});
        auto cell = object->get<IScrollableCell>();
        if (!cell) throw std::invalid_argument(cellTemplate.name + ": no component is an IScrollableCell");
        cell->SetValue(_dataList[i]);
        _cellList.push_back({object, cell});
    }
    setUp(cellRoot);
}

// The cells keep the items they already show, unless `setUp` finds these outside the first window
// and has others to put there.
ScrollCellGenerator::ScrollCellGenerator(std::vector<IScrollableCell*> cellList, ScrollItems dataList, Object& cellRoot,
                                         Layout layout)
    : _layout(checked(layout)), _dataList(std::move(dataList)), _running(&cellRoot) {
    for (auto cell : cellList) _cellList.push_back({cell->GetTransform(), cell});
    setUp(cellRoot);
}

void ScrollCellGenerator::setUp(Object& cellRoot) {
    _root = &cellRoot;
    addBounds(cellRoot);
    _origin = along(cellRoot) * -sign(_layout.mainPivot);
    UpdateStartIndex(0);
    // `UpdateStartIndex` places only cells that got another item, so the rest are placed here.
    for (auto& cell : _cellList) place(cell);
    cellRoot.world()->layout.subscribe(&_running, [this] { follow(); });
}

/// A widget without a picture, as large as the whole list: the scroll view heeds it.
void ScrollCellGenerator::addBounds(Object& cellRoot) {
    auto [w, h] = _layout.cellScale;
    // Rounded up, so that a last row that isn't full counts: 7 items in 3 columns make 3 rows.
    int columns = _layout.columnLimit, rows = (_dataList.size() + columns - 1) / columns;
    Vec2 size{std::floor(w * (across() ? rows : columns)), std::floor(h * (across() ? columns : rows))};
    float main = sign(_layout.mainPivot);
    _widget = cellRoot.create("widget");
    _widget->add<engine::UIWidget>()->setSize(size);
    // The root's zero is the centre of the first cell, not the list's edge. The middle of 3 rows
    // of 100 is therefore (300 - 100) / 2 = 100 away from it.
    _widget->setPosition(across() ? Vec3{(size.x - w) / 2 * main, (columns - 1) * h / 2, 0}
                                  : Vec3{(columns - 1) * w / 2, (size.y - h) / 2 * main, 0});
}

void ScrollCellGenerator::follow() {
    // The distance from `_origin` in rows, positive when scrolled onwards: 250 at a pitch of 100
    // gives 2.5.
    float rows = (-sign(_layout.mainPivot) * along(*_root) - _origin) / pitch();
    // Rounds down, also below zero: half a row before the beginning is row -1, not 0. Whole rows
    // only: row 2 of 3 columns starts at item 6.
    int start = int(std::floor(rows)) * _layout.columnLimit;
    if (start != _startIndex) UpdateStartIndex(start);
}

void ScrollCellGenerator::place(const Cell& cell) {
    if (!cell.object) return;
    const ScrollItem item = cell.cell->GetValue();
    // The search begins at the window, where it mostly is: a long list scrolls as cheaply as a short one.
    const int count = _dataList.size(), first = std::clamp(_startIndex, 0, count);
    int index = -1;
    // Wraps round: with 100 items and `first` at 40 it tries 40 to 99, then 0 to 39. Of equal
    // items it takes the first one from the window's start on.
    for (int i = 0; i < count && index < 0; ++i)
        if (_dataList[(first + i) % count] == item) index = (first + i) % count;
    auto [w, h] = _layout.cellScale;
    // With 3 columns, index 7 lies in row 2, column 1, both counted from 0.
    float row = float(index / _layout.columnLimit) * pitch() * sign(_layout.mainPivot);
    float column = float(index % _layout.columnLimit) * (across() ? h : w) * sign(_layout.subPivot);
    cell.object->setPosition(across() ? Vec3{row, column, 0} : Vec3{column, row, 0});
}

void ScrollCellGenerator::UpdateStartIndex(int startIndex) {
    // Set before anything is placed, since `place` begins its search here.
    _startIndex = startIndex;
    std::vector<ScrollItem> window, shown, entering;
    // Clipped to the list: a start of -3 with 8 cells leaves items 0 to 4.
    for (int i = std::max(startIndex, 0); i < std::min(startIndex + int(_cellList.size()), _dataList.size()); ++i)
        window.push_back(_dataList[i]);
    auto isIn = [](auto& items, const ScrollItem& item) {
        return std::find(items.begin(), items.end(), item) != items.end();
    };
    // Cells whose item has left the window. The others aren't touched, so they neither move nor
    // get written again.
    std::vector<Cell> free;
    for (auto& cell : _cellList)
        if (cell.object) {
            shown.push_back(cell.cell->GetValue());
            if (!isIn(window, shown.back())) free.push_back(cell);
        }
    for (auto& item : window)
        if (!isIn(shown, item) && !isIn(entering, item)) entering.push_back(item);
    // From start 0 to 3 with 8 cells, those of items 0, 1 and 2 take 8, 9 and 10. Near the list's
    // end fewer items enter than cells are free; the surplus keep their old items and places.
    for (std::size_t i = 0; i < std::min(free.size(), entering.size()); ++i) {
        free[i].cell->SetValue(entering[i]);
        place(free[i]);
    }
}

void ScrollCellGenerator::UpdateData(const ScrollItem& item, int targetIndex) {
    if (targetIndex < 0 || targetIndex >= _dataList.size())
        throw std::out_of_range("データリストの配列を超える値を指定しています\nTargetIndex : " +
                                std::to_string(targetIndex) + "\nDataLength : " + std::to_string(_dataList.size()));
    // Read before it is overwritten, as the cell is found by the item it shows. If no cell shows
    // it, only the list changes.
    ScrollItem old = _dataList[targetIndex];
    _dataList.set(targetIndex, item);
    for (auto& cell : _cellList)
        if (cell.object && cell.cell->GetValue() == old) return cell.cell->SetValue(item);
}

std::vector<IScrollableCell*> ScrollCellGenerator::CellList() const {
    std::vector<IScrollableCell*> all;
    for (auto& cell : _cellList)
        if (cell.object) all.push_back(cell.cell);
    return all;
}

void ScrollCellGenerator::Dispose() {
    // The list is emptied before the first cell is destroyed, so a second call, such as the
    // destructor's, finds no cells left.
    for (auto& cell : std::exchange(_cellList, {}))
        if (cell.object) cell.object->destroy();
    if (_widget) _widget->destroy();
    _running.end();
    _dataList = {};
}
