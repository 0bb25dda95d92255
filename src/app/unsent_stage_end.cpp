#include "app/unsent_stage_end.hpp"
#include "battle/flow/battle_context.hpp"
#include "battle/flow/battle_reports.hpp"
#include "engine/log.hpp"
#include "net/preferences/tq_util_data_recorder.hpp"
#include <nlohmann/json.hpp>

using nlohmann::json;

static constexpr const char* KEY = "UNSENT_STAGE_END";

bool UnsentStageEnd::isWin() const { return report["v_div"] == std::to_string(int(MGDef::RESULT::WIN)); }

void UnsentStageEnd::keep(BattleContext& battle) {
    const json kept{{"report", BattleReports::stageMakerEnd(battle)},
                    {"title", battle.Record().areaInfo->QUEST_AREA_NAME}};
    engine::guarded([&] { TQUtil_DataRecorder::saveStringData(KEY, kept.dump()); });
}

std::optional<UnsentStageEnd> UnsentStageEnd::find() {
    try {
        const auto kept = json::parse(TQUtil_DataRecorder::loadStringData(KEY));
        UnsentStageEnd end{.title = kept.at("title")};
        for (auto& [name, text] : kept.at("report").get<std::vector<std::pair<std::string, std::string>>>())
            end.report[name] = text;
        return end;
    } catch (const json::exception&) { // there is none
        return {};
    }
}

void UnsentStageEnd::forget() {
    engine::guarded([] { TQUtil_DataRecorder::saveStringData(KEY, ""); });
}
