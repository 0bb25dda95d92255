#include "ui/debug_page.hpp"
#include "core/settings/tq_game_settings.hpp"

void DebugPage::Allow() {
    if (TQGameSettings::Instance()->currentEnvironment == ENVIRONMENT_KIND::PRODUCTION)
        throw std::runtime_error("there are no debug pages in production");
}

Routine DebugPage::UIInit() {
    Allow();
    co_await setUp();
}

Routine DebugPage::setUp() { co_await nextFrame(); }
