/*
 * Runs the whole game in a test and acts on it as a user would, by names on the screen. Everything
 * that takes time goes through frame, which steps the screen and then lets the helpers look at the
 * result; until repeats it while a condition fails. The constructor prepares folders, server and
 * chance before takes starts the game, and putDown clears what would otherwise survive into the
 * next start or device.
 */
#include "support/player.hpp"
#include "app/app_save_data.hpp"
#include "app/start/app_manager.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "core/records/user.hpp"
#include "core/util/tq_utility.hpp"
#include "engine/draw/ahead.hpp"
#include "engine/draw/texture.hpp"
#include "engine/io/random.hpp"
#include "pages/calls/app_www_manager.hpp"
#include "resources/loading/looks.hpp"
#include "resources/loading/tq_asset_bundle_loader.hpp"
#include "services/ov_client.hpp"
#include "services/service_settings.hpp"
#include "support/album.hpp"
#include "support/click_sounds.hpp"
#include "support/failing_call.hpp"
#include "support/home.hpp"
#include "support/odd_answer.hpp"
#include "support/somebody.hpp"

namespace {

constexpr double frameTime = 1 / 30.;

/// Where a bare test screen finds its pictures. He has only what his device has.
const std::string shippedWhole[] = {BUILD_DIR "/content/resources/atlases", BUILD_DIR "/content/resources/textures",
                                    BUILD_DIR "/content/resources/movies"};

// Parents come before their children, and an inactive object hides all that is below it.
void collect(Object& below, const std::string& name, std::vector<Object*>& found) {
    if (!below.active()) return;
    if (below.name == name) found.push_back(&below);
    for (auto& child : below.children()) collect(*child, name, found);
}

std::vector<Object*> shown(engine::World& world, const std::string& name) {
    std::vector<Object*> found;
    collect(world.root(), name, found);
    return found;
}

// The name is taken by value, because the routine goes on after the caller's argument is gone.
Routine signUp(std::string name) {
    auto server = AppWWWManager::Instance();
    auto key = co_await server->callWebAPIAsObservable<API_user_getRegisterKey::result>(failing_call::own());
    auto user = co_await server->callWebAPIAsObservable<API_user_registerUser::result>(
        failing_call::own({{"user_name", name}, {"register_code", TQUtility::EncryptRJ256((*key)->REGISTER_KEY)}}));
    auto& account = AccountManager::Instance();
    account.UserName = name, account.Password = (*user)->PASSWORD;
    account.TutorialStep = std::to_string(AppTutorialManager::FINAL_STEP);
    account.IsFirstMigration = false;
    // Set last, since registers waits for this field and starts the game again as soon as it is
    // filled.
    account.UserID = std::to_string((*user)->USER_ID);
}

} // namespace

// ---- his devices

Player::Player(const std::string& content, const std::string& served)
    : server(served), screen(640, album::screenHeight()) {
    screen.awaited = [this] {
        engine::ahead::awaitAll();
        // After a wait that ran out, the next ones get only a millisecond until one succeeds. So a
        // silent server costs the full patience once, not in every frame.
        _silent = !engine::WebRequest::awaitAll(_silent ? 0.001 : std::max(patience, 0.001));
    };
    engine::folders().content = std::filesystem::absolute(BUILD_DIR + content);
    TQGameSettings::Instance()->moveServer(server.url);
    ServiceSettings::Reload();
    ServiceSettings::Instance()->analyticsURL = ""; // its worker goes by the real clock, and would outlive this server
    TQUtility::readScreen = [this] { return screen.screenshot(); };
    setenv("XDG_PICTURES_DIR", (root + "/pictures").c_str(), 1);
    // Each run of a test plays the same game. LUCK makes it another.
    const std::string luck = std::getenv("LUCK") ? std::getenv("LUCK") : "1";
    engine::seedRandom(unsigned(std::stoi(luck)));
    server.arrange("dice " + luck);
    engine::Texture::halves = true; // as on any screen of this size
    // The asset folders are shared by the process, so the destructor puts them back for other
    // tests.
    for (auto& folder : shippedWhole) engine::assets::removeFolder(folder);
    prepareLooks();
    offerAppScenes(scenes);
    // The helpers are aimed before takes, whose start already runs a frame and so calls their
    // watch functions.
    failing_call::aim(*this);
    odd_answer::aim(*this);
    album::open(*this);
    takes("first");
}

Player::~Player() {
    failing_call::report(*this);
    putDown();
    // The function holds this player's address and must not outlive him.
    TQUtility::readScreen = {};
    for (auto& folder : shippedWhole) engine::assets::addFolder(folder);
}

void Player::start() {
    failing_call::report(*this);
    scenes.load("boot"), frame();
}

/// Ends the game, and what it keeps in memory from one start to the next.
void Player::putDown() {
    // Relies on destroy taking the child out of the list at once; the loop ends when none is left.
    auto& all = screen.world.root().children();
    while (!all.empty()) all.back()->destroy();
    TQDBManager::Instance().CloseAll();
    TQAssetBundleLoader::Instance().allForceUnload();
    AppSaveData::Clear();
    AppManager::DBVer.clear();
    orvanta_analytics::OVClient::DestroyInstance();
}

