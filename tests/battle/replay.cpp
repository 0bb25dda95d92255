// Battles that were left and are resumed from their save.
#include "support/random_match.hpp"
#include <gtest/gtest.h>

namespace {

/// The save file, in memory.
struct SaveFile : IBattleSave {
    std::map<std::string, std::string, std::less<>> written, texts;
    std::string GetString(std::string_view key) const override {
        auto text = texts.find(key);
        return text == texts.end() ? "" : text->second;
    }
    void SetString(std::string_view key, std::string text) override { texts[std::string(key)] = std::move(text); }
    void Clear() override { texts.clear(); }
    void Save() override { written = texts; }
    void Load() override { texts = written; }
};

/// Chooses for both sides, throws items now and then, and is told of the loading cover.
struct Player : RandomPlayer {
    using RandomPlayer::RandomPlayer;
    void Input(InputData& input) override {
        choose(input, true);
        if (draw(4)) return choose(input, false);
        input._huntPanel = draw(9);
        input._huntItemID = 1;
    }
    void SetLoadingGauge(double rate) override { gauge.push_back(rate); }
    void HideLoadingCover() override { isCovered = false; }
    std::vector<double> gauge;
    bool isCovered = true;
};

/// Says of every third item that it captures its target.
struct Server : IBattleExchange {
    void turnWait(BattleContext&) override {}
    void choiceWait(BattleContext&) override {}
    engine::Task<Ref<API_quest_capture::result>> capture(BattleContext&, const MGChrParam*,
                                                         const CaptureItem&) override {
        auto reply = std::make_shared<API_quest_capture::result>();
        reply->successFlg = ++asked % 3 == 0;
        co_return reply;
    }
    int asked = 0;
};

/// A quest battle, played as far as its player goes.
struct Quest {
    Quest(SaveFile& file, Competition_Data data, unsigned seed) : player(seed), save(file, data) {
        if (save.IsSave()) { // what the server is asked for
            data.BTID = save.BattleID();
            data.BTType = save.BattleType();
            data.ChrDic = save.PlayerDec();
            data.BattleInfo = RandomMatch(seed).data(true).BattleInfo;
        }
        data.BattleInfo->capturedList.add().DECK_ORDER = 2; // on another device: he begins as caught
        battle.emplace(data, BattleServices{frames, RandomMatch::tables(), &server, &player, nullptr, &save});
        player.battle = &*battle;
        battle->PhaseManager.PhaseEnds.subscribe(&*battle, [this](MGDef::PHASE phase) {
            if (phase != MGDef::PHASE::UNIT_SUPPREMENT_SECOND && phase != MGDef::PHASE::BATTLE_END) return;
            states.push_back(stateOf(*battle));
            if (afterTurn) afterTurn();
        });
    }
    void play(std::size_t turns) {
        auto running = battle->Play();
        while (running && states.size() < turns) frames.step(100);
    }

    engine::Frames frames;
    Server server;
    Player player;
    MGSaveManager save;
    std::optional<BattleContext> battle;
    std::vector<std::string> states;
    std::function<void()> afterTurn;
};

Competition_Data quest(unsigned seed) {
    auto data = RandomMatch(seed).data(true);
    data.IsOwner = false;
    data.BTType = BattleType::Quest;
    data.BTID = 5;
    for (auto& unit : data.BattleInfo->deckInfo) data.ChrDic[unit->DECK_ORDER] = unit->POSITION_CODE;
    auto& item = data.BattleInfo->captureItemInfo.add();
    item.ITEM_CODE = 1;
    item.COUNT = 99;
    return data;
}

} // namespace

TEST(Replay, ABattleGoesOnWhereItWasLeft) {
    int resumed = 0, captured = 0;
    for (unsigned seed = 1; seed <= 10 && !HasFailure(); ++seed) {
        SaveFile file;
        std::vector<SaveFile> files;
        std::vector<int> thrown;
        Quest first(file, quest(seed), seed);
        first.afterTurn = [&] { files.push_back(file), thrown.push_back(first.server.asked); };
        first.play(1000);
        for (MGChrParam* unit : first.battle->BattleInfo.Field(true))
            captured += unit->isCaptured() && unit->DeckID() != 2;
        for (std::size_t turns = 1; turns <= files.size() && !HasFailure(); ++turns, ++resumed) {
            Quest again(files[turns - 1], {}, seed);
            again.play(turns);
            ASSERT_EQ(again.states.size(), turns);
            EXPECT_EQ(again.states.back(), first.states[turns - 1]) << "battle " << seed;
            EXPECT_EQ(again.server.asked, 0) << "a capture is asked for once";
            EXPECT_EQ(again.battle->BattleInfo.IsHaveHuntItem(), thrown[turns - 1] > 0) << "none is left by now";
            EXPECT_FALSE(again.player.isCovered);
            EXPECT_EQ(again.player.gauge.size(), turns > 1 ? turns : 0);
            if (turns > 1) EXPECT_EQ(again.player.gauge.back(), 1);
        }
    }
    EXPECT_GT(resumed, 50);
    EXPECT_GT(captured, 0);
}
