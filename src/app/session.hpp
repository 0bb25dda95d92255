#pragma once
#include "core/game.hpp"
#include "core/records/ngword.hpp"

/// Asks the server at the title whether this device's account is still good, and takes over what it sends back.
struct Session {
    /// True: go on with the account, or without one when the server said why it refuses it and the player let it go.
    /// False: it can't be used. Throws `Declined` when the player gives up on a server that doesn't answer.
    static Task<bool> Check();
    static Observable<bool> CreateSequence();
    /// Has this device an account whose id can't be read? `Check` says so and ends the game: to begin anew would cost
    /// him the account. Under another SHARED_KEY the password can't be read either, and there is none.
    static bool HasDamagedID();

    /// Gives the server the settings, as they are now, that a sign-in with Twitter brings to another device. Does
    /// nothing without that link. The player hears nothing of it.
    static Routine KeepForTwitter();

    /// Asks for the words that may not be written, if there are newer ones than those of this version. It needs a line
    /// in `endpoints.def` first: no server has offered them yet.
    static Routine SetNGWord(int version);
    /// Keeps such a list, and forbids its words from now on.
    static void TakeNGWord(const API_ngword_nGWord::result&);
};
