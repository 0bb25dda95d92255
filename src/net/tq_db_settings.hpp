#pragma once
#include "net/db_info.hpp"
#include "resources/settings_asset.hpp"
#include <vector>

/// The local databases, in the order in which they are opened and closed.
struct TQDBSettings : SettingsAsset<TQDBSettings> {
    static constexpr const char* FileName = "DBSettings";
    static constexpr const char* Extention = ".asset";

    std::vector<std::unique_ptr<TQLib::DBInfo>> dbInfoList;

    void read(const nlohmann::ordered_json&);
};
