#pragma once
#include "core/settings/settings_asset.hpp"
#include "net/database/db_info.hpp"
#include <vector>

/// The local databases, in the order in which they are opened and closed.
struct TQDBSettings : SettingsAsset<TQDBSettings> {
    static constexpr const char* FileName = "DBSettings";
    static constexpr const char* Extention = ".asset";

    using List = std::vector<std::unique_ptr<TQLib::DBInfo>>;
    List dbInfoList;

    /// Of the settings in use; empty when there are none.
    static const List& DBInfoList();

    void read(const nlohmann::ordered_json&);
};
