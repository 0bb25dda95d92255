#include "battle/view/cut_ins/mg_movie_manager.hpp"
#include "battle/view/cut_ins/movie_objects.hpp"
#include "engine/ui/label.hpp"
#include "support/fighter.hpp"
#include "support/logged.hpp"
#include <fmt/format.h>
#include <gtest/gtest.h>

namespace {

struct CutIns : testing::Test {
    Player player;
    Fighter fighter{player};
    Logged logged;

    bool enters() { return fighter.enters(Fighter::battle("ram 1, kagura 7, cat 3", "tsubame 7, dragon 5, crab 1")); }
    static MGMovieManager& movies() { return *MGManager::Part<MGMovieManager>(); }
    TQMovieObjectBase* movie() { return MGManager::Instance()->object()->parent()->below<TQMovieObjectBase>(); }

    /// How many frames were seen of each movie that a cut-in played, and from which: "MOVIE_WIN 1-105". With
    /// CUT_IN_STRIPS set, every third frame is kept as a picture.
    std::string watch(Routine cutIn, const std::string& name) {
        std::string seen, last;
        int frame = 0, pictures = 0;
        const auto running = movies().run(std::move(cutIn));
        EXPECT_TRUE(player.until(
            [&] {
                auto* now = movie();
                if (now && now->IsInitialEnd()) {
                    const int at = now->clip("_root").currentFrame() + 1;
                    if (std::exchange(last, now->MovieName()) != last) seen += fmt::format("{} {} ", last, at);
                }
                if (std::getenv("CUT_IN_STRIPS") && frame++ % 3 == 0) {
                    player.screen.shot();
                    player.screen.keep(fmt::format("cut-{}-{:02}", name, pictures++));
                }
                return !running;
            },
            10))
            << name;
        EXPECT_TRUE(player.waitsFor("UIPageMainGame", 1)) << name;
        return seen;
    }
};

} // namespace

TEST_F(CutIns, EachPlaysItsMovieFromItsLabelAndLeavesNothing) {
    ASSERT_TRUE(enters());
    MGManager::BattleData().BTType = BattleType::PvP; // which has the assault time
    const ChrList own = MGManager::BattleInfo().Field(false), foe = MGManager::BattleInfo().Field(true);
    using enum MOVIE_DIV;
    struct {
        std::string name;
        Routine cutIn;
        std::string seen;
    } cases[] = {
        {"start", movies().PlayMovie(BATTLE_START), "MOVIE_BATTLESTART 1 "},
        {"sortie", movies().PlayMovieExpSortie(4), "MOVIE_EXPSORTIE 46 "},
        {"hit", movies().PlayMovie(CROSSFIRE_SUC), "MOVIE_CROSSFIRE_SUC 1 "},
        {"fail", movies().PlayMovie(CROSSFIRE_FAIL), "MOVIE_CROSSFIRE_FAIL 1 "},
        {"wanted", movies().PlayMovie(WANTED), "MOVIE_WANTED 1 "},
        {"win", movies().PlayMovie(WIN), "MOVIE_WIN 1 "},
        {"lose", movies().PlayMovie(LOSE), "MOVIE_LOSE 1 "},
        {"draw", movies().PlayMovie(DRAW), "MOVIE_DRAW 1 "},
        {"through", movies().PlayMovie(OVERCOME), "MOVIE_OVERCOME 1 "},
        {"fin", movies().PlayMovie(EXPSORTIEFIN), "MOVIE_EXPSORTIEFIN 1 "},
        {"turn", movies().PlayMovieTrun(7, false), "MOVIE_TURN 1 "},
        {"fever", movies().PlayMovieTrun(15, false), "MOVIE_TURN 1 MOVIE_ASSAULTTIME 1 "},
        {"twice", movies().PlayMovieTrun(20, true), "MOVIE_TURN 1 MOVIE_ASSAULTTIME 46 "},
        {"fire3", movies().PlayMovieCrossFire(false, own), "MOVIE_CROSSFIRE 85 "},
        {"fire1", movies().PlayMovieCrossFire(false, {own[0]}), "MOVIE_CROSSFIRE 1 "},
        {"fire2", movies().PlayMovieCrossFire(true, {foe[0], foe[1]}), "MOVIE_CROSSFIRE 169 "},
        {"guardian", movies().PlayMovieGuardian(*own[1], "兄の大灯籠"), "MOVIE_GUARDIANCUTIN_Ilantern 1 "},
        {"guardian-foe", movies().PlayMovieGuardian(*foe[0], "燕返し"), "MOVIE_GUARDIANCUTIN_Iswallow 73 "},
        {"guardian-plain", movies().PlayMovieGuardian(*own[0], ""), "MOVIE_GUARDIANCUTIN 1 "},
        {"caught", movies().PlayMovieCaptureSuccess(*foe[2]), "MOVIE_CAPTURESUCCESS 1 "},
        {"rank", movies().CreateBattleEvaluation("an_MG_Evaluation_Fantastic"), ""},
    };
    for (auto& [name, cutIn, seen] : cases) EXPECT_EQ(watch(std::move(cutIn), name), seen) << name;
    EXPECT_FALSE(player.finds("MG_Evaluation"));

    auto awake = [](MGChrParam& unit) -> Routine {
        co_await movies().PlayMovieAwake(unit);
        co_await seconds(1.3);
    };
    watch(awake(*own[1]), "awake");
    EXPECT_FALSE(player.finds("MGObject_AwakeCutin"));
    EXPECT_EQ(logged.lines, std::vector<std::string>());
}

