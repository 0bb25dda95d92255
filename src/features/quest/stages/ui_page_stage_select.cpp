#include "features/quest/stages/ui_page_stage_select.hpp"
#include "app/tutorial/app_novice_mission_manager.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "engine/play/tween.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "features/other/doors/ui_page_other_library_full_image.hpp"
#include "features/quest/maps/tickets.hpp"
#include "features/quest/maps/ui_object_quest_cell.hpp"
#include "features/quest/stages/stage_dialogs.hpp"
#include "features/quest/stages/ui_page_stage_confirmation.hpp"
#include "pages/calls/load_result.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "resources/tweens/tweener.hpp"
#include "ui/api_error_code_check.hpp"
#include "ui/dialogs/dialog.hpp"
#include "ui/dialogs/ui_page_common_web_view_dialog.hpp"
#include "ui/lists/flying_list.hpp"
#include "ui/navigation/bars.hpp"
#include "ui/picture.hpp"
#include "ui/screens.hpp"
#include "ui/talk/ui_page_talk_app_talk.hpp"
#include "views/stages/select_stage_info.hpp"
#include "views/units/character_thumbnail_info.hpp"
#include <algorithm>

COMPONENT(UIPageStageSelect)

namespace {

using Page = UIPageStageSelect;
using Stages = API_quest_getStageList::result;
using Talk = UIPageTalk_AppTalk;
using Tutorial = AppTutorialManager;

constexpr const char* cellTemplate = "RES_ID_UIOBJECT_STAGECELL";

} // namespace

void Page::describe(Describe<Page> d) {
    d.field("_webviewButtonObject", &Page::_webviewButtonObject)
        .field("_emptyLabel", &Page::_emptyLabel)
        .field("_stageListView", &Page::_stageListView)
        .field("_questCell", &Page::_questCell)
        .field("_mapLabel", &Page::_mapLabel)
        .field("_backgroundTexture", &Page::_backgroundTexture);
}

Routine Page::UIInit() {
    const auto sender = NeedSenderObject<Sender>();
    _tappedCell = sender->SelectQuestCell;
    _group = sender->Group;
    _map = _tappedCell->Item();
    _questCell->SetValue(_map);
    std::string name = _map->QuestName; // its card breaks it into lines
    std::erase(name, '\n');
    _mapLabel->setText(std::move(name));
    _webviewButtonObject->setActive(!_map->WebViewURL.empty());
    showPicture(*_backgroundTexture, _map->BackgroundResID);
    Loader().Request(cellTemplate);

    _goods.HasNew(*ContentRoot);
    const auto answer = co_await fetchStages();
    co_await Loader().LoadWait();
    const auto cell = Loader().Get(cellTemplate);
    if (!answer || !cell) throw std::runtime_error("the stages can't be shown");
    _tipsTalkList = sender->Talks;
    for (auto& talk : answer->talkList) _tipsTalkList.add(talk);
    _isCostOver = answer->errorCd == API_ErrorCodeCheck::COST_OVER;

    for (auto& stage : answer->stageList)
        if (!inTutorial() || stage->QUEST_STAGE_CODE / 100 == _map->QuestID)
            _stages.add(SelectStageInfoMapper::ToSelectStageInfo(*stage));
    _emptyLabel->setActive(_stages.empty() && !_isCostOver);
    _stageListView->SetUp(*cell, _stages);
}

Task<Ref<Stages>> Page::fetchStages() {
    const auto tutorial = Tutorial::Instance();
    if (!tutorial->IsTutorialMode()) co_return co_await loadResult<Stages>({{"map_code", _map->QuestID}});
    setButtonActive("btItemList", false);
    co_return tutorial->getAPIStageListResult();
}

void Page::flyCard(Vec3 position, Vec3 scale, float time) {
    Tween::begin(_questCell->object(), "position", time, position, engine::Ease::OutExpo);
    Tween::begin(_questCell->object(), "scale", time, scale, engine::Ease::OutExpo);
}

Routine Page::ShowUI() {
    Object& card = *_questCell->object();
    const Vec3 place = card.position(), scale = card.scale();
    card.setWorldPosition(_tappedCell->object()->worldPosition());
    card.setScale({1, 1, 1});
    _tappedCell->object()->setActive(false);
    flyCard(place, scale, 0.4f);
    co_await get<Tweener>()->PlayAndEndWait("Show");
    co_await _stageListView->Open();
}

