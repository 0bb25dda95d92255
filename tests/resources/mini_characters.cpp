/*
 * Checks how mini characters are loaded, dressed, played and put together from parts. Small
 * painted sheets are shipped beside a figure text with the same boxes, and as the parts have flat
 * colours of their own, one pixel tells which look is worn where. The manager tests load through
 * such files and count frames; the look tests ask an ImageChanger on the figure and gather its
 * answers as words. Loading takes several steps of the world, so the tests step it until the load
 * has ended or an answer is there.
 */
#include "engine/io/clock.hpp"
#include "resources/minis/image_changer.hpp"
#include "resources/minis/image_compositor.hpp"
#include "resources/minis/ios_album_save.hpp"
#include "resources/minis/mini_chara_manager_base.hpp"
#include "resources/minis/script_link_template.hpp"
#include "resources/minis/sprite_anim_avatar_changer.hpp"
#include "resources/minis/sprite_figure.hpp"
#include "support/logged.hpp"
#include "support/screen.hpp"
#include "support/started.hpp"
#include <fmt/core.h>
#include <fmt/format.h>
#include <gmock/gmock.h>

using engine::Image;
using MOTION = MiniCharacterController::MOTION_TYPE;
using TIMES = MiniCharacterController::TIMES_PLAY;

namespace {

/// A sheet with a box of one colour for each part.
struct Look {
    struct Part {
        const char* name;
        PartsData::Box box;
        std::uint32_t rgba;
    };
    Image image;
    std::string layout;

    // Paints the boxes and writes the layout that describes them in one pass, so picture and JSON
    // agree. An empty box paints nothing but is still listed, with size 0.
    Look(int width, int height, std::vector<Part> parts) : image(width, height) {
        for (auto& [name, box, rgba] : parts) {
            Image block(box.width, box.height);
            // Colours are written 0xRRGGBBAA: byte 0 of a pixel takes the top eight bits and byte
            // 3 the lowest. What is left above them is cut off by the assignment.
            for (std::size_t i = 0; i < block.pixels.size(); ++i) block.pixels[i] = rgba >> (24 - i % 4 * 8);
            image.paste(box.x, box.y, block);
            layout +=
                fmt::format(R"({}"{}.png": {{"frame": {{"x": {}, "y": {}, "w": {}, "h": {}}}, "rotated": false}})",
                            layout.empty() ? "" : ",", name, box.x, box.y, box.width, box.height);
        }
        layout = R"({"frames": {)" + layout + "}}";
    }
    std::shared_ptr<engine::Texture> texture() const { return std::make_shared<engine::Texture>(image); }
    PartsLayout parts() const {
        std::optional<PartsLayout> read;
        ImageChangerMain::ParseJsonToLayoutData(layout, read);
        for (auto sheet = texture(); auto& [name, part] : *read) part.tex = sheet;
        return *read;
    }
};

std::uint32_t pixel(const Image& image, int x, int y) {
    auto p = image.at(x, y);
    return std::uint32_t(p[0]) << 24 | p[1] << 16 | p[2] << 8 | p[3];
}

// The boxes have to match the cells of test-doll in figureText, because the figure cuts its
// pictures out there.
const Look doll(128, 64,
                {{"body", {0, 0, 40, 40}, 0xffffffff},
                 {"wink", {44, 0, 20, 20}, 0x808080ff},
                 {"face", {68, 0, 20, 20}, 0x404040ff},
                 {"hat", {92, 0, 20, 20}, 0xffff00ff}});
const Look props(32, 32, {{"gift", {0, 0, 32, 32}, 0xff00ffff}});
/// Taller than the doll, with one face and no hat.
const Look red(256, 128,
               {{"face", {100, 8, 20, 20}, 0x00ff00ff}, {"body", {8, 8, 60, 100}, 0xff0000ff}, {"gift", {}, 0}});
const Look cloak(64, 64, {{"body", {4, 4, 30, 30}, 0x0000ffff}, {"hat", {40, 4, 20, 20}, 0x00ffffff}});

// The motions share one count of frames: idl is 0 to 3, win 4 to 6, dmg 7 and 8, idl_axe_m 9 to
// 13. Tests below use these numbers, so a longer motion would shift them. Here y points down: the
// hat at -100 shows at 100 on the screen.
constexpr const char* figureText = R"(
sheet test-doll 128,64
cell body 0,0,40,40
cell wink 44,0,20,20
cell face 68,0,20,20
cell hat 92,0,20,20
sheet test-props 32,32
cell gift 0,0,32,32
joint hip - 0,0
part body hip 0,0 body
part face body 100,0 wink
part hat hip 0,-100 hat
part gift hip -100,0 gift
motion idl 4
motion win 3
  hip say 0:up 2:down
motion dmg 2
  hip rotation 0:90
motion idl_axe_m 5
)";

