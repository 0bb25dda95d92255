#include "features/quest/doors/ui_page_character_select.hpp"
#include "app/account_manager.hpp"
#include "app/app_gnavi_static_param.hpp"
#include "app/battle_entry.hpp"
#include "core/records/chara.hpp"
#include "core/records/maker.hpp"
#include "core/records/pvp.hpp"
#include "core/records/unit.hpp"
#include "core/tq_debug.hpp"
#include "core/word_list.hpp"
#include "engine/io/random.hpp"
#include "engine/ui/button.hpp"
#include "features/quest/doors/ui_page_quest_select.hpp"
#include "features/quest/hero_choice/chosen_hero_views.hpp"
#include "features/quest/hero_choice/ui_object_character_select_cell.hpp"
#include "features/social/doors/ui_page_mirvek_other_user_deck_viewer.hpp"
#include "features/versus/doors/ui_page_dalvora_matching_wait.hpp"
#include "features/versus/doors/ui_page_free_battle_near_user_list.hpp"
#include "pages/calls/answer_of.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "resources/tweens/tweener.hpp"
#include "ui/api_error_code_check.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/navigation/bars.hpp"
#include "ui/screens.hpp"
#include "ui/widgets/ui_object_leads_on.hpp"
#include "views/stages/select_stage_info.hpp"
#include <algorithm>

namespace {

using Cell = UIObject_CharacterSelectCell;
using SELECT_DIV = Cell::SELECT_DIV;

using API_maker_getStageInfo::ERROR_STAGE_DELETE;
/// Heroes who come with a deck that isn't the player's.
constexpr int DECK_GROPU_MASTER = API_unit_getHeroList::MastersDeck,
              DECK_GROPU_FIXED_LIST[] = {API_unit_getHeroList::StagesDeck, API_unit_getHeroList::StagesOtherDeck};

bool isFixed(int hero) { return std::ranges::count(DECK_GROPU_FIXED_LIST, hero); }

/// A failure is first tried three more times without a word.
template <class R> Task<Ref<R>> fetchPatiently(APIParameters fields) {
    AppWWWManager::Loading loading;
    co_return co_await answerOf(callOf<R>(fields).retry(3, 1));
}

} // namespace

/// Who leads, and with which of his decks. It makes that the main deck, and hands over to what the battle's type has
/// next.
class UIPageCharacterSelect : public UIPageAppBase {
public:
    using Sender = UIPageCharacterSelect_Sender;

    static void describe(Describe<UIPageCharacterSelect> d) {
        using Page = UIPageCharacterSelect;
        d.field("_charaList", &Page::_charaList)
            .field("_charaTexture", &Page::_charaTexture)
            .field("_charaName", &Page::_charaName)
            .field("_btOk", &Page::_btOk)
            .field("_btCheckDeck", &Page::_btCheckDeck)
            .field("_selectEffectTrn", &Page::_selectEffectTrn)
            .field("_randomCellTrn", &Page::_randomCellTrn);
    }

private:
    struct Choice {
        int deckGroupCode, deckCode;
    };

    Routine UIInit() override;
    Routine ShowUI() override;
    Routine HideUI() override;
    Routine CloseUI() override;
    void UIButtonClicked(UIButton&) override;
    void PlaySE_ButtonPressed(const UIButton&) override;
    void GNaviSetting() override { hideBars(); }

    int placeCode() const;
    void setUpCells(const API_battle_getStageInfo::result&);
    Handle<Cell> firstChoice() const;
    void CharacterSelect(Handle<Cell>);
    Choice choice() const;
    void showDeck();
    void goBack();
    Routine tellNavigation();

    Routine confirm(Choice);
    Routine startQuest(Choice);
    void seekOpponent(Choice);
    Routine startMadeStage();
    Routine leaveFor(std::string screen);

    std::vector<Handle<Cell>> _charaList;
    Handle<UIPageObject_CharacterSelectTexture> _charaTexture;
    Handle<UIPageObject_CharacterSelectHeader> _charaName;
    Handle<UIButton> _btOk, _btCheckDeck;
    Handle<Object> _selectEffectTrn, _randomCellTrn;

