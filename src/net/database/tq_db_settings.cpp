#include "net/database/tq_db_settings.hpp"
#include <nlohmann/json.hpp>

void TQDBSettings::read(const nlohmann::ordered_json& json) {
    for (auto& entry : json.at("dbInfoList"))
        dbInfoList.push_back(std::make_unique<TQLib::DBInfo>(entry.at("dbName"), entry.value("isUserData", false),
                                                             entry.value("isForceUseStreamingAssets", false)));
}

const TQDBSettings::List& TQDBSettings::DBInfoList() {
    static const List none;
    auto settings = Instance();
    return settings ? settings->dbInfoList : none;
}
