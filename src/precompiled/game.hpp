// What pages read in nearly every file. A change to any of these builds the whole game anew: only what is at rest
// belongs here.
#include "records.hpp"

#include "core/game.hpp"
#include "core/widgets.hpp"
#include "engine/play/animator.hpp"
#include "engine/play/tween.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/panel.hpp"
#include "engine/ui/sprite.hpp"
#include "engine/ui/texture.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/tq_ui_page_base.hpp"
#include "pages/tq_ui_system_manager.hpp"
