#include "battle/view/placement/ui_page_election.hpp"
#include "app/app_sound.hpp"
#include "app/battle_entry.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "core/util/whole_of.hpp"
#include "core/word_list.hpp"
#include "engine/io/clock.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/event_listener.hpp"
#include "engine/ui/grid.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/pointer.hpp"
#include "pages/calls/answer_of.hpp"
#include "pages/calls/iobservable_extensions.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "ui/as_written.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/navigation/bars.hpp"
#include "ui/screens.hpp"
#include "views/stages/select_stage_info.hpp"
#include "views/units/ui_common_object_character_thumbnail.hpp"
#include "views/units/ui_page_common_character_mini_detail_dialog.hpp"
#include <algorithm>
#include <fmt/format.h>

COMPONENT(UIPageElection)

using SEID = AppSound::SEID;

static constexpr const char* CONFIRM = "CompleatButton";

static std::vector<Placement::Unit> unitsOf(const List<API_battle_getBattleInfo::deckInfo>& deck,
                                            TQResourceLoadHelper& loader) {
    std::vector<Placement::Unit> units;
    for (auto& entry : deck)
        if (entry->charaInfo) units.push_back(CharacterThumbnailInfoMapper::ToCharacterThumbnailInfo(*entry, &loader));
    return units;
}

void UIPageElection::describe(Describe<UIPageElection> d) {
    d.field("_playerUnitCellList", &UIPageElection::_playerUnitCellList)
        .field("_enemyUnitCellList", &UIPageElection::_enemyUnitCellList)
        .field("_swipeUnitCell", &UIPageElection::_swipeUnitCell)
        .field("_electFloorHideObjectList", &UIPageElection::_electFloorHideObjectList)
        .field("_impossibleList", &UIPageElection::_impossibleList)
        .field("_electedUnitNumLabel", &UIPageElection::_electedUnitNumLabel)
        .field("_timerLabel", &UIPageElection::_timerLabel)
        .field("_enemyUserNameLabel", &UIPageElection::_enemyUserNameLabel)
        .field("_hint", &UIPageElection::_hint)
        .field("_lessonHint", &UIPageElection::_lessonHint)
        .field("_waitPanel", &UIPageElection::_waitPanel);
}

// ---- both decks

Routine UIPageElection::UIInit() {
    _battleData = BattleEntry::GetData();
    _hint->setActive(!inTutorial());
    _lessonHint->setActive(inTutorial()); // there a tap tells nothing
    if (_battleData && !inTutorial()) co_await fetchBattle();
    if (!_battleData || !_battleData->BattleInfo) co_return;
    // He may come from the title, or from a defeat.
    TQAudioManager::Play(_battleData->BTType == BattleType::PvP ? "RES_ID_BGM_PVP_LOCALBATTLE" : "RES_ID_BGM_QUEST",
                         true);
    showOwnUnits();
    showOpponents();
    co_await Loader().LoadWait();
}

void UIPageElection::UIInitEnd() {
    UIPageAppBase::UIInitEnd();
    if (!canBegin()) {
        _isFinished = true;
        AppTutorialManager::Instance()->LeadOn(*ContentRoot);
    } else if (_battleData->BTType == BattleType::PvP) {
        run(countDown());
    }
}

bool UIPageElection::canBegin() const {
    if (_placement.fieldCount() == 0 || !_enemyUnitCellList.front()->CharacterInfo()) return false;
    if (!inTutorial()) return true;
    // Its talk points at the first two, where the server has placed them.
    const auto isInPlace = [this](auto& last) {
        const int order = last->DECK_ORDER, panel = last->POSITION_CODE;
        return (order == 1 || order == 2) && panel >= 0 && panel < Placement::PANELS && _placement.at(panel) &&
               _placement.at(panel)->DeckOrder == order;
    };
    return std::ranges::count_if(_battleData->BattleInfo->lastDeckInfo, isInPlace) == 2;
}

Routine UIPageElection::fetchBattle() {
    auto& entry = *_battleData;
    const bool hasId = entry.BTType == BattleType::PvP || entry.BTType == BattleType::StageMaker ||
                       std::exchange(entry.IsQuestRetry, false);
    entry.BattleInfo = co_await loadResult<API_battle_getBattleInfo::result>(
        {{"battle_div", int(entry.BTType)}, {hasId ? "battle_id" : "stage_id", hasId ? entry.BTID : entry.AreaID}});
    if (!entry.BattleInfo) co_return;
    entry.BTID = entry.BattleInfo->battleId;
    entry.MapCode = entry.BattleInfo->openQuestMapCode;
}

