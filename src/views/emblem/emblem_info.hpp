#pragma once
#include <string>
#include <string_view>
#include <vector>

/// One layer of a player's emblem, as its id stores it.
///
/// The id is "e" and six digits for each layer, the top one first: "e201000300000" is a decal on a background.
struct EmblemInfo {
    static constexpr int EMBLEM_PARTS_BASE_DIV = 600;
    static constexpr std::size_t HEADER_STRING_LENGTH = 1;
    /// An id of six layers may also have nine signs for each, of which the last three say nothing.
    static constexpr std::size_t PARTS_STRING_LENGTH = 9;

    int ItemDiv = 0;    ///< 2 a decal, 3 a background
    int EmblemCode = 0; ///< the last five digits of the item code

    int ItemCode() const { return (ItemDiv + EMBLEM_PARTS_BASE_DIV) * 100'000 + EmblemCode; }

    /// The layers of an id. Throws `std::invalid_argument` when it is none.
    static std::vector<EmblemInfo> GetEmblemInfoListFromEmblemID(std::string_view id);
    /// The same for an id that came from outside: one that is none is logged, and has no layers.
    static std::vector<EmblemInfo> LayersOrNone(std::string_view id);
    static std::string GetEmblemIDFromEmblemInfoList(const std::vector<EmblemInfo>&);

    bool operator==(const EmblemInfo&) const = default;
};
