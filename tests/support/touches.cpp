#include "support/touches.hpp"
#include "engine/ui/label.hpp"
#include "pages/calls/app_www_manager.hpp"
#include <algorithm>
#include <cmath>

using engine::UILabel;

testing::AssertionResult goesBy(Player& player, const std::string& button, const std::string& page) {
    const auto isFree = [&] { return !player.page().empty() && !AppWWWManager::Instance()->LoadingCount(); };
    if (!player.until([&] { return isFree() && player.tap(button); }, 10))
        return testing::AssertionFailure() << "no " << button << " on '" << player.page() << "'";
    player.plays(0.1);
    if (!player.waitsFor(page, 10)) return testing::AssertionFailure() << button << " led to '" << player.page() << "'";
    return testing::AssertionSuccess();
}

void swipes(Player& player, Vec2 from, Vec2 to, int steps) {
    player.screen.drag(from, to, steps);
    player.screen.frames(6); // the finger rests
    player.screen.pointer.release();
    player.plays(1.2);
}

std::vector<UILabel*> shownLabels(Player& player, const std::string& name) {
    auto labels = player.screen.world.root().all<UILabel>();
    std::erase_if(labels, [&](auto* label) {
        return !label->object()->activeInTree() || (!name.empty() && label->name() != name);
    });
    std::ranges::stable_sort(labels, {}, [](auto* label) {
        const auto at = label->object()->worldPosition();
        return std::pair(-std::lround(at.y), at.x);
    });
    return labels;
}

bool tapsLabel(Player& player, const std::string& name, const std::string& text) {
    const auto labels = shownLabels(player, name);
    const auto found = std::ranges::find_if(labels, [&](auto* label) { return label->text().starts_with(text); });
    if (found != labels.end()) player.tap((*found)->object()->worldPosition().xy());
    return found != labels.end();
}

bool picksFromMenu(Player& player, const std::string& button) {
    if (!player.until([&] { return !player.page().empty() && player.tap("btUpperMenu"); }, 10)) return false;
    player.plays(0.5);
    return player.tap(button);
}

bool picksSetting(Player& player, const std::string& title) {
    constexpr float lowerBar = -410;
    for (int left = 4; left-- && player.waitsFor("UIPageOther_Top"); swipes(player, {0, -300}, {}))
        for (auto* label : shownLabels(player))
            if (const Vec2 at = label->object()->worldPosition().xy(); label->text() == title && at.y > lowerBar) {
                player.tap(at);
                return true;
            }
    return false;
}
