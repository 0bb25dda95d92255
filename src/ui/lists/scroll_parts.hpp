#pragma once
#include "core/game.hpp"
#include "core/widgets.hpp"

// What the scroll templates build below their widget, and as large as it.

enum class ClipMode { None, SoftClip };
inline bool readText(std::string_view text, ClipMode& mode) { return engine::readName(text, {"none", "soft"}, mode); }

/// "ScrollView", with its panel.
UIScrollView& makeScrollView(UIWidget& root, int panelDepth, ClipMode, Vec2 softness = {});
/// "DragScrollView", by which the view is moved where nothing lies in it.
Object& makeDragArea(UIWidget& root, UIScrollView&);
/// "ScrollBar", still empty, on the right edge.
Object& makeBarPlace(UIWidget& root, Vec2 offset = {});