void UIPageElection::showOwnUnits() {
    auto& record = *_battleData->BattleInfo;
    _placement = Placement(unitsOf(record.deckInfo, Loader()), record.lastDeckInfo);
    for (int cell = 0; cell < Placement::CELLS; ++cell) {
        auto& thumbnail = *_playerUnitCellList[cell];
        thumbnail.TintTheFallen();
        thumbnail.OnClick([this](const Placement::Unit& unit) { showDetail(unit); });
        if (Placement::isBench(cell) && !_placement.at(cell)) {
            thumbnail.ColliderEnabled(false);
            _impossibleList[cell - Placement::PANELS]->setActive(true);
        } else {
            listenTo(cell);
        }
    }
    showPlacement();
}

void UIPageElection::showOpponents() {
    auto& record = *_battleData->BattleInfo;
    if (record.enemyPlayerInfo) _enemyUserNameLabel->setText(inOneLine(record.enemyPlayerInfo->USER_NAME));
    auto units = unitsOf(record.enemyDeckInfo, Loader());
    std::ranges::stable_sort(units, std::greater(),
                             [](auto& unit) { return std::pair(unit->IsLeader, unit->FrameRarity); });
    units.resize(_enemyUnitCellList.size());
    for (std::size_t i = 0; i < units.size(); ++i) {
        auto& cell = *_enemyUnitCellList[i];
        cell.TintTheFallen();
        cell.CharacterInfo(units[i]);
        cell.OnClick([this](const Placement::Unit& unit) { showDetail(unit); });
        cell.object()->setActive(bool(units[i])); // the others close up round the middle
        cell.object()->above<engine::UIGrid>()->repositionLater();
    }
}

void UIPageElection::showDetail(const Placement::Unit& unit) {
    if (!unit || _isFinished || inTutorial() || !IsTouchEnable()) return;
    List<API_common::charaInfo> units;
    for (auto* deck : {&_battleData->BattleInfo->deckInfo, &_battleData->BattleInfo->enemyDeckInfo})
        for (auto& entry : *deck)
            if (entry->charaInfo) units.add(entry->charaInfo);
    UIPageCommon_CharacterMiniDetailDialog::OpenDialog(
        *ContentRoot, CharacterMiniDetailInfoMapper::CreateCharacterMiniDetailInfo(unit, units));
}

void UIPageElection::showPlacement() {
    for (int cell = 0; cell < Placement::CELLS; ++cell)
        if (auto& thumbnail = *_playerUnitCellList[cell]; thumbnail.CharacterInfo() != _placement.at(cell))
            thumbnail.CharacterInfo(_placement.at(cell));
    _electedUnitNumLabel->setText(fmt::format("{}/{}", _placement.fieldCount(), Placement::ELECTION_NUM));
}

// ---- carrying a unit

void UIPageElection::listenTo(int cell) {
    auto& touch = *_playerUnitCellList[cell]->object()->getOrAdd<engine::UIEventListener>();
    const auto canCarry = [this, cell] { return !_isFinished && Placement::isAlive(_placement.at(cell)); };
    touch.press.subscribe(this, [=, this](bool isDown) {
        if (!isDown) return letGo();
        _carried = -1;
        if (canCarry()) TQAudioManager::Play("RES_ID_SE_UI_Button_Selecting");
    });
    touch.dragStart.subscribe(this, [=, this] {
        if (canCarry()) carry(cell);
    });
    touch.drag.subscribe(this, [this](Vec2) { followFinger(); });
    touch.drop.subscribe(this, [this, cell](const Handle<Object>& dragged) {
        const int from = std::exchange(_carried, -1);
        if (from != -1 && dragged.get() == _playerUnitCellList[from]->object()) drop(from, cell);
    });
}

void UIPageElection::carry(int cell) {
    _carried = cell;
    AppSound::PlaySE(SEID::DIALOG_OPEN);
    _swipeUnitCell->CharacterInfo(_placement.at(cell));
    _playerUnitCellList[cell]->get<UIWidget>()->setAlpha(0.4f);
    for (int panel = 0; panel < Placement::PANELS; ++panel)
        _electFloorHideObjectList[panel]->setActive(Placement::isBench(cell) && !_placement.at(panel));
    followFinger();
}

void UIPageElection::followFinger() {
    const Vec2 finger = engine::Pointer::of(*this).position();
    _swipeUnitCell->object()->setWorldPosition({finger.x, finger.y, 0});
}

void UIPageElection::letGo() {
    _swipeUnitCell->CharacterInfo(nullptr);
    for (auto& cell : _playerUnitCellList) cell->get<UIWidget>()->setAlpha(1);
    for (auto& cover : _electFloorHideObjectList) cover->setActive(false);
}

