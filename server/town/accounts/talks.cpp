// Stories and tips, and the navigator with her questions.
#include "core/records/bind.hpp"
#include "core/records/system.hpp"
#include "engine/io/files.hpp"
#include "engine/io/folders.hpp"
#include "town/frame/area.hpp"
#include <algorithm>
#include <nlohmann/json.hpp>

namespace town {

namespace {

using Navigator = API_system_startSubResourceDownload::tipsInfo;

const Ref<Navigator>& navigator() {
    static const auto read = records::read<Navigator>(
        Json::parse(engine::files::read(engine::folders().content + "/server/talks.json")).at("navigator"));
    return read;
}

void getTalkData(const Call& call, API_common_getTalkData::result& to) {
    made(to.ErrorInfo);
    const auto script = world::talk(call["talk_code1"]);
    if (script.empty()) refuse(to.ErrorInfo, "お話が見つかりませんでした。");
    to.talkList.add().talk_data = script;
}

/// {"11":2,"12":1}: her questions' codes, and his answers. A later one replaces an earlier.
void keepAnswers(const Call& call, API_system_endSubResourceDownload::result& to) {
    using enum API_system_endSubResourceDownload::ANSWER;
    const auto sent = Json::parse(call["answers"], nullptr, false);
    if (!sent.is_object()) refuse(to.errorCode);
    for (auto& answer : sent.items()) {
        const int code = wholeNumber(answer.key()).value_or(0);
        const bool asked =
            std::ranges::any_of(navigator()->TALK_DATA_LIST, [&](auto& line) { return line->TIPS_CODE == code; });
        if (!code || !asked || (answer.value() != int(NO) && answer.value() != int(YES))) refuse(to.errorCode);
        db().run("replace into answer values (?, ?, ?)", call.player, code, answer.value().get<int>());
    }
}

const Area area([](Town& town) {
    town.table("answer", "player integer, code integer, answer integer, unique (player, code)");
    town.on<API_common_getTalkData::result>(getTalkData);
    town.on<API_system_startSubResourceDownload::result>([](auto&, auto& to) { to.tipsInfo = navigator(); });
    town.on<API_system_endSubResourceDownload::result>(keepAnswers);
});

} // namespace

} // namespace town
