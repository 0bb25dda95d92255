#pragma once
#include "battle/model/battle_master.hpp"
#include "core/records/common.hpp"

/// Skills, effects and targets from rows of the local tables, as records of the server's form. For an id without a row:
/// an empty record, and a line in the log.
namespace SkillUtility {

Ref<API_common::skillInfo> getSkillInfoFromApplidataDB(IBattleMaster&, int id);
Ref<API_common::skillEffectInfo> getSkillEffectInfoFromApplidataDB(IBattleMaster&, int id);
Ref<API_common::skillTargetInfo> getSkillTargetInfoFromApplidataDB(IBattleMaster&, int id);

} // namespace SkillUtility
