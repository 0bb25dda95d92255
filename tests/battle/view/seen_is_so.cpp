// Battles that nobody wrote, played on the real stage by a restless finger. SEEN_BATTLES=300 plays more of them,
// SEEN_SEED others.
#include "battle/view/battle_master_tables.hpp"
#include "cards_seen.hpp"
#include "core/records/bind.hpp"
#include "engine/draw/ahead.hpp"
#include "support/logged.hpp"
#include "support/random_match.hpp"
#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

namespace {

int setting(const char* name, int otherwise) { return std::getenv(name) ? std::atoi(std::getenv(name)) : otherwise; }

/// Skills of every kind, on units that have the looks of the world's.
Ref<Competition_Data> randomBattle(unsigned seed) {
    auto battle = Fighter::battle("kagura 7, ram 1, cat 2, dragon 3", "fumi 7");
    const auto world = battle->BattleInfo;
    auto& record = *(battle->BattleInfo = RandomMatch(seed).data(true).BattleInfo);
    record.unitTypeList = world->unitTypeList;
    record.fieldInfo = world->fieldInfo;
    record.enemyPlayerInfo = world->enemyPlayerInfo;
    record.myInfo = world->myInfo;
    record.enableCaptureFlg = 1;
    record.captureItemInfo.clear();
    auto& bottle = record.captureItemInfo.add();
    bottle.ITEM_CODE = 20200001, bottle.FILE_PATH = "20200001", bottle.COUNT = 4;
    for (auto& unit : record.enemyDeckInfo) unit->CAPTURE_FLG = unit != record.enemyDeckInfo[0];
    record.areaInfo->TURN = 12;
    battle->ChrDic.clear();
    for (auto& unit : record.deckInfo) battle->ChrDic[unit->DECK_ORDER] = unit->POSITION_CODE;
    for (auto* deck : {&record.deckInfo, &record.enemyDeckInfo})
        for (auto& entry : *deck) {
            auto& unit = *entry->charaInfo;
            auto& looks = *world->deckInfo[entry == (*deck)[0] ? 0 : 1 + entry->DECK_ORDER % 3]->charaInfo;
            unit.FILE_PATH = looks.FILE_PATH;
            if (unit.GUARDIAN_INFO) unit.GUARDIAN_INFO = world->deckInfo[0]->charaInfo->GUARDIAN_INFO;
        }
    return battle;
}

/// What `cardSeen` must say.
std::string cardAsItIs(const MGChrParam& unit) {
    if (unit.IsDead()) return "gone";
    std::string text = fmt::format("attribute {} on {}, {} / {}, {} lit", int(unit.Type()), unit.FieldNumber(),
                                   std::min(unit.ATK(), 99), std::min(unit.HpNow(), 99),
                                   std::min(unit.ChangePoint(), unit.GetMaxChargeCount()));
    const std::pair<bool, const char*> all[] = {
        {unit.IsAwake(), "awake"},    {unit.STONE_FLG, "stone"},        {unit.NUMBNESS_FLG, "EF2007_L"},
        {unit.PALSY_FLG, "EF2008_L"}, {unit.isShieldNow(), "EF2011_L"}, {unit.isReflectionNow(), "EF2022_L"},
        {unit.SLOW_FLG, "EF3001_L"},  {unit.SLEEP_FLG, "EF3002_L"},     {unit.POISON_FLG, "EF3004_L"},
        {unit.BURN_FLG, "EF3008_L"},  {unit.GetCheckAwake(), "EF5006"}, {unit.IsAwake(), "EF5006_L"}};
    for (auto [has, word] : all)
        if (has) text += std::string(", ") + word;
    return text;
}

void expectSeenIsSo(BattleContext& battle) {
    for (bool isEnemy : {false, true}) {
        for (MGChrParam* unit : battle.BattleInfo.Field(isEnemy))
            if (auto card = MGManager::Stage()->viewOf(*unit); !card || (card->IsStandby() && !card->isCloneAlive()))
                EXPECT_EQ(cardSeen(*unit), cardAsItIs(*unit));
        for (int index : Panels::all()) {
            auto& panel = MGManager::Stage()->panelAt({index, isEnemy});
            EXPECT_EQ(panel.IsRide(), battle.StageInfo.isRidePanel(index, isEnemy));
            EXPECT_EQ(panel.getItem(), battle.StageInfo.getItem(index, isEnemy));
            EXPECT_EQ(!pictureOf(*panel.object(), "objBroken1").empty(), battle.StageInfo.isDamageMax(index, isEnemy));
        }
    }
}

/// What the town says to a bottle in this turn: it holds, it nearly does, or it bursts.
std::string verdictIn(int turn) {
    return std::array{R"({"successFlg":1})", R"({"chanceFlg":1})", R"({"successFlg":0})"}[turn % 3];
}

/// The states after each turn, without a picture.
std::vector<std::string> playedBlind(const Competition_Data& data, const std::vector<ChosenTurn>& turns) {
    struct : IBattleView {
        void Input(InputData& input) override {
            input = turns->at(turn++).input;
            input._huntCharacterID = 0; // that is what came of it
        }
        const std::vector<ChosenTurn>* turns;
        std::size_t turn = 0;
    } chooser;
    chooser.turns = &turns;
    struct : IBattleExchange {
        void turnWait(BattleContext&) override {}
        void choiceWait(BattleContext&) override {}
        Task<Ref<API_quest_capture::result>> capture(BattleContext& battle, const MGChrParam*,
                                                     const CaptureItem&) override {
            co_return records::read<API_quest_capture::result>(Json::parse(verdictIn(battle.BattleInfo.TurnCount())));
        }
    } town;
    engine::Frames frames;
    BattleMasterTables tables;
    BattleContext battle(data, {.frames = frames, .master = tables, .exchange = &town, .view = &chooser});
    battle.SetPresentation(false);
    std::vector<std::string> states;
    battle.PhaseManager.PhaseEnds.subscribe(&battle, [&](MGDef::PHASE phase) {
        if (phase == MGDef::PHASE::TURN_END) states.push_back(stateOf(battle));
    });
    for (auto playing = battle.Play(); playing && frames.frame < 100000;) frames.step(0.1);
    return states;
}

/// Taps, holds and drags all over the fields, whoever's turn it is; aims and thinks better of it; at last stays.
struct Finger {
    void frame(Player& player, bool isToChoose) {
        auto& pointer = player.screen.pointer;
        const Vec2 somewhere{float(draw(560)) - 280, float(draw(660)) - 390};
        if (pointer.held()) {
            if (draw(4) == 0) pointer.move(somewhere);
            if (draw(6) == 0) draw(8) ? pointer.release() : pointer.cancel();
        } else if (draw(5) == 0) {
            pointer.press(somewhere);
        } else if (draw(12) == 0) {
            player.tap(std::array{"btCrossfire", "btHunt", "btCancel", "btCancel"}[draw(4)]);
        } else if (isToChoose && draw(60) == 0) {
            player.tap("btNoMove");
        }
    }
    unsigned draw(unsigned count) { return unsigned(random()) % count; }
    std::minstd_rand random;
};

} // namespace

