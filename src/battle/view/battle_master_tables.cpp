#include "battle/view/battle_master_tables.hpp"
#include "app/app_data_parsers.hpp"
#include "battle/skills/status_error.hpp"
#include "core/records/bind.hpp"
#include <nlohmann/json.hpp>

template <class Parser, class Row> static void readTable(std::map<int, Ref<Row>>& table) {
    for (auto& parsed : Parser::Instance().ParseList()) {
        Json fields = Json::object();
        for (auto& [column, text] : parsed->Revert()) {
            const bool isText = column.ends_with("NAME") || column == "DETAIL" || column == "SKILL_DETAIL";
            fields[column] = isText ? Json(text) : Json(std::stoi(text));
        }
        auto row = records::read<Row>(fields);
        table.try_emplace(row->ID, row); // of two rows with one id the first counts
    }
}

BattleMasterTables::BattleMasterTables() {
    readTable<DataParser_ErrorStatusMaster>(_ailments);
    readTable<DataParser_TestSkillMaster>(_skills);
    readTable<DataParser_TestSkillEffectMaster>(_effects);
    readTable<DataParser_TestTargetMaster>(_targets);
}

std::string BattleMasterTables::ailmentRules() const {
    Json rules{{"ailments", Json::array()}, {"effects", Json::array()}};
    for (auto& [id, ailment] : _ailments) {
        rules["ailments"].push_back(records::write(*ailment));
        if (auto effect = rowOf(_effects, StatusError::effectRow(id)))
            rules["effects"].push_back(records::write(*effect));
    }
    return rules.dump();
}

void BattleMasterTables::takeAilmentRules(const std::string& text) {
    const auto rules = Json::parse(text);
    const auto &ailments = rules.at("ailments"), &effects = rules.at("effects");
    for (auto& row : ailments) {
        auto ailment = records::read<applidata::SKILL_ERROR_STATUS_MST>(row);
        _ailments[ailment->ID] = ailment;
    }
    for (auto& row : effects) {
        auto effect = records::read<applidata::TEST_SKILL_EFFECT_MASTER>(row);
        _effects[effect->ID] = effect;
    }
}