struct TestMiniChara : MiniCharaManagerBase {
    using MiniCharaManagerBase::playerCharaRoot, MiniCharaManagerBase::playerMiniCharaObj;
    int loads = 0;
    void initMotion() override { ++loads, MiniCharaManagerBase::initMotion(); }
};

} // namespace
COMPONENT(TestMiniChara)

namespace {

/// A client that ships a small figure, and looks for it.
struct Figures : Started {
    Logged log;

    Figures() {
        shipPicture("textures/test-doll.png", doll), shipPicture("textures/test-props.png", props);
        ship("figures/test.figure", figureText);
        ship("figures/torn.figure", "motion idl");
        ship("puppet.tpl", "puppet pos=9,9,0\n  + SpriteFigure figure=test");
        ship("linked.tpl", "linked\n  inner\n    + Script_LinkTemplate LinkTemplate=puppet");
        ship("torn.tpl", "torn\n  + SpriteFigure figure=torn");
        shipPicture("Ired_tex.png", red), ship("Ired_uv.json", red.layout);
        shipPicture("Icloak_tex.png", cloak), ship("Icloak_uv.json", cloak.layout);
        shipPicture("Inolayout_tex.png", red), ship("Inosheet_uv.json", red.layout);
        shipPicture("Itorn_tex.png", red), ship("Itorn_uv.json", red.layout.substr(0, 40));
        shipPicture("red.png", red), file("red.json", red.layout);
        shipPicture("cloak.png", cloak), file("cloak.json", cloak.layout), file("bare.json", cloak.layout);
        shipPicture("SampleAvatar/body00101.png", red), file("SampleAvatar/body00101.json", red.layout);
        shipPicture("SampleAvatar/body00102.png", cloak), file("SampleAvatar/body00102.json", cloak.layout);
    }
    void file(const std::string& name, const std::string& text) {
        engine::files::write(root + "/content/resources/" + name, text);
    }
    // Pictures go through one scratch file, so its bytes are read before the next call writes over
    // it.
    void shipPicture(const std::string& name, const Look& look) {
        look.image.write(root + "/picture.png");
        ship(name, engine::files::read(root + "/picture.png"));
    }
};

struct MiniCharacters : testing::Test, Figures {
    TestMiniChara* manager = world.root().create("Home")->add<TestMiniChara>();

    MiniCharacters() {
        manager->playerCharaRoot = manager->object()->create("root");
        open();
    }
    /// Its figure, when the load has ended.
    SpriteFigure* load(const std::string& motion, const std::string& image) {
        // A load that already runs isn't replaced, so the figure returned may be one that was
        // asked for earlier. It is null when the load gave none.
        manager->loadMiniChara(motion, image);
        EXPECT_TRUE(stepUntil([&] { return !manager->IsLoading(); }));
        return SpriteFigure::Find(*manager->object());
    }
    void frames(int count) {
        while (count--) world.step(1. / 30);
    }
};

struct CharacterImages : testing::Test, Figures {
    TestScreen screen;
    Object* page = screen.make("Page\n  + UIPanel\n  figure\n    + SpriteFigure figure=test\n  other pos=0,-300,0\n    "
                               "+ SpriteFigure figure=test");
    Handle<SpriteFigure> figure = SpriteFigure::Find(*page);
    ImageChanger* changer = figure->object()->add<ImageChanger>();
    std::string told;
    ImageChanger::onComplete tell = [this](bool isSuccess) { told += isSuccess ? "yes " : "no "; };

