// Every talk that the town has, read on the screen. With LOOK=1 build/shots/talk-… keeps each line.
#include "quests.hpp"
#include "support/current_pages.hpp"
#include "ui/talk/ui_page_talk_app_talk.hpp"
#include <sstream>

namespace {

/// The ids of a file's scripts, but for those that point at a page: the tutorial's tests read these.
std::vector<std::string> storiesIn(const std::string& file) {
    std::vector<std::string> ids;
    std::istringstream lines(engine::files::read(SOURCE_DIR "/content/" + file));
    bool points = false;
    for (std::string line; std::getline(lines, line);)
        if (line.starts_with("= "))
            ids.push_back(line.substr(2)), points = false;
        else if (line.starts_with("do text_field_offset") && !std::exchange(points, true))
            ids.pop_back();
    return ids;
}

} // namespace

TEST_F(Quests, EveryStoryPlaysToItsEndAndNoLineIsCutOff) {
    using Talk = UIPageTalk_AppTalk;
    ASSERT_TRUE(player.goesHome());
    Logged logged;
    for (auto file : {"talks/story.talk", "talks/tips.talk", "town/quest-story.talk", "town/quest-tutorial.talk"})
        for (auto& id : storiesIn(file)) {
            SCOPED_TRACE(id);
            int lines = 0;
            he.onLine = [&] {
                EXPECT_TRUE(lineFits(player)) << player.text("_talkTextLabel");
                if (++lines, std::getenv("LOOK")) player.plays(0.6), player.look("talk-" + id + char('a' + lines));
            };
            Handle<TQUIContentBase> before = &currentScreen();
            Talk::PlayAppTalk(id, currentPages(), [](const std::string& script) {
                TQUISystemManager::setScreenChange(
                    Talk::RES_ID_SCREEN, {.subPage = "RES_ID_UIPAGETALK_STORYMOVIEBACK",
                                          .sender = std::make_shared<Talk::Sender>(script, "RES_ID_UISCREENTITLE")});
            });
            ASSERT_TRUE(player.until([&] { return !before; }) && he.goesOnTo({"UIPageTitle_Main"}));
            EXPECT_GT(lines, 0);
        }
    EXPECT_THAT(logged.lines, testing::IsEmpty());
}
