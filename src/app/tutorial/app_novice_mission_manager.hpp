#pragma once
#include "core/records/tutorial.hpp"
#include "core/tq_manager_base.hpp"
#include "core/tutorial_plan.hpp"
#include <functional>

class TQUIContentManager;

/// The novice missions: short guided quests whose battles and rewards the server has prepared.
class AppNoviceMissionManager : public TQManagerBase<AppNoviceMissionManager> {
public:
    using STEP = LessonStep;
    static constexpr int QUEST_CODE_NOVICE_MISSION = 9801, QUEST_CODE_NOVICE_MISSION_TUTORIAL = 9003,
                         QUEST_CODE_NOVICE_MISSION_TUTORIAL_SECOND = 9004, QUEST_CODE_CAPTURE_MISSION = 9601;
    using Answer = API_tutorial_manageIntroQuest::result;

    static void describe(Describe<AppNoviceMissionManager>) {}

    /// Are its stages such missions?
    static bool IsNoviceMap(int mapCode);

    /// Fetches a step of the mission of this stage: `BATTLE` saves its battle as the next one, `RESULT` keeps its
    /// reward. `callback` isn't called when the player goes back to the title instead.
    void CallNovicMissionAPI(STEP, int areaCode, std::function<void()> callback);
    /// The same for a routine, which ends with `Declined` then.
    Routine Fetch(STEP, int areaCode);
    /// The last answer, or none.
    const Ref<Answer>& getAPIResult() const { return _apiResultObject; }
    const Ref<API_quest_getReward::result>& getAPIRewardResult() const { return _apiRewardResult; }

    /// For the battle's page: explains capturing, in the mission that teaches it. Always false: other checks go on.
    bool OnStateIdle_OtherPageOpenCheck(TQUIContentManager&);

private:
    Ref<Answer> _apiResultObject;
    Ref<API_quest_getReward::result> _apiRewardResult;
    Handle<TQUIContentManager> _talksOn; ///< the battle in which that was begun
};