    Ref<Sender> _sender;
    Ref<Competition_Data> _battleData;
    Ref<API_unit_getHeroList::result> _heroList;
    Handle<Cell> _currentCell; ///< none: the lot decides
    int _battleDivGroup = 0;
    bool _isMainCharacterUpdate = false;
    engine::Running _confirming;
};
COMPONENT(UIPageCharacterSelect)

using Page = UIPageCharacterSelect;

Routine chooseHero(Handle<TQUIContentBase> page, Ref<Page::Sender> battle) {
    if (!co_await loadResult<API_pvp_endGame::result>(forcedEnd())) co_return;
    co_await whenFree(page);
    page->ContentRoot->PageOpen(battle->RES_ID, {.stack = true, .sender = battle});
}

// ---- showing

Routine Page::UIInit() {
    _sender = GetSenderObject<Sender>();
    if (!_sender) _sender = std::make_shared<Sender>();
    _battleData = BattleEntry::GetData();
    if (!_battleData) throw std::runtime_error("there is no battle to choose a hero for");

    // Who goes on with his last hero needn't read this page: he has just read what the quest costs, unless a story lay
    // between. But nobody else is to lead, and no other deck, because he taps on.
    if (_battleData->BTType == BattleType::Quest && _battleData->StageInfo->ScenarioID.empty())
        _btOk->object()->add<UIObject_LeadsOn>();

    const int type = int(_battleData->BTType);
    _heroList = co_await fetchPatiently<API_unit_getHeroList::result>(
        {{"battle_div", type}, {"place_code", placeCode()}, {"item_gp", API_unit_getList::Units}, {"limit", "0"}});
    const auto rules =
        co_await fetchPatiently<API_battle_getStageInfo::result>({{"battle_div", type}, {"code", placeCode()}});
    if (_sender->IsUseProvisionDeck) _heroList->aryDeckInfo = {}; // he is lent one
    _battleDivGroup = rules->BATTLE_DIV_GROUP;
    setUpCells(*rules);

    for (auto& cell : _charaList)
        if (cell->IsUsable()) Loader().Request<Texture>(_charaTexture->ResIDOf(*cell->CharaData()));
    co_await Loader().LoadWait();
}

int Page::placeCode() const {
    if (_battleData->BTType == BattleType::Quest) return _battleData->StageInfo->StageID;
    return _battleData->BTType == BattleType::StageMaker ? _sender->MapCode : _sender->EventCode;
}

void Page::setUpCells(const API_battle_getStageInfo::result& rules) {
    const auto& heroes = _heroList->aryCharaInfo;
    if (heroes.size() > _charaList.size()) TQDebug::LogError("there are more heroes than cells for them");
    _charaList.resize(std::min(heroes.size(), _charaList.size()));
    for (std::size_t i = 0; i < _charaList.size(); ++i) {
        const int code = heroes[i]->ITEM_CODE;
        SELECT_DIV div{};
        for (auto& rule : rules.SELECT_HERO_LIST)
            if (rule->ITEM_CODE == code) div = SELECT_DIV(rule->SELECT_DIV);
        _charaList[i]->SetUp(heroes[i], div,
                             code == DECK_GROPU_MASTER ? WORD_LIST::GYM_UI_NAME_MASTER_DECK
                             : isFixed(code)           ? WORD_LIST::GYM_UI_NAME_FIXED_DECK
                                                       : "");
    }
}

/// His current hero, else the one with a fixed deck, else the only one who can be chosen.
Handle<Cell> Page::firstChoice() const {
    auto free = _charaList;
    std::erase_if(free, [](auto& cell) { return cell->SelectDiv() != SELECT_DIV::SELECT; });
    Handle<Cell> fixed;
    for (auto& cell : free) {
        if (cell->CharaData()->ITEM_CODE == _heroList->CURRENT_DECK_GROUP_CODE) return cell;
        if (isFixed(cell->CharaData()->ITEM_CODE)) fixed = cell;
    }
    return !fixed && free.size() == 1 ? free[0] : fixed;
}

