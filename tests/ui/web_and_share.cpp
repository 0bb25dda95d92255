#include "engine/draw/image.hpp"
#include "engine/io/album.hpp"
#include "engine/io/share.hpp"
#include "engine/io/web_view.hpp"
#include "pages/calls/app_www_manager.hpp"
#include "support/browser.hpp"
#include "support/current_pages.hpp"
#include "support/hooked.hpp"
#include "support/logged.hpp"
#include "support/touches.hpp"
#include "ui/dialogs/text_page.hpp"
#include "ui/dialogs/ui_page_common_share_dialog.hpp"
#include "ui/dialogs/ui_page_common_web_view_dialog.hpp"
#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::EndsWith;
using testing::HasSubstr;

namespace {

constexpr auto home = "UIPageMypage_Main", web = "UIPageCommon_WebViewDialog", message = "UIPageCommon_OkDialog";

struct PhonesView : engine::WebView {
    PhonesView() { last = this; }
    bool embedded() const override { return true; }
    bool load(const std::string& address) override { return url = address, true; }
    void runScript(const std::string&) override {}
    void setMargins(Margins all) override { margins = all; }
    void setVisible(bool seen) override { visible = seen; }

    inline static PhonesView* last;
    std::string url;
    Margins margins;
    bool visible = false;
};

std::string reads(Player& player) {
    if (!player.waitsFor(message)) return "nothing";
    const auto text = player.text("_messageLabel");
    return player.tap("btOk"), player.plays(1), text;
}

} // namespace

TEST(WebViewDialog, AnEmbeddedPageMayLeadHomeOrToTheWebAndNowhereElse) {
    Hooked view(engine::makeWebView,
                [](auto&) -> std::unique_ptr<engine::WebView> { return std::make_unique<PhonesView>(); });
    Browser browser;
    Player player;
    ASSERT_TRUE(player.goesHome());
    auto opens = [&] {
        return UIPageCommon_WebViewDialog::openDialog(currentPages(), URL_DEF::HELP) && player.waitsFor(web);
    };
    ASSERT_TRUE(opens());
    EXPECT_THAT(PhonesView::last->url,
                testing::AllOf(HasSubstr("help.html?k="), EndsWith("&os_div=2&w=524&h=856&b=1")));
    EXPECT_TRUE(PhonesView::last->visible && PhonesView::last->margins.left == 58);

    for (auto sent :
         {"LoadSuccess", "[ScreenChange]RES_ID_UISCREENTITLE", "file:///etc/passwd", "https://other.example/"})
        PhonesView::last->messages.next(sent), player.plays(1);
    EXPECT_TRUE(player.sees(web));
    EXPECT_THAT(Browser::opened, ElementsAre("https://other.example/"));
    PhonesView::last->messages.next("[ScreenChange]RES_ID_UISCREENMYPAGE");
    ASSERT_TRUE(player.waitsFor(home));

    ASSERT_TRUE(opens());
    PhonesView::last->messages.next("Offline"), PhonesView::last->messages.next("LoadError");
    EXPECT_FALSE(PhonesView::last->visible) << "it would hide the message";
    EXPECT_EQ(reads(player), "ネットワークに\n接続されていません");
    EXPECT_TRUE(player.sees(home));
}

TEST(WebViewDialog, TheTownsPagesCanBeReadAndTheirRowsTapped) {
    Browser browser;
    Player player;
    ASSERT_TRUE(player.goesHome());
    for (auto page : {URL_DEF::EXCHANGE_ACT, URL_DEF::INFORMATION, URL_DEF::PRESENT_HISTORY, URL_DEF::GEM_HISTORY,
                      URL_DEF::INSTRUCTION, URL_DEF::CALENDAR, URL_DEF::SETTLEMENT_ACT}) {
        if (player.tap("btn_back")) ASSERT_TRUE(player.waitsFor(home));
        ASSERT_TRUE(UIPageCommon_WebViewDialog::openDialog(currentPages(), page) && player.waitsFor(web));
        EXPECT_NE(player.text("pageTitle"), "") << int(page);
        if (page == URL_DEF::CALENDAR) player.look("web-calendar");
    }
    player.look("web-rows");
    ASSERT_TRUE(player.tap("pageLink"));
    EXPECT_THAT(Browser::opened, ElementsAre(player.server.url + "site/contact/form.php"));
}

