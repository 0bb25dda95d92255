#include "ui/talk/wait_option_npc_talk_data.hpp"

WaitOptionNPCTalkData::WaitOptionNPCTalkData(std::string characterResID, std::string characterName,
                                             std::vector<TalkData> lines, TQResourceLoadHelper& loader)
    : CharacterResID(std::move(characterResID)), CharacterName(std::move(characterName)),
      TalkDataList(std::move(lines)), _loader(loader) {
    if (!CharacterResID.empty()) _loader.Request<SpritePair>(CharacterResID);
}

Observable<Ref<SpritePair>> WaitOptionNPCTalkData::GetCharacterSpritePairObservable() const {
    auto loaded = [&loader = _loader, id = CharacterResID] { return loader.IsLoaded(id); };
    return engine::when([&loader = _loader, loaded] { return loaded() || loader.IsLoadEnd(); })
        .filter(loaded)
        .map([&loader = _loader, id = CharacterResID] { return loader.Get<SpritePair>(id); });
}

Ref<WaitOptionNPCTalkData> WaitOptionNPCTalkDataMapper::ToWaitOptionNPCTalkData(
    const API_system_startSubResourceDownload::tipsInfo& tips, TQResourceLoadHelper& loader) {
    std::vector<WaitOptionNPCTalkData::TalkData> lines;
    for (auto& line : tips.TALK_DATA_LIST)
        if (line) lines.push_back(ToTalkData(*line));
    return std::make_shared<WaitOptionNPCTalkData>("RES_ID_I" + tips.NAVI_FILE_PATH + "_TALK", tips.NAVI_NAME,
                                                   std::move(lines), loader);
}

WaitOptionNPCTalkData::TalkData WaitOptionNPCTalkDataMapper::ToTalkData(
    const API_system_startSubResourceDownload::tipsData& line) {
    return {.TalkText = line.TALK_TEXT,
            .AnswerYesText = line.YES_ANSWER_TEXT,
            .AnswerNoText = line.NO_ANSWER_TEXT,
            .YesButtonText = line.YES_BUTTON_TEXT,
            .NoButtonText = line.NO_BUTTON_TEXT,
            .WaitTime = line.WAITING_TIME_ELAPSED,
            .TipsCode = line.TIPS_CODE};
}
