#pragma once
#include "pages/tq_ui_content_manager.hpp"

/// Lies in the pages' `Stack()` after an exchange: what a page below knows of the player's goods is old.
struct GoodsExchanged {};

/// Was something exchanged since this was last asked?
inline bool takeExchanged(TQUIContentManager& pages) {
    const bool exchanged = bool(pages.Stack().get<GoodsExchanged>());
    pages.Stack().set(Ref<GoodsExchanged>());
    return exchanged;
}
