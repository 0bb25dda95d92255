/*
 * Exercises the tree of objects and the hooks of the components on it: creation, activation,
 * destruction, copying, lookup and moving between parents. Actors tell each hook with their
 * number, and heard() hands over what was told since its last call, so a bare heard() throws
 * earlier lines away. Create and enable run inside the call that makes or activates something,
 * while start and update wait for step(). A function in acts runs after its hook was told and may
 * change the tree meanwhile.
 */
#include "told.hpp"

using namespace engine;

// Lists the fields that copies carry over and templates can set. Handles must be listed too, or a
// copy couldn't turn them towards its own parts.
void Actor::describe(Describe<Actor> d) {
    d.field("number", &Actor::number)
        .field("other", &Actor::other)
        .field("place", &Actor::place)
        .field("friends", &Actor::friends);
}
COMPONENT(Actor)

struct Objects : WorldTest {};

TEST_F(Objects, HooksComeInTheOrderOfTheFrame) {
    // The child was there first, and is put under its parent before they start.
    Actor* child = actor(2);
    Actor* parent = actor(1);
    child->object()->setParent(*parent->object());
    EXPECT_EQ(heard(), "create0 enable0 create0 enable0") << "the number is set after the creation";

    child->run([]() -> Routine { co_await nextFrame(), tell("routine"); });
    after(0.1).subscribe(child, [] { tell("timer"); });
    world.frames.arrivals.subscribe(child, [] { tell("arrivals"); });
    world.motion.subscribe(child, [] { tell("motion"); });
    world.layout.subscribe(child, [] { tell("layout"); });
    world.drawing.subscribe(child, [] { tell("drawing"); });
    child->run([]() -> Routine { co_await frameEnd(), tell("end"); });
    step();
    // start goes from parent to child, whereas update2 precedes update1, as the child was made
    // first. The timer comes after the routines, so a routine that awaits one goes on a frame
    // later.
    EXPECT_EQ(heard(), "arrivals start1 start2 update2 update1 routine timer motion layout drawing end");
}

TEST_F(Objects, AnInactiveOneSleeps) {
    Object* hidden = world.root().create("hidden");
    hidden->setActive(false);
    // Below an inactive object even create is held back, so the number can still be set before it.
    Actor* a = actor(0, hidden);
    a->number = 1;
    int ticks = 0;
    everyFrame().subscribe(a, [&] { ++ticks; });
    step();
    EXPECT_EQ(heard(), "");
    hidden->setActive(true);
    EXPECT_EQ(heard(), "create1 enable1") << "inside the call";
    step();
    EXPECT_EQ(heard(), "start1 update1");
    hidden->setActive(false);
    step();
    EXPECT_EQ(heard(), "disable1");
    // Switched off itself, the actor stays silent when its object wakes: both must be on before
    // enable comes.
    a->setEnabled(false);
    hidden->setActive(true);
    step();
    EXPECT_EQ(heard(), "");
    a->setEnabled(true);
    step();
    EXPECT_EQ(heard(), "enable1 update1") << "it starts once";
    EXPECT_EQ(ticks, 5) << "streams go on meanwhile";
}

TEST_F(Objects, WhatIsDestroyedIsGoneAtOnceAndLeavesLate) {
    Actor* parent = actor(1);
    Actor* child = actor(2, parent->object());
    step(), heard();
    Handle<Actor> p = parent, c = child;
    Handle<Object> object = parent->object();
    // These hooks look at the tree while it is being destroyed. At destroy the child is still
    // attached, which gives "whole", and a second destroy() does nothing. Back in update the
    // handles are already empty, though the plain pointer still works.
    parent->acts = [&](const std::string& hook) {
        if (hook == "destroy") tell(c && child->object()->parent() == object.get() ? "whole" : "broken");
        if (hook == "destroy") parent->object()->destroy(); // again
        if (hook != "update") return;
        parent->object()->destroy();
        tell(p || c || object ? "left" : "none");
        tell("still " + std::to_string(parent->number)); // its memory is there until the frame ends
    };
    step();
    EXPECT_EQ(heard(), "update1 disable1 destroy1 whole disable2 destroy2 none still 1");
    EXPECT_TRUE(world.root().children().empty());
    EXPECT_FALSE(Handle<Actor>(nullptr));
    EXPECT_THROW(p->hook("never"), Gone);
    step();
    EXPECT_EQ(heard(), "");
}

TEST_F(Objects, HooksMayChangeTheTreeAroundThem) {
    Object* top = world.root().create("top");
    top->setActive(false);
    Actor* all[4];
    for (int i = 0; i < 4; ++i) all[i] = top->add<Actor>(), all[i]->number = i;
    // Actor 0 was enabled and so hears disable before destroy. Actor 1 goes inside its own create,
    // before enable, and hears destroy alone.
    all[1]->acts = [&](const std::string& hook) {
        if (hook == "create") all[0]->destroy(), all[1]->destroy(); // those behind it must not be skipped
    };
    // The late actor keeps number 0. When disable3 destroys top, 2 and 3 are already disabled and
    // hear just destroy, while the late one still hears disable0 first.
    all[3]->acts = [&](const std::string& hook) {
        if (hook == "enable") top->create("late")->add<Actor>();
        if (hook == "disable") top->destroy();
    };
    top->setActive(true);
    EXPECT_EQ(heard(),
              "create0 enable0 create1 disable0 destroy0 destroy1 create2 enable2 create3 enable3 create0 enable0");
    top->setActive(false);
    EXPECT_EQ(heard(), "disable2 disable3 destroy2 destroy3 disable0 destroy0");
    step();
    EXPECT_TRUE(world.root().children().empty());
}

