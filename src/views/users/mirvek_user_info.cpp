#include "views/users/mirvek_user_info.hpp"
#include "ui/as_written.hpp"

Ref<MirvekUserInfo> MirvekInfoMapper::ToMirvekInfo(const API_common::userInfo& source, bool isFromBlackList,
                                                   TQResourceLoadHelper* loader) {
    auto user = std::make_shared<MirvekUserInfo>();
    user->UserID = source.USER_ID;
    user->MascotID = source.MASCOT_ID;
    user->UserName = inOneLine(source.USER_NAME);
    user->Rating = source.PVP_RATIO;
    user->EmblemPartsList = EmblemPartsMapper::ToEmblemPartsList(source.ICON_FILE_PATH, loader);
    user->Period = source.PERIOD;
    user->WinNum = source.WIN_COUNT;
    user->LoseNum = source.LOSE_COUNT;
    user->FollowDiv = MirvekUserInfo::FollowStatus(source.FOLLOW_DIV);
    user->AgentPolicy = source.GYM_AGENT_POLICY;
    user->IsFromBlackList = isFromBlackList;
    return user;
}

Ref<MirvekUserInfo> MirvekInfoMapper::ToMirvekGymInfo(const API_common::userInfo& source, bool isFromGym,
                                                      TQResourceLoadHelper* loader) {
    auto user = ToMirvekInfo(source, false, loader);
    user->IsFromGymList = isFromGym;
    return user;
}
