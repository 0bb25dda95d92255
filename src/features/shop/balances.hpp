#pragma once
#include "app/app_gnavi_static_param.hpp"

/// Hands the header the gems and stars that came with the result of a draw or an exchange.
template <class Result> void takeBalances(const Result& result) {
    auto state = AppGNaviStaticParam::Instance();
    state->GemCount = result.CurrentGem;
    state->VimCount = result.CurrentVm;
}
