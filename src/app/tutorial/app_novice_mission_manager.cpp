#include "app/tutorial/app_novice_mission_manager.hpp"
#include "app/battle_entry.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "app/tutorial/prepared_battle.hpp"
#include "pages/calls/app_www_manager.hpp"
#include "ui/talk/ui_page_talk_app_talk.hpp"

COMPONENT(AppNoviceMissionManager)

namespace {

using Missions = AppNoviceMissionManager;

/// The map to which a stage's battle returns: a stage's code holds that of its quest.
int mapOf(int areaCode) {
    auto holds = [code = std::to_string(areaCode)](int quest) { return code.find(std::to_string(quest)) != code.npos; };
    for (int map : {Missions::QUEST_CODE_NOVICE_MISSION, Missions::QUEST_CODE_NOVICE_MISSION_TUTORIAL,
                    Missions::QUEST_CODE_NOVICE_MISSION_TUTORIAL_SECOND})
        if (holds(map)) return map;
    return Missions::QUEST_CODE_CAPTURE_MISSION;
}

Ref<Competition_Data> battleOf(const Ref<Missions::Answer>& answer, int areaCode) {
    const int map = mapOf(areaCode);
    auto battle =
        preparedBattle(*answer, map == Missions::QUEST_CODE_CAPTURE_MISSION ? BattleType::Capture : BattleType::Novice);
    battle->AreaID = areaCode;
    battle->MapCode = map;
    battle->NoviceInfo = answer;
    battle->BattleInfo->openQuestMapDivGroup = answer->openQuestMapDivGroup;
    battle->BattleInfo->openQuestMapCode = answer->openQuestMapCode;
    return battle;
}

Ref<API_quest_getReward::result> rewardOf(const Missions::Answer& answer) {
    auto reward = std::make_shared<API_quest_getReward::result>();
    reward->CurrentGem = answer.CurrentGem;
    reward->CurrentVm = answer.CurrentVm;
    reward->captureList = answer.captureList;
    reward->quest_status = answer.quest_status;
    reward->openQuestMapCode = answer.openQuestMapCode;
    reward->achievementInfo = answer.achievementInfo;
    reward->ED_SCENARIO_ID = answer.ED_SCENARIO_ID;
    reward->enableCaptureFlg = answer.enableCaptureFlg;
    reward->openQuestMapDivGroup = answer.openQuestMapDivGroup;
    return reward;
}

} // namespace

bool AppNoviceMissionManager::IsNoviceMap(int mapCode) {
    return mapCode == QUEST_CODE_NOVICE_MISSION || mapCode == QUEST_CODE_NOVICE_MISSION_TUTORIAL ||
           mapCode == QUEST_CODE_NOVICE_MISSION_TUTORIAL_SECOND || mapCode == QUEST_CODE_CAPTURE_MISSION;
}

Routine AppNoviceMissionManager::Fetch(STEP step, int areaCode) {
    auto answer = _apiResultObject = co_await AppWWWManager::Instance()->PreloadCacheOrWWWCallEnumrator<Answer>(
        {{"pid", int(step)}, {"area_code", std::to_string(areaCode) + "01"}});
    if (step == STEP::BATTLE) BattleEntry::Save(battleOf(answer, areaCode));
    if (step == STEP::RESULT) _apiRewardResult = rewardOf(*answer);
}

void AppNoviceMissionManager::CallNovicMissionAPI(STEP step, int areaCode, std::function<void()> callback) {
    run([=, this]() -> Routine {
        co_await Fetch(step, areaCode);
        if (callback) callback();
    });
}

bool AppNoviceMissionManager::OnStateIdle_OtherPageOpenCheck(TQUIContentManager& pages) {
    const auto battle = BattleEntry::GetData();
    // Once: a cut-in can make the page idle again before the talk has come. Without it the battle takes no move.
    if (battle && battle->MapCode == QUEST_CODE_CAPTURE_MISSION && std::exchange(_talksOn, &pages).get() != &pages)
        UIPageTalk_AppTalk::PlayOver("960101003", pages, "RES_ID_UIPAGETUTORIAL_BATTLETALK", "NO_ACTON",
                                     [&pages] { AppTutorialManager::Instance()->LeadOn(pages); });
    return false;
}
