#pragma once
#include "app/app_gnavi_static_param.hpp"
#include "pages/tq_ui_content_manager.hpp"

/// Hands the header the gems and stars that came with the result of a draw or an exchange.
template <class Result> void takeBalances(const Result& result) {
    auto state = AppGNaviStaticParam::Instance();
    state->GemCount = result.CurrentGem;
    state->VimCount = result.CurrentVm;
}

/// Lies in the pages' `Stack()` after an exchange: what a page below knows of the player's goods is old.
struct GoodsExchanged {};

/// Was something exchanged since this was last asked?
inline bool takeExchanged(TQUIContentManager& pages) {
    const bool exchanged = bool(pages.Stack().get<GoodsExchanged>());
    pages.Stack().set(Ref<GoodsExchanged>());
    return exchanged;
}
