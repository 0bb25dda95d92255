#include "engine/io/browser.hpp"
#include "support/at_home.hpp"
#include "support/logged.hpp"
#include "support/traveller.hpp"
#include <algorithm>
#include <cstdlib>
#include <random>
#include <set>

// Somebody taps at random and as fast as he can, while the server fails now and then. MONKEY_FRAMES and MONKEY_SEED
// make it a longer game, or another one.

namespace {

constexpr const char* failures[] = {"status=500", "status=404", "garbage", "blank", "cut", "message", "code=1"};
/// What may be logged: the server's failure, his giving up on it, a tap in the one frame before the screen changes.
constexpr const char* excused[] = {"エラー発生 : ", "the player goes back to the title", "リクエストがある為"};
constexpr double stuckAfter = 15; // seconds in which no page and no question is free

int setting(const char* name, int otherwise) {
    const char* text = std::getenv(name);
    return text ? std::atoi(text) : otherwise;
}

struct Monkey : AtHome {
    bool oneIn(unsigned n) { return dice() % n == 0; }
    Vec2 anywhere() { return {float(dice() % 640) - 320, float(dice() % 1136) - 568}; }

    /// Mostly a button that he can reach.
    Vec2 aim() {
        std::vector<Vec2> places;
        for (auto* button : player.screen.world.root().all<engine::UIButton>()) {
            if (!button->object()->activeInTree()) continue;
            const auto at = button->object()->worldPosition();
            const auto there = player.screen.pointer.objectsAt({at.x, at.y});
            if (!there.empty() && there.front() == button->object()) places.push_back({at.x, at.y});
        }
        return places.empty() || oneIn(8) ? anywhere() : places[dice() % places.size()];
    }

    void touch() {
        auto& finger = player.screen.pointer;
        if (finger.held())
            oneIn(10) ? finger.move(anywhere()) : finger.release();
        else if (oneIn(300))
            finger.back.next();
        else if (oneIn(3)) {
            finger.press(aim());
            if (oneIn(2)) finger.release();
        }
    }

    /// What happens without him.
    void meddle() {
        if (oneIn(100)) player.server.always(oneIn(3) ? failures[dice() % std::size(failures)] : "");
        state = AppGNaviStaticParam::Instance();
        if (!state || !state->GlobalInfo()) return;
        if (oneIn(50)) state->NowApCount = 1, state->GemCount = 100;
        if (oneIn(100)) state->SetConfirmDlgShow("確認", "変更は破棄されます。");
        if (oneIn(200)) state->SetDrawMode(AppGNaviStaticParam::DRAW_MODE::HERO);
        if (oneIn(400)) state->run(state->ResetGlobalInfo());
    }

    std::mt19937 dice{unsigned(setting("MONKEY_SEED", 1))};
};

} // namespace

TEST_F(Monkey, NothingHangsOrGoesDarkAndHeFindsHomeAgain) {
    Logged log;
    Traveller traveller(player);
    std::set<std::string> seen;
    auto isFree = [&] { return !player.page().empty() || player.isAsked(); };
    for (int left = setting("MONKEY_FRAMES", 3000); left > 0;) {
        const int end = left - 30 - int(dice() % 100);
        player.until([&] {
            seen.insert(player.page());
            meddle();
            if (!player.sees("UIPageTitle_Main") || !player.tap("btNext")) touch();
            return --left == end;
        });
        // He holds still for a moment: what he has begun comes to an end.
        if (player.until([&] { return isFree() && !traveller.isDark(); }, stuckAfter)) continue;
        player.screen.canvas.setScreen({}), player.look("monkey");
        FAIL() << "stuck or dark on '" << player.page() << "', " << left << " frames before the end";
    }
    EXPECT_GT(seen.size(), 6u) << "he has hardly been anywhere";
    player.server.always("");
    player.screen.pointer.cancel();
    EXPECT_TRUE(player.until(
        [&] {
            if (player.sees("UIPageMypage_Main") && !player.isAsked()) return true;
            touch();
            return false;
        },
        300));
    for (auto& line : log.lines)
        EXPECT_TRUE(std::ranges::any_of(excused, [&](auto words) { return line.find(words) != line.npos; })) << line;
}
