/*
 * Checks how managers are looked up in a world, how objects are copied from templates or other
 * objects, when cleanup hooks run, and how marked functions are collected. The hooks add to one
 * static counter, which the test of the application's end compares before and after quitting.
 */
#include "core/tq_manager_base.hpp"
#include "core/util/tq_attrubute_utility.hpp"
#include "engine/world.hpp"
#include <gtest/gtest.h>

static int told = 0;
struct TestManager : TQManagerBase<TestManager> {
    static void describe(Describe<TestManager>) {}
    void OnDisableSafety() override { ++told; }
    void OnDestroySafety() override { ++told; }
};
COMPONENT(TestManager)

TEST(TQManagerBase, IsFoundInTheSceneAndNeverMade) {
    engine::World world;
    EXPECT_FALSE(TestManager::Instance());
    Object* hidden = world.root().create("hidden");
    hidden->setActive(false);
    hidden->add<TestManager>();
    // A manager on an inactive object isn't found, and asking doesn't make one.
    EXPECT_FALSE(TestManager::Instance());

    auto first = world.root().create("first")->add<TestManager>(),
         second = world.root().create("second")->add<TestManager>();
    EXPECT_EQ(TestManager::Instance().get(), first);
    first->object()->destroy();
    // No step is needed: a destroyed manager is passed over at once.
    EXPECT_EQ(TestManager::Instance().get(), second);
    second->destroy();
    EXPECT_FALSE(TestManager::Instance());
}

TEST(TQCustomBehaviour, CopiesKeepTheTemplatesPlace) {
    engine::World world;
    engine::Template card("Card pos=1,2,3 scale=2,2,2 rot=0,0,90", "card.tpl");
    Object* here = TQCustomBehaviour::CreateWork(card, world.root());
    EXPECT_EQ(here->position(), (Vec3{1, 2, 3}));
    // The given position replaces the source's; scale and rotation are still copied.
    Object* there = TQCustomBehaviour::CreateWork(*here, world.root(), {7, 0, 0});
    EXPECT_EQ(there->position(), (Vec3{7, 0, 0}));
    EXPECT_EQ(there->scale(), (Vec3{2, 2, 2}));
    EXPECT_EQ(there->rotation(), (Vec3{0, 0, 90}));
}

TEST(TQCustomBehaviourDeathTest, SafetyHooksAreSilentOnceTheApplicationEnds) {
    // Runs in a child process, so that quitting doesn't reach the other tests.
    auto end = [] {
        engine::World world;
        auto a = world.root().create("a")->add<TestManager>(), b = world.root().create("b")->add<TestManager>();
        a->object()->destroy();
        const int before = told;
        TQCustomBehaviour::OnApplicationQuit();
        b->object()->setActive(false);
        b->object()->destroy();
        // before > 0 shows that the hooks do run until the application ends. std::exit doesn't
        // destroy local objects, so the world isn't torn down on the way out.
        std::exit(before > 0 && told == before ? 0 : 1);
    };
    EXPECT_EXIT(end(), testing::ExitedWithCode(0), "");
}

TEST(TQAttrubuteUtility, FindsEachMarkedFunctionOnceWithAllItsMarks) {
    using Setup = TQLibEditorSetupAttribute;
    static int ran = 0;
    constexpr auto first = [] { ran += 1; };
    TQAttrubuteUtility::Mark("Maps", first, Setup{"once"});
    // Marked with an int, so a search for Setup passes it over; had it run too, ran would be 11.
    TQAttrubuteUtility::Mark("Maps", [] { ran += 10; }, 7);
    TQAttrubuteUtility::Mark("Maps", first, Setup{"at night"});
    for (auto& found : TQAttrubuteUtility::GetMethod<Setup>()) found._mInfo();
    EXPECT_EQ(ran, 1);
    EXPECT_EQ(TQAttrubuteUtility::GetMethod<Setup>().at(0)._attribute.size(), 2u);
}
