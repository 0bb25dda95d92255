#include "engine/frames.hpp"
#include "engine/ui/filter.hpp"
#include "engine/ui/flash.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/mesh.hpp"
#include "engine/ui/panel.hpp"
#include "engine/ui/particles.hpp"
#include "engine/ui/sprite.hpp"
#include "engine/ui/stage.hpp"
#include "engine/ui/texture.hpp"
#include "support/logged.hpp"
#include "support/screen.hpp"
#include <chrono>
#include <cmath>
#include <gtest/gtest.h>
#include <thread>

using namespace engine;

namespace {

struct Seen {
    float x, y;
    unsigned color;
    const char* why;
};

template <std::size_t n> void expect(const TestScreen& screen, const Seen (&all)[n]) {
    for (auto& [x, y, color, why] : all)
        for (int shift : {0, 8, 16})
            EXPECT_NEAR(screen.at(x, y) >> shift & 255, color >> shift & 255, 1) << why << " at " << x << "," << y;
}

Image plain(int width, int height, Color color) {
    Image image(width, height);
    for (std::size_t i = 0; i < image.pixels.size(); ++i)
        image.pixels[i] = std::lround((i % 4 == 0   ? color.r
                                       : i % 4 == 1 ? color.g
                                       : i % 4 == 2 ? color.b
                                                    : color.a) *
                                      255);
    return image;
}

} // namespace

TEST(Draw, PanelsCoverClipAndFade) {
    TestScreen screen;
    screen.make(R"(Page
  Above pos=0,0,0
    + UIPanel depth=2 alpha=0.5
    a pos=-200,400,0
      + UISprite atlas=pages sprite=white size=100,100 color=#ff0000
    b pos=-150,400,0
      + UISprite atlas=pages sprite=white size=100,100 color=#00ff00
    Within pos=-230,400,0
      + UIPanel depth=2
      c pos=0,0,0
        + UISprite atlas=pages sprite=white size=20,20
  Below
    + UIPanel depth=1
    a pos=0,0,0
      + UISprite atlas=pages sprite=white size=640,1136 color=#0000ff
    tinted pos=200,400,0
      + UISprite atlas=pages sprite=white size=100,100 color=#ffffff80
      child pos=0,0,0
        + UISprite atlas=pages sprite=white size=50,50 color=#ff0000
      Panel pos=0,-40,0
        + UIPanel depth=1
        child pos=0,0,0
          + UISprite atlas=pages sprite=white size=100,20 color=#ff0000
  Window pos=0,0,0
    + UIPanel depth=3 clipSize=200,200 softness=0,20
    a pos=0,0,0
      + UISprite atlas=pages sprite=white size=400,400 color=#00ff00
    Inner pos=80,0,0
      + UIPanel depth=4 clipSize=100,100
      a pos=0,0,0
        + UISprite atlas=pages sprite=white size=400,400 color=#ff0000
  Masked pos=0,-400,0
    + UIPanel depth=3 clipSize=200,200
    a pos=0,0,0
      + UISprite atlas=pages sprite=white size=400,400 color=#00ff00
)");
    Image mask(2, 1);
    mask.paste(0, 0, plain(1, 1, {}));
    screen.world.root().find("Masked")->get<UIPanel>()->setMask(std::make_shared<Texture>(mask));
    screen.shot();
    expect(screen, {
                       {-300, 0, 0x0000ff, "a solid ground"},
                       {-220, 400, 0x800080, "half of red"},
                       {-170, 400, 0x008080, "nothing shines through what lies on it"},
                       {-230, 400, 0x8080ff, "not in a panel within it either"},
                       {200, 440, 0x8080ff, "half of white"},
                       {200, 400, 0xbf407f, "a child fades with what it stands on"},
                       {200, 360, 0xbf407f, "and so does a panel"},
                       {0, 0, 0x00ff00, "inside the window"},
                       {0, 90, 0x008679, "its edge is soft"},
                       {-99, 0, 0x00ff00, "but not at the sides"},
                       {-101, 0, 0x0000ff, "outside"},
                       {60, 0, 0xff0000, "the window in the window"},
                       {120, 0, 0x0000ff, "doesn't leave it"},
                       {-90, -400, 0x00ff00, "where the mask is full"},
                       {90, -400, 0x0000ff, "where it is clear"},
                   });
    EXPECT_TRUE(screen.world.root().find("Inner")->get<UIPanel>()->shows({90, 0}));
    EXPECT_FALSE(screen.world.root().find("Inner")->get<UIPanel>()->shows({110, 0}));
}

