#pragma once
#include <algorithm>

namespace engine {

/// Finds places for boxes in a sheet, row by row.
class Shelves {
public:
    Shelves(int width, int height) : _width(width), _height(height) {}

    /// False when the sheet is full.
    bool place(int width, int height, int& x, int& y) {
        if (_x + width > _width) _x = 0, _y += _row, _row = 0;
        if (width > _width || _y + height > _height) return false;
        x = _x, y = _y, _x += width, _row = std::max(_row, height);
        return true;
    }

private:
    int _width, _height, _x = 0, _y = 0, _row = 0;
};

} // namespace engine
