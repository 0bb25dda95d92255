#include "app/tutorial/tutorial_records.hpp"
#include "app/tutorial/prepared_battle.hpp"
#include "views/stages/select_stage_info.hpp"

template <class R> static R& make(Ref<R>& record) { return *(record = std::make_shared<R>()); }

TutorialRecords::TutorialRecords(const Answer& answer) {
    auto& areas = make(_apiAreaResult);
    areas.areaList = answer.areaList;
    areas.deckInfo = answer.questDeckInfo;
    areas.stageInfo = answer.stageInfo;
    areas.captureItemList = answer.captureItemList;

    auto& stages = make(_apiStageResult);
    stages.stageList = answer.stageList;
    stages.talkList = answer.talkList;

    auto& reward = make(_apiRewardResult);
    reward.CurrentGem = answer.CurrentGem;
    reward.CurrentVm = answer.CurrentVm;
    reward.captureList = answer.captureList;
    reward.quest_status = answer.quest_status;
    reward.errorCd = answer.errorCode;
    reward.enableCaptureFlg = answer.enableCaptureFlg;

    auto& shop = make(_apiShopResult);
    shop.gachaPageList = answer.gachaPageList;
    shop.ticketItemList = answer.ticketItemList;

    make(_apiMapResult).mapList = answer.mapList;

    auto& home = make(_apiMypageResult);
    home.createList = answer.createList;
    home.presentList = answer.presentList;
    home.maxExtensionCreateCnt = answer.maxExtensionCreateCnt;
    home.missionClearCnt = answer.missionClearCnt;
    home.infoCount = answer.infoCount;
    home.questMapList = answer.questMapList;
    home.dalvoraList = answer.dalvoraList;
    home.PREMIUM_DATE = answer.PREMIUM_DATE;
    home.miniCharaInfoList = answer.miniCharaInfoList;
    home.MenuInfo = answer.MenuInfo;

    auto& draw = make(_apiGachaResult);
    draw.gachaResult = answer.gachaResult;
    draw.totalCount = answer.totalCount;
    draw.errorCode = answer.errorCode;
    draw.CurrentVm = answer.CurrentVm;
    draw.CurrentGem = answer.CurrentGem;
}

Ref<Competition_Data> TutorialRecords::battleOf(const Answer& answer, BattleType type) {
    auto battle = preparedBattle(answer, type);
    battle->BattleInfo->lastDeckInfo = answer.lastDeckInfo;
    battle->BattleInfo->quest_div = answer.quest_div;
    if (!answer.stageList.empty() && answer.stageList[0])
        battle->StageInfo = SelectStageInfoMapper::ToSelectStageInfo(*answer.stageList[0]);
    return battle;
}
