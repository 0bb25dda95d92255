// People tap twice, and tap on where they tapped before: only their first tap was meant. Here somebody does so, above
// all where something else comes up under his finger. What only his later taps make the game ask of the town is a
// fault.
//
// Two places are tried each time. HASTY=btGym leads him along the errands with that word, HASTY=1/8 along the first
// eighth of all, and on to whatever opens there. Then he also tells where a sensible person taps in vain.
#include "core/records/chara.hpp"
#include "engine/affine.hpp"
#include "engine/io/location.hpp"
#include "engine/ui/click_watcher.hpp"
#include "engine/ui/touch_area.hpp"
#include "journeys/clockwork.hpp"
#include "journeys/errands.hpp"
#include "pages/calls/app_www_manager.hpp"
#include "support/held_pictures.hpp"
#include "support/home.hpp"
#include <algorithm>
#include <cstdlib>
#include <cstring>
#include <deque>
#include <fmt/ranges.h>
#include <gtest/gtest.h>
#include <set>
#include <sstream>

using engine::Rect, engine::UILabel;

namespace {

/// These write in the town, but take nothing from him that another tap doesn't give back, or that he hasn't just been
/// told of. A new call isn't among them until somebody has thought of it.
constexpr std::string_view harmless =
    " battle/addUnitExp battle/setFormation bbs/goodMessage chara/setDeckInfo chara/setDeckPosition chara/setLock "
    "chara/setMainDeck chara/setSkin emblem/setEmblem follow/UpdateStatus info/setInfo maker/setFavorite maker/setGood "
    "present/receivePresent pvp/endWatch pvp/setLocation pvp/setLocationPoolStatus quest/startGame quest/startStage "
    "session/extend session/update shop/setAge system/endSubResourceDownload system/initialize "
    "system/startSubResourceDownload tutorial/manageProgress user/mainPage user/setNaviCharacter user/startSeason "
    "voice/setUserVoice voice/setVoiceChara weapon/setItem ";

bool costs(const std::string& call, const APIParameters& fields) {
    if (call == "chara/selectOverlapProcessing") // else he keeps the unit, or mixes it in
        return *fields.find("result_div") == std::to_string(API_chara_selectOverlapProcessing::Crystals);
    const auto name = call.substr(call.find('/') + 1);
    return !name.starts_with("get") && !name.starts_with("search") && !name.starts_with("check") &&
           !name.ends_with("Wait") && harmless.find(" " + call + " ") == harmless.npos;
}

struct Rhythm {
    double seconds;
    int taps = 6;
    const char* line = ""; ///< an order of the `Clockwork`
};
constexpr Rhythm rhythms[] = {{0.2}, {0.4}, {0.6}, {0.7}, {0.4, 12, "slow"}};

struct Thing {
    std::string name, text;
    Rect box; ///< where it can be touched, on the page
    bool operator==(const Thing&) const = default;
    Vec2 at() const { return {box.x + box.width / 2, box.y + box.height / 2}; }
};

Rect common(const Rect& a, const Rect& b) {
    const float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
    return {x, y, std::min(a.right(), b.right()) - x, std::min(a.top(), b.top()) - y};
}

Rect boxOf(const engine::UITouchArea& area) {
    const auto place = engine::Affine::ofTree(*area.object());
    const Rect box = area.box();
    const Vec2 from = place(box.x, box.y).xy(), to = place(box.right(), box.top()).xy();
    return common({from.x, from.y, to.x - from.x, to.y - from.y}, {-320, -568, 640, 1136});
}

bool hearsTouches(const Object& object) {
    return std::ranges::any_of(object.components(),
                               [](auto& part) { return dynamic_cast<engine::UITouchable*>(part.get()); });
}

/// To a page: an errand from home, and taps from there on.
struct Way {
    std::string steps;
    std::vector<Thing> taps = {};
    Errand errand = {}; ///< the rest of it

    std::string name() const {
        std::string name = steps;
        for (auto& thing : taps) name += fmt::format(" > {} '{}'", thing.name, thing.text);
        return name;
    }
};

struct HastyFinger : testing::Test {
    /// Each time as somebody new: what he did before is undone.
    bool comesBy(const Way& way) {
        player.takes(std::to_string(++lives));
        player.registers();
        clockwork.arranges(
            fmt::format("{}; {}", means, *way.errand.setUps ? way.errand.setUps : "found 猿組; made 2; follow akari"));
        if (!player.goesHome()) return false;
        knowsTheTown(player);
        Errand errand = way.errand;
        errand.way = way.steps.c_str();
        const bool isLed = errand.leads(player).empty() && settles();
        return isLed && std::ranges::all_of(way.taps, [&](auto& it) { return player.tap(it.at()), settles(); });
    }
    bool settles() {
        int calm = 0;
        return player.until(
            [&] {
                const bool isFree = !player.page().empty() || player.isAsked();
                calm = isFree && !AppWWWManager::Instance()->LoadingCount() ? calm + 1 : 0;
                return calm > 10;
            },
            20);
    }

