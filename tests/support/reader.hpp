/*
 * Lets a test work a page by the words on it. Each press waits until the game is calm, touches,
 * and waits again, so that the next step meets a page that is ready. The searches look only at the
 * page as it is now and don't wait, so they belong after a step that has settled.
 */
#pragma once
#include "engine/draw/mark_up.hpp"
#include "pages/calls/app_www_manager.hpp"
#include "support/current_pages.hpp"
#include "support/touches.hpp"
#include "ui/lists/ui_list_view.hpp"
#include <gtest/gtest.h>

/// For tests in which the player finds things by what they say, and waits for each page as a person does.
struct Reader : testing::Test {
    explicit Reader(const std::string& content = "/content") : player(content) {}

    /// Until a page is in front, and nothing loads.
    bool settles() {
        // Counts calm frames in a row. One without a page or with something loading sets it back
        // to 0, so a short gap between two loads isn't taken for the end; the fourth calm frame is
        // enough.
        int calm = 0;
        return player.until([&] {
            calm = player.page().empty() || AppWWWManager::Instance()->LoadingCount() ? 0 : calm + 1;
            return calm > 3;
        });
    }
    bool press(const std::string& button) {
        // The button may come up late, so he tries each frame for 3 seconds and stops at the first
        // touch that succeeds.
        return settles() && player.until([&] { return player.tap(button); }, 3) && settles();
    }
    bool goes(const std::string& button, const std::string& to) { return press(button) && player.waitsFor(to, 10); }
    bool enters(const std::string& field, const std::string& text) {
        if (!press(field)) return false;
        player.type(text);
        return true;
    }

    static Object& page() { return *currentPages().CurrentPage()->object(); }
    static std::string shownBy(const UILabel& label) {
        // Mark-up is taken out, or a colour code amid the words would keep them from being found.
        return label.plain() ? label.text() : engine::MarkUp::strip(label.text());
    }
    // Part of the text is enough, and the first active label that has it wins.
    static UILabel* labelWith(const std::string& text, const Object& in = page()) {
        for (auto* label : in.all<UILabel>())
            if (label->object()->activeInTree() && shownBy(*label).find(text) != std::string::npos) return label;
        return nullptr;
    }
    static bool reads(const std::string& text) { return labelWith(text); }
    static bool canPress(const std::string& button, const Object& in = page()) {
        auto* found = in.find(button);
        return found && found->activeInTree() && found->get<UIButton>()->enabled();
    }

    /// A notice says this, and he closes it.
    testing::AssertionResult isTold(const std::string& text) {
        if (!player.waitsFor("UIPageCommon_OkDialog", 10)) return testing::AssertionFailure() << player.page();
        if (!reads(text)) return testing::AssertionFailure() << player.text("_messageLabel");
        return testing::AssertionResult(press("btOk"));
    }

    /// Scrolls until the cell that says this is in view. None when the list hasn't got it.
    Object* cellWith(const std::string& text) {
        auto* list = page().belowActive<UIListView>();
        const Vec2 middle = list->object()->worldPosition().xy();
        list->ResetPosition();
        player.plays(0.1);
        for (int drags = 0; drags < 16; ++drags) {
            if (auto* label = labelWith(text, *list->object())) {
                Object* cell = label->object()->above<IScrollableCell>()->GetTransform();
                // The cell's middle must lie at least 60 inside the list's edge: in a list 600
                // high, less than 240 from its middle. One nearer the edge is scrolled further.
                if (std::abs(cell->worldPosition().y - middle.y) < list->get<UIWidget>()->size().y / 2 - 60)
                    return cell;
            }
            swipes(player, middle - Vec2{0, 150}, middle + Vec2{0, 150}, 2);
        }
        return nullptr;
    }
    bool pressAt(const std::string& text, const std::string& button) {
        Object* cell = settles() ? cellWith(text) : nullptr;
        if (!cell || !canPress(button, *cell)) return false;
        // Touched by place, because other cells may have a button of the same name.
        player.tap(cell->find(button)->worldPosition().xy());
        return settles();
    }

    Player player;
};
