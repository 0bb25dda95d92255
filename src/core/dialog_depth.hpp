#pragma once

/// The panels of system dialogs begin at this depth, above all that the game shows. What is touched there is meant for
/// no page.
constexpr int dialogDepth = 950'000;