    /// All that is told until some frames after the first answer.
    std::string answer() {
        // The steps take no time; the waiting is for the loading. The frames after the first
        // answer leave room for a second one, which would then show up in the text.
        for (int i = 0; i < 5000 && told.empty(); ++i) screen.world.step(0), usleep(200);
        screen.frames(3), screen.shot();
        return std::exchange(told, {});
    }
};

} // namespace

// ---- the manager and its controller

TEST_F(MiniCharacters, AreMadeAnewOnlyWhenTheyChange) {
    manager->playerCharaRoot->setActive(false); // as a battle keeps it
    manager->loadMiniChara("puppet", "red");
    EXPECT_TRUE(manager->IsLoading());
    EXPECT_TRUE(SpriteFigure::Find(*manager->object())->hidden()) << "nobody sees the doll";
    Handle<SpriteFigure> first = load("puppet", "cloak");
    EXPECT_EQ(first->sheet(0)->name(), "Ired_tex") << "a load isn't cut short";
    EXPECT_FALSE(first->hidden());
    EXPECT_EQ(first->playing(), first->indexOf("idl"));
    EXPECT_EQ(first->object()->position(), Vec3());
    EXPECT_EQ(first->object()->scale().x, 0.5f);

    EXPECT_EQ(load("puppet", "red"), first.get());
    EXPECT_EQ(manager->loads, 1);
    EXPECT_EQ(load("linked", "Icloak")->sheet(0)->name(), "Icloak_tex");
    EXPECT_FALSE(first);
    manager->playerCharaRoot->setActive(true);
    frames(1);
    EXPECT_EQ(manager->object()->all<SpriteFigure>().size(), 1);
    EXPECT_FALSE(manager->object()->below<Script_LinkTemplate>());
    EXPECT_THAT(log.lines, testing::IsEmpty());
}

TEST_F(MiniCharacters, PlayAsOftenAsTheyAreTold) {
    auto figure = load("puppet", "red");
    std::string told;
    figure->userData.subscribe(figure, [&](const std::string& word) { told += word + " "; });
    // Win has three frames, so twice takes six steps: after five the second down has been told,
    // and the callback comes with the sixth. The callback may start the next motion itself.
    manager->ChangeMotion(false, MOTION::WIN, TIMES::TWICE, [&](Object& control) {
        told += &control == manager->playerMiniCharaObj.get() ? "won " : "? ";
        manager->ChangeMotion(false, MOTION::DMG, TIMES::ONCE);
    });
    // A call with true in front must leave this character alone, or the words and the callback of
    // win would be lost.
    manager->ChangeMotion(true, MOTION::BAD, TIMES::LOOP);
    frames(5);
    EXPECT_EQ(told, "up down up down ");
    frames(1);
    EXPECT_EQ(told, "up down up down won ");
    EXPECT_EQ(figure->playing(), figure->indexOf("dmg"));
    // Dmg takes 2 frames, idl goes round three times in 4 each, and one more step leaves it on
    // frame 1.
    frames(2 + 4 * 3 + 1);
    EXPECT_EQ(figure->playing(), figure->indexOf("idl")) << "without a callback it idles, for good";
    EXPECT_EQ(figure->currentFrame(), 1);

    told.clear();
    manager->ChangeMotion(false, MOTION::WIN, TIMES::ONCE, [&](Object&) { told += "won "; });
    // Five seconds are far longer than the three frames of win. Its words and its end are still
    // told once each, and the figure rests on frame 6, the last of win.
    world.step(5), frames(9);
    EXPECT_EQ(told, "up down won ") << "a long frame loses nothing";
    EXPECT_EQ(figure->currentFrame(), 6) << "it keeps its last pose";

    // The figure has nothing to play for this one, yet the callback comes, and it may destroy the
    // very object it is given.
    manager->ChangeMotion(false, MOTION::SLEEP, TIMES::ONCE, [&](Object& control) { control.destroy(); });
    frames(1);
    EXPECT_FALSE(manager->playerMiniCharaObj) << "nobody waits for a motion that was never drawn";
}

