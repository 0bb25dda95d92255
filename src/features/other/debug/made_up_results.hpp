#pragma once
#include "ui/ui_screen_result.hpp"

enum class MadeUpResult { RankUp, RankDown, Tournament };

/// The end of a versus battle that never was, to look at the result page.
Ref<UIScreenResult::Sender> makeUp(MadeUpResult);