TEST(WebViewDialog, ALongTextIsMovedByFingerWheelAndKeys) {
    Player player;
    ASSERT_TRUE(player.goesHome());
    ASSERT_TRUE(UIPageCommon_WebViewDialog::openDialog(currentPages(), URL_DEF::AGREEMENT) && player.waitsFor(web));
    player.plays(1);
    engine::Pointer& pointer = player.screen.pointer;
    const auto* text = player.screen.world.root().all<TextPage>().back()->object();
    const Vec2 middle{0, 59}, besideIt{0, -500};
    const struct {
        const char* by;
        std::function<void()> act;
        float least, most; ///< how far the text goes up
    } ways[] = {
        {"a drag", [&] { swipes(player, middle, {0, 259}); }, 190, 210},
        {"the wheel", [&] { pointer.move(middle), pointer.scroll(-1); }, 60, 80},
        {"a key, with the pointer elsewhere", [&] { pointer.move(besideIt), pointer.key(engine::Key::Down); }, 60, 80},
        {"a flick", [&] { player.screen.drag(middle, {0, 259}, 2), pointer.release(); }, 300, 5000},
        {"the key to the beginning", [&] { pointer.key(engine::Key::Home); }, -5000, -600},
        {"the key to the end", [&] { pointer.key(engine::Key::End); }, 600, 5000},
        {"a drag that begins beside it", [&] { swipes(player, besideIt, {0, -300}); }, 0, 0},
    };
    for (auto& way : ways) {
        const float before = text->position().y;
        way.act(), player.plays(2);
        const float moved = text->position().y - before;
        EXPECT_TRUE(moved >= way.least && moved <= way.most) << way.by << " moved it by " << moved;
    }
}

TEST(ShareDialog, SavesAndSharesThePageWithoutItsButton) {
    static engine::Shared shared;
    Hooked sheet(engine::share, [](const engine::Shared& what) { return shared = what, true; });
    Hooked clock(engine::clockSource.now, [] { return 1.8e9; });
    Player player;
    ASSERT_TRUE(player.goesHome());
    auto* button = player.screen.make(
        "button\n  + UIPanel depth=800000\n  + UISprite atlas=CommonUIAtlas sprite=white color=#00ff00 size=20,20");
    ASSERT_TRUE(UIPageCommon_ShareDialog::openDialog(currentPages(), button, "見て"));
    ASSERT_TRUE(player.waitsFor("UIPageCommon_ShareDialog"));
    EXPECT_TRUE(button->active());
    button->destroy();
    player.look("share");

    ASSERT_TRUE(player.tap("btSave"));
    EXPECT_EQ(reads(player), "画像を保存しました");
    ASSERT_TRUE(player.tap("btSave"));
    EXPECT_EQ(reads(player), "既に同じファイル名の画像が存在します。");
    ASSERT_TRUE(player.tap("btShare"));
    EXPECT_THAT(reads(player), HasSubstr("screenshot.png"));
    EXPECT_EQ(shared.text, "見て");

    const auto saved =
        engine::picturesFolder() + "/Screenshots/screenshot_" + engine::localDate().text("yyyyMMdd-HHmmss") + ".png";
    for (auto& path : {saved, shared.image}) {
        const auto picture = engine::Image::read(path);
        ASSERT_EQ(picture.height, 1136);
        const auto* middle = picture.at(320, 568);
        EXPECT_FALSE(middle[0] == 0 && middle[1] == 255) << "the button";
        EXPECT_GT(middle[0] + middle[1] + middle[2], 0) << "the page";
    }
    ASSERT_TRUE(player.tap("btBack") && player.waitsFor(home));

    player.screen.canvas.setScreen({1280, 800});
    ASSERT_TRUE(UIPageCommon_ShareDialog::openDialog(currentPages(), nullptr, ""));
    ASSERT_TRUE(player.waitsFor("UIPageCommon_ShareDialog"));
    player.look("share-wide");
    ASSERT_TRUE(player.tap("btShare"));
    EXPECT_THAT(reads(player), HasSubstr("screenshot.png"));
    const auto page = engine::Image::read(shared.image);
    EXPECT_EQ(std::pair(page.width, page.height), std::pair(450, 800)) << "and not the boards beside it";
}

TEST(ShareDialog, TheLoadingSignIsInNoPicture) {
    Player player;
    ASSERT_TRUE(player.goesHome());
    const auto brightness = [&] {
        EXPECT_TRUE(UIPageCommon_ShareDialog::openDialog(currentPages(), nullptr, ""));
        EXPECT_TRUE(player.waitsFor("UIPageCommon_ShareDialog"));
        const auto picture =
            player.screen.world.root().find("_previewTexture")->get<engine::UITexture>()->texture()->read();
        double sum = 0;
        for (int y = 0; y < picture.height; ++y)
            for (int x = 0; x < picture.width; ++x) sum += picture.at(x, y)[1];
        EXPECT_TRUE(player.tap("btBack") && player.waitsFor(home));
        return sum / (picture.width * picture.height);
    };
    const double plain = brightness();
    {
        const AppWWWManager::Loading slowCall;
        player.plays(1); // the sign turns, and the page is dim
    }
    EXPECT_NEAR(brightness(), plain, plain / 50);
}
