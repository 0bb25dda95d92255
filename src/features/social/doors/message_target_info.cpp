#include "features/social/doors/message_target_info.hpp"

static constexpr const char* TargetDivNameDic[] = {"通信板",   "評価板", "通信板", "募集板",   "サークル",
                                                   "サークル", "攻略板", "通信板", "サークル", "評価板"};

std::string MessageTargetInfo::TargetDivName() const {
    const auto kind = std::size_t(TargetCodeDiv);
    return kind < std::size(TargetDivNameDic) ? TargetDivNameDic[kind] : "";
}

std::string MessageTargetInfo::BBSName() const {
    const std::string kind = TargetDivName();
    return kind.empty() ? TargetName : TargetName + "の" + kind;
}
