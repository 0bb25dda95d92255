// The collection of all units, and the list of their skins. Both are read in pages.
#include "core/records/library.hpp"
#include "core/records/chara.hpp"
#include "town/frame/area.hpp"
#include "town/shop/items.hpp"
#include "town/units/units.hpp"
#include <algorithm>
#include <span>

namespace town {

namespace {

constexpr int entriesAPage = 16, unitsWithSkinsAPage = 5;
using API_library_getList::GET_DIV;
using enum GET_DIV;

struct Entry {
    int number;
    std::string art;
};

/// The page of them that a call asks for. Its offset counts from 1.
template <class T> std::span<const T> pageOf(const std::vector<T>& all, const Call& call) {
    const int size = int(all.size());
    const int first = std::clamp(call.number("offset", 1), 1, size + 1) - 1;
    return std::span(all).subspan(first, std::clamp(call.number("limit"), 0, size - first));
}

/// They come with the moon's event.
bool isLimited(const std::string& art) { return art == "rabbit" || art == "fox"; }

std::vector<Entry> entriesOf(const Call& call) {
    const bool limited = call.number("lib_div") == API_library_getListSetting::Limited;
    std::vector<Entry> entries;
    int number = 0;
    for (auto& unit : world::units())
        if (++number; isLimited(unit->FILE_PATH) == limited) entries.push_back({number, unit->FILE_PATH});
    return entries;
}

GET_DIV getDivOf(int player, const std::string& art) {
    return owns(player, art) ? ACQUISITION : hasMet(player, art) ? DISCOVERY : UNDISCOVERD;
}

void getListSetting(const Call& call, API_library_getListSetting::result& to) {
    auto& counts = made(to.ownerInfo);
    for (auto& entry : entriesOf(call)) {
        const GET_DIV div = getDivOf(call.player, entry.art);
        counts.owner += div == ACQUISITION;
        counts.discover += div == DISCOVERY;
        ++counts.total;
    }
    to.total = counts.total;
    to.getNum = entriesAPage;
}

void getList(const Call& call, API_library_getList::result& to) {
    const auto entries = entriesOf(call);
    for (auto& entry : pageOf(entries, call)) {
        auto& info = to.LibList.add();
        info.LIBRARY_NUMBER = entry.number;
        info.LIMITED_FLG = isLimited(entry.art);
        info.GET_DIV = getDivOf(call.player, entry.art);
        if (info.GET_DIV != UNDISCOVERD) info.charaInfo = unitOf(call.player, entry.art);
    }
}

std::vector<std::string> unitsWithSkins() {
    std::vector<std::string> arts;
    for (auto& unit : world::units())
        if (std::ranges::any_of(items(), [&](auto& good) { return good.isSkinOf(unit->FILE_PATH); }))
            arts.push_back(unit->FILE_PATH);
    return arts;
}

void getSkinListSetting(const Call&, API_chara_getSkinListSetting::result& to) {
    to.total = int(unitsWithSkins().size());
    to.getNum = unitsWithSkinsAPage;
}

void getSkinList(const Call& call, API_chara_getSkinList::result& to) {
    const auto arts = unitsWithSkins();
    for (auto& art : pageOf(arts, call)) to.aryCharaInfo.add(unitOf(call.player, art));
}

const Area area([](Town& town) {
    town.on<API_library_getListSetting::result>(getListSetting);
    town.on<API_library_getList::result>(getList);
    town.on<API_chara_getSkinListSetting::result>(getSkinListSetting);
    town.on<API_chara_getSkinList::result>(getSkinList);
});

} // namespace

} // namespace town
