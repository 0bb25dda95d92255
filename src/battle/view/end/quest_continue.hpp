#pragma once
#include "pages/tq_ui_content_base.hpp"

/// A quest's battle once more, for gems.
struct QuestContinue {
    /// Offers it over the battle's page, with the way to the shop when the gems don't suffice. True: it is paid.
    /// `isBossKill`: he has won, but slain the one that he came to capture.
    static Task<bool> ContinueProgress(Handle<TQUIContentBase> page, int cost, bool isBossKill);
    /// To the placement of the battle that was paid for.
    static void retry();

    /// Has the server taken the gems?
    static Task<bool> pay();

    static std::string question(int cost);
};
