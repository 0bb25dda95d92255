#pragma once
// The engine's widgets, and what moves them, by the names that game classes write. Headers need no more than this; a
// .cpp includes "engine/ui/button.hpp" and so on for those that it uses.

namespace engine {

class Animator;
class Application;
class Atlas;
class Pointer;
class Texture;
class Tween;
class UIButton;
class UICenterOnChild;
class UIDragDropItem;
class UIDragScrollView;
class UIEventListener;
class UIGrid;
class UIInput;
class UILabel;
class UIPanel;
class UIPopupList;
class UIProgressBar;
class UIScrollBar;
class UIScrollView;
class UISlider;
class UISprite;
class UITable;
class UITexture;
class UIToggle;
class UITouchArea;
class UIWidget;
class UIWrapContent;

} // namespace engine

using engine::Animator;
using engine::Application;
using engine::Atlas;
using engine::Pointer;
using engine::Texture;
using engine::Tween;
using engine::UIButton;
using engine::UICenterOnChild;
using engine::UIDragDropItem;
using engine::UIDragScrollView;
using engine::UIEventListener;
using engine::UIGrid;
using engine::UIInput;
using engine::UILabel;
using engine::UIPanel;
using engine::UIPopupList;
using engine::UIProgressBar;
using engine::UIScrollBar;
using engine::UIScrollView;
using engine::UISlider;
using engine::UISprite;
using engine::UITable;
using engine::UITexture;
using engine::UIToggle;
using engine::UITouchArea;
using engine::UIWidget;
using engine::UIWrapContent;
