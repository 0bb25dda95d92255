/*
 * Checks how text becomes a tree of objects and how operations are called by strings. Indentation
 * gives the nesting: plain lines are objects, + stands for a component and - for a record in one
 * of its fields. Template reads the text in its constructor, where faults are thrown, and make()
 * then builds the tree below a given object. Fields and operations can be reached because their
 * class lists them in describe().
 */
#include "engine/template.hpp"
#include "told.hpp"
#include <map>

using namespace engine;

namespace {

// Texts give the number, so wrap=1 means Loop and the order of the names matters.
enum class Wrap { Once, Loop };

/// What a component can hold: records in lists in records.
struct Node {
    static void describe(Describe<Node> d) {
        d.field("target", &Node::target).field("to", &Node::to).field("times", &Node::times);
    }
    // Takes components of different classes: @Version gives the first one there, the Player, and
    // @Version:Actor the one of that class.
    Handle<Component> target;
    Vec3 to;
    std::vector<float> times;
};
struct Sequence {
    static void describe(Describe<Sequence> d) {
        d.field("name", &Sequence::name).field("wrap", &Sequence::wrap).field("nodes", &Sequence::nodes);
    }
    std::string name;
    Wrap wrap = Wrap::Once;
    std::vector<Node> nodes;
    int passed = 5; // not described: each copy begins with its own
};

struct Player : Component {
    // play is listed twice, and the arguments decide: one string calls play(), a string and a
    // number call playTimes().
    static void describe(Describe<Player> d) {
        d.field("sequences", &Player::sequences)
            .field("first", &Player::first)
            .field("label", &Player::label)
            .field("speed", &Player::speed)
            .operation("play", &Player::play)
            .operation("play", &Player::playTimes)
            .operation("wait", &Player::wait);
    }
    void play(const std::string& name) { tell("play " + name); }
    void playTimes(std::string name, int times) { tell("play " + name + " x" + std::to_string(times)); }
    // Calling this operation by name also runs the routine on the player, so "waited" is told a
    // step later.
    Routine wait() {
        co_await nextFrame();
        tell("waited");
    }
    std::vector<Sequence> sequences;
    Sequence first;
    std::string label;
    float speed = 1;
};

} // namespace
COMPONENT(Player)

struct Templates : WorldTest {
    Templates() {
        texts["Button"] = "Button scale=2,2,2\n"
                          "  + Player label=button\n"
                          "  Face\n"
                          "    + Player label=face speed=3\n";
    }
    Template read(const std::string& name) {
        // Finds the templates that a text names, or gives null for an unknown one. Each is read at
        // its first use and kept in a map, whose elements don't move, so the pointers hold while
        // more are added. It is read without a lookup of its own, so it can't be made from a
        // further template.
        return Template(texts.at(name), name, [this](std::string_view other) -> const Template* {
            std::string n(other);
            if (!texts.contains(n)) return nullptr;
            return &made.try_emplace(n, texts[n], n).first->second;
        });
    }
    std::map<std::string, std::string> texts;
    std::map<std::string, Template> made;
};

TEST_F(Templates, HoldWhatTheClassesDescribe) {
    texts["Page"] = "# a page\n"
                    "Page pos=1,2,3 active=true\n"
                    "\n"
                    "  + Player label=\"a \\\"b\\\"\\n\\\\c d\" speed=0.5\n"
                    "    - sequences name=show wrap=1\n"
                    "      - nodes target=@Version:Actor to=1,0,-2.5 times=1,2.5\n"
                    "      - nodes target=@Version\n"
                    "    - sequences name=hide\n"
                    "    - first name=once\n"
                    "  \"the rows\" active=false\n"
                    "    Version rot=0,0,90\r\n"
                    "      + Player\n"
                    "      + Actor number=7 friends=@Version,@Page:Player other=@Version\n";
    // friends takes Actors and Page holds a Player, so this entry is cut out before reading: 13
    // characters with its comma.
    texts["Page"] = texts["Page"].replace(texts["Page"].find(",@Page:Player"), 13, "");
    Template page = read("Page");
    Object* one = page.make(world.root());
    // The copy passes through the same checks, so its handles must point into its own tree and not
    // into the first.
    Object* two = one->copy(world.root());
    for (Object* made : {one, two}) {
        Player* p = made->get<Player>();
        Actor* version = made->find("Version")->get<Actor>();
        EXPECT_EQ(p->label, "a \"b\"\n\\c d");
        EXPECT_EQ(made->position(), (Vec3{1, 2, 3}));
        ASSERT_EQ(p->sequences.size(), 2u);
        const Sequence& show = p->sequences[0];
        EXPECT_EQ(show.wrap, Wrap::Loop);
        ASSERT_EQ(show.nodes.size(), 2u);
        EXPECT_EQ(show.nodes[0].target.get(), version) << "it points into its own tree";
        EXPECT_EQ(show.nodes[1].target.get(), made->find("Version")->get<Player>());
        EXPECT_EQ(show.nodes[0].to, (Vec3{1, 0, -2.5}));
        EXPECT_EQ(show.nodes[0].times, (std::vector<float>{1, 2.5}));
        EXPECT_EQ(p->first.name, "once");
        EXPECT_EQ(version->friends, std::vector<Handle<Actor>>{version});
        EXPECT_FALSE(made->find("the rows")->active());
        p->sequences[0].passed = 9;
    }
    // The Actor in Version lies below an inactive object, so the two made trees tell no hooks
    // either.
    EXPECT_EQ(heard(), "") << "nothing of the template itself runs";
}

