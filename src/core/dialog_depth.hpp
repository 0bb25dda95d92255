#pragma once

/// From this depth on lie the panels of the developers' window, of system dialogs and of the question whether the game
/// shall end. What is touched there is meant for no page.
constexpr int dialogDepth = 940'000;
