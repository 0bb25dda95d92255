// What opening a page costs the main thread outside the graphics driver and decoding, from the frame that loads its
// template to the first in which it is seen. A monkey is led everywhere, and opens whatever he finds there; of each
// page the quickest opening counts, in which its pictures were at hand.
#include "engine/io/location.hpp"
#include "journeys/errands.hpp"
#include "pages/tq_ui_page_base.hpp"
#include "support/held_pictures.hpp"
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

struct Page {
    double quickest = 1e9;
    int openings = 0;
};
std::map<std::string, Page> pages;

/// Charges each frame to the page that is on its way in it.
class Stopwatch {
public:
    explicit Stopwatch(TestScreen& screen) {
        auto& world = screen.world;
        startAfterArrivals(screen);
        world.drawing.subscribe(&screen.pointer, [this, &screen] {
            if (screen.canvas.update()) screen.canvas.draw();
            charge(screen.world, threadMicroseconds() - _began);
            startAfterArrivals(screen);
        });
    }

private:
    /// Who subscribes last hears last: the answers that came are decoded by then.
    void startAfterArrivals(TestScreen& screen) {
        screen.world.frames.arrivals.first().subscribe(&screen.pointer, [this] { _began = threadMicroseconds(); });
    }

    void charge(engine::World& world, double frame) {
        using STATE = TQUIObjectBase::STATE;
        for (auto* page : world.root().all<TQUIPageBase>())
            if (page->State().get() < STATE::SHOW && !std::ranges::count(_coming, page, &Coming::page))
                _coming.push_back({page, _lastFrame});
        _lastFrame = frame;
        for (auto& coming : _coming) {
            coming.spent += frame;
            const STATE state = coming.page ? coming.page->State().get() : STATE::DESTROY;
            if (state < STATE::SHOW) continue;
            if (state != STATE::DESTROY) {
                Page& page = pages[coming.page->name()];
                page.quickest = std::min(page.quickest, coming.spent), ++page.openings;
            }
            coming.page = {};
        }
        std::erase_if(_coming, [](const Coming& coming) { return !coming.page; });
    }

    struct Coming {
        Handle<TQUIPageBase> page;
        double spent;
    };
    std::vector<Coming> _coming;
    double _began = 0, _lastFrame = 0;
};

/// With all pictures at hand, and none drawn.
struct Prepared {
    explicit Prepared(Player& player) : pictures(holdPictures()) {
        for (auto& file : engine::files::list(minis))
            if (file.ends_with(".png")) pictures.push_back(engine::assets::textureFrom(minis + file));
        player.screen.shot();
        withoutGl();
        // A traveller gives up when the screen stays dark.
        epoxy_glReadPixels = [](GLint, GLint, GLsizei width, GLsizei height, GLenum, GLenum, void* pixels) {
            std::memset(pixels, 255, std::size_t(4 * width * height));
        };
    }
    const std::string minis = engine::folders().content + "/resources/minis/";
    std::vector<std::shared_ptr<void>> pictures;
};

constexpr int rounds = 3;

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
        player.takes("new" + std::to_string(round));
        if (Traveller traveller(player); !traveller.beginsTutorial()) throw std::runtime_error(traveller.fault);
        Pupil pupil(player);
        player.until([&] { return pupil.acts(), Pupil::step() == AppTutorialManager::FINAL_STEP; }, 900);
    }
}

} // namespace

/// A word keeps him to the errands that have it; "newcomer" to the first night.
int main(int count, char** words) {
    Logged log;
    const std::string word = count > 1 ? words[1] : "";
    const bool newcomers = word.empty() || word == "newcomer";
    {
        Player player;
        const Prepared prepared(player);
        Stopwatch stopwatch(player.screen);
        if (newcomers) comesToTown(player);
        if (word != "newcomer") goesOut(player, word.c_str());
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

    // A first opening also makes what the next ones find: it only counts where it holds all the same.
    const double limit = 360 * virtualCalls(10'000);
    std::multimap<double, std::string, std::greater<>> dearest;
    for (auto& [name, page] : pages)
        if (page.openings > 1 || page.quickest <= limit) dearest.emplace(page.quickest, name);
    std::printf("%zu pages were measured\n", dearest.size());
    for (auto& file : engine::files::list(BUILD_DIR "/content/resources/templates"))
        if (const auto name = file.substr(0, file.find('.'));
            word.empty() && name.starts_with("UIPage") && !pages.contains(name))
            std::printf("%s was not\n", name.c_str());
    int place = 0;
    for (auto& [cost, name] : dearest)
        if (++place <= 5)
            tell((name + ", in 3,600,000 calls").c_str(), cost / limit, 1);
        else
            std::printf("%-64s %8.2f\n", name.c_str(), cost / limit);
    return !holds;
}
