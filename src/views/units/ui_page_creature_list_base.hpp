#pragma once
#include "ui/ui_page_app_base.hpp"

/// A page with a list of units, whose cells show another value at each flick.
class UIPageCreatureListBase : public UIPageAppBase {
public:
    /// The same numbers as the keys that lists are sorted by.
    enum class DISPLAY_INFO_TYPE { COST = 0, ATK = 3, HP = 4, SPEED = 5, NUMBER = 99 };

protected:
    bool leadsOn() const override { return true; }
    /// From now on tells of each quick sideways stroke, anywhere on the screen, while this page takes touches.
    void FlickScreen(std::function<void()> left, std::function<void()> right);

private:
    Routine watchFlicks(std::function<void()> left, std::function<void()> right);
};