void UIPageElection::drop(int from, int to) {
    if (_isFinished || !_placement.canSwap(from, to)) return;
    if (AppTutorialManager::Instance()->IsSameStep({AppTutorialManager::S0100_ELECTION})) {
        const auto order = [this](int cell) { return _placement.at(cell) ? _placement.at(cell)->DeckOrder : 0; };
        const bool isAsked = std::min(order(from), order(to)) == 1 && std::max(order(from), order(to)) == 2;
        if (!isAsked) return AppSound::PlaySE(SEID::BUTTON_NO);
        _isTutorialInput = false;
    }
    AppSound::PlaySE(SEID::SELECT);
    _placement.swap(from, to);
    showPlacement();
}

Routine UIPageElection::TutorialInputSequence() {
    setButtonActive(CONFIRM, false);
    _isTutorialInput = true;
    updateTouchProtection();
    co_await until([this] { return !_isTutorialInput; });
    updateTouchProtection();
    setButtonActive(CONFIRM, true);
}

// ---- into the battle

Routine UIPageElection::countDown() {
    for (const double end = engine::realTime(frames()) + 30; !_isFinished;) {
        const double left = std::max(end - engine::realTime(frames()), 0.0);
        const int shown = wholeOf(std::ceil(left));
        _timerLabel->setText(fmt::format("{:02}:{:02}", shown / 60, shown % 60));
        if (left == 0) finish();
        co_await nextFrame();
    }
}

void UIPageElection::UIButtonClicked(engine::UIButton& button) {
    if (button.name() == CONFIRM) finish();
}

void UIPageElection::finish() {
    if (std::exchange(_isFinished, true)) return;
    letGo();
    _battleData->ChrDic.clear();
    for (auto& [unit, code] : _placement.positions()) _battleData->ChrDic[unit->DeckOrder] = code;
    run([this]() -> Routine {
        try {
            if (_battleData->BTType == BattleType::Quest || _battleData->BTType == BattleType::PvP)
                co_await sendFormation();
            co_await GoToMainGame();
        } catch (const Declined&) { // the title is on its way
        }
    });
}

Routine UIPageElection::sendFormation() {
    auto& entry = *_battleData;
    APIParameters fields;
    int count = 0;
    for (auto& [unit, code] : _placement.positions()) {
        const std::string n = std::to_string(++count);
        fields["d_order" + n] = std::to_string(unit->DeckOrder);
        fields["position_code" + n] = std::to_string(code);
        fields["chara_id" + n] = std::to_string(unit->CharaID);
    }
    fields["chara_count"] = std::to_string(count);
    fields["battle_div"] = std::to_string(int(entry.BTType));
    fields["battle_id"] = std::to_string(entry.BTID);
    if (entry.BTType == BattleType::Quest && entry.StageInfo)
        fields["stage_id"] = std::to_string(entry.StageInfo->StageID);
    while (true) {
        const auto answer = co_await loadResult<API_battle_setFormation::result>(fields);
        if (!answer) throw Declined(); // maintenance
        if (answer->errorCd == 0) break;
        IObservableExtensions::logRetry("the server refuses the formation: " + std::to_string(answer->errorCd));
        co_await askToRetry(WORD_LIST::NETWORK_ERROR_MESSAGE);
    }
    entry.IsFirstStage = false;
}

Routine UIPageElection::GoToMainGame() {
    using Formations = API_pvp_formationWait::result;
    AppSound::PlaySE(SEID::GAME_START);
    if (_battleData->BTType == BattleType::PvP) {
        _waitPanel->setActive(true);
        const auto call = callOf<Formations>({{"b_id", _battleData->BTID}});
        const auto isKnown = [](const Ref<Formations>& is) { return is->is_Enemy_Escape == 1 || !is->dInfo.empty(); };
        const auto both = co_await answerOf(IObservableExtensions::ConditionalRetry(call, isKnown, 1.0));
        if (both->is_Enemy_Escape == 1) {
            _waitPanel->setActive(false);
            co_await notice(this, WORD_LIST::ELECTION_UI_ABSENCE_TITLE, WORD_LIST::ELECTION_UI_ABSENCE_MESSAGE);
            co_return TQUISystemManager::setScreenChange(SCREEN_LIST::MYPAGE);
        }
        _battleData->EnemyFormationInfo = both;
    }
    TQUISystemManager::setScreenChange(SCREEN_LIST::MAIN_GAME);
}

bool UIPageElection::OnStateIdle_OtherPageOpenCheck() {
    return AppTutorialManager::Instance()->isOnStateIdle_PlayTutorial(*ContentRoot) ||
           (!_isFinished && UIPageAppBase::OnStateIdle_OtherPageOpenCheck());
}

void UIPageElection::GNaviSetting() { hideBars(); }