TEST(SeenIsSo, AtAnyFrameRateUnderARestlessFinger) {
    Player player;
    Fighter fighter(player);
    int thrown = 0, held = 0;
    const int first = setting("SEEN_SEED", 16); // in its battles a bottle holds
    for (int seed = first; seed < first + setting("SEEN_BATTLES", 3) && !HasFailure(); ++seed) {
        const int rate = std::array{20, 30, 60}[seed % 3];
        SCOPED_TRACE(fmt::format("seed {} at {} frames a second", seed, rate));
        const auto data = randomBattle(seed);
        ASSERT_TRUE(fighter.enters(data) || Fighter::isOver());
        auto& battle = MGManager::Battle();
        Logged log;
        std::vector<std::string> states;
        Scope listening(&battle);
        battle.PhaseManager.PhaseEnds.subscribe(&listening, [&](MGDef::PHASE phase) {
            if (phase == MGDef::PHASE::TURN_START && battle.BattleInfo.IsStandby())
                EXPECT_TRUE(MGManager::Stage()->isCameraAtRest());
            if (phase == MGDef::PHASE::TURN_END) states.push_back(stateOf(battle));
        });

        Finger finger{std::minstd_rand(seed)};
        for (int frame = 0, seenTurn = 0; !Fighter::isOver(); ++frame) {
            ASSERT_LT(frame, 900 * rate) << "it hangs in phase " << int(battle.PhaseManager.NowPhase());
            const bool isChoice = battle.PhaseManager.NowPhase() == MGDef::PHASE::INPUT;
            const bool isNewTurn = isChoice && seenTurn < battle.BattleInfo.TurnCount();
            if (isNewTurn) {
                seenTurn = battle.BattleInfo.TurnCount();
                player.server.always("made result=" + verdictIn(seenTurn));
            }
            if (isNewTurn || (isChoice && frame % 16 == 0)) expectSeenIsSo(battle);
            finger.frame(player, isChoice);
            engine::ahead::awaitAll();
            engine::WebRequest::awaitAll(player.patience);
            player.screen.world.step(1. / rate);
        }
        player.screen.pointer.cancel();
        listening.end();
        for (auto& turn : battle.InputDataList)
            thrown += turn.input._huntPanel >= 0, held += turn.input._huntCharacterID > 0;
        EXPECT_EQ(log.lines, std::vector<std::string>());
        if (!states.empty()) EXPECT_EQ(states, playedBlind(*data, battle.InputDataList));
    }
    EXPECT_TRUE(held > 0 && thrown > held) << "of " << thrown << " bottles " << held << " held";
}
