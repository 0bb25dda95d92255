#include "battle/view/mg_effect_manager.hpp"
#include "engine/io/folders.hpp"
#include "engine/io/random.hpp"
#include "engine/play/animator.hpp"
#include "engine/ui/stage.hpp"
#include "engine/ui/texture.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "resources/effects/ef1014.hpp"
#include "resources/effects/ef1014_hand.hpp"
#include "resources/loading/looks.hpp"
#include "support/contact_sheet.hpp"
#include "support/logged.hpp"
#include "support/screen.hpp"
#include "support/started.hpp"
#include <cmath>
#include <gtest/gtest.h>
#include <numeric>

using namespace engine;

namespace {

const std::string templates = BUILD_DIR "/content/resources/templates/";

/// The battle's field with its camera, on a small screen.
struct FieldEffects : testing::Test {
    FieldEffects() {
        folders().content = BUILD_DIR "/content";
        prepareLooks();
        seedRandom(7);
        screen.load("battle");
    }
    Object* put(const std::string& name, Vec3 at) {
        return TQCustomBehaviour::CreateWork(Template(files::read(templates + name + ".tpl"), name), stage(), at);
    }
    Object& stage() { return *screen.world.find<UIStage>()->object(); }

    TestScreen screen{::ContactSheet::width, ::ContactSheet::height};
};

} // namespace

TEST(Effects, RemoveThemselvesInTheirTime) {
    const struct {
        const char* rows;
        double gone; ///< seconds; 9: never
    } cases[] = {
        {" + effTrash_ME04_DeadTime", 0.05},
        {" + effTrash_FreeSmaple_DeadTime_1 deadTime=0.5", 0.5},
        {" + effTrash_SM_destroyThisTimed", 5},
        {" + effTrash_AutoDestructParticles", 9},
        {" + effTrash_AutoDestructParticles\n + UIParticles duration=0.1\n"
         " group\n  short\n   + UIParticles duration=0\n  long\n   + UIParticles duration=0 burst=1 lifetime=1.2 "
         "vary=0",
         1.5},
        {" + TQUtil_ParticleDestroyer", 0.05},
        // It bears for 0.5 seconds instead of for good.
        {" + TQUtil_ParticleDestroyer\n sparks\n  + UIParticles loops=true duration=3 rate=40 lifetime=0.5 vary=0",
         1.05},
        {" + EF1014 handNum=0", 4}};
    for (auto& [rows, gone] : cases) {
        World world;
        const Handle effect = Template(std::string("Effect\n") + rows, "effect").make(world.root());
        while (effect && world.frames.time < 8.99) world.step(0.05);
        EXPECT_NEAR(world.frames.time, gone, 0.06) << rows;
    }
}

TEST(Effects, ParticlesThatOnlyHidePlayAgain) {
    World world;
    Object* effect = Template(R"(
Effect
  + effTrash_AutoDestructParticles OnlyDeactivate=true
  + UIParticles duration=0 burst=1 lifetime=0.7 vary=0
)",
                              "effect")
                         .make(world.root());
    for (int round = 0; round < 2; ++round) {
        int frames = 0;
        for (effect->setActive(true); effect->active() && frames < 50; ++frames) world.step(0.125);
        EXPECT_EQ(frames, 8);
    }
}

TEST(Effects, TexturesRunAndTurnTheirCells) {
    World world;
    auto both = Template(R"(
Effects
  mist
    + UITexture uvRect=0.1,0,1,1
    + Effect_FieldUVScroll _targetTexture=@mist _scrollSpeed=-0.5
  flame
    + UITexture
    + EFsc_AnimationSpriteSheet
)",
                         "effects")
                    .make(world.root())
                    ->all<UITexture>();
    const struct {
        double seconds;
        float mist;
        Vec2 cell;
    } steps[] = {{0.1, 0.05f, {0.5f, 0.5f}}, {0.16, 0.97f, {0.5f, 0}}, {0.08, 0.93f, {0, 0.5f}}};
    for (auto& [seconds, mist, cell] : steps) {
        world.step(seconds);
        EXPECT_NEAR(both[0]->uvRect().x, mist, 1e-5);
        EXPECT_EQ(both[1]->uvRect(), (Rect{cell.x, cell.y, 0.25f, 0.5f})) << world.frames.time;
    }
}

