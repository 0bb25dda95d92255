#include "app/app_click_sounds.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/click_watcher.hpp"
#include "engine/ui/event_listener.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/pointer.hpp"
#include "engine/ui/popup_list.hpp"
#include "engine/ui/toggle.hpp"
#include "engine/ui/touch_area.hpp"
#include "engine/world.hpp"
#include "pages/tq_ui_content_base.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include <algorithm>

COMPONENT(AppClickSounds)

namespace {

using SEID = AppSound::SEID;

template <class Control> bool isLive(Object& object) {
    const auto* control = object.get<Control>();
    return control && control->enabled() && control->takesClick();
}

bool isOnLink(Object& clicked) {
    auto* label = clicked.get<engine::UILabel>();
    return label && !label->linkAt(engine::Pointer::of(*label).position()).empty();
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

    if (isLive<engine::UIToggle>(clicked) || isLive<engine::UIPopupList>(clicked) || isOnLink(clicked))
        return SEID::SELECT;
    if (isLive<engine::UIButton>(clicked)) {
        const SEID byName = leadsBack(clicked.name) ? SEID::BUTTON_NO : SEID::BUTTON_OK;
        return AppSound::SoundOfLook(*clicked.get<engine::UIButton>()).value_or(byName);
    }
    if (auto* listener = clicked.get<engine::UIEventListener>(); listener && listener->click.heard())
        return SEID::SELECT;
    return {};
}

} // namespace

void AppClickSounds::KeepSilent() {
    if (auto sounds = Instance()) sounds->_owed.reset();
}

void AppClickSounds::onCreate() {
    auto* watcher = object()->world()->root().getOrAdd<engine::UIClickWatcher>();
    watcher->clicking.subscribe(this, [this](Handle<Object> clicked) { _owed = plainSoundOf(*clicked); });
    TQAudioManager::Instance()->requested.subscribe(this, [this](const std::string& resID) {
        if (!resID.starts_with("RES_ID_BGM_")) _owed.reset();
    });
    watcher->handled.subscribe(this, [this] {
        if (const auto sound = std::exchange(_owed, std::nullopt)) AppSound::PlaySE(*sound);
    });
}
