// What opening a page or a screen costs the main thread outside the graphics driver and decoding. A page: from the
// frame that loads its template to the first in which it is seen. A screen: from the request until its first page is
// seen. A monkey is led everywhere, and opens whatever he finds there; of each the quickest opening counts, in which
// its pictures were at hand. What a first opening costs more is measured in processes that have shown nothing but the
// way there.
#include "core/system_error_manager.hpp"
#include "engine/draw/texture.hpp"
#include "engine/io/location.hpp"
#include "journeys/errands.hpp"
#include "journeys/open_screens.hpp"
#include "pages/tq_ui_page_base.hpp"
#include "support/held_pictures.hpp"
#include "support/home.hpp"
#include "support/logged.hpp"
#include "support/monkey.hpp"
#include "support/pupil.hpp"
#include "support/traveller.hpp"
#include "virtual_calls.hpp"
#include "without_gl.hpp"
#include <cstring>
#include <ctime>
#include <fmt/format.h>

namespace {

double threadMicroseconds() {
    timespec now;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return double(now.tv_sec) * 1e6 + double(now.tv_nsec) / 1e3;
}

struct Opened {
    double quickest = 1e9;
    int times = 0;
};
std::map<std::string, Opened> opened; ///< pages and screens

void keep(const std::string& name, double cost) {
    Opened& its = opened[name];
    its.quickest = std::min(its.quickest, cost), ++its.times;
}

/// Charges each frame to what is on its way in it.
class Stopwatch {
public:
    explicit Stopwatch(TestScreen& screen) {
        auto& world = screen.world;
        startAfterArrivals(screen);
        world.drawing.subscribe(&screen.pointer, [this, &screen] {
            if (screen.canvas.update()) screen.canvas.draw();
            const double frame = threadMicroseconds() - _began;
            chargePages(screen.world, frame), chargeScreen(frame);
            startAfterArrivals(screen);
        });
    }

private:
    using STATE = TQUIObjectBase::STATE;

    /// Who subscribes last hears last: the answers that came are decoded by then.
    void startAfterArrivals(TestScreen& screen) {
        screen.world.frames.arrivals.first().subscribe(&screen.pointer, [this] { _began = threadMicroseconds(); });
    }

    void chargePages(engine::World& world, double frame) {
        for (auto* page : world.root().all<TQUIPageBase>())
            if (page->State().get() < STATE::SHOW && !std::ranges::count(_coming, page, &Coming::page))
                _coming.push_back({page, _lastFrame});
        _lastFrame = frame;
        for (auto& coming : _coming) {
            coming.spent += frame;
            const STATE state = coming.page ? coming.page->State().get() : STATE::DESTROY;
            if (state < STATE::SHOW) continue;
            if (state != STATE::DESTROY) keep(coming.page->name(), coming.spent);
            coming.page = {};
        }
        std::erase_if(_coming, [](const Coming& coming) { return !coming.page; });
    }

    /// But for the one that the game starts with: that is the start.
    void chargeScreen(double frame) {
        const auto system = TQUISystemManager::Instance();
        const bool starts = _system != system;
        if (!system) return;
        const auto& screens = system->CacheStackManager();
        const Handle<TQUIContentBase> now = screens.CurrentPage();
        const bool changes = !system->requested().empty() || (now ? now != _screen : !screens.IsStateIdle());
        _change = changes ? _change + frame : 0;
        const Handle page = now && now != _screen ? now->get<TQUIContentManager>()->CurrentPage() : nullptr;
        if (!page || page->State().get() < STATE::SHOW) return;
        if (!starts) keep(now->name(), _change);
        _system = system, _screen = now, _change = 0;
    }