TEST_F(MiniCharacters, EveryFailingLoadEnds) {
    // The first five have a good figure and a look that is missing, torn or empty, so they appear
    // in their own sheet. The other four get no figure. Where logged is null, no message is
    // checked.
    const struct {
        const char *motion, *image, *logged;
        bool shown; ///< in its own look
    } faults[] = {
        {"puppet", "nobody", "RES_ID_INOBODY_TEX", true},
        {"puppet", "nosheet", "RES_ID_INOSHEET_TEX", true},
        {"puppet", "nolayout", "RES_ID_INOLAYOUT_UV", true},
        {"puppet", "torn", "layout can't be read", true},
        {"puppet", "", nullptr, true},
        {"nothing", "red", "RES_ID_NOTHING", false},
        {"torn", "red", "torn.figure:1", false},
        {"Ired_uv", "red", nullptr, false},
        {"", "red", nullptr, false},
    };
    for (auto& [motion, image, logged, shown] : faults) {
        SCOPED_TRACE(std::string(motion) + " " + image);
        manager->loads = 0;
        auto figure = load(motion, image);
        EXPECT_EQ(manager->loads, 1);
        if (logged) EXPECT_EQ(log.count(logged), 1);
        ASSERT_EQ(bool(figure), shown);
        bool ended = false;
        manager->ChangeMotion(false, MOTION::WIN, TIMES::ONCE, [&](Object&) { ended = true; });
        frames(3);
        EXPECT_EQ(ended, shown);
        if (figure) EXPECT_TRUE(!figure->hidden() && figure->sheet(0)->name() == "test-doll");
        EXPECT_EQ(load("puppet", "red")->sheet(0)->name(), "Ired_tex");
    }
    // Once in the table and twice here: a failed load doesn't count as the current character,
    // though the names are the same.
    load("nothing", "red"), load("nothing", "red");
    EXPECT_EQ(log.count("RES_ID_NOTHING"), 3) << "what has failed is tried again";

    // The root goes while the load is running. The load has to end all the same, and a later one
    // gives no figure.
    manager->loadMiniChara("puppet", "cloak");
    manager->playerCharaRoot->destroy();
    EXPECT_TRUE(stepUntil([&] { return !manager->IsLoading(); }));
    EXPECT_FALSE(load("puppet", "red"));
}

// ---- looks

TEST_F(CharacterImages, AreWornMiddleOnMiddle) {
    // The body of red is 60 by 100, that of the doll 40 by 40. Laid middle on middle it reaches 30
    // to the sides and 50 up and down, so the points at 27 and 47 are inside it and those at 33
    // and 53 outside.
    changer->ReplaceImage(figure.get(), red.texture(), red.layout, tell);
    ASSERT_EQ(answer(), "yes ");
    const unsigned nothing = screen.at(300, 500);
    for (auto [x, y] : {Vec2{-27, 47}, {27, -47}}) EXPECT_EQ(screen.at(x, y), 0xff0000);
    for (auto [x, y] : {Vec2{-33, 0}, {33, 0}, {0, 53}, {0, -53}}) EXPECT_EQ(screen.at(x, y), nothing);
    EXPECT_EQ(screen.at(100, 0), 0x00ff00) << "who can't wink shows the plain face";
    EXPECT_EQ(screen.at(0, 100), nothing) << "the layout has no hat";
    EXPECT_EQ(screen.at(-100, 0), 0xff00ff) << "the other sheet stays";
    EXPECT_EQ(screen.at(0, -300), 0xffffff) << "and so does the other figure";
    EXPECT_EQ(screen.at(100, -300), 0x808080);

    figure->play(figure->indexOf("dmg"));
    screen.shot();
    EXPECT_EQ(screen.at(0, -100), 0x00ff00) << "a joint takes all on it along, clockwise";
}

TEST_F(CharacterImages, AreLaidOverOneAnother) {
    changer->ReplaceImage(figure.get(), "red", std::vector<std::string>(), tell);
    ASSERT_EQ(answer(), "yes ");
    // The cloak's body is 30 by 30 and lies on top, out to 15 from the middle; at (18, 47) the red
    // one shows. The face comes from red and the hat from cloak, as each has what the other lacks.
    changer->ReplaceImage(figure.get(), "red", "cloak", tell);
    ASSERT_EQ(answer(), "yes ");
    EXPECT_EQ(screen.at(12, 12), 0x0000ff);
    EXPECT_EQ(screen.at(18, 47), 0xff0000);
    EXPECT_EQ(screen.at(100, 0), 0x00ff00);
    EXPECT_EQ(screen.at(0, 100), 0x00ffff) << "what the last look hid is there again";
}