Routine Page::CloseUI() {
    TQAudioManager::Play("RES_ID_SE_UI_Transition");
    co_await _stageListView->Close();
    if (Object& card = *_questCell->object(); _tappedCell)
        flyCard(card.position() + _tappedCell->object()->worldPosition() - card.worldPosition(), {1, 1, 1}, 0.13f);
    co_await get<Tweener>()->PlayAndEndWait("Hide");
}

void Page::UIOnDelete() {
    if (_tappedCell) _tappedCell->object()->setActive(true);
}

void Page::GNaviSetting() { showBarsBackBelow(Bars::HERO); }

bool Page::OnStateIdle_OtherPageOpenCheck() {
    if (_goods.HasNew(*ContentRoot)) {
        List<SelectQuestInfo> map; // the page below counts its own
        map.add(_map);
        run(countTickets(this, _group, map));
        run(countTickets(_map->QuestID, _stages));
    }
    if (std::exchange(_isCostOver, false)) {
        API_ErrorCodeCheck::DoOnCostOverOpenDialog(API_ErrorCodeCheck::COST_OVER, [page = Handle(this)] {
            if (page) page->Close();
        });
        return true;
    }
    const auto tutorial = Tutorial::Instance();
    if (tutorial->IsSameStep({Tutorial::S0070_QUEST}) && !_stageListView->CellList().empty())
        tutorial->Focus().Set(nullptr, *_stageListView->CellList()[0]->GetTransform()->get<UIWidget>(), false, true);
    return Talk::PlayFirst(_tipsTalkList, *ContentRoot) || UIPageAppBase::OnStateIdle_OtherPageOpenCheck();
}

void Page::UIButtonClicked(UIButton& button) {
    if (_starting) return;
    const auto stage = itemOf<SelectStageInfo>(button);
    if (button.name() == "_cellStageButton") {
        TQAudioManager::Play("RES_ID_SE_UI_Button_Main");
        _starting = run(QuestStart(stage));
    } else if (button.name() == "_cellDetailButton") {
        TQAudioManager::Play("RES_ID_SE_UI_Button_Selecting");
        openStageChallenge(*ContentRoot, stage);
    } else if (button.name() == "_thumbnail")
        openCaptureTarget(*ContentRoot, *stage);
    else if (button.name() == "_skinThumbnail") {
        auto picture = std::make_shared<UIPageOther_LibraryFullImage_Sender>();
        picture->FILE_PATH = stage->SkinReward()->ThumbnailInfo->FILE_PATH();
        ContentRoot->PageOpenOverFrame(picture->RES_ID, {.sender = picture});
    } else if (button.name() == "btItemList")
        UIPageCommon_ItemList::OpenDialog(*ContentRoot, UIPageCommon_ItemList::TAB_DIV::TICKET, ticketsFor(_group));
    else if (button.name() == "WebViewButton")
        UIPageCommon_WebViewDialog::openDialog(*ContentRoot, _map->WebViewURL);
    else if (button.object()->above<UIObject_QuestCell>() && !Tutorial::Instance()->IsSameStep({Tutorial::S0070_QUEST}))
        Close();
}

Routine Page::QuestStart(Ref<SelectStageInfo> stage) {
    const auto tutorial = Tutorial::Instance();
    if (tutorial->IsSameStep({Tutorial::S0070_QUEST}) && stage->StageID == Tutorial::TUTORIAL_QUEST_STAGE_ID)
        tutorial->CallNextStep(*ContentRoot);
    else if (AppNoviceMissionManager::IsNoviceMap(_map->QuestID))
        co_await startLesson(stage);
    else if (_map->QuestID == Tutorial::STRATEGIST_TRIAL_QUEST_CODE)
        co_await Talk::PlayBefore("150001", ContentRoot, SCREEN_LIST::STAGE_PROGRESS);
    else
        co_await dialog(this, UIPageStageConfirmation::RES_ID,
                        std::make_shared<UIPageStageConfirmation::Sender>(stage, _map->QuestID));
}

/// Its battle is laid out: there is nothing to pay, to choose or to place.
Routine Page::startLesson(Ref<SelectStageInfo> stage) {
    co_await AppNoviceMissionManager::Instance()->Fetch(AppNoviceMissionManager::STEP::BATTLE, stage->StageID);
    co_await Talk::PlayBefore(stage->ScenarioID, ContentRoot, SCREEN_LIST::MAIN_GAME,
                              "RES_ID_UIPAGETALK_STORYMOVIEBACK");
}