TEST(Draw, PicturesBlendStretchAndRepeat) {
    TestScreen screen;
    auto page = screen.make("Page\n  + UIPanel");
    auto show = [&](Vec2 place, Vec2 size, Image image, Blend blend = Blend::Over) {
        Object* o = page->create("picture");
        o->setPosition({place.x, place.y, 0});
        auto widget = o->add<UITexture>();
        widget->setTexture(std::make_shared<Texture>(std::move(image)));
        widget->setSize(size), widget->setBlend(blend);
        return widget;
    };
    show({0, 0}, {640, 1136}, plain(4, 4, {0.5f, 0.5f, 0.5f, 1}));
    show({-200, 400}, {100, 100}, plain(4, 4, {0.2f, 0, 0, 1}), Blend::Add);
    show({0, 400}, {100, 100}, plain(4, 4, {1, 0.5f, 0, 1}), Blend::Multiply);
    show({200, 400}, {100, 100}, plain(4, 4, {0.2f, 0, 0, 1}), Blend::Subtract);
    Image two(64, 64);
    two.paste(0, 0, plain(64, 32, {1, 0, 0, 1})), two.paste(0, 32, plain(64, 32, {0, 1, 0, 1}));
    show({0, 0}, {100, 100}, two)->setUvRect({0, 0.5f, 1, 2}); // from the middle up, and round twice
    EXPECT_EQ(show({900, 0}, {20, 0}, Image(64, 32))->size(), Vec2(20, 10)) << "one side keeps the shape";
    screen.shot();
    expect(screen, {
                       {-200, 400, 0xb38080, "adds"},
                       {0, 400, 0x804000, "tints"},
                       {200, 400, 0x4d8080, "takes away"},
                       {0, -40, 0xff0000, "its upper half first"},
                       {0, -15, 0x00ff00, "then its lower half again"},
                       {0, 15, 0xff0000, "and so on"},
                       {0, 40, 0x00ff00, "to the end"},
                   });
}

TEST(Draw, TextIsSetAsItIsRead) {
    TestScreen screen;
    UILabel* label = screen.make("Page\n  + UIPanel")->create("text")->add<UILabel>();
    struct {
        const char* text;
        float width;
        int lines;
        const char* why;
    } cases[] = {
        {"あいうえおかきくけこ", 0, 1, "no width, no break"},
        {"あいうえおかきくけこ", 105, 2, "five signs a line"},
        {"あいうえお、かき", 105, 2, "a comma doesn't begin a line"},
        {"あいうえ「おかき", 105, 2, "a bracket doesn't end one"},
        {"one two three", 110, 2, "Latin breaks between words"},
        {"a\nb\n", 0, 3, "where the text says so"},
        {"[ff0000]あいうえお[-]", 105, 1, "codes take no room"},
        {"[b]あいうえお[/B]\r", 105, 1, "nor do styles, and signs that nobody sees"},
        {"あいうえ\tお", 105, 2, "a tab does"},
    };
    for (auto& [text, width, lines, why] : cases) {
        label->setSize({width, 0}), label->setText(text);
        EXPECT_NEAR(label->printedSize().y, 21 * (1 + 1.6f * (lines - 1)), 0.1) << why;
        EXPECT_TRUE(!width || label->printedSize().x <= width + 0.1f) << why;
    }
    struct {
        const char* text;
        int second; ///< the sign that begins the second line of eight
        const char* why;
    } phrases[] = {
        {"今夜は月見の公会堂へ", 6, "not within a word"},
        {"昔の大公会堂前広場を見た", 8, "unless the line would be short"},
        {"月夜の晩には、お茶をどうぞ", 7, "what is polite stays with its word"},
        {"今夜は月見の公会堂へ行くのだよ", 8, "nor for a line more"},
        {"祭りの灯を見てください", 7, "nor within a request"},
        {"明日の灯りを引き継ぐのは", 6, "nor between a verb's halves"},
        {"あかりがともるよ。", 6, "no syllable is left alone"},
    };
    for (auto& [text, second, why] : phrases) {
        label->setSize({21 * 8, 0}), label->setText(text);
        EXPECT_EQ(label->caretAt(1).y, label->caretAt(second).y) << why;
        EXPECT_GT(label->caretAt(1).y, label->caretAt(second + 1).y) << why;
    }
    label->setSize({21 * 8, 0}), label->setText("今夜は月見の公", "会堂へ");
    EXPECT_GT(label->caretAt(1).y, label->caretAt(7).y) << "while it is typed, a sign stands where it will stay";
    label->setSize({100, 0}), label->setShrinks(true), label->setText("灯守りの長い名前の人");
    EXPECT_NEAR(label->printedSize().x, 100, 1);
    EXPECT_NEAR(label->printedSize().y, 10, 0.5) << "one line, half as high";
    label->setShrinks(false), label->setSize({}), label->setAlign(Align::Left);
    label->setText("見て[URL=there]ここ[/url]だ [x] [FF000080]");
    EXPECT_EQ(label->linkAt({21 * 2.5f, 0}), "there");
    EXPECT_EQ(label->linkAt({21 * 1.5f, 0}), "");
    EXPECT_EQ(label->linkAt({21 * 2.5f, 30}), "");
    float marked = label->printedSize().x;
    label->setPlain(true);
    EXPECT_GT(label->printedSize().x, marked * 2) << "players' brackets are text";
}

