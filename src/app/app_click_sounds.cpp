#include "app/app_click_sounds.hpp"
#include "app/app_sound.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/click_watcher.hpp"
#include "engine/ui/event_listener.hpp"
#include "engine/ui/toggle.hpp"
#include "engine/ui/touch_area.hpp"
#include "engine/world.hpp"
#include "pages/tq_ui_content_base.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include <algorithm>

COMPONENT(AppClickSounds)

namespace {

using SEID = AppSound::SEID;

unsigned silences = 0;

unsigned answerCount() { return TQAudioManager::RequestCount() + silences; }

template <class Control> bool isLive(Object& object) {
    const auto* control = object.get<Control>();
    return control && control->enabled();
}

bool leadsBack(std::string_view name) {
    constexpr std::string_view words[] = {"Close", "Cancel", "Back", "back"};
    return name == "btNo" || std::ranges::any_of(words, [&](auto word) { return name.find(word) != name.npos; });
}

/// None for a tap that does nothing, and for the whole screen that is tapped to read on.
std::optional<SEID> plainSoundOf(Object& clicked) {
    constexpr float tallestButton = 900;
    if (auto* page = clicked.above<TQUIContentBase>(); page && !page->IsTouchEnable()) return {};
    if (clicked.get<engine::UITouchArea>()->box().height > tallestButton) return {};

    if (isLive<engine::UIToggle>(clicked)) return SEID::SELECT;
    if (isLive<engine::UIButton>(clicked)) return leadsBack(clicked.name) ? SEID::BUTTON_NO : SEID::BUTTON_OK;
    if (auto* listener = clicked.get<engine::UIEventListener>(); listener && listener->click.heard())
        return SEID::SELECT;
    return {};
}

} // namespace

void AppClickSounds::KeepSilent() { ++silences; }

void AppClickSounds::onCreate() {
    auto* watcher = object()->world()->root().getOrAdd<engine::UIClickWatcher>();
    watcher->clicking.subscribe(this, [this](Handle<Object> clicked) { run(answer(clicked)); });
}

Routine AppClickSounds::answer(Handle<Object> clicked) {
    const auto plain = plainSoundOf(*clicked);
    if (!plain) co_return;
    const unsigned before = answerCount();
    auto isUnanswered = [before] { return answerCount() == before; };

    co_await nextFrame();
    if (auto* button = clicked ? clicked->get<engine::UIButton>() : nullptr; button && isUnanswered())
        AppSound::PlaySE(*button);
    if (isUnanswered()) AppSound::PlaySE(*plain);
}
