#include "support/click_sounds.hpp"
#include "app/app_click_sounds.hpp"
#include "core/widgets.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/click_watcher.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/pointer.hpp"
#include "engine/ui/toggle.hpp"
#include "engine/ui/touch_area.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include <fmt/ranges.h>
#include <gtest/gtest.h>
#include <set>

namespace {

/// The sounds of a touch. That of a page's coming or a voice may go with one of them.
constexpr std::string_view touches[] = {"RES_ID_SE_UI_BUTTON_", "RES_ID_SE_UI_TEXTCURSOR"};
constexpr float tallestButton = 900; // what is taller is the screen itself, tapped to read on

struct Click {
    std::string place;      ///< UIPageMypage_Main/btDeshi
    std::size_t before = 0; ///< how all looked
    bool isButton = false;
    bool counts = true; ///< it isn't off, nor is this the second half of a double click on a switch
    unsigned frame = 0;
    Handle<TQUIContentBase> page;
    std::set<std::string> heard;

    /// Then the page below comes to the front, and may open something by itself.
    bool closedIt() const { return !page || page->State().get() == TQUIContentBase::STATE::CLOSE; }
} click;

Handle<AppClickSounds> listened; ///< each start of the game has its own

std::string placeOf(const Object& clicked) {
    for (auto* above = &clicked; above; above = above->parent())
        if (above->name.starts_with("UI")) return above->name + "/" + clicked.name;
    return clicked.name;
}

/// Changes when something comes or goes, or a text or a switch is another.
void addLook(const Object& object, std::size_t& sum) {
    if (!object.active()) return;
    auto add = [&sum](std::size_t part) { sum = sum * 1'000'003 + part; };
    add(std::hash<std::string>()(object.name));
    for (auto& component : object.components()) {
        if (auto* label = dynamic_cast<UILabel*>(component.get())) add(std::hash<std::string>()(label->text()));
        if (auto* toggle = dynamic_cast<engine::UIToggle*>(component.get())) add(toggle->value());
        if (auto* page = dynamic_cast<TQUIObjectBase*>(component.get())) add(std::size_t(page->State().get()));
    }
    for (auto& child : object.children()) addLook(*child, sum);
}
std::size_t lookOf(const Object& root) {
    std::size_t sum = 0;
    addLook(root, sum);
    return sum;
}

template <class Control> bool refuses(const Object& clicked) {
    const auto* control = clicked.get<Control>();
    return control && !(control->enabled() && control->takesClick());
}

/// What its routines play a moment later counts too, unless the finger is down again.
void hear(const std::string& sound, const Object& root) {
    const unsigned late = root.world()->frames.frame - click.frame;
    if (late > 1 || root.get<engine::Pointer>()->held() || (late && click.closedIt())) return;
    if (sound.starts_with("RES_ID_BGM_") || !click.heard.insert(sound).second) return;
    auto isTouch = [](const std::string& sound) {
        return std::ranges::any_of(touches, [&](auto touch) { return sound.starts_with(touch); });
    };
    if (!click.counts && isTouch(sound)) ADD_FAILURE() << click.place << " plays " << sound << " and does nothing";
    // Below the question whether to quit, which is no page, the game goes on and may sound as well.
    if (click.page && click.isButton && isTouch(sound) && std::ranges::count_if(click.heard, isTouch) > 1)
        ADD_FAILURE() << click.place << " plays " << fmt::format("{}", fmt::join(click.heard, " and "));
}

void judge(const Object& root) {
    if (click.isButton && click.heard.empty() && click.before != lookOf(root))
        ADD_FAILURE() << click.place << " does something without a sound";
}

} // namespace

void click_sounds::watch(Player& player) {
    const auto sounds = AppClickSounds::Instance();
    if (!sounds || sounds == listened) return;
    listened = sounds;
    const Object& root = player.screen.world.root();
    auto* watcher = root.get<engine::UIClickWatcher>();
    watcher->clicking.subscribe(sounds.get(), [&root](Handle<Object> clicked) {
        click = {placeOf(*clicked),
                 lookOf(root),
                 clicked->get<engine::UITouchArea>()->box().height <= tallestButton,
                 !refuses<UIButton>(*clicked) && !refuses<UIToggle>(*clicked),
                 root.world()->frames.frame,
                 clicked->above<TQUIContentBase>()};
    });
    TQAudioManager::Instance()->requested.subscribe(sounds.get(),
                                                    [&root](const std::string& sound) { hear(sound, root); });
    watcher->handled.subscribe(sounds.get(), [&root] { judge(root); });
}
