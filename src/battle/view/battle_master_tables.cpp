#include "battle/view/battle_master_tables.hpp"
#include "app/app_data_parsers.hpp"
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
