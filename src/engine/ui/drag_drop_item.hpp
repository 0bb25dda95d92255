#pragma once
#include "engine/ui/touchable.hpp"

namespace engine {

/// Follows the finger, over everything else, until it is let go; then it is back at its place. Derive from it to say
/// what happens where it was released. Disabled, it stays; so it does when the touch is taken away.
class UIDragDropItem : public Component, public UITouchable {
public:
    static void describe(Describe<UIDragDropItem>);

    void onCreate() override;
    void onDisable() override;
    bool isCarried() const override { return true; }
    void onDragStart() final;
    void onDrag(Vec2 step) final;
    void onDragEnd() final;

protected:
    virtual void onDragDropStart() {}
    /// `surface` lies below it; none when nothing does.
    virtual void onDragDropRelease(Object* /*surface*/) {}
    /// It is at its place again.
    virtual void onDragDropEnd() {}

private:
    void end();

    Vec3 _start;
    bool _dragged = false;
};

} // namespace engine
