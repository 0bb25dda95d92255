#pragma once
#include "engine/template.hpp"
#include "ui/mask/ui_mask_object_widget_pickup_frame.hpp"

/// Keeps the tutorial's one frame round what the player should look at. The frame's class tells what `isInput` and
/// `isMask` do. Without a `parent` it lies in the mask layer.
class FocusWork {
public:
    FocusWork() = default;
    /// `frame`: what frames are made of. Without one nothing is framed.
    FocusWork(std::shared_ptr<engine::Template> frame, Object& mask) : _template(std::move(frame)), _mask(&mask) {}

    /// Has the frame been tapped? True without one: nobody waits for what can't be tapped.
    bool isInput() const { return !_frame || _frame->isInput(); }

    /// Frames the first widget of this name below `searchRoot`, if there is one.
    void Set(Object* parent, const std::string& widgetName, Object& searchRoot, bool isInput, bool isMask);
    /// The same among all pages.
    void Set(Object* parent, const std::string& widgetName, bool isInput);
    void Set(Object* parent, engine::UIWidget& widget, bool isInput, bool isMask);
    /// Frames a box, whose middle counts from the parent.
    void Set(Object* parent, Vec2 position, Vec2 size, bool isInput);
    /// Takes the frame away; with a name, only from the widget of that name.
    void Remove(const std::string& name = {});

private:
    Object* host(Object* parent) const { return parent ? parent : _mask.get(); }
    void replace(Object* parent);

    std::shared_ptr<engine::Template> _template;
    Handle<Object> _mask;
    Handle<UIMaskObject_WidgetPickupFrame> _frame;
};