TEST_F(CharacterImages, ThatFailSaySoOnce) {
    auto direct = [&](std::shared_ptr<engine::Texture> sheet, std::string layout) {
        return [=, this] { changer->ReplaceImage(figure.get(), sheet, layout, tell); };
    };
    auto byPath = [&](std::string character, std::string avatar) {
        return [=, this] { changer->ReplaceImage(figure.get(), character, avatar, tell); };
    };
    auto body = [](std::string x) {
        return R"({"frames": {"body.png": {"frame": {"x": )" + x + R"(, "y": 0, "w": 1, "h": 1}}}})";
    };
    const std::pair<std::function<void()>, const char*> faults[] = {
        {direct(nullptr, red.layout), nullptr},
        {direct(red.texture(), ""), nullptr},
        {direct(red.texture(), R"({"frames": []})"), "layout can't be read"},
        {direct(red.texture(), body("1.5")), "x is no number of pixels"},
        {direct(red.texture(), body("-1")), "x is no number of pixels"},
        {direct(red.texture(), body("4294967297")), "x is no number of pixels"},
        {byPath("nobody", "cloak"), "キャラクター配置情報ロードエラー"},
        {byPath("red", "nobody"), "アバター配置情報ロードエラー : nobody"},
        {byPath("bare", "cloak"), "キャラクター画像ロードエラー"},
        {byPath("red", "bare"), "アバター画像ロードエラー : bare"},
    };
    for (int i = 0; auto& [ask, logged] : faults) {
        SCOPED_TRACE(i++);
        log.lines.clear();
        ask();
        EXPECT_EQ(answer(), "no ");
        EXPECT_EQ(log.count(logged ? logged : ""), logged ? 1 : 0);
        EXPECT_FALSE(changer->isLoading);
        EXPECT_EQ(screen.at(0, 0), 0xffffff);
    }
    // The second request is made before the world takes a step, so the first can't finish. It
    // still gets its answer, a no.
    direct(cloak.texture(), cloak.layout)(), direct(red.texture(), red.layout)();
    EXPECT_EQ(answer(), "no yes ") << "the first was overtaken";
    direct(red.texture(), red.layout)();
    figure->destroy();
    EXPECT_EQ(answer(), "no ");
}

TEST_F(CharacterImages, RestWhenTheirTimeIsUp) {
    static double time;
    // Each look at the clock adds 0.06 s, so a small share of time is used up at once and the work
    // has to go on in the next step. Taking 3 to 19 steps shows that it rests and still gets done.
    // The time is static, so the lambda needs no capture.
    const auto before = std::exchange(engine::clockSource.realTime, [] { return time += 0.06; });
    changer->ReplaceImage(figure.get(), red.texture(), red.layout);
    int frames = 0;
    for (; frames < 20 && !changer->IsComplete(); ++frames) screen.world.step(0);
    engine::clockSource.realTime = before;
    EXPECT_THAT(frames, testing::AllOf(testing::Ge(3), testing::Lt(20)));
}

TEST_F(CharacterImages, OfTheSampleChangeAtATouch) {
    auto sample = figure->object()->add<SpriteAnimAvatarChanger>();
    for (auto look : {"body00101", "body00102", "body00101"}) {
        for (int i = 0; i < 5000 && (figure->hidden() || figure->sheet(0)->name() != look); ++i)
            screen.world.step(0), usleep(200);
        screen.frames(2);
        EXPECT_EQ(figure->sheet(0)->name(), look);
        // The figure has 4 + 3 + 2 + 5 = 14 frames, counted from 0, so this is the last one of
        // idl_axe_m.
        EXPECT_EQ(sample->FrameNow, 13);
        screen.tap({0, 0});
    }
}

