// What opening a page costs the main thread outside the graphics driver and decoding, from the frame that loads its
// template to the first in which it is seen. A monkey is led everywhere, and opens whatever he finds there; of each
// page the quickest opening counts, in which its pictures were at hand.
#include "journeys/errands.hpp"
#include "pages/tq_ui_page_base.hpp"
#include "support/held_pictures.hpp"
#include "support/logged.hpp"
#include "support/monkey.hpp"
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

    struct Page {
        double quickest = 1e9;
        int openings = 0;
    };
    std::map<std::string, Page> pages;

private:
    /// Who subscribes last hears last: the answers that came are decoded by then.
    void startAfterArrivals(TestScreen& screen) {
        screen.world.frames.arrivals.first().subscribe(&screen.pointer, [this] { _began = threadMicroseconds(); });
    }

    void charge(engine::World& world, double frame) {
        using STATE = TQUIObjectBase::STATE;
        if (!_coming)
            for (auto* page : world.root().all<TQUIPageBase>())
                if (page->State().get() < STATE::SHOW) _coming = page, _spent = _lastFrame;
        _lastFrame = frame;
        if (!_coming) return;
        _spent += frame;
        const STATE state = _coming->State();
        if (state < STATE::SHOW) return;
        if (state != STATE::DESTROY) {
            Page& page = pages[_coming->name()];
            page.quickest = std::min(page.quickest, _spent), ++page.openings;
        }
        _coming = {};
    }

    Handle<TQUIPageBase> _coming;
    double _began = 0, _lastFrame = 0, _spent = 0;
};

} // namespace

/// A word keeps him to the errands that have it.
int main(int count, char** words) {
    Player player;
    Logged log;
    auto pictures = holdPictures();
    for (auto& file : std::filesystem::directory_iterator(engine::folders().content + "/resources/minis"))
        if (file.path().extension() == ".png") pictures.push_back(engine::assets::textureFrom(file.path()));
    player.screen.shot();
    withoutGl();

    Stopwatch stopwatch(player.screen);
    Monkey monkey(player, 1);
    int lives = 0;
    for (const Errand& errand : errands())
        for (int round = 0; round < 3 && std::strstr(errand.way, count > 1 ? words[1] : ""); ++round) {
            player.takes(std::to_string(++lives));
            const char* setUps = *errand.setUps ? errand.setUps : "join ishidan; follow akari";
            if (!player.goesHome(fmt::format("{}; {}", means, setUps))) return std::puts("he didn't come home"), 1;
            errand.leads(player);
            player.until([&] { return monkey.plays(), false; }, 15);
        }

    std::multimap<double, std::string, std::greater<>> dearest;
    for (auto& [name, page] : stopwatch.pages)
        if (page.openings > 1) dearest.emplace(page.quickest, name);
    std::printf("%zu pages were opened more than once\n", dearest.size());
    const double limit = 360 * virtualCalls(10'000);
    int place = 0;
    for (auto& [cost, name] : dearest)
        if (++place <= 5)
            tell((name + ", in 3,600,000 calls").c_str(), cost / limit, 1);
        else
            std::printf("%-64s %8.2f\n", name.c_str(), cost / limit);
    return !holds;
}
