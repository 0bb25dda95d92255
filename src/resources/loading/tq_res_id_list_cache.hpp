// Nothing uses it yet.
#pragma once
#include <string>
#include <vector>

/// Every resource id in the table's order, for tools that let somebody pick one.
class TQResIDListCache {
public:
    static TQResIDListCache& Instance();
    /// Reads the table anew. The list is empty while the database is closed.
    void Refresh();

    const std::vector<std::string>& GetList() const { return resIDList; }
    std::vector<std::string> GetListResIDScreen() const { return ofKind("UISCREEN"); }
    std::vector<std::string> GetListResIDPage() const { return ofKind("UIPAGE"); }

private:
    TQResIDListCache() { Refresh(); }
    std::vector<std::string> ofKind(const std::string& kind) const;
    std::vector<std::string> resIDList;
};