    struct Coming {
        Handle<TQUIPageBase> page;
        double spent;
    };
    std::vector<Coming> _coming;
    Handle<TQUISystemManager> _system;
    Handle<TQUIContentBase> _screen; ///< the last that came
    double _began = 0, _lastFrame = 0, _change = 0;
};

/// With all pictures decoded and on the card, and none drawn.
struct Prepared {
    explicit Prepared(Player& player) : pictures(holdPictures()) {
        for (auto& file : engine::files::list(minis))
            if (file.ends_with(".png")) pictures.push_back(engine::assets::textureFrom(minis + file));
        player.screen.shot();
        withoutGl();
        for (auto& texture : engine::assets::textures()) texture->id();
        // A traveller gives up when the screen stays dark.
        epoxy_glReadPixels = [](GLint, GLint, GLsizei width, GLsizei height, GLenum, GLenum, void* pixels) {
            std::memset(pixels, 255, std::size_t(4 * width * height));
        };
    }
    const std::string minis = engine::folders().content + "/resources/minis/";
    std::vector<std::shared_ptr<void>> pictures;
};

constexpr int rounds = 3;

/// The least that 10,000 virtual calls have taken: whatever else the machine does only slows them.
double calls = 1e9;
void measureCalls() { calls = std::min(calls, virtualCalls(10'000)); }

/// He is led on each errand that has this word.
void goesOut(Player& player, const char* word) {
    engine::location() = std::make_unique<engine::FixedLocation>(engine::Location::Place{35, 135});
    // His seconds are shorter than the town's, where others take their time to answer him.
    auto& frames = player.screen.world.frames;
    frames.arrivals.subscribe(&player.screen.pointer, [&] {
        if (frames.frame % 30 == 0) player.server.arrange("wait 1");
    });
    Monkey monkey(player, 1);
    int lives = 0;
    for (const Errand& errand : errands())
        for (int round = 0; round < rounds && std::strstr(errand.way, word); ++round) {
            measureCalls();
            player.takes(std::to_string(++lives));
            const char* setUps = *errand.setUps ? errand.setUps : "join ishidan; follow akari";
            if (!player.goesHome(fmt::format("{}; {}", means, setUps))) throw std::runtime_error("he didn't come home");
            errand.leads(player);
            player.until([&] { return monkey.plays(), false; }, 15);
        }
}

/// What only a newcomer sees.
void comesToTown(Player& player) {
    for (int round = 0; round < rounds; ++round) {
        measureCalls();
        player.takes("new" + std::to_string(round));
        if (Traveller traveller(player); !traveller.beginsTutorial()) throw std::runtime_error(traveller.fault);
        Pupil pupil(player);
        player.until([&] { return pupil.acts(), Pupil::step() == AppTutorialManager::FINAL_STEP; }, 900);
    }
}

void changesTo(Player& player, const char* screen) {
    const Handle<TQUIContentBase> before = TQUISystemManager::Instance()->CacheStackManager().CurrentPage();
    TQUISystemManager::setScreenChange(screen);
    if (!player.until([&] { return !before && !player.page().empty(); }))
        throw std::runtime_error(screen + std::string(" didn't come"));
}

/// In one sitting: from the second round on he has seen what most of them show.
void goesRound(Player& player) {
    player.takes("round"), player.registers();
    for (int round = 0; round < rounds; ++round) {
        if (!player.goesHome(means)) throw std::runtime_error("he didn't come home");
        for (auto* screen : openScreens) changesTo(player, screen);
    }
}

/// The town closes. That screen is a scene of its own, with no page.
void isSentOff(Player& player) {
    for (int round = 0; round < rounds; ++round) {
        player.takes("closed");
        if (!player.goesHome()) throw std::runtime_error("he didn't come home");
        const double began = threadMicroseconds();
        SystemErrorManager::OpenMaintenance("メンテナンス中", "終わるまでお待ちください。", "");
        player.plays(1 / 30.);
        if (!player.finds("UIScreenMaintenance")) throw std::runtime_error("the town didn't close");
        keep("UIScreenMaintenance", threadMicroseconds() - began);
    }
}

// ---- first openings: the signs of a page are printed then, and the system hands out memory for it

constexpr const char* firstTime = ", first after a start";

/// Goes from the title through the home page to one other screen, and tells what each opening cost.
void goesTo(const char* screen) {
    Player player;
    const Prepared prepared(player);
    player.registers();
    player.server.arrange(fmt::format("{}; join ishidan; follow akari", means));
    if (!player.waitsFor("UIPageTitle_Main")) throw std::runtime_error("the title didn't come");
    Stopwatch stopwatch(player.screen);
    if (!entersTown(player) || !settlesAtHome(player)) throw std::runtime_error("he didn't come home");
    changesTo(player, screen);
    for (auto& [name, its] : opened)
        if (its.times == 1) std::printf("opened first %s %f\n", name.c_str(), its.quickest);
}

void startsAnewForEach(const char* program) {
    for (auto* screen : openScreens)
        for (int round = 0; round < rounds; ++round) {
            measureCalls();
            FILE* other = popen(fmt::format("'{}' to {}", program, screen).c_str(), "r");
            char line[200], name[100];
            double cost;
            while (other && std::fgets(line, sizeof line, other))
                if (std::sscanf(line, "opened first %99s %lf", name, &cost) == 2)
                    keep(name + std::string(firstTime), cost);
            if (!other || pclose(other)) throw std::runtime_error(screen + std::string(" couldn't be opened first"));
        }
}

/// Of those openings, in shares of 3,600,000 calls.
void tellDearest(bool (*counts)(const std::string& name), double most) {
    const double unit = 360 * calls;
    std::multimap<double, std::string, std::greater<>> dearest;
    for (auto& [name, its] : opened)
        // What was opened only once also made what the next ones find: it only counts where it holds all the same.
        if (counts(name) && (its.times > 1 || its.quickest <= unit)) dearest.emplace(its.quickest / unit, name);
    int place = 0;
    for (auto& [cost, name] : dearest)
        if (++place <= 5)
            tell(name.c_str(), cost, most);
        else
            std::printf("%-64s %8.2f\n", name.c_str(), cost);
}

bool isFirst(const std::string& name) { return name.ends_with(firstTime); }
bool isScreen(const std::string& name) { return name.starts_with("UIScreen"); }

} // namespace

/// A word keeps him to the errands that have it; "newcomer" to the first night, "first" to first openings, "round" to
/// all screens that need no errand.
int main(int count, char** words) {
    Logged log;
    if (count > 2) return goesTo(words[2]), 0;
    const std::string word = count > 1 ? words[1] : "";
    const bool newcomers = word.empty() || word == "newcomer";
    if (word.empty() || word == "first") startsAnewForEach(words[0]);
    if (word != "first") {
        Player player;
        const Prepared prepared(player);
        Stopwatch stopwatch(player.screen);
        if (newcomers) comesToTown(player);
        if (word != "newcomer") goesOut(player, word.c_str());
        if (word.empty() || word == "round") goesRound(player);
        if (word.empty()) isSentOff(player);
    }
    if (newcomers) {
        Player player("/content/client"); // who has to download the rest
        const Prepared prepared(player);
        Stopwatch stopwatch(player.screen);
        for (int round = 0; round < rounds; ++round) {
            player.takes("bare" + std::to_string(round)), player.registers();
            if (Traveller traveller(player); !traveller.goesHome()) throw std::runtime_error(traveller.fault);
        }
    }

    measureCalls();
    std::printf("%zu openings were measured\n", opened.size());
    for (auto& file : engine::files::list(BUILD_DIR "/content/resources/templates"))
        if (const auto name = file.substr(0, file.find('.'));
            word.empty() && (name.starts_with("UIPage") || name.starts_with("UIScreen")) && !opened.contains(name))
            std::printf("%s was not\n", name.c_str());
    tellDearest([](auto& name) { return !isFirst(name); }, 1);
    tellDearest([](auto& name) { return isFirst(name) && !isScreen(name); }, 1);
    // The first change also brings the bars, and home the login.
    tellDearest([](auto& name) { return isFirst(name) && isScreen(name); }, 2);
    return !holds;
}
