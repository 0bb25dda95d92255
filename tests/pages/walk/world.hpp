#pragma once
#include "engine/ui/button.hpp"
#include "pages/calls/app_www_manager.hpp"
#include "pages/calls/iobservable_extensions.hpp"
#include "pages/tq_ui_page_base.hpp"
#include "pages/tq_ui_screen_base.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "pages/ui_mask_dialog_queue.hpp"
#include "support/test_manager.hpp"
#include <random>

/// A game made up of pages that do what the title, a gym, the first run and the dialogs do. What comes from outside
/// fails, stalls or never answers, as chance has it.
namespace walk {

struct Outside {
    std::mt19937 chance;
    double fail = 0.1, never = 0.05;
    bool calm = false;    ///< all is well
    bool dead = false;    ///< no call is answered any more
    bool badTalk = false; ///< no talk script can be read

    int below(int n) { return int(chance() % unsigned(n)); }
    bool happens(double p) { return chance() < p * 4294967296.0; }
};
extern Outside outside;

struct Failed : std::runtime_error {
    using runtime_error::runtime_error;
};

/// A call or load: an answer after some frames, a failure, or its time-out.
Task<int> answer(std::string what, bool shipped = false);
/// The same for a page that lets the player try again.
Task<int> call(Handle<TQUIContentBase> page, std::string what);

/// Someone who waits for one outcome.
struct Ask {
    std::string what;
    Handle<Component> owner;
    int outcomes = 0;
};
std::shared_ptr<Ask> asks(Component* owner, std::string what);
extern std::vector<std::shared_ptr<Ask>> asked;

using Names = std::vector<std::string>;

/// A page as the player sees it.
class Page : public TQUIPageBase {
public:
    /// What can be pressed here now.
    virtual Names buttons() { return {}; }
    /// Does it wait for the player before anything goes on?
    virtual bool answers() { return false; }
    void press(const std::string& button);

protected:
    virtual void pressed(const std::string& /*button*/) {}
    Routine UIInit() override { co_await nextFrame(); }

private:
    void UIButtonClicked(engine::UIButton& button) override { pressed(button.name()); }
};

using Loading = AppWWWManager::Loading;

void makeTemplates(TestTemplates&);

} // namespace walk