TEST(Draw, ASignThatAFontIsSparedComesFromTheNext) {
    TestScreen screen;
    auto& fonts = Fonts::all();
    auto fontOf = [&](const char* chain, char32_t sign) { return fonts.find(*fonts.chain(chain), sign).font; };
    EXPECT_NE(fontOf("title", U'あ'), fontOf("body", U'あ'));
    for (char32_t wedge : {U'-', U'.', U'+'}) EXPECT_EQ(fontOf("title", wedge), fontOf("body", wedge));
}

TEST(Draw, AStrokeThatIsTooSmallToBeSeenHasNoOutline) {
    TestScreen screen;
    auto& fonts = Fonts::all();
    const auto& stroke = fonts.find(*fonts.chain("body"), U'一');
    for (int size = 1; size < 8; ++size) // as when a text grows out of nothing
        EXPECT_NO_THROW(fonts.print({stroke.font, stroke.glyph, float(size) / 64, 2, 0})) << size;
}

TEST(Draw, ALineRoundAWordNeverSmearsIt) {
    TestScreen screen;
    auto* label = screen.make("Page\n  + UIPanel")->create("text")->add<UILabel>();
    label->setFontSize(200), label->setOutlineWidth(40);
    struct {
        unsigned text;
        const char* word;
        unsigned line;
        const char* why;
    } cases[] = {
        {0x1c1533, "[ff0000]一[-]", 0xff0000, "a dark word on paper has none"},
        {0x1c1533, "[ffff00]一[-]", 0x1c1533, "a light one needs it there"},
        {0xffffff, "[ff0000]一[-]", 0xffffff, "on dark ground a dark one has a light line"},
        {0xffffff, "[ffff00]一[-]", 0x1c1533, "and a light one a dark line"},
        {0xff0000, "一", 0xffffff, "the text's own colour is no other case"},
    };
    for (auto& [text, word, line, why] : cases) {
        label->setColor({float(text >> 16) / 255, float(text >> 8 & 255) / 255, float(text & 255) / 255, 1});
        label->setText(word);
        screen.shot();
        float y = 100;
        while (y > -100 && !screen.at(0, y)) --y;
        expect(screen, {{0, y - 4, line, why}});
    }
}

TEST(Draw, TextLooksTheSameAfterTheSheetOfSignsWasFull) {
    TestScreen screen;
    auto* page = screen.make(R"(Page
  + UIPanel
  stays
    + UILabel text="灯守り の ユイ" fontSize=40 outlineWidth=16 outline=#ff0000
  changes pos=0,300,0
    + UILabel text="魑魅魍魎"
)");
    auto* changes = page->find("changes")->get<UILabel>();
    const auto before = screen.shot().pixels;
    const float size = changes->fontSize();
    for (float larger = 150; screen.canvas.glyphs.round() < 2; ++larger) changes->setFontSize(larger), screen.shot();
    changes->setFontSize(size);
    EXPECT_TRUE(screen.shot().pixels == before);
}

