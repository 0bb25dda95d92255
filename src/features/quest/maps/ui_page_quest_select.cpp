#include "features/quest/doors/ui_page_quest_select.hpp"
#include "app/app_gnavi_static_param.hpp"
#include "app/start/app_ui_managers.hpp"
#include "app/tutorial/app_tips_manager.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "features/quest/maps/tickets.hpp"
#include "features/quest/maps/ui_object_quest_cell.hpp"
#include "features/quest/stages/ui_page_stage_select.hpp"
#include "features/shop/doors/goods_changed.hpp"
#include "features/shop/doors/ui_page_gem.hpp"
#include "pages/calls/app_www_manager.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/lists/flying_list.hpp"
#include "ui/screens.hpp"
#include "ui/talk/ui_page_talk_app_talk.hpp"
#include "views/banners/banner_carousel.hpp"
#include "views/menu/ui_page_strip_base.hpp"
#include <algorithm>

namespace {

using Maps = API_quest_getMapList::result;
using Tutorial = AppTutorialManager;

constexpr const char* cellTemplate = "RES_ID_UIOBJECT_QUESTCELL";
constexpr const char* closedMapTalk = "17003";

template <MapGroup group> void CallPreAPI() { AppWWWManager::Instance()->CallPreloadAPI<Maps>(fieldsFor(group)); }

const bool preloads = AppUIContentManager::Preload({SCREEN_LIST::QUEST, UIPageQuestSelect_Sender::RES_ID},
                                                   CallPreAPI<MapGroup::Expeditions>) &&
                      AppUIContentManager::Preload({SCREEN_LIST::HEROES, UIPageQuestSelect_Sender::RES_ID_HEROES},
                                                   CallPreAPI<MapGroup::HeroesStories>);

/// Is there a stage for the pupil on one of these maps? He has no other way from here.
bool holdHisStage(const List<SelectQuestInfo>& maps) {
    const auto tutorial = Tutorial::Instance();
    const auto stages = tutorial->getAPIStageListResult();
    if (!stages) return false;
    for (auto& stage : stages->stageList) {
        const int code = stage->QUEST_STAGE_CODE;
        if (stage->OPEN_FLG != 1) continue;
        if (tutorial->IsSameStep({Tutorial::S0070_QUEST}) && code != Tutorial::TUTORIAL_QUEST_STAGE_ID) continue;
        for (auto& map : maps)
            if (map->QuestID == code / 100 && map->IsUnlook && !map->IsExpired()) return true;
    }
    return false;
}

} // namespace

/// The expeditions' maps, as a strip of cards. A card that is open leads to its stages.
class UIPageQuestSelect : public UIPageStripBase {
public:
    using Sender = UIPageQuestSelect_Sender;

    static void describe(Describe<UIPageQuestSelect> d) {
        d.field("_banners", &UIPageQuestSelect::_banners)
            .field("_questListView", &UIPageQuestSelect::_questListView)
            .field("_emptyView", &UIPageQuestSelect::_emptyView);
    }

protected:
    virtual MapGroup group() const { return MapGroup::Expeditions; }

private:
    Routine UIInit() override;
    Routine cardsFlyIn() override { return _questListView->Open(); }
    Routine cardsFlyOut() override { return _questListView->Close(); }
    bool OnStateIdle_OtherPageOpenCheck() override;
    void UIButtonClicked(UIButton&) override;
    void GNaviSetting() override;

    Task<Ref<Maps>> fetchMaps();
    Handle<UIObject_QuestCell> cellOf(int mapCode) const;
    void choose(UIObject_QuestCell&);
    void openQuestList(UIObject_QuestCell&);

    Handle<BannerCarousel> _banners;
    Handle<FlyingList> _questListView;
    Handle<Object> _emptyView;
    List<SelectQuestInfo> _maps;
    List<API_common::talkInfo> _tipsTalkList;
    SeenMark<GoodsChanged> _goods;
    int _targetQuestID = 0; ///< its stages are still to be opened
};
COMPONENT(UIPageQuestSelect)

/// The same for the heroes' own stories.
class UIPageHeroesQuestSelect : public UIPageQuestSelect {
public:
    static void describe(Describe<UIPageHeroesQuestSelect> d) { d.base<UIPageQuestSelect>(); }

private:
    MapGroup group() const override { return MapGroup::HeroesStories; }
};
COMPONENT(UIPageHeroesQuestSelect)

Routine UIPageQuestSelect::UIInit() {
    Loader().Request(cellTemplate);
    engine::Running menuOpens;
    if (const auto sender = GetSenderObject<Sender>()) {
        using enum UIObject_MyPageMenuView::MENU_CELL_TYPE;
        _targetQuestID = sender->ShowTargetQuestID;
        menuOpens = run(openMenuCell(sender->MenuView, group() == MapGroup::HeroesStories ? HEROES : EXPEDITION));
    }

    _goods.HasNew(*ContentRoot);
    const auto answer = co_await fetchMaps();
    for (auto& map : answer->mapList) _maps.add(SelectQuestInfoMapper::ToSelectQuestInfo(*map));
    if (inTutorial() && !holdHisStage(_maps)) Tutorial::Instance()->LeadOn(*ContentRoot);
    _emptyView->setActive(_maps.empty());
    _tipsTalkList = answer->talkList;

    co_await _banners->SetUp(ContentRoot);
    co_await Loader().LoadWait();
    const auto cell = Loader().Get(cellTemplate);
    if (!cell) throw std::runtime_error("the maps' cards can't be made");
    const auto target = std::ranges::find(_maps, _targetQuestID, &SelectQuestInfo::QuestID);
    _questListView->SetUp(*cell, _maps, target == _maps.end() ? 0 : int(target - _maps.begin()));
    co_await menuOpens;
}

