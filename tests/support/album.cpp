/*
 * Photographs pages while other tests play, and notes the texts in them that don't fit. open()
 * prepares the folder, watch() runs after each frame and takes a picture of a page that has none
 * yet, and keep() stores a test's own shot. Without ALBUM these three return at once.
 */
#include "support/album.hpp"
#include "support/misfits.hpp"
#include <set>

namespace {

const std::string form = std::getenv("ALBUM") ? std::getenv("ALBUM") : "";
const std::string folder = SOURCE_DIR "/build/album/" + form + "/";
constexpr int framesToRest = 24, framesBetweenReadings = 10;

using STATE = TQUIObjectBase::STATE;

/// Screens and the places that hold them are no pages.
bool isShownPage(TQUIContentBase& content) {
    const STATE state = content.State();
    return (state == STATE::SHOW || state == STATE::IDLE) && content.object()->activeInTree() &&
           (content.name().starts_with("UIPage") || content.name().starts_with("UIMaskDialog"));
}

void read(TQUIContentBase& page) {
    // Kept for the whole run, so a fault of a label is written once per page, even if its text
    // changes later.
    static std::set<std::string> told;
    for (auto& misfit : misfits(*page.object()))
        if (told.insert(page.name() + misfit.label + misfit.fault).second)
            std::ofstream(folder + "labels.txt", std::ios::app)
                << page.name() << "\t" << misfit.label << "\t" << misfit.fault << "\t" << misfit.text << "\n";
}

/// A page that goes by itself is kept as it was halfway.
void photograph(Player& player, Handle<TQUIContentBase> page, const std::function<void()>& frame) {
    // Made up front, because the page may be gone once frames are played.
    const std::string file = folder + page->name() + ".png";
    player.screen.canvas.setScreen({640, album::screenHeight()}); // some travel with a tiny one
    engine::Image picture = player.screen.screenshot();
    // Pictures are taken again after frames 12 and 24. If the page leaves earlier, the last one
    // before that is written.
    for (int frames = 1; frames <= framesToRest; ++frames) {
        frame();
        if (!page || !isShownPage(*page)) break;
        if (frames % (framesToRest / 2) == 0) picture = player.screen.screenshot();
    }
    picture.write(file);
}

} // namespace

int album::screenHeight() { return form == "tall" ? 1386 : 1136; }

std::string album::name(const std::string& wanted) { return form == "full" ? "魑魅魍魎が跋扈する夜" : wanted; }

void album::open(Player& player) {
    if (form.empty()) return;
    engine::files::makeFolder(folder);
    if (form == "full") player.server.always("fullest");
}

void album::watch(Player& player, const std::function<void()>& frame) {
    static bool watches = false;
    static std::map<std::string, int> framesShown;
    // `frame` may come back into watch() while a page is photographed; the flag makes that inner
    // call return.
    if (form.empty() || std::exchange(watches, true)) return;

    auto& world = player.screen.world;
    const auto all = world.root().all<TQUIContentBase>();
    // Handles are copied first, since photographing plays frames in which pages can vanish; a
    // vanished one then tests as false.
    for (Handle<TQUIContentBase> page : std::vector<Handle<TQUIContentBase>>(all.begin(), all.end())) {
        if (!page || !isShownPage(*page)) continue;
        // An idle page counts as there at once, another only after more than 2 * 24 = 48 frames
        // counted under its name.
        const bool isIdle = page->State() == STATE::IDLE;
        // Some pages play all that they have while they come.
        const bool isThere = isIdle || ++framesShown[page->name()] > 2 * framesToRest;
        const bool isNew = isThere && !std::filesystem::exists(folder + page->name() + ".png");
        if (isNew) photograph(player, page, frame);
        // Idle pages are read again every 10 frames, as their texts may change.
        if (page && (isNew || (isIdle && world.frames.frame % framesBetweenReadings == 0))) read(*page);
    }
    watches = false;
}

void album::keep(Player& player, const std::string& name) {
    if (form.empty()) return;
    player.screen.picture.write(folder + "look-" + name + ".png");
    for (auto* page : player.screen.world.root().all<TQUIContentBase>())
        if (isShownPage(*page)) read(*page);
}
