#pragma once
#include "pages/tq_ui_content_base.hpp"

class SelectStageInfo;

// What several pages open for a stage, above themselves and the navigation.

/// Its missions and their rewards.
void openStageChallenge(TQUIContentManager&, Ref<SelectStageInfo>);
/// The card of who can be caught there.
void openCaptureTarget(TQUIContentManager&, const SelectStageInfo&);
void openStageBoard(TQUIContentManager&, const SelectStageInfo&);
/// Asks whether he will spend the item that it costs.
Task<bool> askToSpend(Handle<TQUIContentBase> page, Ref<SelectStageInfo>);
