// Taps and requests at random, then calm: whatever has gone wrong, the game must come to rest with something to press.
// WALK_STEPS says how many frames in all; WALK_SEED where to begin.
#include "core/util/under_way.hpp"
#include "engine/world.hpp"
#include "pages/tq_ui_fader_object_base.hpp"
#include "pages/tq_ui_over_frame_base.hpp"
#include "pages/walk/world.hpp"
#include "support/logged.hpp"
#include "support/started.hpp"
#include <algorithm>
#include <deque>
#include <gtest/gtest.h>
#include <set>

using namespace walk;
using STATE = TQUIObjectBase::STATE;
using PageHandle = TQUIContentManager::Page;

namespace {

/// Tells when the title was asked for.
struct SystemManager : TQUISystemManager {
    bool titleWanted = false;
    void OnScreenChageExecute(const std::string& screen) override { titleWanted |= screen == "RES_ID_UISCREENTITLE"; }
};

struct Fader : TQUIFaderObjectBase {
    int frames = 0;
    void setFaderModeFill(bool fill) override { TQUIFaderObjectBase::setFaderModeFill(fill), frames = 2; }
    void onUpdate() override {
        if (!_faderIsIdle && !frames--) _faderIsIdle = true;
    }
};

using Pages = Tested<TQUIContentManager>;

} // namespace
COMPONENT(SystemManager)
COMPONENT(Fader)
namespace {

constexpr int minute = 600; // frames

class Game : APIApplication {
public:
    Game() {
        AppWWWManager::application = this;
        Watched::opened = [this](const std::string& id) {
            if (id == "RES_ID_UISCREENTITLE" && system) system->titleWanted = false;
        };
        boot();
    }
    ~Game() {
        Watched::opened = {};
        AppWWWManager::application = nullptr;
        asked.clear();
    }

    void boot() {
        Object* top = world.root().create("system");
        screens = top->add<Pages>();
        fader = top->add<Fader>();
        screens->AddFader(fader);
        top->add<TestSystem>()->ready();
        system = top->add<SystemManager>();
        system->BootSceneName("RES_ID_UISCREENTITLE");
        Object* mask = world.root().create("mask");
        dialogs = mask->add<Pages>();
        queue = mask->add<UIMaskDialogQueue>();
        server = mask->add<AppWWWManager>();
    }
    /// The application begins anew while it runs.
    void Restert() override {
        Handle<Object> top = system->object(), mask = queue->object();
        if (outside.below(2)) std::swap(top, mask);
        top->destroy(), mask->destroy();
        boot();
    }
    bool openDialog(std::shared_ptr<UIMaskDialogSender> sender) override { return queue->openDialog(sender), true; }
    std::string DBVer() override { return ""; }
    void setBaseParam(std::map<std::string, std::string>) override {}

    TQUIScreenBase* screen() const { return dynamic_cast<TQUIScreenBase*>(screens->CurrentPage().get()); }
    TQUIContentManager* place() const { return screen() ? &screen()->CacheStackManager() : nullptr; }
    /// The page that a touch reaches now; none when something above it catches the touch.
    Page* touched() const;
    bool tap(bool answersOnly);
    void act();

    void step() { world.step(0.1), ++frame; }
    /// What must hold after each frame, whatever goes on. Empty: all does.
    std::string wrong();
    /// What keeps the game from resting. Empty: it rests.
    std::string restless() const;
    std::string show() const;

