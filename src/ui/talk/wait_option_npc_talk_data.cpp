/*
 * Brings the talk records of two different server answers into one form that a waiting view can
 * play, and loads the speaker's picture meanwhile. Both mapper overloads go through the same
 * template, so the two answers differ only in the success text and the tips code. The constructor
 * requests the picture at once; the observable later waits on that same loader, which must outlive
 * both the data and its subscribers.
 */
#include "ui/talk/wait_option_npc_talk_data.hpp"

WaitOptionNPCTalkData::WaitOptionNPCTalkData(std::string characterResID, std::string characterName,
                                             std::string matchingSuccessText, std::vector<TalkData> lines,
                                             TQResourceLoadHelper& loader)
    : CharacterResID(std::move(characterResID)), CharacterName(std::move(characterName)),
      MatchingSuccessText(std::move(matchingSuccessText)), TalkDataList(std::move(lines)), _loader(loader) {
    if (!CharacterResID.empty()) _loader.Request<SpritePair>(CharacterResID);
}

Observable<Ref<SpritePair>> WaitOptionNPCTalkData::GetCharacterSpritePairObservable() const {
    // The lambdas hold the loader and a copy of the id instead of `this`, so the data itself may
    // go while somebody still waits.
    auto loaded = [&loader = _loader, id = CharacterResID] { return loader.IsLoaded(id); };
    // A picture that fails would never count as loaded, so the end of all loading ends the wait
    // too; the filter then lets nothing through.
    return engine::when([&loader = _loader, loaded] { return loaded() || loader.IsLoadEnd(); })
        .filter(loaded)
        .map([&loader = _loader, id = CharacterResID] { return Ref<SpritePair>(loader.Get<SpritePair>(id)); });
}

template <class Line> static WaitOptionNPCTalkData::TalkData ToTalkData(const Line& line) {
    WaitOptionNPCTalkData::TalkData data{.TalkText = line.TALK_TEXT,
                                         .AnswerYesText = line.YES_ANSWER_TEXT,
                                         .AnswerNoText = line.NO_ANSWER_TEXT,
                                         .YesButtonText = line.YES_BUTTON_TEXT,
                                         .NoButtonText = line.NO_BUTTON_TEXT,
                                         .WaitTime = line.WAITING_TIME_ELAPSED};
    // Only this record has the member, so the branch is dropped at compile time for the other,
    // whose TipsCode stays 0.
    if constexpr (std::is_same_v<Line, API_system_startSubResourceDownload::tipsData>) data.TipsCode = line.TIPS_CODE;
    return data;
}

template <class Tips>
static Ref<WaitOptionNPCTalkData> talkOf(const Tips& tips, std::string successText, TQResourceLoadHelper& loader) {
    std::vector<WaitOptionNPCTalkData::TalkData> lines;
    // Null entries are skipped, so the list can be shorter than the server's.
    for (auto& line : tips.TALK_DATA_LIST)
        if (line) lines.push_back(ToTalkData(*line));
    // The path "abc" gives "RES_ID_Iabc_TALK".
    return std::make_shared<WaitOptionNPCTalkData>("RES_ID_I" + tips.NAVI_FILE_PATH + "_TALK", tips.NAVI_NAME,
                                                   std::move(successText), std::move(lines), loader);
}

Ref<WaitOptionNPCTalkData> WaitOptionNPCTalkDataMapper::ToWaitOptionNPCTalkData(
    const API_system_startSubResourceDownload::tipsInfo& tips, TQResourceLoadHelper& loader) {
    return talkOf(tips, "", loader);
}

Ref<WaitOptionNPCTalkData> WaitOptionNPCTalkDataMapper::ToWaitOptionNPCTalkData(
    const API_pvp_getOpponentList::tipsInfo& tips, TQResourceLoadHelper& loader) {
    return talkOf(tips, tips.MATCHING_SUCCESS_TEXT, loader);
}
