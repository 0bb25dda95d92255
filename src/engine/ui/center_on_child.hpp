#pragma once
#include "engine/ui/event.hpp"
#include "engine/ui/scroll_view.hpp"

namespace engine {

/// The scroll view above it always comes to rest with one child of its object in the middle.
class UICenterOnChild : public Component {
public:
    static void describe(Describe<UICenterOnChild>);

    /// Glides there, or is there at once.
    void centerOn(Object* child, bool atOnce = false);
    /// The child nearest to the middle.
    void recenter(bool atOnce = false);
    /// The child that was centred last. It may be gliding there still.
    Object* centeredObject() const { return _centered.get(); }

    /// A child was chosen to be in the middle, by the player or by code; and then: it has arrived.
    UIEvent<UICenterOnChild> centered, finished;

    /// A drag that goes at least so far leads to the next child, however near the middle the old one still is. 0: none
    /// does.
    void setNextPageThreshold(float units) { _threshold = units; }

    void onStart() override;

private:
    UIScrollView* view() const;
    /// How far a child stands from the middle.
    Vec2 away(const Object&) const;
    void follow(Vec2 speed);
    void turn(float lines);
    Object* nearest(Vec2 shift) const;
    Object* beside(const Object& child, Vec2 side) const;

    Handle<Object> _centered;
    float _threshold = 0, _turned = 0;
    bool _arriving = false;
};

} // namespace engine