    // ---- what he sees

    /// What he can tap, the smallest first.
    std::vector<Thing> things() {
        std::vector<Thing> found;
        for (auto* area : player.screen.world.root().all<engine::UITouchArea>()) {
            const Object& object = *area->object();
            if (!object.activeInTree() || !area->enabled() || !hearsTouches(object)) continue;
            auto* label = object.belowActive<UILabel>();
            const Thing thing{object.name, label ? label->text() : "", boxOf(*area)};
            if (lies(thing.name, thing.box)) found.push_back(thing);
        }
        std::ranges::stable_sort(found, {}, [](auto& thing) { return thing.box.width * thing.box.height; });
        return found;
    }
    /// Is something of that name on top, in the middle of this box?
    bool lies(const std::string& name, const Rect& box) {
        const auto there = player.screen.pointer.objectsAt(Thing{.box = box}.at());
        return box.width > 4 && box.height > 4 && !there.empty() && there.front()->name == name;
    }

    // ---- what he does

    /// The calls that cost him something, while he taps on at one place or, having tapped once, waits as long.
    std::vector<std::string> callsAfter(Vec2 at, const Rhythm& rhythm, bool isHasty) {
        std::vector<std::string> calls;
        const Handle server = AppWWWManager::Instance();
        const auto before = server->onCallApiCompleted;
        server->onCallApiCompleted = [&](auto& path, auto& fields, auto& header) {
            if (before) before(path, fields, header);
            const auto call = path.substr(6, path.rfind('.') - 6); // appli/CALL.json
            // Whether he joins a battle or opens one depends on who else is waiting.
            if (costs(call, fields)) calls.push_back(call == "pvp/joinGame" ? "pvp/startGame" : call);
        };
        clockwork.orders(rhythm.line);
        player.tap(at);
        for (int taps = 1; taps < rhythm.taps; ++taps) {
            player.plays(rhythm.seconds - 2 / 30.);
            isHasty ? player.screen.tap(at) : player.screen.frames(2);
        }
        player.plays(*rhythm.line ? 6 : 2);
        clockwork.orders("");
        if (server) server->onCallApiCompleted = before;
        std::ranges::sort(calls);
        return calls;
    }

    /// Taps on at a thing of the page to which this way leads, and at all of its name that lie below what has come up.
    void tapsOn(const Way& way, const Thing& thing) {
        const auto before = things();
        std::vector<Thing> above;
        const auto looks = [&] {
            settles();
            for (auto& it : things())
                if (!std::ranges::count(before, it) && !std::ranges::count(above, it)) above.push_back(it);
        };
        std::vector<Vec2> places{thing.at()};
        const auto findsPlace = [&] {
            for (auto& other : above)
                for (auto& it : before) {
                    const Thing both{.box = common(it.box, other.box)};
                    const auto isNear = [&](Vec2 place) { return (place - both.at()).length() < 24; };
                    if (it.name == thing.name && lies(it.name, both.box) && std::ranges::none_of(places, isNear))
                        return places.push_back(both.at()), true;
                }
            return false;
        };

        callsAfter(thing.at(), rhythms[0], false), looks();
        if (!above.empty()) ways.push_back(way), ways.back().taps.push_back(thing);
        for (std::size_t tries = 0; tries < mostPlaces && comesBy(way) && (!tries || findsPlace()); ++tries) {
            const Vec2 at = places.back();
            const Rhythm& rhythm = rhythms[tried++ % std::size(rhythms)];
            const auto calls = callsAfter(at, rhythm, true);
            looks();
            if (calls.empty() || !comesBy(way)) continue;
            std::vector<std::string> unread;
            std::ranges::set_difference(calls, callsAfter(at, rhythm, false), std::back_inserter(unread));
            if (!unread.empty())
                ADD_FAILURE() << fmt::format("{} > {}, at ({:.0f}, {:.0f}) each {} s {}: {}", way.name(), thing.name,
                                             at.x, at.y, rhythm.seconds, rhythm.line, fmt::join(unread, ", "));
        }
    }

