// What a battle has at hand, and no rule asks for yet.
#include "battle/view/cut_ins/movie_objects.hpp"
#include "battle/view/cut_ins/overlays.hpp"
#include "battle/view/hud/gauges.hpp"
#include "battle/view/hud/mg_mini_chara_manager.hpp"
#include "battle/view/hud/pop_ups.hpp"
#include "battle/view/hud/ui_page_main_game.hpp"
#include "battle/view/hud/unit_icons.hpp"
#include "battle/view/mg_template_manager.hpp"
#include "battle/view/stage/mg_3d_stage_work.hpp"
#include "battle/view/stage/mg_camera_3d.hpp"
#include "battle/view/stage/mg_camera_mover.hpp"
#include "battle/view/stage/mg_card_marks.hpp"
#include "battle/view/stage/mg_effect_piece.hpp"
#include "battle/view/stage/mg_input_hit_decision.hpp"
#include "battle/view/stage/mg_object_char_3d_view.hpp"
#include "engine/ui/sprite.hpp"
#include "support/fighter.hpp"
#include "support/logged.hpp"
#include <gmock/gmock.h>

namespace {

struct SpareParts : testing::Test {
    void SetUp() override { ASSERT_TRUE(fighter.enters(Fighter::battle("kagura 7, fox -1", "tsubame 7"))); }
    void TearDown() override { EXPECT_THAT(log.lines, testing::IsEmpty()); }

    Object& overlay() { return MGManager::Page<UIPageMainGame>()->Overlay(); }
    MGChrParam& hero() { return *MGManager::BattleInfo().Field(false)[0]; }

    template <class T> Handle<T> make(const std::string& name, Vec3 place = {}) {
        auto& templates = MGManager::TemplateManager();
        templates.SetTemplateStack("RES_ID_" + name);
        player.until([&] { return templates.has("RES_ID_" + name); }, 1);
        const Handle<Object> made = templates.make("RES_ID_" + name, overlay());
        made->setPosition(place);
        return made->get<T>();
    }
    template <class T> Handle<T> write(const std::string& text) {
        return engine::Template(text, "test").make(overlay())->get<T>();
    }

    Logged log;
    Player player;
    Fighter fighter{player};
};

} // namespace

TEST_F(SpareParts, WidgetsShowWhatTheyAreGiven) {
    make<MGObject_InputTimer>("MGOBJECT_INPUTTIMER", {0, 330, 0})->SetTimerLabel(3.2f);
    make<MGObject_SkillIcon>("MGOBJECT_SKILLICON", {-200, 250, 0})->UpadateSkillIcon(4);
    const auto sign = make<MGObject_3dSkillIcon>("MGOBJECT_3DSKILLICON", {-100, 250, 0});
    sign->updateSkillIcon(12);
    const auto quick = make<MGObject_UISpeedIcon>("MGOBJECT_UISPEEDICON", {100, 250, 0});
    const auto waiting = make<MGObject_UIReserveIcon>("MGOBJECT_UIRESERVEICON", {200, 250, 0});
    quick->SetData(hero());
    waiting->SetData(hero());
    const auto number = make<MGObject_DamageDisp_T>("MGOBJECT_DAMAGEDISP_T", {0, -250, 0});
    number->SetParam("12", "会心");
    const auto band = make<MGObject_Crossfire_cutin>("MGOBJECT_CROSSFIRE_CUTIN");
    band->object()->add<MGEndDeleteObject>();
    band->SetAnimationFlg(true, 3);

    player.plays(0.45);
    player.look("battle-spare-parts");
    EXPECT_EQ(player.text("timerLabel") + player.text("_label") + player.text("_labelText"), "残り 4 秒4会心");
    EXPECT_EQ(sign->object()->find("sprTurn")->get<UISprite>()->sprite(), "MaingameScreen_num_01_09");
    EXPECT_TRUE(quick->Unit() == &hero() && waiting->Unit() == &hero());
    EXPECT_TRUE(band && number);
    player.plays(0.7);
    EXPECT_FALSE(band || number) << "they go by themselves";

    const auto pad =
        write<MGInput_HitDecision>("pad\n  + UIWidget size=99,99\n  + UITouchArea\n  + MGInput_HitDecision");
    for (bool isDown : {true, false}) {
        isDown ? player.screen.pointer.press({}) : player.screen.pointer.release();
        player.plays(0.1);
        EXPECT_EQ(pad->IsDown, isDown);
    }
}

TEST_F(SpareParts, MoviesAndEffectsComeAndEnd) {
    for (std::string name : {"MovieObject_WinResult", "MovieObject_LoseResult"}) {
        const auto movie = write<MovieObject_CutIn>("movie\n  + " + name);
        bool hasEnded = false;
        movie->OnEndEventAsObservable().subscribe(movie.get(), [&] { hasEnded = true; });
        EXPECT_TRUE(player.until([&] { return hasEnded; }, 10)) << name;
        movie->object()->destroy();
    }

    Object& card = *MGManager::Stage()->viewOf(hero())->object();
    for (auto [operation, below] :
         {std::pair{"generateUnitEffect", &card}, {"generateWidgetEffect", &MGManager::WidgetEffectRoot()}}) {
        engine::callOperation(card, operation, "EF4001", "a test");
        EXPECT_TRUE(below->find("EF4001")) << operation;
    }

    auto& templates = MGManager::TemplateManager();
    EXPECT_TRUE(templates.PlayVoice("RES_ID_SE_VOICE_IKAGURA_01_SOUNDDATA"));
    EXPECT_FALSE(templates.PlayVoice("RES_ID_EF4001_SOUNDDATA"));

    auto& mascot = *player.screen.world.root().below<MGMiniCharaManager>();
    mascot.setStatus(true, MASCOT_STATUS::GOOD);
    EXPECT_EQ(mascot.Status(true), MASCOT_STATUS::GOOD);
    EXPECT_NE(mascot.Status(false), MASCOT_STATUS::GOOD);
}

TEST_F(SpareParts, CamerasFitTheScreenAndShake) {
    const auto& camera = *MGManager::Stage()->object()->below<MGCamera_3d>();
    EXPECT_EQ(camera.calcAspect(640, 1136), (engine::Rect{0, 0, 1, 1}));
    EXPECT_EQ(camera.calcAspect(320, 1136), (engine::Rect{0.25f, 0, 0.5f, 1}));
    EXPECT_EQ(camera.calcAspect(640, 568), (engine::Rect{0, 0.25f, 1, 0.5f}));

    const auto mover = write<MGCameraMover>("mover\n  + MGCameraMover _cameraTrsList=@lens\n  lens");
    player.screen.frames(1);
    mover->setShake(0.09f, 3);
    std::vector<float> places;
    for (int frame = 0; frame < 5; ++frame) {
        player.screen.frames(1);
        places.push_back(mover->object()->find("lens")->position().x);
    }
    EXPECT_THAT(places, testing::ElementsAre(-3, 3, -3, 0, 0));
}
