#pragma once

/// With which deck a free battle is fought: one that the game lends, or the player's own.
enum class UIPageFreeBattle_Top_DeckType { ProvisionDeck, CustomDeck };