void Player::takes(const std::string& device) {
    // The old game ends while the folders are still its own; only then do they change.
    putDown();
    auto& folders = engine::folders();
    // Each device keeps its own folder below root, so going back to one finds its data again.
    const std::string place = device == "first" ? root : root + "/devices/" + device;
    engine::files::makeFolder(folders.data = place + "/data");
    engine::files::makeFolder(folders.cache = place + "/cache");
    TQUtil_DataRecorder::Replaced().next();
    start();
}

void Player::registers(const std::string& name) {
    until(&TQUtil_DataRecorder::IsInit);
    auto& id = AccountManager::Instance().UserID;
    // Emptied first, or the wait below would take an earlier account's number for the new one.
    id = "";
    AppWWWManager::Instance()->run(signUp(album::name(name)));
    if (!until([&] { return !id.get().empty(); })) throw std::runtime_error("the server gave no account");
    if (!somebody().empty()) server.arrange(somebody());
    start();
}

bool Player::goesHome(const std::string& setUps) { return entersTown(*this, setUps) && settlesAtHome(*this); }

// ---- time

void Player::frame() {
    screen.frames(1, frameTime);
    // Some helpers get frame itself and can step further frames from inside this one.
    failing_call::answer(*this, [this] { frame(); });
    // May leave by an exception, which then passes through whatever had asked for the frame.
    odd_answer::watch(*this);
    click_sounds::watch(*this);
    album::watch(*this, [this] { frame(); });
}

bool Player::until(const std::function<bool()>& test, double most) {
    // Time is counted in frames, not by the clock: 2 seconds are about 60 frames however long they
    // take. The test comes before each frame and isn't repeated after the last.
    for (double t = 0; t < most; t += frameTime, frame())
        if (test()) return true;
    return false;
}

void Player::plays(double seconds) {
    until([] { return false; }, seconds);
}

// ---- what he sees

TQUIContentBase* Player::front(TQUIContentManager& pages) {
    // While pages change there is no front page, so callers don't act on one that is coming or
    // going.
    return pages.IsStateIdle() ? pages.CurrentPage().get() : nullptr;
}

// Goes down two levels: the page on the system's stack has a manager of its own, whose current
// page is the answer. The name is empty if either level is missing or changing, or if the page
// takes no touch.
std::string Player::page() {
    auto system = TQSystemManager::IsInit() ? TQUISystemManager::Instance() : nullptr;
    auto* place = system ? front(system->CacheStackManager()) : nullptr;
    auto* pages = place ? place->get<TQUIContentManager>() : nullptr;
    auto* page = pages ? front(*pages) : nullptr;
    return page && page->IsTouchEnable() ? page->name() : "";
}

bool Player::waitsFor(const std::string& name, double most) {
    return until([&] { return sees(name); }, most);
}

bool Player::isAsked() {
    // Dialogs have their own manager, apart from the one page() reads, so both can report
    // something at once.
    auto* dialogs = screen.world.root().find("MaskDialogs");
    auto* page = dialogs ? front(*dialogs->get<TQUIContentManager>()) : nullptr;
    return page && page->IsTouchEnable();
}

std::string Player::text(const std::string& label) {
    auto found = shown(screen.world, label);
    // Of several labels with this name, the last in tree order counts.
    return found.empty() ? "" : found.back()->get<engine::UILabel>()->text();
}

bool Player::finds(const std::string& name) { return !shown(screen.world, name).empty(); }

void Player::look(const std::string& name) {
    screen.shot(0.05);
    screen.keep(name);
    album::keep(*this, name);
}

// ---- what he does

bool Player::open(const std::string& resID) {
    auto& screens = TQUISystemManager::Instance()->CacheStackManager();
    return screens.CurrentPage()->get<TQUIContentManager>()->PageOpenOverFrame(resID);
}

bool Player::tap(const std::string& name) {
    for (auto* object : shown(screen.world, name)) {
        const Vec2 at = object->worldPosition().xy();
        auto there = screen.pointer.objectsAt(at);
        // Something that lies beneath another object, or out of reach, is passed over in favour of
        // the next namesake.
        if (there.empty() || there.front() != object) continue;
        // Frames pass while he rests, and the objects found may be gone by then, so the search
        // starts afresh.
        if (screen.pointer.tapsOn(at)) return rests(at), tap(name);
        screen.tap(at);
        return true;
    }
    return false;
}

void Player::tap(Vec2 at) {
    rests(at);
    screen.tap(at);
}

void Player::rests(Vec2 at) {
    until([&] { return !screen.pointer.tapsOn(at); });
}

void Player::type(const std::string& text) {
    // Selecting everything first lets the new text replace what the field held.
    screen.pointer.key(engine::Key::SelectAll), screen.pointer.type(text), screen.frames(2);
}
