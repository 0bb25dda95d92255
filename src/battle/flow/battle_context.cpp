#include "battle/flow/battle_context.hpp"
#include "core/records/bind.hpp"
#include "engine/log.hpp"
#include <algorithm>
#include <fmt/format.h>

/// A watched battle comes as the room's owner had it. Who was his guest sees it from his own seat.
static void takeGuestsSeat(API_battle_getBattleInfo::result& record) {
    const auto owners = MGWatchingManager(record).StartFormation();
    std::swap(record.myInfo, record.enemyPlayerInfo);
    std::swap(record.deckInfo, record.enemyDeckInfo);
    std::swap(record.myBattleLog, record.enemyBattleLog);
    for (auto& unit : record.enemyDeckInfo)
        if (const auto place = owners.find(unit->DECK_ORDER); place != owners.end())
            unit->POSITION_CODE = place->second;
}

/// A battle changes its record (uses of skills, item counts), and another may begin from the same one.
static Competition_Data ownCopy(Competition_Data data) {
    data.BattleInfo = records::clone(*data.BattleInfo);
    auto& record = *data.BattleInfo;
    if (!record.areaInfo) record.areaInfo = std::make_shared<API_battle_getBattleInfo::areaInfo>();
    if (!record.fieldInfo) record.fieldInfo = std::make_shared<API_battle_getBattleInfo::fieldInfo>();
    for (auto* deck : {&record.deckInfo, &record.enemyDeckInfo})
        std::erase_if(deck->items(), [](auto& entry) { return !entry || !entry->charaInfo; });
    if (data.BTType == BattleType::Watching && !data.IsOwner) takeGuestsSeat(record);
    return data;
}

BattleContext::BattleContext(const Competition_Data& data, const BattleServices& services)
    : _services(services), BattleData(ownCopy(data)), Master(services.master), NetworkRandom(Record().rndSeed),
      BattleInfo(*this), StageInfo(*this), PhaseManager(*this), LogManager(*this), AIManager(*this),
      MasteryManager(*this) {
    if (BattleData.BTType == BattleType::Watching) {
        WatchManager = std::make_unique<MGWatchingManager>(Record());
        BattleData.ChrDic = WatchManager->StartFormation();
    }
    for (bool isEnemy : {false, true}) addUnits(isEnemy);
    BattleInfo.SortReserveCharaList();
    SetPresentation(!IsReplay());

    const int condition = Record().areaInfo->WIN_DIV;
    if (BattleInfo.Field(false).empty() || BattleInfo.Field(true).empty() ||
        condition < int(MGDef::VICTORY_CONDITIONS::ANNIHILATION) ||
        condition > int(MGDef::VICTORY_CONDITIONS::BOSS_CAPTURE))
        refuse("nobody could win");
}

void BattleContext::refuse(std::string_view why) {
    engine::logError(fmt::format("the battle's record makes no sense: {}", why));
    _isRefused = true;
    BattleInfo.SetForceResult(MGDef::RESULT_TYPE::FORCE_DROW);
}

void BattleContext::addUnits(bool isEnemy) {
    using namespace MGDef;
    /// Where a unit begins; none: it takes no part.
    auto position = [&](const MGChrParam& unit) -> std::optional<int> {
        if (BattleData.BTType == BattleType::PvP) {
            if (auto& info = BattleData.EnemyFormationInfo)
                for (auto& entry : isEnemy ? info->dInfo : info->own_dInfo)
                    if (entry->dOrder == unit.DeckID()) return entry->setNum;
            return {};
        }
        if (isEnemy) return unit.PositionCode();
        auto entry = BattleData.ChrDic.find(unit.DeckID());
        return entry == BattleData.ChrDic.end() ? std::nullopt : std::optional(entry->second);
    };

    std::vector<int> caught; // already: on another device, say
    if (isEnemy && _services.save) caught = _services.save->CaughtBefore(Record().capturedList);

    constexpr int FARTHEST = -999; // from the field: the bench, and beyond it the dead of earlier battles
    Panels taken;
    for (auto& entry : isEnemy ? Record().enemyDeckInfo : Record().deckInfo) {
        if (BattleInfo.getAllChrParam(entry->DECK_ORDER, isEnemy)) return refuse("a deck order is given twice");
        auto& unit = BattleInfo.AddAllParam(std::make_unique<MGChrParam>(*this, *entry, isEnemy));
        const bool isCaught = std::ranges::count(caught, unit.DeckID());
        if (isCaught) unit.SetIsCapture();
        if (unit.HpNow() < 1 || isCaught) unit.SetDirectDead();
        auto code = position(unit);
        if (code) {
            if (*code > 8 || *code < FARTHEST) return refuse("a unit stands on no panel");
            if (!unit.IsDead() && taken.has(*code)) return refuse("two units stand on one panel");
            if (!unit.IsDead()) taken.add(*code);
            unit.SetFieldNumber(*code);
        }
        if (code && *code >= 0)
            BattleInfo.AddFieldParam(unit, UNIT_ENTRY_STATE::FIRST);
        else if (unit.IsDead())
            unit.CleanUpDeadStatus(); // off the field nobody settles it later
        else if (code)
            BattleInfo.AddReserveParam(unit);
        if (!isCaught) continue;
        unit.CleanUpDeadStatus();
        if (code && *code >= 0) BattleInfo.AddCurrentTurnList(unit); // somebody of the bench comes for it
    }
}

bool BattleContext::isLate(double end, ANIMATION_TRIGGER trigger) const {
    if (_services.frames.time < end) return false;
    engine::logError(fmt::format("a unit's motion never reached mark {}", int(trigger)));
    return true;
}

void BattleContext::PlayAttributeSound(const MGChrParam& trigger, const MGChrParam& target) const {
    static constexpr const char* SUFFIXES[] = {"_STRONG", "", "_WEAK"};
    if (trigger.EffectFilePath().empty()) return;
    PlaySound("RES_ID_SE_" + trigger.EffectFilePath() + SUFFIXES[int(MGChrParam::CheckCompatibility(trigger, target))]);
}
