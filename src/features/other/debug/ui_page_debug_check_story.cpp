#include "engine/ui/button.hpp"
#include "engine/ui/input.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "ui/debug_page.hpp"
#include "ui/talk/ui_page_talk_app_talk.hpp"

/// Plays a story by its id. The story leads back here.
class UIPageDebug_CheckStory : public DebugPage {
public:
    static void describe(Describe<UIPageDebug_CheckStory> d) { d.field("_storyId", &UIPageDebug_CheckStory::_storyId); }

protected:
    void UIButtonClicked(UIButton& button) override {
        if (button.name() == "btClose")
            ContentRoot->PageOpen("RES_ID_UIPAGEDEBUG_TITLE"); // after a story no menu lies below
        if (button.name() == "btPlay") run(play());
    }

private:
    static constexpr const char* screen = "RES_ID_UISCREENDEBUG";

    Routine play() {
        using Talk = UIPageTalk_AppTalk;
        const auto script = co_await Talk::FetchScript(_storyId->value(), ContentRoot);
        if (!script) co_return;
        const auto story = std::make_shared<Talk::Sender>(*script, screen);
        story->IsShowSkipButton = true;
        TQUISystemManager::setScreenChange(Talk::RES_ID_SCREEN, {.sender = story});
    }

    Handle<UIInput> _storyId;
};
COMPONENT(UIPageDebug_CheckStory)
