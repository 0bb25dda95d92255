#include "app/account_manager.hpp"
#include "core/system_error_manager.hpp"
#include "engine/io/browser.hpp"
#include "engine/io/files.hpp"
#include "engine/io/folders.hpp"
#include "engine/sound/audio_source.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "resources/loading/looks.hpp"
#include "support/hooked.hpp"
#include "support/screen.hpp"
#include <gmock/gmock.h>

static std::string opened;

TEST(Maintenance, TellsWhatHappenedAndOffersTheWaysOut) {
    engine::folders().content = BUILD_DIR "/content";
    Hooked browser(engine::browser, [](const char* url) { return opened += url + std::string("\n"), 0; });
    AccountManager::Instance().UserID = "31415", AccountManager::Instance().UserName = "灯守りのユイ";
    SystemErrorManager::Title = "メンテナンス中";
    SystemErrorManager::Message = "ただいま点検をしています。\n終わるまでお待ちください。";

    TestScreen screen;
    prepareLooks();
    auto load = [&] {
        return screen.make(engine::files::read(BUILD_DIR "/content/resources/templates/UIScreenMaintenance.tpl"));
    };
    Object* page = load();
    screen.shot(0.1);
    screen.keep("maintenance");
    auto text = [&](const char* label) { return page->find(label)->get<engine::UILabel>()->text(); };
    EXPECT_EQ(text("_labelTitle"), "メンテナンス中");
    EXPECT_EQ(text("_labelUserID"), "User ID 31415");
    EXPECT_EQ(text("_labelButtonText"), "アプリ終了");

    auto tap = [&](const char* name) {
        auto* button = page->find(name)->get<engine::UIButton>();
        button->clicked.tell(*button);
    };
    tap("btOfficialSite"), tap("btContact");
    EXPECT_TRUE(page->get<engine::AudioSource>()->playing());
    EXPECT_THAT(opened, testing::MatchesRegex("http://127.0.0.1:8010/site/\nhttp://127.0.0.1:8010/site/contact/form.php"
                                              "\\?k=[^&]+&v=1.0.0&uid=31415&uname=%E7[^&]+&os_div=2\n"));
    EXPECT_FALSE(screen.hasQuit());
    tap("btOk");
    EXPECT_TRUE(screen.hasQuit());

    page->destroy();
    for (auto [url, shown] :
         {std::pair{"https://mirvek.example/news", "https://mirvek.example/news\n"}, {"file:///etc/passwd", ""}}) {
        SystemErrorManager::Url = url, opened.clear();
        page = load();
        screen.frames(1);
        EXPECT_EQ(text("_labelButtonText"), *shown ? "ブラウザへ移動" : "アプリ終了");
        tap("btOk");
        EXPECT_EQ(opened, shown) << "only web pages are opened";
        page->destroy();
    }
}