TEST_F(Templates, AreMadeFromOthers) {
    // A line that names something in the template changes it, and other lines add. "+ Player
    // speed=9" leaves one Player, still labelled button, while Badge becomes a second child.
    texts["Page"] = "Page\n"
                    "  btOk = Button pos=0,5,0\n"
                    "    + Player speed=9\n"
                    "    Face\n"
                    "      + Player label=OK\n"
                    "      + Actor\n"
                    "    Badge\n"
                    "  btNo = Button\n";
    Object* made = read("Page").make(world.root());
    Object* ok = made->find("btOk");
    EXPECT_EQ(ok->scale(), (Vec3{2, 2, 2}));
    EXPECT_EQ(ok->components().size(), 1u);
    EXPECT_EQ(ok->get<Player>()->speed, 9);
    EXPECT_EQ(ok->get<Player>()->label, "button");
    EXPECT_EQ(ok->children().size(), 2u);
    EXPECT_EQ(ok->find("Face")->get<Player>()->label, "OK");
    EXPECT_EQ(ok->find("Face")->get<Player>()->speed, 3);
    EXPECT_TRUE(ok->find("Face")->get<Actor>());
    // Both buttons come from the same kept template, so the changes for btOk must not get into it.
    EXPECT_EQ(made->find("btNo")->find("Face")->get<Player>()->label, "face") << "the other template stays as it was";
}

TEST_F(Templates, SayWhereTheyAreBroken) {
    std::pair<const char*, const char*> cases[] = {
        {"", "t:0: is empty"},
        {"A\n  + Nope", "t:2: no component is named 'Nope'"},
        {"A\n  +", "t:2: no component is named ''"},
        {"A\n  + Player sped=1", "t:2: Player has no field 'sped'"},
        {"A\n\n  + Player speed=fast", "t:3: 'fast' doesn't fit speed"},
        {"A\n  + Player speed", "t:2: 'speed' isn't name=value"},
        {"A\n  + Actor other=@B", "t:2: '@B' doesn't fit other"},
        {"A\n  + Actor other=@A:Player", "t:2: '@A:Player' doesn't fit other"},
        {"A\n  + Player label=\"a", "t:2: a quote isn't closed"},
        {"A\n  + Player\n    - label x=1", "t:3: label holds no records"},
        {"A\n  + Player\n    B", "t:3: an object stands below an object"},
        {"A\n  - sequences", "t:2: a record stands below a component"},
        {"+ Player", "t:1: a component stands below an object"},
        {"A\nB", "t:2: a template has one root"},
        {"A\n\tB", "t:2: is indented with a tab"},
        {"A pos=1,2", "t:1: can't read 'pos=1,2'"},
        {"A = B", "t:1: there is no template 'B'"},
    };
    for (auto [text, fault] : cases) {
        try {
            // No lookup is given, so no other template is known, which the case "A = B" relies on.
            Template(text, "t");
            ADD_FAILURE() << text;
        } catch (const std::runtime_error& e) {
            EXPECT_STREQ(e.what(), fault);
        }
    }
}

TEST_F(Templates, OperationsAreCalledByName) {
    Player* p = world.root().create("p")->add<Player>();
    const Class& type = p->type();
    EXPECT_TRUE(type.call(*p, "play", "show"));
    EXPECT_TRUE(type.call(*p, "play", {"show", "3"}));
    // "often" can't be read as a number, so the call is refused and nothing is told.
    EXPECT_FALSE(type.call(*p, "play", {"show", "often"}));
    // destroy isn't listed in describe(), so it can't be called by name.
    EXPECT_FALSE(type.call(*p, "destroy"));
    EXPECT_TRUE(type.call(*p, "wait"));
    step();
    EXPECT_EQ(heard(), "play show play show x3 waited");
}
