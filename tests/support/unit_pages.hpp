#pragma once
#include "core/records/unit.hpp"
#include "pages/calls/load_result.hpp"
#include "support/current_pages.hpp"
#include "support/failing_call.hpp"
#include "support/touches.hpp"
#include "views/units/parsed_data_servant.hpp"
#include <nlohmann/json.hpp>

// For tests of the pages that show units.

/// Asks the town as a page would, and waits for the answer.
template <class R> Ref<R> asks(Player& player, APIParameters fields = {}) {
    auto result = std::make_shared<Ref<R>>();
    AppWWWManager::Instance()
        ->callWebAPIAsObservable<R>(failing_call::own(fields))
        .subscribe(&currentPages(), [result](auto& got) { *result = got; });
    player.until([&] { return bool(*result); });
    return *result;
}

/// One of his servants, or a hero, as the town has it now.
inline Ref<ParsedData_ServantUniq> unitOf(Player& player, const std::string& art) {
    for (auto list : {asks<API_unit_getList::result>(player)->aryCharaInfo,
                      asks<API_unit_getHeroList::result>(player)->aryCharaInfo})
        for (auto& unit : list)
            if (unit->SKIN_LIST[0]->FILE_PATH == art) return std::make_shared<ParsedData_ServantUniq>(unit);
    throw std::runtime_error("he has no " + art);
}

/// A result as an order for the town takes it.
inline std::string withoutBlanks(const Json& result) {
    std::string text;
    for (char c : result.dump()) text += c == ' ' ? "\\u0020" : std::string(1, c);
    return text;
}
