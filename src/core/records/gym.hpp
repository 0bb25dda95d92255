#pragma once
#include "core/records/record.hpp"
#include "core/records/common.hpp"

// In all of these an ErrorInfo whose errorCode is above 0 is a refusal, and its texts are shown.
namespace API_gym_create { RECORD(result,
  (Ref<API_common::errorInfo>, ErrorInfo),
  (Ref<API_common::gymInfo>, gymInfo)) } // nothing reads it
namespace API_gym_delete { RECORD(result,
  (Ref<API_common::errorInfo>, ErrorInfo)) }
// He leaves, or his master releases him.
namespace API_gym_discipleLeave { RECORD(result,
  (Ref<API_common::errorInfo>, ErrorInfo)) }
namespace API_gym_discipleUpdate {
/// A call's `status`: what becomes of a request to join. Who withdraws his own rejects it.
enum UPDATE_TYPE : int { APPROVAL = 1, REJECTION };
}
namespace API_gym_discipleUpdate { RECORD(result,
  (Ref<API_common::errorInfo>, ErrorInfo)) }
// The call has what is to change: `name`, `detail` or `policy`.
namespace API_gym_edit { RECORD(result,
  (Ref<API_common::errorInfo>, ErrorInfo)) }
namespace API_gym_getDetail { RECORD(warReward,
  (int, requireWarPoint),
  (Ref<API_common::itemInfo>, itemInfo),
  (int, amount),
  (int, clearFlg)) } // the gym has had so many points
namespace API_gym_getDetail { RECORD(memberLog,
  (int, id), // nothing reads it
  (Text, body)) } // with its date
namespace API_gym_getDetail { RECORD(result,
  (Ref<API_common::errorInfo>, ErrorInfo),
  (Ref<API_common::gymInfo>, gymInfo), // his gym; `id` 0: he belongs to none
  (List<API_common::gymInfo>, waitingGymInfo), // where he has asked to join
  (int, myAgentPolicy), // GYM_AGENT_POLICY of userInfo, in words: 手動, 風来坊, ふつう, ガチ
  (Text, seasonName), // 12月
  (int, warPoint), // the gym's points in the war of the dojos
  (int, bestWarPoint), // the most that it has had this season
  (List<API_gym_getDetail::warReward>, warRewardList), // the smallest first
  (List<API_gym_getDetail::memberLog>, memberLogList), // its diary, the latest first
  (int, makersWarDisable), // the tabs of rewards and diary are shut, as before the gym's first dojo
  (int, makerDisableFlg)) } // the stage maker is closed for now
namespace API_gym_request { RECORD(result,
  (Ref<API_common::errorInfo>, ErrorInfo)) }
namespace API_gym_search { RECORD(result,
  (Ref<API_common::errorInfo>, ErrorInfo),
  (Ref<API_common::gymInfo>, gymInfo)) } // none, or `id` 0: there is no such gym
// The call has his `policy`: myAgentPolicy.
namespace API_gym_setAgent { RECORD(result,
  (Ref<API_common::errorInfo>, ErrorInfo)) }
namespace API_gym_setWarStage { RECORD(result,
  (Ref<API_common::errorInfo>, ErrorInfo)) }