TEST(Draw, ACameraSeesAndIsAimed) {
    TestScreen screen;
    screen.make(R"(Page
  Camera pos=0,500,500 rot=-45,0,0
    + UICamera fieldOfView=60
  Stage
    + UIStage camera=@Camera
    near pos=0,0,0 rot=-90,0,0
      + UISprite atlas=pages sprite=white size=200,200 color=#ff0000
    far pos=0,0,-200 rot=-45,0,0
      + UISprite atlas=pages sprite=white size=400,400 color=#00ff00
)");
    screen.shot();
    auto camera = screen.world.root().find("Camera")->get<UICamera>();
    Object* near = screen.world.root().find("near");
    Vec2 middle = camera->toPage({0, 0, 0});
    EXPECT_NEAR(middle.x, 0, 0.01);
    EXPECT_NEAR(middle.y, 0, 0.01);
    expect(screen, {{0, 0, 0xff0000, "the near one lies above"},
                    {0, 200, 0x00ff00, "the far one behind it"},
                    {0, -300, 0, "the dark"}});

    // What is seen at a point is what a ray from there meets.
    Vec2 corner = camera->toPage({60, 0, -80});
    auto hit = camera->ray(corner).meet(Affine::ofTree(*near));
    EXPECT_NEAR(hit.place.x, 60, 0.1);
    EXPECT_NEAR(hit.place.y, 80, 0.1);
    camera->face(*near);
    EXPECT_NEAR(near->rotation().x, -45, 0.01);
    EXPECT_FALSE(Ray({0, 1, 0}, {0, 1, 0}).meet(Affine{{1, 0, 0}, {0, 0, 1}, {}, {}})) << "it is behind";
}

TEST(Draw, AModelShowsItsFrontsAndTheNearestIsTouched) {
    TestScreen screen;
    auto page = screen.make(R"(Page
  Camera pos=0,500,500 rot=-45,0,0
    + UICamera fieldOfView=60
  Stage
    + UIStage camera=@Camera
    top
      + UIMesh model=block part=top
    sides
      + UIMesh model=block part=sides color=#0000ff
    lid pos=0,100,0 rot=-90,0,0
      + UITouchArea size=200,200
    ground rot=-90,0,0
      + UITouchArea size=600,600
)");
    Image halves = plain(64, 64, {0, 1, 0, 1});
    halves.paste(0, 0, plain(32, 64, {1, 0, 0, 1}));
    auto top = page->find("top")->get<UIMesh>();
    top->setTexture(std::make_shared<Texture>(halves));
    auto camera = page->find("Camera")->get<UICamera>();
    const Vec2 left = camera->toPage({-50, 100, -70}), front = camera->toPage({0, 50, 100});
    screen.shot(), screen.keep("model");
    expect(screen, {{left.x, left.y, 0xff0000, "its top, and not the back behind it"},
                    {-left.x, left.y, 0x00ff00, "the texture's right half"},
                    {front.x, front.y, 0x0000ff, "its front"}});
    top->setUvOffset({0.5f, 0}), screen.shot();
    expect(screen, {{left.x, left.y, 0x00ff00, "moved"}, {-left.x, left.y, 0xff0000, "it repeats"}});

    auto touched = [&](Vec3 place) {
        std::string names;
        for (auto object : screen.pointer.objectsAt(camera->toPage(place))) names += object->name + " ";
        return names;
    };
    EXPECT_EQ(touched({90, 100, -90}), "lid ground ");
    EXPECT_EQ(touched({110, 100, -90}), "ground ");
    EXPECT_EQ(touched({310, 0, 0}), "");
}

TEST(Draw, ATrailFollowsAndAFlashPasses) {
    TestScreen screen;
    auto page = screen.make(R"(Page
  + UIPanel
  spark pos=-200,300,0
    + UITrail time=1 startWidth=20 endWidth=20 color=#ff0000
  shield
    + UITexture size=200,200
    + UIFlash
)");
    for (int i = 0; i <= 10; ++i) page->find("spark")->setPosition({-200.f + 40 * i, 300, 0}), screen.shot(0.05);
    EXPECT_NEAR(screen.at(0, 305) >> 16, 0.75 * 255, 3) << "it was there a quarter of its time ago";
    EXPECT_EQ(screen.at(0, 315), 0u);
    screen.frames(40), screen.shot();
    EXPECT_EQ(screen.at(190, 300), 0u) << "it ends when its object rests";

    page->find("shield")->get<UITexture>()->setTexture(std::make_shared<Texture>(plain(8, 8, {0.25f, 0, 0, 1})));
    page->find("shield")->get<UIFlash>()->setBand(0, 0, 1, 0.25f), screen.shot();
    EXPECT_GT(screen.at(0, 0) >> 16, 0x70u);
    expect(screen, {{-90, 0, 0x400000, "beside the band"}, {0, 110, 0, "beside the texture"}});
}

