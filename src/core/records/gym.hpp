#pragma once
#include "core/records/record.hpp"
#include "core/records/common.hpp"

namespace API_gym_create { RECORD(result,
  (Ref<API_common::errorInfo>, ErrorInfo),
  (Ref<API_common::gymInfo>, gymInfo)) }
namespace API_gym_delete { RECORD(result,
  (Ref<API_common::errorInfo>, ErrorInfo)) }
namespace API_gym_discipleLeave { RECORD(result,
  (Ref<API_common::errorInfo>, ErrorInfo)) }
namespace API_gym_discipleUpdate {
/// A call's `status`: what becomes of a request to join. Who withdraws his own rejects it.
enum UPDATE_TYPE { APPROVAL = 1, REJECTION };
}
namespace API_gym_discipleUpdate { RECORD(result,
  (Ref<API_common::errorInfo>, ErrorInfo)) }
namespace API_gym_edit { RECORD(result,
  (Ref<API_common::errorInfo>, ErrorInfo)) }
namespace API_gym_getDetail { RECORD(warReward,
  (int, requireWarPoint),
  (Ref<API_common::itemInfo>, itemInfo),
  (int, amount),
  (int, clearFlg)) }
namespace API_gym_getDetail { RECORD(memberLog,
  (int, id),
  (Text, body)) }
namespace API_gym_getDetail { RECORD(result,
  (Ref<API_common::errorInfo>, ErrorInfo),
  (Ref<API_common::gymInfo>, gymInfo),
  (List<API_common::gymInfo>, waitingGymInfo),
  (int, myAgentPolicy),
  (Text, seasonName),
  (int, warPoint),
  (int, bestWarPoint),
  (List<API_gym_getDetail::warReward>, warRewardList),
  (List<API_gym_getDetail::memberLog>, memberLogList),
  (int, makersWarDisable),
  (int, makerDisableFlg)) }
namespace API_gym_request { RECORD(result,
  (Ref<API_common::errorInfo>, ErrorInfo)) }
namespace API_gym_search { RECORD(result,
  (Ref<API_common::errorInfo>, ErrorInfo),
  (Ref<API_common::gymInfo>, gymInfo)) }
namespace API_gym_setAgent { RECORD(result,
  (Ref<API_common::errorInfo>, ErrorInfo)) }
namespace API_gym_setWarStage { RECORD(result,
  (Ref<API_common::errorInfo>, ErrorInfo)) }