Task<Ref<Maps>> UIPageQuestSelect::fetchMaps() {
    const auto tutorial = Tutorial::Instance();
    if (!tutorial->IsTutorialMode())
        co_return co_await AppWWWManager::Instance()->PreloadCacheOrWWWCallEnumrator<Maps>(fieldsFor(group()));

    setButtonActive(false, {"btItemList", "ItemExchangeButton"});
    _banners->object()->setActive(false); // they would lead him off the way
    co_await until([=] { return bool(tutorial->getAPIMapListResult()); });
    co_await tutorial->FetchAgain(); // the trial's battle is prepared anew for each attempt
    co_return tutorial->getAPIMapListResult();
}

void UIPageQuestSelect::GNaviSetting() {
    auto navi = AppGNaviStaticParam::Instance();
    navi->SetDrawMode(AppGNaviStaticParam::DRAW_MODE::HERO);
    if (TQUISystemManager::Instance()->CurrentSceneName() == SCREEN_LIST::MYPAGE)
        navi->SetBackButton_BackPage();
    else if (inTutorial())
        navi->SetBackButton_Disable();
    else
        navi->SetBackButton_ScreenMoveTarget(SCREEN_LIST::MYPAGE);
}

bool UIPageQuestSelect::OnStateIdle_OtherPageOpenCheck() {
    if (_goods.HasNew(*ContentRoot)) run(countTickets(this, group(), _maps));
    if (auto tutorial = Tutorial::Instance(); tutorial->IsSameStep({Tutorial::S0070_QUEST}))
        if (auto cell = cellOf(Tutorial::TUTORIAL_QUEST_MAP_ID))
            tutorial->Focus().Set(nullptr, *cell->get<UIWidget>(), false, true);

    if (auto cell = cellOf(std::exchange(_targetQuestID, 0)); cell && cell->Item()->IsUnlook) {
        run([=, this]() -> Routine {
            co_await whenFree(this);
            openQuestList(*cell);
        });
        return true;
    }
    return UIPageTalk_AppTalk::PlayFirst(_tipsTalkList, *ContentRoot) ||
           UIPageAppBase::OnStateIdle_OtherPageOpenCheck();
}

Handle<UIObject_QuestCell> UIPageQuestSelect::cellOf(int mapCode) const {
    for (auto* cell : _questListView->object()->all<UIObject_QuestCell>())
        if (cell->Item()->QuestID == mapCode) return cell;
    return {};
}

void UIPageQuestSelect::UIButtonClicked(UIButton& button) {
    if (auto* cell = button.object()->above<UIObject_QuestCell>()) choose(*cell);
    if (button.name() == "btItemList")
        UIPageCommon_ItemList::OpenDialog(*ContentRoot, UIPageCommon_ItemList::TAB_DIV::TICKET, ticketsFor(group()));
    if (button.name() == "ItemExchangeButton") {
        auto shop = std::make_shared<UIPageGem_Sender>(UIPageGem_Sender::TAB_LIST::OTHER_ITEM);
        shop->LinkFilterDiv = ticketsFor(MapGroup::Expeditions);
        ContentRoot->PageOpenOverFrame(shop->RES_ID, {.sender = shop});
    }
}

void UIPageQuestSelect::choose(UIObject_QuestCell& cell) {
    const SelectQuestInfo& map = *cell.Item();
    if (!map.IsUnlook) return AppTipsManager::Instance()->PlayTips(closedMapTalk, *ContentRoot);
    if (map.IsExpired())
        return void(run(notice(this, WORD_LIST::QUEST_UI_NOT_ENOUGH_NOTICE_TITLE, WORD_LIST::QUEST_UI_ENDED)));

    TQAudioManager::Play("RES_ID_SE_UI_Button_Main");
    TQAudioManager::Play("RES_ID_SE_UI_Transition_Enter");
    const auto tutorial = Tutorial::Instance();
    if (tutorial->IsSameStep({Tutorial::S0070_QUEST}) && map.QuestID != Tutorial::TUTORIAL_QUEST_MAP_ID) return;
    openQuestList(cell);
}

void UIPageQuestSelect::openQuestList(UIObject_QuestCell& cell) {
    auto stages = std::make_shared<UIPageStageSelect::Sender>();
    stages->SelectQuestCell = &cell;
    stages->Group = group();
    stages->Talks = _tipsTalkList; // he may set out from there, and never come back to this page
    if (!ContentRoot->PageOpen(UIPageStageSelect::RES_ID, {.stack = true, .sender = stages})) return;
    _tipsTalkList = {};
    Tutorial::Instance()->Focus().Remove();
}
