#pragma once
#include "core/settings/settings_asset.hpp"
#include <optional>
#include <vector>

/// Which of the tutorial's steps this client plays.
struct TutorialSettings : SettingsAsset<TutorialSettings> {
    static constexpr const char* FileName = "TutorialSettings";
    static constexpr const char* Extention = ".asset";

    /// By their names; the others are passed over, but for the last one. All when the setting is absent.
    std::optional<std::vector<std::string>> onlySteps;

    void read(const nlohmann::ordered_json&);
};