TEST_F(CutIns, TheLampShowsTheTurn) {
    ASSERT_TRUE(enters());
    // The set's frame, and those of the ones, tens and hundreds: a digit's frame is its value.
    for (auto [turn, shown] : {std::pair{0, "0 1 0 0"}, {15, "1 5 1 0"}, {100, "2 0 0 1"}, {1000, "2 9 9 9"}}) {
        const auto running = movies().run(movies().PlayMovieTrun(turn, false));
        ASSERT_TRUE(player.waitsFor("UIPageCommon_Turn"));
        player.plays(0.3);
        const std::string set = "_root.movie_Turn_Set";
        std::string frames = std::to_string(movie()->clip(set).currentFrame());
        for (int place : {1, 2, 3})
            frames += fmt::format(" {}",
                                  movie()->clip(fmt::format("{}.movie_Turn_Number_set_{}", set, place)).currentFrame());
        EXPECT_EQ(frames, shown);
        EXPECT_TRUE(player.until([&] { return !running; }, 0.7)) << "no assault time against the computer";
        ASSERT_TRUE(player.waitsFor("UIPageMainGame"));
    }
}

TEST_F(CutIns, OnlyAResultIsTappedAway) {
    ASSERT_TRUE(enters());
    for (auto [kind, ends] : {std::pair{MOVIE_DIV::WIN, true}, {MOVIE_DIV::BATTLE_START, false}}) {
        const auto running = movies().run(movies().PlayMovie(kind));
        player.plays(0.5);
        player.screen.tap({-248, -510}); // where the button to stay lies
        player.plays(0.3);
        EXPECT_EQ(!running, ends);
        EXPECT_TRUE(fighter.waitsForHisTurn(3));
        EXPECT_EQ(MGManager::BattleInfo().TurnCount(), 1);
    }
}

TEST_F(CutIns, AMissingPictureHoldsNobodyUp) {
    auto battle = Fighter::battle("kagura 7", "tsubame 7, crab 1");
    battle->BattleInfo->enemyDeckInfo[1]->charaInfo->FILE_PATH = "nobody";
    ASSERT_TRUE(fighter.enters(battle));
    EXPECT_EQ(watch(movies().PlayMovieCaptureSuccess(*MGManager::BattleInfo().All(true)[1]), "missing"),
              "MOVIE_CAPTURESUCCESS 1 ");
}
