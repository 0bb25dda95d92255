/*
 * Plays by weighted chance. Each frame fidgets first handles whatever needs no aim; only when it
 * returns false does things() list the touch areas and touchBest press the most appealing one
 * within reach. Memory is kept by name, so a thing met again on a later visit still has its count.
 * All chance comes from one seeded generator, so adding or reordering a roll changes the rest of
 * the run.
 */
#include "support/monkey.hpp"
#include "engine/ui/touch_area.hpp"
#include "pages/calls/app_www_manager.hpp"
#include "support/pupil.hpp"
#include <algorithm>
#include <fmt/ranges.h>

namespace {

constexpr const char* typed[] = {
    "",   " ",  "ユイ",     "灯籠組",    "10000001",
    "-1", "あ", "[ff0000]", "%s{}'\"\\", "ながいながいながいながいながいながいながいながいなまえ"};
/// Parts of the names of buttons that lead back, the surest first.
constexpr const char* waysBack[] = {"btMain", "MenuMain", "GiveUp", "Close", "Cancel", "Back", "back", "Skip", "Next"};

bool liesIn(const Object& object, std::string_view name) {
    for (auto* above = &object; above; above = above->parent())
        if (above->name == name) return true;
    return false;
}

/// One that serves many occasions, each with its own consequences.
bool isCommonDialog(const std::string& page) {
    return page.starts_with("UIPageCommon_YesNo") || page == "UIPageCommon_OkDialog" ||
           page == "UIPageCommon_3OptionsDialog";
}

} // namespace

// Untouched gives 1. One touch gives 0.8 while behind is still 1; three touches with 0.1 behind
// give 0.1. The factor 0.8 makes the appeal of a distant thing fade with each step that leads to
// it.
double Monkey::Memory::appeal() const { return std::max(1. / (1 + touched * touched), 0.8 * behind); }

bool Monkey::isPupil() {
    const auto tutorial = AppTutorialManager::Instance();
    return tutorial && tutorial->IsTutorialMode();
}

Vec2 Monkey::anywhere() { return {float(_dice() % 640) - 320, float(_dice() % 1136) - 568}; }

std::string Monkey::lately() const {
    return fmt::to_string(fmt::join(_touches.end() - std::min<long>(_touches.size(), 12), _touches.end(), ", "));
}

void Monkey::lookAround() {
    const std::string page = _player.page();
    if (page.empty() || page == _page) return;
    // When one common dialog follows another, the touch before the first one stays the opener.
    if (!isCommonDialog(_page)) _opener = _touches.empty() ? "" : _touches.back();
    _page = page;
}

/// What he does without an aim. False: he is ready for the next thing.
bool Monkey::fidgets() {
    // Must come first: things() builds its names from the page and the opener that this updates.
    lookAround();
    auto& finger = _player.screen.pointer;
    if (finger.held())
        oneIn(4) ? finger.release() : finger.move(finger.position() + anywhere() * 0.3f);
    else if (_player.isAsked())
        _player.tap(oneIn(12) ? "btNo" : "btOk");
    else if (finger.typing && oneIn(2))
        _player.type(oneOf(typed)), finger.key(engine::Key::Enter);
    else if (oneIn(1000))
        finger.back.next();
    else if (oneIn(40))
        finger.press(anywhere());
    else if (oneIn(40))
        _player.screen.tap(anywhere());
    else if ((_player.page().empty() || AppWWWManager::Instance()->LoadingCount()) && !oneIn(30))
        return true; // mostly he waits for the page
    else if ((isPupil() || _player.sees("UIPageTutorial_BattleTalk")) && !oneIn(8))
        Pupil(_player).acts();
    else if (Fighter fighter(_player); fighter.isToChoose() && !oneIn(3))
        fighter.playsATurn();
    else
        return oneIn(2);
    return true;
}

std::vector<Monkey::Thing> Monkey::things() {
    // A common dialog goes by the touch that opened it, so the same button is remembered
    // separately for each occasion.
    const std::string here = isCommonDialog(_page) ? _opener + ">" : _page + ".";
    std::vector<Thing> things;
    std::map<std::string, int> namesakes;
    auto collect = [&](auto& self, Object& object) -> void {
        if (!object.active()) return;
        if (auto* area = object.get<engine::UITouchArea>(); area && area->enabled()) {
            const bool isNavigation = object.name != "btBack" && liesIn(object, "UIOverPageGNavi_Main");
            const std::string name = (isNavigation ? "" : here) + object.name;
            // Namesakes get none to three apostrophes; the fifth shares its memory with the first,
            // which keeps long lists from looking endlessly new.
            things.push_back({&object, name + std::string(namesakes[name]++ % 4, '\'')});
        }
        for (auto& child : object.children()) self(self, *child);
    };
    collect(collect, _player.screen.world.root());
    for (auto& thing : things) thing.appeal = _memory[thing.name].appeal();
    return things;
}

void Monkey::touchBest(std::vector<Thing> things) {
    // The factor runs from 1 to 1.495, so something at 0.8 can reach 1.196 and pass an untouched
    // thing at 1.
    for (auto& thing : things) thing.appeal *= 1 + _dice() % 100 / 200.;
    std::ranges::sort(things, std::greater(), &Thing::appeal);
    auto& finger = _player.screen.pointer;
    for (auto& thing : things) {
        const Vec2 at = thing.object->worldPosition().xy();
        if (std::abs(at.x) > 320 || std::abs(at.y) > 568) continue;
        if (const auto there = finger.objectsAt(at); there.empty() || there.front() != thing.object) continue;
        Memory& memory = _memory[thing.name];
        // The previous touch learns what it led to before this one is counted; afterwards the
        // value would already be lower. The reference above stays valid, as a std::map doesn't
        // move its elements.
        if (!_touches.empty()) _memory[_touches.back()].behind = memory.appeal();
        ++memory.touched;
        _touches.push_back(thing.name);
        finger.press(at);
        if (oneIn(30)) _player.screen.frames(20); // a long press
        if (!oneIn(12)) finger.release();         // or a drag
        return _player.screen.frames(oneIn(5) ? 0 : 2);
    }
    _player.screen.tap(anywhere());
}

void Monkey::plays() {
    if (!fidgets()) touchBest(things());
}

void Monkey::leaves() {
    if (fidgets()) return;
    auto all = things();
    if (oneIn(3)) return touchBest(all);
    for (auto& thing : all) {
        const auto way = std::ranges::find_if(
            waysBack, [&](auto part) { return thing.object->name.find(part) != std::string::npos; });
        // btMain gets 10, Next 2 and anything unmatched 1. Since touchBest multiplies by less than
        // 1.5, a reachable way back always comes before the unmatched.
        thing.appeal = 1 + std::end(waysBack) - way;
    }
    touchBest(all);
}