Routine Page::ShowUI() {
    CharacterSelect(firstChoice());
    if (std::ranges::none_of(_charaList, [](auto& cell) { return cell->IsUsable(); })) {
        _btOk->setEnabled(false);
        run(notice(this, WORD_LIST::NETWORK_ERROR_TITLE, WORD_LIST::MYPAGE_UI_HERO_ERROR));
    }
    co_await get<Tweener>()->PlayAndEndWait("State0");
}

Routine Page::HideUI() { return tellNavigation(); }

Routine Page::CloseUI() {
    co_await tellNavigation();
    co_await get<Tweener>()->PlayAndEndWait("State99");
}

Routine Page::tellNavigation() {
    const auto navi = AppGNaviStaticParam::Instance();
    if (std::exchange(_isMainCharacterUpdate, false)) co_await navi->waitAWhileFor(navi->ResetGlobalInfo(), 3);
}

void Page::CharacterSelect(Handle<Cell> cell) {
    _currentCell = cell;
    _selectEffectTrn->setWorldPosition((cell ? cell->object() : _randomCellTrn.get())->worldPosition());
    _btCheckDeck->setEnabled(cell && !_sender->IsUseProvisionDeck);
    const auto hero = cell ? cell->CharaData() : nullptr;
    _charaTexture->ChangeHero(hero);
    _charaName->ChangeHero(hero, _heroList);
}

// ---- choosing

void Page::PlaySE_ButtonPressed(const UIButton& button) {
    TQAudioManager::Play(button.name() == "btOk" ? "RES_ID_SE_UI_Button_Start" : "RES_ID_SE_UI_Button_Main");
}

void Page::UIButtonClicked(UIButton& button) {
    if (_confirming) return;
    if (auto* cell = button.get<Cell>(); cell && cell != _currentCell.get()) CharacterSelect(cell);
    if (button.name() == "btOk") _confirming = run(confirm(choice()));
    if (button.name() == "btBack") goBack();
    if (!_currentCell) return;
    if (button.name() == "randam") CharacterSelect({});
    if (button.name() == "btCheckDeck") showDeck();
    if (button.name() == "DeckIcon") {
        int& deck = _currentCell->CharaData()->MAIN_DECK_CODE;
        deck = deck % 3 + 1;
        _charaName->ChangeHero(_currentCell->CharaData(), _heroList);
    }
}

Page::Choice Page::choice() const {
    if (_currentCell) return {_currentCell->CharaData()->ITEM_CODE, _currentCell->CharaData()->MAIN_DECK_CODE};
    auto lots = _charaList;
    std::erase_if(lots, [](auto& cell) { return !cell->IsUsable(); });
    const auto drawn = lots.at(engine::randomInt(0, int(lots.size())));
    return {drawn->CharaData()->ITEM_CODE, drawn->FirstSelectDeck()};
}

void Page::showDeck() {
    const auto [hero, deck] = choice();
    auto shown = std::make_shared<UIPageMirvek_OtherUserDeckViewer_Sender>();
    shown->IsCharacterSelect = true;
    shown->DeckGroupCode = hero;
    shown->DeckCode = deck;
    shown->TargetUserID = AccountManager::Instance().getUserId();
    shown->PlaceCode = isFixed(hero) ? placeCode() : 0;
    ContentRoot->PageOpen(shown->RES_ID, {.stack = true, .sender = shown});
}

void Page::goBack() {
    if (_battleData->BTType == BattleType::Quest)
        showQuestMaps(_battleDivGroup, _battleData->MapCode);
    else if (_sender->BackPage.empty())
        Close();
    else if (_battleData->BTType == BattleType::StageMaker)
        TQUISystemManager::setScreenChange(SCREEN_LIST::STAGE_MAKER,
                                           {.subPage = _sender->BackPage, .isForceSamePage = true});
    else
        ContentRoot->PageOpen(_sender->BackPage);
}

// ---- handing over