    engine::World world;
    int frame = 0, lastTouch = 0, blocked = 0;
    bool rough = false;

private:
    std::vector<TQUIContentManager*> managers() const {
        std::vector<TQUIContentManager*> all{screens, dialogs};
        if (place()) all.push_back(place());
        return all;
    }
    Pages *screens = nullptr, *dialogs = nullptr;
    Fader* fader = nullptr;
    SystemManager* system = nullptr;
    UIMaskDialogQueue* queue = nullptr;
    AppWWWManager* server = nullptr;
};

const Watched& watched(TQUIContentManager& m) { return dynamic_cast<const Watched&>(m); }

Page* Game::touched() const {
    bool caught = false;
    auto top = [&](TQUIContentManager& m) -> Page* {
        auto free = [](const PageHandle& p) { return p->IsBusy() ? nullptr : dynamic_cast<Page*>(p.get()); };
        if (auto p = m.CurrentPage()) return caught = true, free(p);
        for (auto* list : {&watched(m).closing(), &watched(m).stack()}) // not replaced yet: still to be seen
            for (auto p = list->rbegin(); p != list->rend(); ++p)
                if (*p && (*p)->State() != STATE::IDLE_HIDE) return caught = true, free(*p);
        return nullptr;
    };
    Page* page = top(*dialogs);
    if (caught) return page;
    if (server->LoadingCount() || !fader->isIdle() || !screen() || screen()->IsBusy()) return nullptr;
    return top(*place());
}

bool Game::tap(bool answersOnly) {
    Page* page = touched();
    if (!page || (answersOnly && !page->answers())) return false;
    auto buttons = page->buttons();
    if (buttons.empty()) return false;
    page->press(buttons[outside.below(int(buttons.size()))]);
    return true;
}

void Game::act() {
    if (outside.happens(0.002)) return Restert();
    auto somePage = [this] {
        static const char* const all[] = {"HOME2",     "HOME2",    "TALK",          "NAME",         "NO_SUCH_ROW",
                                          "EMPTY",     "BAD_INIT", "BAD_SHOW",      "BAD_HIDE",     "BAD_RESUME",
                                          "BAD_CLOSE", "BAD_IDLE", "BAD_SHOWSTART", "BAD_SELFWAIT", "BAD_NEVER"};
        return all[outside.below(rough ? std::size(all) : 4)];
    };
    TQUIContentManager* m = place();
    int n = outside.below(100);
    if (n < 45 || n >= 60)
        for (int taps = 1 + outside.below(3) * outside.below(2); taps > 0; --taps) tap(false);
    else if (!m)
        return;
    else if (n < 47)
        m->PageOpen(somePage(), {.stack = true});
    else if (n < 48)
        m->PageOpen(somePage());
    else if (n < 49)
        m->SwapPage(somePage());
    else if (n < 51)
        m->BackPage();
    else if (n < 52)
        m->BackPageAll();
    else if (n < 53)
        m->PageOpenOverFrame(somePage());
    else if (n < 55) {
        static const char* const all[] = {"HOME",     "GYM", "FORMATION", "REGIST", "PASSAGE", "RES_ID_UISCREENTITLE",
                                          "NO_SCREEN"};
        TQUISystemManager::setScreenChange(all[outside.below(outside.below(3) ? 5 : 7)],
                                           {.isForceSamePage = outside.below(2) == 1});
    } else if (n < 57 && rough) { // some code destroys a page that it takes for its own
        auto all = watched(*m).stack();
        all.insert(all.end(), watched(*m).closing().begin(), watched(*m).closing().end());
        all.push_back(m->CurrentPage());
        if (auto& page = all[outside.below(int(all.size()))]) {
            Object* part = page->object()->find("PART");
            (part && outside.below(2) ? part : page->object())->destroy();
        }
    } else if (auto page = m->CurrentPage())
        page->run([page]() -> Routine { co_await call(page, "background"); });
}

std::string Game::wrong() {
    for (auto* m : managers()) {
        auto& w = watched(*m);
        if (!w.pending().empty() && !w.changes()) return "a page is on its way without a change";
        std::set<TQUIContentBase*> known{m->CurrentPage().get()};
        for (auto* list : {&w.stack(), &w.closing()})
            for (auto& p : *list)
                if (p && !known.insert(p.get()).second) return "a page stands in two lists";
        for (auto& p : w.closing())
            if (p && !p->IsDeleteWait() && !w.changes()) return "a page is closing without a change";
        int frameAt = 0;
        for (auto& o : m->object()->children()) {
            auto* page = o->get<TQUIContentBase>();
            if (auto* frame = dynamic_cast<TQUIOverFrameBase*>(page))
                frameAt = frame->PanelDepthOffset();
            else if (page && !known.contains(page))
                return "nobody manages a page";
        }
        auto current = m->CurrentPage();
        for (auto& p : w.stack())
            if (p && current && p->PanelDepthOffset() >= current->PanelDepthOffset())
                return "a covered page lies above the current one";
        if (auto* framed = dynamic_cast<TQUIOverFrameManager*>(m);
            framed && framed->IsOverflameInitComplete() && current && frameAt && !w.changes())
            if (framed->isOverFrame() != (current->PanelDepthOffset() > frameAt) ||
                current->PanelDepthOffset() == frameAt)
                return "the frame lies in a wrong band";
    }
    for (auto& ask : asked)
        if (ask->outcomes > 1) return "two outcomes for " + ask->what;
    bool any = UnderWay::count() || !queue->empty();
    for (auto* m : managers()) any |= watched(*m).changes();
    blocked = server->LoadingCount() > 0 && !any ? blocked + 1 : 0;
    if (blocked > 20) return "input is blocked, and nothing is under way";
    if (auto* page = touched(); page && !page->buttons().empty()) lastTouch = frame;
    if (frame - lastTouch > minute) return "nothing to press for a minute";
    return "";
}

std::string Game::restless() const {
    if (system->titleWanted) return "the title was asked for and never came";
    if (!screens->IsStateIdle()) return "the screens aren't idle";
    if (!screen()) return "no screen";
    if (!place()->IsStateIdle()) return "the pages aren't idle";
    if (dialogs->CurrentPage() || !queue->empty()) return "a system dialog is up";
    if (server->LoadingCount()) return "something loads";
    Page* page = touched();
    if (!page) return "input is blocked";
    if (page->answers()) return "a page waits for the player";
    if (page->buttons().empty()) return "a page without buttons";
    for (auto& ask : asked) { // beneath another page a question may go on waiting
        auto covered = [&](const PageHandle& p) { return ask->owner.get() == p.get(); };
        if (ask->owner && !ask->outcomes && std::ranges::none_of(watched(*place()).stack(), covered))
            return "nobody told " + ask->what;
    }
    return "";
}

std::string Game::show() const {
    static const char* const states[] = {"NONE", "INIT",      "INIT_END", "SHOW_TRG_WAIT", "SHOW",   "IDLE",
                                         "HIDE", "IDLE_HIDE", "RESUME",   "CLOSE",         "DESTROY"};
    auto page = [](const PageHandle& p) {
        return p ? " " + p->name() + ":" + states[int(p->State().get())] + (p->IsBusy() ? "*" : "") : " gone";
    };
    std::string all;
    for (auto* m : managers()) {
        all += m->name() + "[";
        for (auto& p : watched(*m).stack()) all += page(p);
        all += " >" + page(m->CurrentPage());
        for (auto& p : watched(*m).closing()) all += " x" + page(p);
        if (!watched(*m).pending().empty()) all += " +" + watched(*m).pending();
        all += std::string(watched(*m).changes() ? " changes" : "") + "] ";
    }
    return all + "loading " + std::to_string(server->LoadingCount());
}

/// One game from its start. Empty: all went well.
std::string play(unsigned seed, int frames, Game& game) {
    outside = {};
    outside.chance.seed(seed);
    static const double fails[] = {0, 0.02, 0.1, 0.3}, nevers[] = {0, 0, 0.02, 0.1};
    outside.fail = fails[outside.below(4)], outside.never = nevers[outside.below(4)];
    outside.badTalk = outside.happens(0.2);
    game.rough = outside.below(2);
    for (int i = 0; i < frames; ++i) {
        if (outside.happens(0.4)) game.act();
        game.step();
        if (auto fault = game.wrong(); !fault.empty()) return fault;
    }
    if (outside.happens(0.1)) { // the server goes for good: there must always be a way on
        outside.dead = true;
        if (outside.below(2)) TQUISystemManager::setScreenChange("HOME", {.isForceSamePage = true});
        for (int i = 0; i < 2 * minute; ++i) {
            if (outside.happens(0.2)) game.tap(outside.below(3));
            game.step();
            if (auto fault = game.wrong(); !fault.empty()) return "with a dead server, " + fault;
        }
        outside.dead = false;
    }
    outside.calm = true;
    std::string restless;
    for (int still = 0, i = 0; still < 20; ++i) {
        if (i > 7 * minute) return "it never rests: " + restless;
        if (outside.happens(0.3)) game.tap(true);
        game.step();
        if (auto fault = game.wrong(); !fault.empty()) return fault;
        restless = game.restless();
        still = restless.empty() ? still + 1 : 0;
    }
    return "";
}

int setting(const char* name, int otherwise) {
    const char* set = std::getenv(name);
    return set ? std::atoi(set) : otherwise;
}

} // namespace

TEST(PageWalk, ComesToRestWhateverGoesWrong) {
    TestTemplates templates;
    makeTemplates(templates);
    Watched::templates = &templates;
    Watched::load = [](std::string id) -> Routine {
        co_await answer("template " + id, id.starts_with("RES_ID_UIMaskDialog") || id == "RES_ID_UISCREENTITLE");
    };
    int steps = setting("WALK_STEPS", 300000), frames = 0;
    for (unsigned seed = setting("WALK_SEED", 1); frames < steps; ++seed) {
        Logged log;
        Game game;
        std::string fault = play(seed, 150 + seed * 7919 % 300, game);
        for (auto& line : log.lines) // only pages that never end may be cut
            if (line.find("stuck") != line.npos && line.find("BAD_") == line.npos) fault += line;
        frames += game.frame;
        if (fault.empty()) continue;
        std::string last;
        for (std::size_t i = log.lines.size() - std::min<std::size_t>(log.lines.size(), 15); i < log.lines.size(); ++i)
            last += log.lines[i] + "\n";
        FAIL() << "WALK_SEED=" << seed << " frame " << game.frame << ": " << fault << "\n"
               << game.show() << "\n"
               << last;
    }
    Watched::load = {};
}
