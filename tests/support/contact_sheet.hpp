#pragma once
#include "engine/draw/image.hpp"
#include "engine/io/files.hpp"
#include <algorithm>

/// Small pictures side by side, eight in a row, for whoever wants to look: build/shots/NAME-1.png and so on.
class ContactSheet {
public:
    static constexpr int across = 8, width = 320, height = 568, gap = 8;

    explicit ContactSheet(std::string name) : _name(std::move(name)) {}
    ~ContactSheet() { finish(); }
    void add(const engine::Image& shot) {
        if (!_count) _all = engine::Image(across * (width + gap) + gap, 2 * (height + gap) + gap);
        int left = gap + _count % across * (width + gap), top = gap + _count / across * (height + gap);
        for (int y = 0; y < height; ++y) std::copy_n(shot.at(0, y), width * 4, _all.at(left, top + y));
        if (++_count == 2 * across) finish();
    }

private:
    void finish() {
        engine::files::makeFolder(SOURCE_DIR "/build/shots");
        if (_count) _all.write(SOURCE_DIR "/build/shots/" + _name + "-" + std::to_string(++_number) + ".png");
        _count = 0;
    }
    std::string _name;
    engine::Image _all;
    int _count = 0, _number = 0;
};
