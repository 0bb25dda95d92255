#pragma once
#include "pages/tq_ui_content_base.hpp"

/// The heroes and their decks. So far: what it is opened with.
struct UIPageFormation_Main {
    struct Sender : TQUIContentBase::SenderBase {
        int TargetHeroItemCode = -1; ///< whose decks show first; -1: nobody's in particular
    };
};
