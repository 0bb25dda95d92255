#pragma once
#include "core/records/quest.hpp"
#include <optional>

struct CharacterThumbnailInfo;
class SelectStageInfo;

/// How far the player has come in a stage, between two of its battles.
struct StageProgressInfo {
    struct WaveInfo {
        int WaveID = 0;
        std::string CaptureTargetResID; ///< the picture of who waits there, or empty
    };
    struct ProgressStageInfo {
        int LimitTurn = 0; ///< 0: no limit
        int NowTurn = 0;
        Ref<SelectStageInfo> SelectedStageInfo;
    };
    struct PartyInfo {
        std::string HeroName;
        std::vector<Ref<CharacterThumbnailInfo>> CharacterInfoList; ///< the hero and the fallen too
    };
    struct CaptureInfo {
        std::vector<Ref<CharacterThumbnailInfo>> CapturedCharacterInfoList;
    };

    std::vector<WaveInfo> WaveInfoList;
    std::optional<int> CurrentWaveID; ///< the one to fight next; none when the server names none
    ProgressStageInfo StageInfo;
    PartyInfo UsingPartyInfo;
    CaptureInfo StageCaptureInfo;
    std::string BackgroundResID;
    /// The bottles that he took along: not thrown, thrown in vain, and with a catch.
    int UnusedCaptureCount = 0, FailedCaptureCount = 0, SuccessCaptureCount = 0;

    static StageProgressInfo ToStageProgressInfo(const API_quest_getAreaList::result&, Ref<SelectStageInfo> stage);
};