TEST(Draw, AFilterChangesWhatLiesBelowIt) {
    TestScreen screen;
    auto page = screen.make(R"(Page
  Below
    + UIPanel depth=1
    a pos=0,0,0
      + UISprite atlas=pages sprite=white size=640,1136 color=#804020
    b pos=0,300,0
      + UISprite atlas=pages sprite=white size=60,60
  Filter
    + UIFilter depth=2
  Above
    + UIPanel depth=3
    a pos=0,-300,0
      + UISprite atlas=pages sprite=white size=100,100 color=#804020
)");
    auto filter = page->below<UIFilter>();
    screen.shot();
    unsigned near = screen.at(0, 340);
    int draws = screen.canvas.renderer.draws;
    screen.shot();
    EXPECT_EQ(screen.canvas.renderer.draws - draws, 2) << "a neutral filter costs nothing";

    ColorFilter values;
    values.saturation = 0;
    filter->setValues(values), screen.shot();
    expect(screen, {{0, 0, 0x4f4f4f, "no colour is left"}, {0, -300, 0x804020, "above the filter"}});
    values = {}, values.bloom = 1, values.threshold = 0.8f;
    filter->setValues(values), screen.shot();
    expect(screen, {{0, 0, 0x804020, "nothing shines here"}, {0, 300, 0xffffff, "a light"}});
    EXPECT_GT(screen.at(0, 340) >> 16, (near >> 16) + 20) << "shines on what lies beside it";

    auto own = filter->object()->create("own")->add<UITexture>();
    own->setTexture(std::make_shared<Texture>(plain(8, 8, {1, 0, 0, 1}))), screen.frames(2);
    filter->setValues({}), screen.world.step(0.1);
    EXPECT_TRUE(screen.canvas.update()) << "switched off, it is seen no longer";
}

TEST(Draw, ParticlesFlyAndEnd) {
    TestScreen screen;
    auto sparks = screen
                      .make("Page\n  + UIPanel\n  s pos=0,0,0\n    + UIParticles atlas=pages sprite=white burst=10 "
                            "duration=0.5 lifetime=1 vary=0 speed=100 spread=0 from=20 to=20 size=1,1")
                      ->below<UIParticles>();
    screen.shot(), screen.shot(0.25);
    EXPECT_GT(screen.at(0, 25), 0x808080) << "they went up";
    EXPECT_EQ(screen.at(0, 0), 0);
    EXPECT_TRUE(sparks->playing());
    screen.shot(0.5);
    EXPECT_FALSE(sparks->playing());
    EXPECT_TRUE(sparks->alive());
    screen.shot(0.5);
    EXPECT_FALSE(sparks->alive());
}

TEST(Draw, ALostContextIsFilledAgain) {
    TestScreen screen;
    Image before = screen.load("list").shot();
    screen.window.renew();
    EXPECT_EQ(screen.shot().pixels, before.pixels);
}

TEST(Draw, PicturesAreDecodedAheadOfTime) {
    TestScreen screen;
    Image now = screen.load("home").shot();
    screen.world.root().children().back()->destroy(), screen.shot();
    const std::string page = SOURCE_DIR "/tests/engine/pages/home.tpl";
    int asked = 1;
    while (!assets::ready(page)) ++asked, std::this_thread::sleep_for(std::chrono::milliseconds(5));
    EXPECT_GT(asked, 1) << "it takes a while";
    EXPECT_EQ(screen.load("home").shot().pixels, now.pixels);
    EXPECT_TRUE(assets::ready(page)) << "all is there";
    EXPECT_TRUE(assets::ready("nowhere.atlas")) << "there is nothing to wait for";
}

