#pragma once
#include "app/app_gnavi_static_param.hpp"

// What a page says in `GNaviSetting`: which bars it wants, and where their back button leads.

using Bars = AppGNaviStaticParam::DRAW_MODE;

void hideBars();

/// For a first page: of its own screen, or stacked on the home page.
void showBarsBackHome(Bars);
/// Back closes the page.
void showBarsBackBelow(Bars);
/// Without a screen it leads home.
void showBarsBackToScreen(Bars, std::string screen);
/// That page comes in place of all.
void showBarsBackToPage(Bars, std::string page, AppGNaviStaticParam::Sender = {});
