/*
 * Builds the maintenance screen from its template and checks its texts, its buttons and the room
 * between them. The screen takes its title, message and address from the static fields of
 * SystemErrorManager, so a test sets these first and then makes the page anew. The browser is
 * hooked, so links are written down in a string and nothing is opened.
 */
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
    // The hook takes the address down with a line break after it and reports 0. It captures
    // nothing, which is why the string stands outside the test.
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
    // Reads through the page variable, so it follows each page that is loaded later.
    auto text = [&](const char* label) { return page->find(label)->get<engine::UILabel>()->text(); };
    EXPECT_EQ(text("_labelTitle"), "メンテナンス中");
    EXPECT_EQ(text("_labelUserID"), "User ID 31415");
    EXPECT_EQ(text("_labelButtonText"), "アプリ終了");

    // Tells the click directly without a pointer, so it proves what a button does but not that it
    // can be reached.
    auto tap = [&](const char* name) {
        auto* button = page->find(name)->get<engine::UIButton>();
        button->clicked.tell(*button);
    };
    tap("btOfficialSite"), tap("btContact");
    EXPECT_TRUE(page->get<engine::AudioSource>()->playing());
    // The pattern must match the whole string, so both taps opened one page each, in this order.
    // The name is percent-encoded as UTF-8: its first character 灯 begins with the byte E7.
    EXPECT_THAT(opened, testing::MatchesRegex("http://127.0.0.1:1/site/\nhttp://127.0.0.1:1/site/contact/form.php"
                                              "\\?k=[^&]+&v=[0-9.]+&uid=31415&uname=%E7[^&]+&os_div=2\n"));
    EXPECT_FALSE(screen.hasQuit());
    tap("btOk");
    EXPECT_TRUE(screen.hasQuit());

    page->destroy();
    // Blanks and line breaks around an address are cut off; the break in the expected string comes
    // from the hook. With an address that is not a web page the button keeps its text for quitting
    // and opens nothing.
    for (auto [url, shown] :
         {std::pair{" https://mirvek.example/news\n", "https://mirvek.example/news\n"}, {"file:///etc/passwd", ""}}) {
        SystemErrorManager::Url = url, opened.clear();
        page = load();
        screen.frames(1);
        EXPECT_EQ(text("_labelButtonText"), *shown ? "ブラウザへ移動" : "アプリ終了");
        tap("btOk");
        EXPECT_EQ(opened, shown) << "only web pages are opened";
        page->destroy();
    }
    AccountManager::Instance().UserID = "", AccountManager::Instance().UserName = ""; // no town knows him

    SystemErrorManager::Title = SystemErrorManager::Message = "";
    page = load();
    screen.frames(1);
    // The two texts are joined, so it does not matter which label carries the fallback.
    EXPECT_EQ(text("_labelTitle") + text("_labelMessage"), "エラー処理に失敗しました。") << "the board is never blank";
}

TEST(Maintenance, HasRoomForWhateverTheServerSays) {
    engine::folders().content = BUILD_DIR "/content";
    prepareLooks();
    SystemErrorManager::Title = "ただいま臨時のメンテナンスを行っております";
    for (int lines : {1, 6, 9, 30}) {
        TestScreen screen;
        SystemErrorManager::Message = "ご迷惑をおかけします。";
        for (int i = 1; i < lines; ++i) SystemErrorManager::Message += "\n下記の日時に行っています。";
        Object* page =
            screen.make(engine::files::read(BUILD_DIR "/content/resources/templates/UIScreenMaintenance.tpl"));
        screen.frames(2), screen.shot();
        screen.keep("maintenance-" + std::to_string(lines));
        /// Where it begins and ends, from the page's middle upwards.
        auto reach = [&](const char* name) {
            // A label counts with the size of its printed text and not of its box, since
            // overflowing text is what the test looks for.
            auto* object = page->find(name);
            auto* label = object->get<engine::UILabel>();
            const Vec2 size = label ? label->printedSize() : object->get<engine::UIWidget>()->size();
            return std::pair(object->worldPosition().y - size.y / 2, object->worldPosition().y + size.y / 2);
        };
        // From top to bottom the order is user ID, title, message, the button and the contact
        // link. Each pair of neighbours may touch but not overlap, even with 30 lines.
        EXPECT_GE(reach("_labelMessage").first, reach("btOk").second) << lines;
        EXPECT_LE(reach("_labelMessage").second, reach("_labelTitle").first) << lines;
        EXPECT_LE(reach("_labelTitle").second, reach("_labelUserID").first) << lines;
        EXPECT_GE(reach("btOk").first, reach("btContact").second) << lines;
        EXPECT_LE(page->find("_labelTitle")->get<engine::UILabel>()->printedSize().x, 391) << lines;

        EXPECT_FALSE(screen.hasQuit());
        screen.pointer.key(engine::Key::Escape), screen.frames(1);
        EXPECT_TRUE(screen.hasQuit());
    }
}
