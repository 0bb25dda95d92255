#pragma once
#include "core/records/pvp.hpp"
#include "core/records/system.hpp"
#include "resources/loading/tq_resource_load_helper.hpp"
#include "ui/talk/ui_object_wait_option_base.hpp"

class UIObject_WaitOption_NPCTalkView;

/// What the navigator says to a player who waits.
class WaitOptionNPCTalkData : public WaitOptionData_Base<WaitOptionNPCTalkData, UIObject_WaitOption_NPCTalkView> {
public:
    /// One line.
    struct TalkData {
        std::string TalkText;
        std::string AnswerYesText, AnswerNoText; ///< her replies
        std::string YesButtonText, NoButtonText;
        int WaitTime = 0; ///< seconds until the next line; 0 ends the talk
        int TipsCode = 0; ///< under which the answer is kept

        bool IsQuestion() const { return !(AnswerYesText + AnswerNoText + YesButtonText + NoButtonText).empty(); }
    };

    /// Begins to load her picture. The loader is that of the page which shows the talk, and lives as long.
    WaitOptionNPCTalkData(std::string characterResID, std::string characterName, std::string matchingSuccessText,
                          std::vector<TalkData> lines, TQResourceLoadHelper& loader);

    const std::string CharacterResID, CharacterName;
    const std::string MatchingSuccessText; ///< her last line, when an opponent was found
    const std::vector<TalkData> TalkDataList;

    /// Tells her picture once it is there; nothing when it can't be loaded.
    Observable<Ref<SpritePair>> GetCharacterSpritePairObservable() const;

private:
    TQResourceLoadHelper& _loader;
};

struct WaitOptionNPCTalkDataMapper {
    static Ref<WaitOptionNPCTalkData> ToWaitOptionNPCTalkData(const API_system_startSubResourceDownload::tipsInfo&,
                                                              TQResourceLoadHelper& loader);
    static Ref<WaitOptionNPCTalkData> ToWaitOptionNPCTalkData(const API_pvp_getOpponentList::tipsInfo&,
                                                              TQResourceLoadHelper& loader);
};
