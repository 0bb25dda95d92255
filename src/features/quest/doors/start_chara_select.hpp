#pragma once
#include "pages/tq_ui_content_manager.hpp"

class SelectStageInfo;

/// The player has decided on this stage: it becomes the next battle, and he chooses his hero as soon as `pages` is
/// idle.
void StartCharaSelect(int mapCode, Ref<SelectStageInfo> stage, TQUIContentManager& pages);
