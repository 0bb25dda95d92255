/*
 * Looks up the rows of resource ids without regard to ASCII case, and keeps one shared index of
 * them, which is built again when another database is open.
 */
#include "resources/resource_ids.hpp"
#include <algorithm>
#include <optional>

static char upper(char c) { return c >= 'a' && c <= 'z' ? char(c - 'a' + 'A') : c; }

// Folds case just as Equal does: ids that compare equal must hash alike, or "res_id_a" would miss
// the row of "RES_ID_A".
std::size_t ResourceIds::Hash::operator()(std::string_view id) const {
    std::size_t hash = 14695981039346656037u; // FNV-1a
    for (char c : id) hash = (hash ^ static_cast<unsigned char>(upper(c))) * 1099511628211u;
    return hash;
}
bool ResourceIds::Equal::operator()(std::string_view a, std::string_view b) const {
    return std::ranges::equal(a, b, {}, upper, upper);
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
    static std::weak_ptr<engine::Database> from;
    auto& parser = TQDataParser_ResIDInfo::Instance();
    const auto& open = TQDBManager::Instance().GetDBInfo(parser.DBName()).DB();
    if (!open) throw engine::DatabaseError(parser.DBName() + " isn't open");
    // The weak pointer doesn't keep a replaced database alive. Rebuilding destroys the former
    // index, so references into it end here.
    if (!ids || from.lock() != open) {
        ids.emplace(parser.ParseList());
        from = open;
    }
    return *ids;
}
