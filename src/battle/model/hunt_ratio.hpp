#pragma once

/// The chance, in whole percent, that a bottle of this ease catches a unit with so much life left. The client shows it,
/// and the server rolls against it.
float huntRatio(int hp, int difficulty, int itemValue, int skillRatio);
