#include "core/records/system.hpp"
#include "town/endpoints.hpp"
#include "engine/io/files.hpp"
#include <algorithm>
#include <nlohmann/json.hpp>
#include <optional>

using Navigator = API_system_startSubResourceDownload::tipsInfo;

/// {"11":2,"12":1} as codes and answers. None when that isn't yes or no to her questions.
static std::optional<Players::Answers> readAnswers(const std::string& text, const Navigator& navigator) {
    const auto sent = Json::parse(text, nullptr, false);
    if (!sent.is_object()) return {};
    Players::Answers answers;
    for (auto& answer : sent.items()) {
        auto asked = std::ranges::find_if(navigator.TALK_DATA_LIST, [&](auto& line) {
            return line->TIPS_CODE && std::to_string(line->TIPS_CODE) == answer.key();
        });
        if (asked == navigator.TALK_DATA_LIST.end() || (answer.value() != 1 && answer.value() != 2)) return {};
        answers.emplace_back((*asked)->TIPS_CODE, answer.value());
    }
    return answers;
}

void offerTalks(GameServer& server, Players& players, const std::string& file) {
    const auto talks = Json::parse(engine::files::read(file));

    server.on<API_common_getTalkData::result>([scripts = talks.at("scripts")](const Call& call, auto& to) {
        to.ErrorInfo = std::make_shared<API_common::errorInfo>();
        if (auto script = scripts.find(call["talk_code1"]); script != scripts.end()) {
            to.talkList.add().talk_data = *script;
            return;
        }
        to.ErrorInfo->errorCode = 1;
        to.ErrorInfo->errorTitle = "エラー", to.ErrorInfo->errorMessage = "お話が見つかりませんでした。";
    });

    const auto navigator = records::read<Navigator>(talks.at("navigator"));
    server.on<API_system_startSubResourceDownload::result>([navigator](auto&, auto& to) { to.tipsInfo = navigator; });
    server.on<API_system_endSubResourceDownload::result>([&players, navigator](const Call& call, auto& to) {
        if (auto answers = readAnswers(call["answers"], *navigator))
            players.keepAnswers(call.player, *answers);
        else
            to.errorCode = 1;
    });
}
