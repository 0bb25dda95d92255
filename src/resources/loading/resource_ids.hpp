#pragma once
#include "resources/loading/name_hash.hpp"
#include "resources/loading/tq_data_parser_res_id_info.hpp"
#include <unordered_map>

/// The resource table in memory: finds a row by its id, written in any case.
class ResourceIds {
public:
    using Row = std::shared_ptr<const TQParsedInfo_ResIDInfo>;

    /// Of the resource database that is open now. Throws while none is.
    static const ResourceIds& now();

    explicit ResourceIds(const TQDataParser_ResIDInfo::List& rows);
    /// None when there is no such id.
    const Row& find(std::string_view resID) const;

private:
    struct Equal {
        using is_transparent = void;
        bool operator()(std::string_view a, std::string_view b) const;
    };
    std::unordered_map<std::string, Row, NameHash, Equal> _rows;
};