TEST(Draw, APictureThatWasCutOrClaimsTooMuchEndsAtOnce) {
    const std::string content = BUILD_DIR "/content/resources/textures/";
    std::string png = Image(8, 8).png(), error;
    png.insert(33, std::string("\0\0\0\6bKGD\0\xff\0\xff\0\xff\xa0\xbd\xa7\x93", 18)); // as most have it
    ASSERT_TRUE(Image::decode(png, error)) << error;
    for (std::size_t length = 0; length < png.size(); ++length) {
        EXPECT_FALSE(Image::decode(png.substr(0, length), error)) << length;
        EXPECT_NE(error, "") << length;
    }
    auto sized = [&](std::size_t at, const char* side) { return std::string(png).replace(at, 4, side, 4); };
    const std::string bitmap("BM\0\0\0\0\0\0\0\0\x36\0\0\0\x28\0\0\0\x00\x70\0\0\x00\x70\0\0\1\0\x18\0", 30);
    for (auto& absurd : {sized(16, "\0\1\0\0"), sized(20, "\xff\xff\xff\xff"), bitmap + std::string(12, 0)})
        EXPECT_FALSE(Image::decode(absurd, error));
}

TEST(Draw, WhatIsBrokenIsNamedAndLeftOut) {
    std::string folder = testing::TempDir();
    auto write = [&](const std::string& name, const std::string& text) {
        std::ofstream(folder + name, std::ios::binary) << text;
        return folder + name;
    };
    Image(8, 8).write(folder + "good.png");
    std::ifstream good(folder + "good.png", std::ios::binary);
    std::string png((std::istreambuf_iterator<char>(good)), {});
    write("cut.png", png.substr(0, png.size() / 2));
    struct {
        std::string atlas, told;
    } cases[] = {
        {"a 0 0 4 4", ":1: 'a' stands before the first texture"},
        {"texture good.png 2\n# note\n\na 0 0 4", ":4: 'a' needs left, top, width and height"},
        {"texture good.png 2\na 0 0 9 4", ":2: 'a' lies outside its texture"},
        {"texture good.png 2\na 0 0 4 4 slice=1,2,3", ":2: 'a' is followed by something unknown"},
        {"texture good.png 0", ":1: 'texture' needs a file and its pixels a page unit"},
        {"texture cut.png 2", "cut.png: can't be read as a picture"},
        {"texture none.png 2", "none.png"},
    };
    for (auto& [atlas, told] : cases) {
        Logged log;
        EXPECT_EQ(Atlas::load(write("broken.atlas", atlas)), nullptr) << atlas;
        EXPECT_EQ(log.count(told), 1) << told;
        EXPECT_EQ(log.lines.size(), 1u) << told;
    }
    for (std::string face : {"f 1 1", "f 1 1 2", "f 1 1 -2", "f 1 1 1/1", "v 1 x 3"}) {
        Logged log;
        EXPECT_EQ(Model::load(write("broken.obj", "v 0 0 0\n" + face)), nullptr) << face;
        EXPECT_EQ(log.count("broken.obj:2: can't read '" + face), 1) << face;
    }
    Logged log;
    EXPECT_FALSE(Fonts::all().add("broken", write("broken.otf", "no font")));
    EXPECT_EQ(Texture::load(folder + "nowhere.png"), nullptr);
    EXPECT_EQ(log.count("broken.otf: can't be read as a font"), 1);
    Fonts::all().load(write("fonts.txt", "# note\nbody font.otf first")), Fonts::all().load(folder + "no-fonts.txt");
    EXPECT_EQ(log.count("fonts.txt:2: can't read 'body font.otf first'"), 1);
    EXPECT_EQ(log.count("no-fonts.txt"), 1);
    // A page that names what is missing stands all the same.
    assets::addFolder(folder), assets::removeFolder(folder); // or what was told before isn't told again
    TestScreen screen;
    screen.make("Page\n  + UIPanel\n  a pos=0,0,0\n    + UISprite atlas=nowhere sprite=a\n  b pos=0,0,0\n"
                "    + UISprite atlas=pages sprite=nothing\n    + UILabel text=\"\xff\xe3\" face=none\n    + UIInput "
                "value=text");
    screen.shot();
    EXPECT_EQ(log.count("nowhere.atlas"), 1);
    EXPECT_EQ(log.count("pages.atlas: has no picture 'nothing'"), 1);
}
