#pragma once
#include "app/app_sound.hpp"
#include "core/tq_manager_base.hpp"

/// No button is silent: each click is owed a plain sound, which it gets unless its handlers play one of their own. So a
/// page names only the sounds that are special.
class AppClickSounds : public TQManagerBase<AppClickSounds> {
public:
    /// For a handler: silence is its answer to this click.
    static void KeepSilent();

private:
    void onCreate() override;

    std::optional<AppSound::SEID> _owed; ///< only while a click is being handled
};
