#include "resources/loading/tq_res_id_list_cache.hpp"
#include "resources/loading/tq_data_parser_res_id_info.hpp"
#include <algorithm>

TQResIDListCache& TQResIDListCache::Instance() {
    static TQResIDListCache instance;
    return instance;
}

void TQResIDListCache::Refresh() {
    resIDList.clear();
    auto& table = TQDataParser_ResIDInfo::Instance();
    if (!TQDBManager::Instance().IsOpen(table.DBName())) return;
    for (auto& row : table.ParseList()) resIDList.push_back(row->_resId);
}

std::vector<std::string> TQResIDListCache::ofKind(const std::string& kind) const {
    auto ids = resIDList;
    std::erase_if(ids, [&](const std::string& id) { return id.find("RES_ID_" + kind) == id.npos; });
    return ids;
}