TEST_F(Objects, AHookThatThrowsStopsNobodyElse) {
    // acts is set once the actor exists, so create and enable pass without a throw. Later hooks
    // are told first and then throw into the log.
    for (int i = 0; i < 2; ++i)
        actor(i)->acts = [](const std::string& hook) { throw std::runtime_error("in " + hook); };
    step();
    world.root().children()[0]->destroy();
    EXPECT_EQ(heard(), "create0 enable0 create0 enable0 start0 start1 update0 update1 disable0 destroy0");
    EXPECT_EQ(logged.count("in start"), 2);
    EXPECT_EQ(logged.count("in destroy"), 1);
}

TEST_F(Objects, ACopyPointsIntoItself) {
    Actor* outside = actor(9);
    Actor* original = actor(1);
    Actor* inner = actor(2, original->object());
    // Handles into the copied tree must end at their counterparts there, and those to the outside
    // must stay: {inner, outside, original} becomes {below, outside, top}.
    original->other = inner, inner->other = outside, inner->place = original->object();
    original->friends = {inner, outside, original};
    original->object()->setPosition({1, 2, 3});
    heard();

    Object* copy = original->object()->copy(world.root());
    EXPECT_EQ(heard(), "create1 enable1 create2 enable2") << "fields are there before the hooks run";
    EXPECT_EQ(copy->name, "actor1");
    EXPECT_EQ(copy->position(), (Vec3{1, 2, 3}));
    Actor *top = copy->get<Actor>(), *below = copy->children()[0]->get<Actor>();
    EXPECT_EQ(top->other.get(), below);
    EXPECT_EQ(below->other.get(), outside);
    EXPECT_EQ(below->place.get(), copy);
    EXPECT_EQ(top->friends, (std::vector<Handle<Actor>>{below, outside, top}));

    // Only what can be seen.
    Object* looks = original->object()->copy(
        world.root(), [](const Component& c) { return static_cast<const Actor&>(c).number != 2; });
    // The filter drops components, not objects: the child is copied empty, and the handle to its
    // missing actor is empty instead of pointing at the original.
    EXPECT_FALSE(looks->get<Actor>()->other);
    EXPECT_TRUE(looks->children()[0]->components().empty());
}

TEST_F(Objects, AreFoundByTypeAndName) {
    Object* page = world.root().create("page");
    Actor* hidden = actor(1, page);
    hidden->object()->setActive(false);
    Actor* deep = actor(3, actor(2, page)->object());
    EXPECT_EQ(page->below<Actor>(), hidden);
    EXPECT_EQ(world.find<Actor>(), page->find("actor2")->get<Actor>()) << "only active ones count in the scene";
    EXPECT_EQ(page->find("actor3"), deep->object());
    EXPECT_EQ(deep->object()->above<Actor>(), deep);
    EXPECT_EQ(page->all<Actor>().size(), 3u);
    EXPECT_EQ(page->getOrAdd<Actor>(), page->getOrAdd<Actor>());
    // deep lies below page, so this would close a ring. It is refused with a line in the log.
    page->setParent(*deep->object());
    EXPECT_EQ(page->parent(), &world.root()) << "nothing is put into itself";
    EXPECT_EQ(logged.count("into itself"), 1);
}

TEST_F(Objects, GoAfterATime) {
    Object* mark = world.root().create("mark");
    mark->destroyAfter(0.2);
    step();
    EXPECT_TRUE(world.find("mark"));
    step();
    EXPECT_FALSE(world.find("mark"));
}

TEST_F(Objects, KeepTheirPlaceWhenTheyMoveInTheTree) {
    auto near = [](Vec3 a, Vec3 b, const char* what) {
        EXPECT_NEAR(a.x, b.x, 1e-3) << what;
        EXPECT_NEAR(a.y, b.y, 1e-3) << what;
        EXPECT_NEAR(a.z, b.z, 1e-3) << what;
    };
    Object *from = world.root().create("from"), *to = world.root().create("to");
    // Both parents scale evenly. An uneven scale under a turn would shear the child, and then no
    // position, turn and scale could keep it in place.
    from->setPosition({10, 20, 30}), from->setRotation({0, 0, 90}), from->setScale({2, 2, 2});
    to->setPosition({-5, 0, 1}), to->setRotation({30, 200, 10}), to->setScale({0.5f, 0.5f, 0.5f});
    for (Vec3 turned : {Vec3{0, 0, 0}, Vec3{20, -40, 160}, Vec3{90, 10, 0}, Vec3{-90, 30, 0}}) {
        Object* moved = from->create("moved");
        // Doubled and turned by 90 about z, the step (1,0,0) becomes (0,2,0), which gives
        // (10,22,30). The size is (-1,3,1) times 2.
        moved->setPosition({1, 0, 0}), moved->setRotation(turned), moved->setScale({-1, 3, 1});
        Vec3 place = moved->worldPosition(), size = moved->worldScale();
        near(place, {10, 22, 30}, "a step along x goes up");
        near(size, {-2, 6, 2}, "size");
        // A child off the centre shows the turn: even with place and size kept, its corner would
        // shift if the rotation were lost.
        Object* mark = moved->create("mark");
        mark->setPosition({1, 2, 3});
        Vec3 corner = mark->worldPosition();
        moved->setParentInPlace(*to);
        near(moved->worldPosition(), place, "place");
        near(moved->worldScale(), size, "size kept");
        near(mark->worldPosition(), corner, "turn kept");
        moved->setWorldPosition({7, 8, 9});
        near(moved->worldPosition(), {7, 8, 9}, "moved");
    }
}