    /// Goes once more to the page before him, and there at once to something else, or to what lies where he has tapped.
    /// He taps until it is taken.
    void tapsSensibly(const Way& way) {
        const Vec2 last = way.taps.back().at();
        const auto all = things();
        std::vector<Vec2> places;
        const auto other = std::ranges::find_if(all, [&](auto& it) { return (it.at() - last).length() > 60; });
        if (other != all.end()) places.push_back(other->at());
        if (std::ranges::any_of(all, [&](auto& it) { return it.box.contains(last); })) places.push_back(last);
        const std::string page = player.page();
        for (Vec2 at : places) {
            if (!comesBy({way.steps, {way.taps.begin(), way.taps.end() - 1}, way.errand})) return;
            player.tap(last);
            bool isTaken = false;
            Scope watching(&player.screen.world.root());
            player.screen.world.root().get<engine::UIClickWatcher>()->clicking.subscribe(
                &watching, [&](Handle<Object>) { isTaken = true; });
            for (int taps = 0; taps < 8 && !isTaken; ++taps) {
                player.plays((at == last ? 0.8 : 0.5) - 2 / 30.);
                const bool isFree = player.sees(page);
                player.screen.tap(at);
                if (isFree && !isTaken)
                    fmt::print("in vain: tap {} on {} at ({:.0f}, {:.0f}){}\n", taps + 1, page, at.x, at.y,
                               at == last ? ", where he had tapped" : "");
            }
        }
    }

    /// All that can be tapped on one page, unless he knows it.
    void sweeps(const Way& way) {
        if (!comesBy(way)) return;
        std::string page = player.page();
        if (page.empty() || page.find("Dialog") != page.npos) // one dialog serves many occasions
            page += " after " + (way.taps.empty() ? way.steps : way.taps.back().name);
        if (!known.insert(page).second) return;
        fmt::print("{} lives, {} places: {}, by {}\n", lives, tried, page, way.name()), std::fflush(stdout);
        const auto all = things();
        if (!way.taps.empty()) tapsSensibly(way);
        for (auto& thing : all)
            if (known.insert((isOfBars(thing) ? "" : page) + "." + thing.name).second && comesBy(way))
                tapsOn(way, thing);
    }
    /// The way back leads elsewhere from each page; the others needn't be tried again.
    bool isOfBars(const Thing& thing) {
        const auto* bars = player.screen.world.root().find("UIOverPageGNavi_Main");
        return thing.name != "btBack" && bars && bars->find(thing.name);
    }

    /// To each page along the errands with this word, or of this share ("1/3"), and to whatever opens from there.
    void goesEverywhere(const char* which) {
        int part = 1, parts = 1;
        const bool isShare = std::sscanf(which, "%d/%d", &part, &parts) == 2;
        for (std::size_t i = isShare ? part - 1 : 0; i < errands().size(); i += parts) {
            const Errand& errand = errands()[i];
            if (!isShare && !std::strstr(errand.way, which)) continue;
            if (errand.opens) ways.push_back({"", {}, errand});
            std::istringstream words(errand.way);
            for (std::string steps, step; words >> step && step != "RES_ID_UISCREENDEBUG";)
                ways.push_back({steps += step + " ", {}, errand});
        }
        ASSERT_FALSE(ways.empty()) << "no errand has that word";
        for (; !ways.empty(); ways.pop_front()) sweeps(Way(ways.front()));
    }

    static constexpr std::size_t mostPlaces = 8;
    Clockwork clockwork;
    Player& player = clockwork.player;
    const std::vector<std::shared_ptr<void>> pictures = holdPictures();
    std::deque<Way> ways;        ///< still to go
    std::set<std::string> known; ///< pages, and things on them
    int lives = 0, tried = 0;
};

} // namespace

TEST_F(HastyFinger, PaysNothingUnread) {
    engine::location() = std::make_unique<engine::FixedLocation>(engine::Location::Place{35, 135});
    if (const char* which = std::getenv("HASTY")) return goesEverywhere(which);
    const Way exchange{"btGem UIPageGem Tab2"},
        skin{"btUpperMenu btMenuSkin UIPageOther_SkinList Tab2 UIObject_SkinOnSale"};
    for (auto& [way, name] : {std::pair(exchange, "btnPurchase"), std::pair(skin, "btBuy")}) {
        ASSERT_TRUE(comesBy(way)) << player.page();
        const auto all = things();
        const auto thing = std::ranges::find(all, name, &Thing::name);
        ASSERT_NE(thing, all.end()) << name;
        tapsOn(way, *thing);
    }
}