Routine Page::confirm(Choice chosen) {
    const auto set =
        co_await loadResult<API_chara_setMainDeck::result>({{"item_group_code", chosen.deckGroupCode},
                                                            {"deck_code", chosen.deckCode},
                                                            {"check_cost_flg", "1"},
                                                            {"change_type", API_chara_setMainDeck::CurrentHero}});
    if (!set) co_return;
    if (set->errorCode == API_ErrorCodeCheck::COST_OVER)
        co_return API_ErrorCodeCheck::DoOnCostOverOpenDialog(set->errorCode);

    _isMainCharacterUpdate = true;
    co_await whenFree(this);
    if (_battleData->BTType == BattleType::Quest) co_await startQuest(chosen);
    if (_battleData->BTType == BattleType::PvP) seekOpponent(chosen);
    if (_battleData->BTType == BattleType::StageMaker) co_await startMadeStage();
}

Routine Page::startQuest(Choice chosen) {
    const auto start = co_await loadResult<API_quest_startStage::result>(
        {{"stage_code", placeCode()}, {"deck_gp", chosen.deckGroupCode}, {"deck_code", chosen.deckCode}});
    if (!start) co_return;
    if (start->errorCd == API_ErrorCodeCheck::COST_OVER)
        co_return API_ErrorCodeCheck::DoOnCostOverOpenDialog(start->errorCd);
    if (start->errorCd != 0)
        co_return co_await notice(this, WORD_LIST::QUEST_UI_NOT_ENOUGH_NOTICE_TITLE, WORD_LIST::QUEST_UI_START_FAILURE);
    _battleData->AreaID = start->stage_id;
    co_await leaveFor(SCREEN_LIST::STAGE_PROGRESS);
}

void Page::seekOpponent(Choice chosen) {
    const Sender& from = *_sender;
    auto open = [&](auto to) {
        to->DalvoraBGName = from.DalvoraBGName;
        to->IsUseProvisionDeck = from.IsUseProvisionDeck;
        to->DeckGroupCode = chosen.deckGroupCode;
        to->DeckCode = chosen.deckCode;
        ContentRoot->PageOpen(to->RES_ID, {.stack = true, .sender = to});
    };
    if (from.IsNearBattle) {
        auto near = std::make_shared<UIPageFreeBattle_NearUserList_Sender>();
        near->FreeBattleDalvoraCode = from.FreeBattleDalvoraCode;
        near->FreeBattleMapCode = from.FreeBattleMapCode;
        near->WaitTime = from.WaitTime;
        near->DispWaitTime = from.DispWaitTime;
        near->SettingDeckType = from.SettingDeckType;
        near->ItemCode = from.ItemCode;
        open(near);
    } else {
        auto match = std::make_shared<UIPageDalvoraMatchingWait_Sender>();
        match->Password = from.Password;
        match->MapCode = from.MapCode;
        match->EventCode = from.EventCode;
        match->DalvoraCode = from.DalvoraCode;
        match->IsFrendBattle = from.IsFrendBattle;
        open(match);
    }
}

Routine Page::startMadeStage() {
    const auto start = co_await loadResult<API_maker_startGame::result>(
        {{_sender->IsMakersWar ? "war_stage_id" : "stage_code", _sender->MapCode}});
    if (!start) co_return;
    if (start->errorCode == ERROR_STAGE_DELETE) {
        co_await notice(this, WORD_LIST::NETWORK_ERROR_TITLE, WORD_LIST::MYPAGE_UI_STATE_SELECT_ERROR);
        TQUISystemManager::setScreenChange(SCREEN_LIST::STAGE_MAKER, {.isForceSamePage = true});
    } else if (start->errorCode == API_ErrorCodeCheck::COST_OVER)
        API_ErrorCodeCheck::DoOnCostOverOpenDialog(start->errorCode);
    else if (start->errorCode != 0 || !start->battle_id)
        co_await notice(this, WORD_LIST::NETWORK_ERROR_TITLE, WORD_LIST::STAGE_MAKER_START_FAILURE);
    else {
        _battleData->BTID = start->battle_id;
        co_await leaveFor(SCREEN_LIST::ELECTION);
    }
}

/// It never ends: the battle has been paid for, and no second tap is to start it again.
Routine Page::leaveFor(std::string screen) {
    TQUISystemManager::setScreenChange(screen);
    co_await until([] { return false; });
}
