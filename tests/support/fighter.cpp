#include "support/fighter.hpp"
#include "app/battle_entry.hpp"
#include "battle/view/hud/ui_page_main_game.hpp"
#include "core/records/bind.hpp"
#include "engine/ui/camera.hpp"
#include <nlohmann/json.hpp>

namespace {

const Json& world() {
    static const Json all = Json::parse(std::ifstream(BUILD_DIR "/content/server/world.json"));
    return all;
}

List<API_battle_getBattleInfo::deckInfo> deckOf(const std::string& units) {
    List<API_battle_getBattleInfo::deckInfo> deck;
    std::istringstream all(units);
    for (std::string one; std::getline(all, one, ',');) {
        std::string art;
        auto& entry = deck.add();
        std::istringstream(one) >> art >> entry.POSITION_CODE;
        for (auto& unit : world()["units"])
            if (unit["FILE_PATH"] == art) entry.charaInfo = records::read<API_common::charaInfo>(unit);
        if (!entry.charaInfo) throw std::invalid_argument("the world has no " + art);
        entry.DECK_ORDER = int(deck.size());
        entry.NOW_HP = entry.charaInfo->TOTAL_HP;
    }
    return deck;
}

} // namespace

Ref<Competition_Data> Fighter::battle(const std::string& own, const std::string& enemy, BattleType type) {
    auto battle = std::make_shared<Competition_Data>();
    battle->BTType = type;
    battle->BTID = 1;
    battle->IsOwner = true;
    auto& record = *(battle->BattleInfo = records::read<API_battle_getBattleInfo::result>(world()["battle"]));
    record.deckInfo = deckOf(own);
    record.enemyDeckInfo = deckOf(enemy);
    record.autoDiv = int(MGDef::AUTO_DIV::CAN_ATUO);
    record.fieldInfo->CHOICE_LIMIT_SECOND = 0;
    record.enemyPlayerInfo->NPC_FLG = type == BattleType::PvP;
    for (auto& entry : record.deckInfo) battle->ChrDic[entry->DECK_ORDER] = entry->POSITION_CODE;
    if (type == BattleType::PvP) {
        auto& places = *(battle->EnemyFormationInfo = std::make_shared<API_pvp_formationWait::result>());
        for (bool isEnemy : {false, true})
            for (auto& entry : isEnemy ? record.enemyDeckInfo : record.deckInfo) {
                auto& place = (isEnemy ? places.dInfo : places.own_dInfo).add();
                place.dOrder = entry->DECK_ORDER;
                place.setNum = entry->POSITION_CODE;
            }
    }
    return battle;
}

bool Fighter::enters(Ref<Competition_Data> battle) {
    if (!_player.until(&TQUtil_DataRecorder::IsInit)) return false;
    if (AccountManager::Instance().UserID.get().empty() && !_player.goesHome()) return false;
    BattleEntry::Save(std::move(battle));
    const auto before = MGManager::Instance();
    TQUISystemManager::setScreenChange("RES_ID_UISCREENMAINGAME", {.isForceSamePage = true});
    return _player.until([&] { return !before && MGManager::InitEnd(); }) && waitsForHisTurn();
}

bool Fighter::isOver() {
    return !MGManager::InitEnd() || MGManager::Battle().PhaseManager.NowPhase() == MGDef::PHASE::BATTLE_END;
}

bool Fighter::isToChoose() {
    return MGManager::InitEnd() && MGManager::Battle().IsShown() &&
           MGManager::Battle().PhaseManager.NowPhase() == MGDef::PHASE::INPUT &&
           MGManager::Battle().InputDataList.size() < std::size_t(MGManager::BattleInfo().TurnCount()) &&
           !MGManager::TurnInputData().IsPlayerInputEnd() && _player.sees("UIPageMainGame");
}

bool Fighter::waitsForHisTurn(double most) {
    return _player.until([&] { return isToChoose() || (MGManager::InitEnd() && isOver()); }, most) && !isOver();
}

engine::Vec2 Fighter::placeOf(int panel, bool isEnemy) {
    auto& stage = MGManager::Obj3dRoot();
    auto* object = stage.find((isEnemy ? "EnemyPanel" : "PlayerPanel") + std::to_string(panel));
    if (!object) throw std::runtime_error("the stage has no such panel");
    return stage.below<engine::UICamera>()->toPage(object->worldPosition());
}

void Fighter::drags(int from, int to) {
    _player.screen.drag(placeOf(from), placeOf(to));
    _player.screen.pointer.release();
    _player.screen.frames(2);
}

void Fighter::taps(int panel, bool isEnemy) { _player.screen.tap(placeOf(panel, isEnemy)); }

bool Fighter::fires(int panel) {
    if (!_player.until([&] { return _player.tap("btCrossfire"); }, 2)) return false;
    _player.plays(0.7);
    taps(panel, true);
    return true;
}

bool Fighter::playsATurn() {
    if (!waitsForHisTurn()) return false;
    // An open bench keeps the field's touches.
    if (!MGManager::Page<UIPageMainGame>()->IsCan3DTouch() && _player.tap("btChange")) _player.plays(0.5);
    auto& battle = MGManager::Battle();
    const auto choice = battle.AIManager.MoveCalculation(false);
    const std::size_t chosen = battle.InputDataList.size();
    if (choice.IsCrossFire)
        fires(choice.CrossFireIndex);
    else if (auto* unit = battle.BattleInfo.getFieldChrParam(choice.DeckID, false))
        drags(unit->FieldNumber(), choice.PanelIndex);
    else
        _player.until([&] { return _player.tap("btNoMove"); }, 2);
    return _player.until([&] { return isOver() || battle.InputDataList.size() > chosen; }, 3);
}

bool Fighter::playsToTheEnd(int mostTurns) {
    if (!_player.until(&MGManager::InitEnd)) return false;
    while (mostTurns-- > 0 && playsATurn()) {
    }
    return isOver();
}
