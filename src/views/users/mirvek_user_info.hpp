#pragma once
#include "core/records/common.hpp"
#include "views/emblem/emblem_parts.hpp"

class TQResourceLoadHelper;

/// Another player, as every list shows him. A page and the cell that shows him share it.
struct MirvekUserInfo {
    /// `Follow`: the player follows him. `Follower`: he follows the player. `Mirvek`: both.
    using FollowStatus = API_common::FollowStatus;

    int UserID = 0;
    int MascotID = 0; ///< when the entry stands for his disciple
    std::string UserName;
    int Rating = 0; ///< in tenths
    std::vector<Ref<EmblemParts>> EmblemPartsList;
    int Period = 0, WinNum = 0, LoseNum = 0;
    FollowStatus FollowDiv = FollowStatus::Other;
    bool IsFromBlackList = false, IsFromGymList = false;
    int AgentPolicy = 0;
    bool IsDisable = false; ///< just unfollowed: his card has faded

    /// What the player can do with him in a gym. Without a text there is no button.
    struct GymButton {
        std::string text;
        bool isEnable = true, isJudge = false;
    } gymButton;

    bool IsMascot() const { return MascotID != 0; }
    bool IsFollowed() const { return FollowDiv == FollowStatus::Follow || FollowDiv == FollowStatus::Mirvek; }
};

/// With a `loader` the emblem's pictures are requested there. An emblem that can't be read stays empty.
struct MirvekInfoMapper {
    static Ref<MirvekUserInfo> ToMirvekInfo(const API_common::userInfo& source, bool isFromBlackList = false,
                                            TQResourceLoadHelper* loader = nullptr);
    static Ref<MirvekUserInfo> ToMirvekGymInfo(const API_common::userInfo& source, bool isFromGym = true,
                                               TQResourceLoadHelper* loader = nullptr);
};
