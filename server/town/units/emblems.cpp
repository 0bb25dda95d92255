// An emblem always has six layers, one of each kind: the editor can't add or remove one, the parts named なし do that.
#include "core/records/emblem.hpp"
#include "town/shop/goods.hpp"
#include "town/units/rows.hpp"
#include <algorithm>

namespace town {

namespace {

constexpr const char* emblemNote = "units.emblem";
constexpr const char* firstEmblem = "e203990204990201010202990205000300020";
constexpr std::size_t layerCount = 6, layerLength = 6;
/// A layer is its item code without this.
constexpr int codeBase = 60'000'000;

int codeOf(const Row& part, int colour) { return part.number("code") + colour - 1; }

bool ownsColour(int player, const Row& part, int colour) {
    return amountOf(player, coloursOf("emblem-" + part.key).at(colour - 1));
}

void getEmblem(const Call& call, API_emblem_getEmblem::result& to) {
    to.emblemData = emblemOf(call.player);
    for (auto& row : table("emblems")) {
        List<API_emblem_getEmblem::colorInfo> colours;
        for (int n = 1; n <= row.number("colours"); ++n) {
            auto& colour = colours.add();
            colour.ITEM_CODE = codeOf(row, n);
            colour.FILE_PATH = std::to_string(colour.ITEM_CODE);
            colour.COLOR = row.number("colours") > 1 ? n : 0;
            colour.OWNER_FLG = ownsColour(call.player, row, n);
        }
        // A pick begins in the first colour.
        std::ranges::stable_partition(colours, [](auto& colour) { return colour->OWNER_FLG; });
        if (!colours[0]->OWNER_FLG) continue;

        auto& part = to.partsList.add();
        part.ITEM_CODE = row.number("code");
        part.PARTS_DIV = part.ITEM_CODE / 100'000;
        part.ITEM_NAME = row["name"];
        part.FILE_PATH = colours[0]->FILE_PATH;
        part.COLOR_LIST = colours;
    }
}

/// The part that a layer shows, if he owns it in that colour.
const Row* ownPart(int player, std::string_view layer) {
    const int code = codeBase + wholeNumber(layer).value_or(0);
    for (auto& part : table("emblems"))
        if (const int colour = code - part.number("code") + 1; colour >= 1 && colour <= part.number("colours"))
            return ownsColour(player, part, colour) ? &part : nullptr;
    return nullptr;
}

void setEmblem(const Call& call, API_emblem_setEmblem::result& to) {
    const std::string& id = call["emblem_data"];
    if (id.size() != 1 + layerCount * layerLength || id[0] != 'e') refuse(to.errorCode);
    std::set<std::string> kinds;
    for (std::size_t at = 1; at < id.size(); at += layerLength) {
        const Row* part = ownPart(call.player, id.substr(at, layerLength));
        if (!part || !kinds.insert((*part)["kind"]).second) refuse(to.errorCode);
    }
    setNote(call.player, emblemNote, id);
    tally(call.player, "emblem");
    to.successFlg = 1;
}

} // namespace

std::string emblemOfParts(const std::string& parts) {
    std::set<std::string> kinds;
    auto layer = [&](const Row& part, int colour) {
        return kinds.insert(part["kind"]).second ? std::to_string(codeOf(part, colour) - codeBase) : "";
    };
    std::string given, id = "e";
    for (auto& word : split(parts)) {
        const Row* whole = table("emblems").find(word);
        given += whole ? layer(*whole, 1) : layer(table("emblems")[word.substr(0, word.size() - 2)], word.back() - '0');
    }
    for (auto none : {"no-header", "no-footer", "no-side", "no-frame"}) id += layer(table("emblems")[none], 1);
    return id + given;
}

std::string emblemOf(int player) {
    if (auto* resident = table("folk").find("id", player)) return emblemOfParts((*resident)["emblem"]);
    return note<std::string>(player, emblemNote, firstEmblem);
}

static const Area area([](Town& town) {
    town.on<API_emblem_getEmblem::result>(getEmblem);
    town.on<API_emblem_setEmblem::result>(setEmblem);
});

} // namespace town