TEST(ImageCompositor, LaysPartsOverOneAnotherAndInRows) {
    engine::World world;
    auto compositor = world.root().create("figure")->add<ImageCompositor>();
    auto composite = [&](std::vector<PartsLayout> layouts) {
        compositor->run(compositor->compositeImage(layouts));
        while (compositor->isCompositing) world.step(0);
        return compositor->compositTex ? compositor->compositTex->read() : Image();
    };
    using Box = PartsData::Box;
    auto box = [&](const char* name) { return compositor->compositJsonUvDataDic.find(name)->uv; };

    // A part gets a cell as wide and as high as the largest of its layers: 8 by 2, 4 by 6 and 1 by
    // 5 give 8 by 6. Cells start 10 from the edge and stand 20 apart, so arm comes at 10 + 8 + 20
    // = 38.
    Image sheet =
        composite({Look(16, 8, {{"body", {0, 0, 8, 2}, 0xff0000ff}, {"arm", {8, 0, 3, 3}, 0x102030ff}}).parts(),
                   Look(8, 8, {{"body", {1, 1, 4, 6}, 0x00ff0080}}).parts(),
                   Look(8, 8, {{"body", {5, 2, 1, 5}, 0x0000ff80}}).parts()});
    EXPECT_EQ(box("body"), (Box{10, 10, 8, 6}));
    EXPECT_EQ(box("arm"), (Box{38, 10, 3, 3}));
    // Layers lie centred in the order of the layouts, and an odd half pixel goes left and down:
    // the 1 by 5 one fills column 13, rows 11 to 15. At (12, 12) green with alpha 128 over red
    // leaves 127 red and 128 green. At (13, 15) two layers of alpha 128 add up to 192.
    const struct {
        int x, y;
        std::uint32_t rgba;
    } pixels[] = {{10, 12, 0xff0000ff}, {10, 11, 0},          {12, 12, 0x7f8000ff}, {13, 12, 0x3f4080ff},
                  {13, 10, 0x00ff0080}, {13, 15, 0x0055aac0}, {38, 10, 0x102030ff}, {37, 10, 0}};
    for (auto [x, y, rgba] : pixels) EXPECT_EQ(pixel(sheet, x, y), rgba) << x << "," << y;

    // After a, the next cell would start at 10 + 1480 + 20 = 1510, and 580 more is past 2048. So b
    // opens a row at 10 + 30 + 20 = 60, and c follows it at 10 + 580 + 20 = 610.
    sheet =
        composite({Look(1, 1, {{"a", {0, 0, 1480, 30}, 0}, {"b", {0, 0, 580, 5}, 0}, {"c", {0, 0, 5, 5}, 0}}).parts()});
    EXPECT_EQ(box("b"), (Box{10, 60, 580, 5}));
    EXPECT_EQ(box("c"), (Box{610, 60, 5, 5}));
    // The sides are powers of two: 1004 with 10 before and 20 after it is past 1024, and 280 with
    // the same margins fits in 512.
    sheet = composite({Look(1, 1, {{"a", {0, 0, 1004, 280}, 0}}).parts()});
    EXPECT_EQ(std::pair(sheet.width, sheet.height), std::pair(2048, 512));
    EXPECT_FALSE(composite({{}, {}}));
}

TEST(AlbumSave, TellsOnceHowItEnded) {
    Shipped app;
    engine::World world;
    auto album = world.root().create("album")->add<iOSAlbumSave>();
    auto save = [&](const std::string& path) {
        std::string told;
        album->saveAlbum(
            path, [&](bool isSuccess, const std::string& error) { told += isSuccess ? "saved" : "no: " + error; });
        // Whatever saveAlbum has told by now, this must not add a second answer.
        album->finishSaveAlbum("");
        return told;
    };
    const std::string shot = app.root + "/cache/shot.png";
    // Both pictures come from the same path, yet the album has to keep two files. Saving moves the
    // picture away, so the path has nothing left for a third save.
    for (auto picture : {"first", "second"}) {
        engine::files::write(shot, picture);
        EXPECT_EQ(save(shot), "saved");
    }
    EXPECT_EQ(engine::files::list(app.root + "/data/album").size(), 2);
    EXPECT_THAT(save(shot), testing::StartsWith("no: ")) << "the file has moved";
    EXPECT_EQ(save(""), "no: IncorrectPath");
}
