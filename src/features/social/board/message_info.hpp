#pragma once
#include "core/records/common.hpp"
#include "features/social/doors/message_target_info.hpp"
#include "pages/tq_ui_content_base.hpp"
#include "views/users/mirvek_user_info.hpp"

/// A message on a board, and what the player can do with it. The list's cell and the detail dialog share it.
struct MessageInfo {
    /// What holds for all messages of one author in a list.
    struct Owner {
        ReactiveProperty<MirvekUserInfo::FollowStatus> FollowStatus;
        ReactiveProperty<bool> IsCanBlock;
    };

    int MessageID = 0;
    int BbsType = 0, TargetCode = 0; ///< its own board, which needn't be the one that lists it
    std::string DestinationName;
    std::string MessageText;
    int OwnerID = 0;
    std::string OwnerName, CenterEmbremResID;
    Ref<Owner> owner;
    bool IsRecently = false, IsCanDelete = false, IsMyComment = false;
    ReactiveProperty<int> FovoriteNum;
    ReactiveProperty<bool> IsFavorited, IsCanReport;

    bool IsCanFollow() const;

    // Each asks the server and tells the player over `page` what came of it. Keep the message until it has ended.

    Routine SwitchFovorite();
    Routine FollowOwner(Handle<TQUIContentBase> page);
    Routine ReportMessage(Handle<TQUIContentBase> page);
    /// True: it was done.
    Task<bool> BlockOwner(Handle<TQUIContentBase> page);
    Task<bool> DeleteMessage(Handle<TQUIContentBase> page);
};

struct MessageInfoMapper {
    /// In their order. An author's first message says how the player stands to him.
    static List<MessageInfo> ToMessageInfo(const List<API_common::BbsInfo>&);
};
