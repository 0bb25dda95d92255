#include "resources/loading/resource_ids.hpp"
#include <algorithm>
#include <optional>

bool ResourceIds::Equal::operator()(std::string_view a, std::string_view b) const {
    auto upper = [](char c) { return c >= 'a' && c <= 'z' ? char(c - 'a' + 'A') : c; };
    return a == b || std::ranges::equal(a, b, {}, upper, upper);
}

ResourceIds::ResourceIds(const TQDataParser_ResIDInfo::List& rows) {
    _rows.reserve(rows.size());
    for (auto& row : rows) _rows.emplace(row->_resId, row);
}

const ResourceIds::Row& ResourceIds::find(std::string_view resID) const {
    static const Row none;
    auto found = _rows.find(resID);
    return found == _rows.end() ? none : found->second;
}

const ResourceIds& ResourceIds::now() {
    static std::optional<ResourceIds> ids;
    static unsigned since = 0;
    if (!ids || since != TQLib::DBInfo::Changes()) {
        ids.reset();
        auto& parser = TQDataParser_ResIDInfo::Instance();
        TQDBManager::Instance().Open(parser.DBName()); // throws while it is closed
        ids.emplace(parser.ParseList());
        since = TQLib::DBInfo::Changes();
    }
    return *ids;
}