TEST(Effects, AMotionPlaysSoundsAndOtherEffectsAndEndsItsOwn) {
    Started client;
    client.system->object()->add<TQAudioManager>();
    Motion::offer("blast", Motion::read(R"(
layer Base
state Blast 1
  0.1 PlaySound RES_ID_SE_BOOM
  0.1 generateEffect EF_SMOKE
  0.1 generateEffect EF_NONE)",
                                        "blast"));
    client.ship("EF_BLAST.tpl", R"(
EF_BLAST
  + Animator motion=blast
  + AnimationEffectRoot generatePosObj=@top
  + AnimationSoundController
  top pos=0,50,0)");
    client.ship("EF_SMOKE.tpl", "EF_SMOKE pos=9,9,9");
    client.ship("SE_BOOM.tpl", "SE_BOOM\n  + AudioSource loops=true\n  + TQAudioPlayer");
    client.ship("SE_BOOM_SOUNDDATA.ogg", files::read(SOURCE_DIR "/content/sounds/ogg/SE_UI_WINDOW.ogg"));
    client.open();
    auto effects = client.world.root().create("Battle")->create("Manager")->add<MGEffectManager>();
    Logged log;

    Handle<Object> blast;
    effects->PlayEffect({10, 0, 0}, "RES_ID_EF_BLAST", nullptr, [&](Object& made) { blast = &made; });
    ASSERT_TRUE(client.stepUntil([&] { return client.world.find("EF_SMOKE") && client.world.find("SE_BOOM"); }));
    EXPECT_EQ(client.world.find("EF_SMOKE")->worldPosition(), (Vec3{10, 50, 0}));
    EXPECT_TRUE(client.stepUntil([&] { return !blast; }, 32));
    EXPECT_EQ(log.count("EF_NONE"), 1);

    effects->IsSaveLoading = true;
    int made = 0;
    for (bool lasts : {false, true})
        effects->PlayEffect({}, "RES_ID_EF_SMOKE", nullptr, [&](Object&) { ++made; }, lasts);
    EXPECT_EQ(made, 1);
}

// build/shots/effects-hands-1.png
TEST_F(FieldEffects, EveryHandFindsItsTargetAndFades) {
    ::ContactSheet sheet("effects-hands");
    const Vec3 from{-100, 40, -51}, to{100, 40, -491};
    for (const int rate : {20, 60}) {
        Object* slow = put("EF1014", from);
        slow->get<EF1014>()->targetPos = to;
        int near = 0;
        screen.frames(1, 1. / rate);
        std::vector<Handle<Object>> flying;
        for (auto& child : slow->children())
            if (child->active()) flying.push_back(child.get());
        for (int frame = 0; frame < 3 * rate; ++frame) {
            screen.world.step(1. / rate);
            for (auto& hand : flying)
                if (hand && (hand->worldPosition() - to).length() < 45) hand = nullptr, ++near;
        }
        EXPECT_EQ(near, 7) << "with " << rate << " frames a second, in three seconds";
        slow->destroy();
    }
    Object* attack = put("EF1014", from);
    attack->get<EF1014>()->targetPos = to;
    screen.frames(1, 1 / 60.);
    std::vector<Handle<Object>> hands;
    for (auto& child : attack->children())
        if (child->active()) hands.push_back(child.get());
    ASSERT_EQ(hands.size(), 7u);
    std::vector nearest(hands.size(), INFINITY);
    for (int frame = 0; frame < 220; ++frame) {
        std::vector<Vec3> before;
        for (auto& hand : hands) before.push_back(hand ? hand->worldPosition() : Vec3{});
        screen.world.step(1 / 60.);
        for (std::size_t i = 0; i < hands.size(); ++i) {
            if (!hands[i]) continue;
            const Affine at = Affine::ofTree(*hands[i]);
            nearest[i] = std::min(nearest[i], (at.at - to).length());
            if (const Vec3 way = at.at - before[i]; way != Vec3{})
                ASSERT_LT(EF1014_Hand::getVectorAngle(-at.z, way), 0.02f) << "it points where it flies";
        }
        if (frame % 20 == 9 && frame < 160) sheet.add(screen.shot());
    }
    for (std::size_t i = 0; i < hands.size(); ++i) EXPECT_TRUE(nearest[i] < 10 && !hands[i]) << nearest[i];
}

// build/shots/effects-textures-1.png
TEST(Effects, ABandOfLightRunsOverItsTexture) {
    TestScreen screen(::ContactSheet::width, ::ContactSheet::height);
    ::ContactSheet sheet("effects-textures");
    Motion::offer("shine", Motion::read("layer Base\nstate Shine 0.8\n  . _offset 0:-1 0.8:3", "shine"));
    screen.make(R"(
Page
  + UIPanel
  mist pos=0,-300,0
    + UITexture texture=board size=640,384 uvRect=0,0,3.33,2
    + Effect_FieldUVScroll _targetTexture=@mist _scrollSpeed=2
  logo pos=0,200,0
    + UITexture texture=logo size=600,0
    + UIFlash
    + Effect_EmblemFlashAnimation _texture=@logo _rotation=0.08 _distRate=0.2 _colorRate=1
    + Animator motion=shine
)");
    std::vector<long> light;
    for (int i = 0; i < 8; ++i) {
        const Image& seen = screen.shot(i ? 0.06 : 0);
        light.push_back(std::accumulate(seen.pixels.begin(), seen.pixels.begin() + std::ssize(seen.pixels) / 2, 0L));
        sheet.add(seen);
    }
    EXPECT_GT(light[4], light[0] * 1.02) << "in the middle";
    screen.shot(0.1);
    const Image& after = screen.shot(0.1);
    EXPECT_EQ(std::accumulate(after.pixels.begin(), after.pixels.begin() + std::ssize(after.pixels) / 2, 0L), light[0]);
}
