#include "newcomer.hpp"
#include "battle/flow/server_exchange.hpp"
#include "core/records/all.hpp"
#include "core/tutorial_plan.hpp"
#include "hunter.hpp"
#include "town/home/missions.hpp"
#include "town/quest/action_points.hpp"
#include "town/quest/stages.hpp"
#include "town/shop/boxes.hpp"
#include "town/shop/goods.hpp"
#include "town/shop/stock.hpp"
#include "town/shop/wares.hpp"
#include "town/social/gyms.hpp"
#include "town/units/rows.hpp"
#include "town/versus/booking.hpp"
#include "town/versus/course.hpp"
#include "town/versus/residents.hpp"
#include "town/versus/standings.hpp"
#include <algorithm>

using namespace town;
using town::quest::Stage;

namespace {

// What things take, as measured on the pages: a turn, what lies round a battle, a draw.
constexpr int aTurn = 13, aQuest = 45, aMatch = 45, aDraw = 8;
/// A stage that has beaten him so often is left for the next day.
constexpr int patience = 3;
/// He gives a quest's battle up then: left to the computer, two who evade each other would never end it.
constexpr int longestBattle = 150;

const std::vector<std::string> purse = {
    "gem",           "gem-paid",     "star",        "soul",         "ticket-versus",   "ticket-quest",
    "ticket-heroes", "ticket-draw",  "ticket-gold", "medal-versus", "medal-quest",     "medal-gym",
    "bottle-wood",   "bottle-steel", "bottle-gold", "scroll-stone", "scroll-scissors", "scroll-paper"};

const char* word(bool won) { return won ? "won" : "lost"; }

int registered(int id) {
    db().run("insert into player (id, name, born) values (?, ?, ?)", id, "ユイ", now());
    welcome(id);
    return id;
}

} // namespace

Newcomer::Newcomer(Hall& hall, const Habits& habits, int seed)
    : _hall(hall), _habits(habits), _id(visit([&] { return registered(100'000'000 + seed); })),
      _random(unsigned(seed)) {
    using Progress = API_tutorial_manageProgress::result;
    for (int step : {TutorialPlan::S0210_GACHA, TutorialPlan::S0220_SHOP})
        call<Progress>({{"pid", step}}); // the first draw, and what follows it
}

std::shared_ptr<void> Newcomer::call(const records::Record& type,
                                     const std::multimap<std::string, std::string>& fields) {
    const auto text = visit([&] { return _hall.answer("", type, {fields, _id}); });
    auto result = type.make();
    fromText(text, result.get(), type);
    return result;
}

template <class R> R Newcomer::call(std::initializer_list<std::pair<std::string, int>> fields) {
    std::multimap<std::string, std::string> form;
    for (auto& [name, number] : fields) form.emplace(name, std::to_string(number));
    return *std::static_pointer_cast<R>(call(R::fields(), form));
}

void Newcomer::waits(int seconds) {
    _seconds += seconds;
    _hall.arrange(_id, fmt::format("wait {}", seconds));
}

template <class F> void Newcomer::booked(const std::string& why, F act) {
    std::vector<int> before;
    for (auto& good : purse) before.push_back(amount(good));
    act();
    for (std::size_t i = 0; i < purse.size(); ++i) {
        const int change = amount(purse[i]) - before[i];
        auto& [in, out] = _flow[purse[i]][why];
        (change > 0 ? in : out) += std::abs(change);
    }
}

void Newcomer::tellFlow() const {
    for (auto& [good, reasons] : _flow)
        for (auto& [why, change] : reasons)
            if (change.first || change.second) fmt::print("flow {} {} {} {}\n", good, change.first, change.second, why);
}

// ---- at home

void Newcomer::settlesStock() {
    visit([&] {
        for (auto& arrival : stockOf(_id)) settle(_id, arrival.id, Choice::Mix);
    });
}

void Newcomer::opensPresents() {
    while (true) {
        const auto ids = db().all<int>( // what he can't hold would only come back
            "select id from present where player = ? and not taken and kind != 'overflow' and (ends = 0 or ends > ?) "
            "limit 20",
            _id, now());
        if (ids.empty()) break;
        std::multimap<std::string, std::string> form{{"request_count", std::to_string(ids.size())}};
        for (int n = 0; int id : ids) form.emplace("reg_id" + std::to_string(++n), std::to_string(id));
        _gifts += db().value("select count(distinct parcel) from present where player = ? and not taken", _id);
        call(API_present_receivePresent::result::fields(), form);
    }
    settlesStock();
}

void Newcomer::takesRewards() {
    while (rewardsWaiting(_id) > 0)
        for (auto& mission : table("home-missions"))
            if (isCleared(_id, mission.key))
                booked("mission " + mission["kind"], [&] {
                    _gifts += call<API_mission_getMissionReward::result>({{"mission_code", mission.place}}).successFlg;
                });
    settlesStock();
}

/// What he does on pages without a battle: the missions count it, and no more of it matters here.
void Newcomer::goesAbout() {
    constexpr int aWhile = 120;
    if (_day == 2) {
        const int gym = visit([&] { return foundGym(_id, "灯籠組"); });
        call<API_gym_edit::result>({{"gym_id", gym}, {"policy", 1}}); // lets in all who ask
        _hall.arrange(_id, "tally follow 1, disciple-name 1, stage-published 1");
        _hall.arrange(_id, "give gem 40, ticket-draw 1, bottle-wood 5, medal-gym 3"); // for the lessons, and his stage
    }
    _hall.arrange(_id, "tally watch 1, post 1, emblem 1, stage-played 1, disciple-battle 1");
    waits(aWhile);
    takesRewards();
}

bool Newcomer::draws(const std::string& box, int count) {
    const Row& row = table("shop-boxes")[box];
    for (auto& page : boxList(_id).gachaPageList)
        for (auto& offer : page->gachaList) {
            if (offer->GACHA_CODE != 10 * row.place + count) continue;
            if (amount(findItem(offer->TICKET_ITEM_CODE)->word) < offer->TICKET_NUM) return false;
            booked("box " + (row["week"].empty() ? box : "week"), [&] {
                call(API_gacha_execute::result::fields(), {{"gacha_code", std::to_string(offer->GACHA_CODE)},
                                                           {"gacha_hash", offer->GACHA_HASH},
                                                           {"use_item_code", std::to_string(offer->TICKET_ITEM_CODE)},
                                                           {"use_item_count", std::to_string(offer->TICKET_NUM)}});
                settlesStock();
            });
            _draws += count;
            waits(aDraw * count);
            return true;
        }
    return false;
}

bool Newcomer::buys(const std::string& ware) {
    const Ware wanted(table("shop-wares")[ware]);
    if (amount(wanted.price.word) < wanted.price.amount) return false;
    bool done = false;
    booked("ware " + ware, [&] {
        done =
            call<API_shop_execute::result>({{"shop_item_id", wanted.code}, {"shop_item_buy_count", 1}}).resultCode == 0;
    });
    return done;
}

/// He spends all that he can.
void Newcomer::shops() {
    if (_habits.buysPass && !hasPass(_id) && (buys("pass-30") || buys("pass-7"))) opensPresents();
    std::set<std::string> saved; // medals, for what he hasn't got yet
    for (auto& row : table("shop-wares")) {
        const Ware ware(row);
        if (row["tab"] != "medals" || !item(ware.gives.front().word).isSingle()) continue;
        if (!amount(ware.gives.front().word) && !buys(row.key)) saved.insert(ware.price.word);
    }
    for (auto* ware : {"komainu", "gold-ticket", "paid-versus", "paid-quest", "paid-gym", "lucky"})
        if (!saved.contains(Ware(table("shop-wares")[ware]).price.word)) buys(ware);
    draws("daily", 1);
    while (draws("gold", 1)) {
    }
    for (const std::string& box : {std::string("wicker"), weeksBox().key, std::string("star")})
        while (draws(box, 6)) {
        }
    opensPresents();
}

void Newcomer::grows() {
    // Who fights comes first.
    std::vector<int> order;
    for (auto& unit : currentDeck(_id).units) order.push_back(unit->CHARA_ID);
    for (auto& unit : units::servantsOf(_id)) order.push_back(unit.id);
    booked("steps", [&] {
        for (int unit : order)
            while (call<API_unit_levelUp::result>({{"chara_id", unit}}).successFlg) {
            }
    });
    booked("mastery", [&] {
        for (auto& hero : heroes())
            while (!call<API_unit_heroLevelUp::result>({{"hero_item_code", world::unit(hero).ITEM_CODE}}).errorCode) {
            }
    });
    opensPresents();
}

std::vector<std::string> Newcomer::heroes() const {
    std::vector<std::string> all;
    for (auto& unit : world::units())
        if (world::isHero(*unit) && owns(_id, unit->FILE_PATH)) all.push_back(unit->FILE_PATH);
    return all;
}

/// The dearest and best grown that fit.
void Newcomer::buildsDeck(const std::string& hero) {
    const auto& lead = world::unit(hero);
    const auto isKin = [&](const std::string& art) { return world::unit(art).UNIT_TYPE_1 == lead.FINE_AFFINITY_1; };
    auto servants = units::servantsOf(_id);
    std::ranges::stable_sort(servants, std::greater{}, [&](auto& unit) {
        return 2 * (world::unit(unit.art).RARE_RANK / 10) + unit.level + 2 * isKin(unit.art);
    });
    std::multimap<std::string, std::string> form{{"item_code", std::to_string(lead.ITEM_CODE)},
                                                 {"deck_code", "1"},
                                                 {"position_code_1", std::to_string(units::owned(_id, hero).id)}};
    int left = lead.COST, place = 2;
    for (auto& unit : servants) {
        constexpr int cheapest = 2, places = 9;
        const int cost = world::unit(unit.art).COST - isKin(unit.art) * lead.FINE_AFFINITY_COST_1;
        if (place > places || cost + cheapest * (places - place) > left) continue;
        form.emplace("position_code_" + std::to_string(place++), std::to_string(unit.id));
        left -= cost;
    }
    call(API_chara_setDeckPosition::result::fields(), form);
    call<API_chara_setMainDeck::result>(
        {{"item_group_code", lead.ITEM_CODE}, {"deck_code", 1}, {"change_type", API_chara_setMainDeck::CurrentHero}});
}

// ---- quests

const Row* Newcomer::nextStage() {
    for (auto& row : table("quest-stages")) {
        const Stage stage{row};
        if (stage.isLesson() || _lost[row.key] >= patience || !stage.isOpen(_id) || stage.progress(_id).cleared)
            continue;
        const auto only = stage.rule("only");
        const auto ticket = stage.ticket();
        if ((!only || owns(_id, *only)) && (!ticket || amount(ticket->word) >= ticket->amount)) return &row;
    }
    return nullptr;
}

/// One that he has cleared, but not all of its missions.
const Row* Newcomer::unfinishedStage() {
    std::vector<const Row*> all;
    for (auto& row : table("quest-stages")) {
        const Stage stage{row};
        const auto ticket = stage.ticket();
        const auto done = stage.progress(_id);
        if (!stage.isLesson() && done.cleared && done.missions != (1 << stage.missions().size()) - 1 &&
            (!ticket || amount(ticket->word) >= ticket->amount))
            all.push_back(&row);
    }
    return all.empty() ? nullptr : all[_random() % all.size()];
}

void Newcomer::goesOnAQuest() {
    const Row* stage = nextStage();
    if (!stage) stage = unfinishedStage();
    if (!stage) stage = &*std::next(table("quest-stages").begin(), int(_random() % 10));
    std::optional<bool> won;
    booked("quests", [&] { won = attempts(*stage); });
    if (won) fmt::print("stage {} {} {}\n", stage->key, _day, word(*won));
    if (!won || !*won) ++_lost[stage->key];
    if (!won) booked("versus ladder", [&] { fights("ladder"); }); // he has no AP left
    takesRewards();
}

namespace {

/// The wire of a quest's battle.
struct QuestExchange : engine::Owner, ServerExchange {
    using Send = std::function<std::shared_ptr<void>(const records::Record&, const Form&)>;
    QuestExchange(engine::Frames& frames, Send send) : _frames(frames), _send(std::move(send)) {}
    ~QuestExchange() override { endLife(); }
    engine::Frames& frames() override { return _frames; }

private:
    engine::Observable<Answer> request(const records::Record& result, const Form& form) override {
        return engine::stream<Answer>([this, &result, form](engine::Out<Answer> out) -> engine::Routine {
            out(_send(result, form));
            co_return;
        });
    }
    engine::Routine awaitRetry(std::string error) override { throw std::runtime_error(error); }

    engine::Frames& _frames;
    Send _send;
};

} // namespace

std::optional<bool> Newcomer::attempts(const Row& row) {
    using enum API_common_getGlobalInfo::BATTLE_STATUS;
    const Stage stage{row};
    const std::string hero = stage.rule("only").value_or(_hero);
    if (hero != _hero) buildsDeck(hero);
    const int group = stage.rule("lent") ? API_unit_getHeroList::StagesDeck : world::unit(hero).ITEM_CODE;
    const auto start =
        call<API_quest_startStage::result>({{"stage_code", stage.code()}, {"deck_gp", group}, {"deck_code", 1}});
    if (start.errorCd) return {};

    bool won = true;
    for (int status = STATUS_QUEST_WAIT_NEXT, turns = 0; status == STATUS_QUEST_WAIT_NEXT && won;) {
        Competition_Data entry{.BTType = BattleType::Quest, .BTID = start.stage_id, .IsOwner = true};
        entry.BattleInfo = std::make_shared<API_battle_getBattleInfo::result>(
            call<API_battle_getBattleInfo::result>({{"battle_div", QuestBattle}, {"battle_id", start.stage_id}}));
        _habits.mind.teach(*entry.BattleInfo->myInfo);
        if (int& limit = entry.BattleInfo->areaInfo->TURN; !limit) limit = longestBattle;
        std::multimap<std::string, std::string> form{{"battle_div", std::to_string(QuestBattle)}};
        for (auto& place : entry.BattleInfo->lastDeckInfo) {
            const std::string order = std::to_string(place->DECK_ORDER);
            entry.ChrDic[place->DECK_ORDER] = place->POSITION_CODE;
            form.emplace("d_order" + order, order);
            form.emplace("position_code" + order, std::to_string(place->POSITION_CODE));
        }
        call(API_battle_setFormation::result::fields(), form);

        engine::Frames frames;
        QuestExchange exchange(frames, [&](const records::Record& type, const ServerExchange::Form& said) {
            return call(type, {said.begin(), said.end()});
        });
        Hunter hunter(_random, !_habits.mind.attacks);
        BattleContext battle(entry, {frames, battleTables(), &exchange, &hunter});
        hunter.battle = &battle;
        battle.StandaloneRandom = MGRandom(int(_random() % 1'000'000'000));
        battle.SetPresentation(false);
        for (auto running = battle.Play(); running;) frames.step(1);
        for (auto sending = exchange.SendDataRequest(battle, ServerExchange::API_SEND::END); sending;) frames.step(1);
        won = battle.BattleInfo.GetResult() == MGDef::RESULT::WIN;
        status = exchange.QuestEndGameResult()->quest_status;
        waits(aTurn * (battle.BattleInfo.TurnCount() - std::exchange(turns, battle.BattleInfo.TurnCount())));
    }
    call<API_quest_getReward::result>({{"stage_id", start.stage_id}});
    call<API_battle_addUnitExp::result>();
    settlesStock();
    waits(aQuest);
    if (hero != _hero) buildsDeck(_hero);
    return won;
}

void Newcomer::tryStages(int times) {
    const Store::Transaction forgotten(db());
    std::string all = "cleared";
    for (auto& stage : table("quest-stages"))
        if (!Stage{stage}.isLesson()) all += " " + stage.key;
    _hall.arrange(_id, all + "; rating 2500; own ticket-quest 9999, ticket-heroes 9999, star 9999");
    for (auto& unit : world::units())
        if (world::isHero(*unit)) _hall.arrange(_id, "own " + unit->FILE_PATH);
    for (auto& stage : table("quest-stages"))
        for (int n = 0; n < times && !Stage{stage}.isLesson(); ++n) {
            _hall.arrange(_id, "ap 99; own bottle-wood 9, bottle-steel 3");
            if (const auto won = attempts(stage)) fmt::print("trial {} {}\n", stage.key, word(*won));
        }
}

// ---- versus

std::optional<bool> Newcomer::fights(const std::string& key) {
    using namespace town::versus;
    const Event event(key);
    int rating = 0;
    const auto room = visit([&]() -> std::optional<Room> {
        const auto deck = event.admit(_id, {world::unit(_hero).ITEM_CODE, 1}, false);
        if (!deck || !take(_id, Good{Event::ticket, event.tickets()})) return {};
        rating = ratingOf(_id);
        Room entered{.eventKey = key};
        town::versus::open(entered, _id, *deck);
        seatResident(entered, Guest, residentFor(entered.seats[Owner], event));
        match(entered);
        entered.save();
        return entered;
    });
    if (!room) return {};

    Competition_Data entry{.BTType = BattleType::PvP, .BTID = room->id, .IsOwner = true};
    entry.BattleInfo = std::make_shared<API_battle_getBattleInfo::result>(recordOf(*room, Owner));
    auto& record = *entry.BattleInfo;
    _habits.mind.teach(*record.myInfo);
    teach(*record.enemyPlayerInfo, strengthOf(room->seats[Guest].player));
    constexpr int first[] = {7, 1, 5};
    for (int order = 0; auto& unit : record.deckInfo)
        unit->POSITION_CODE = order < 3 ? first[order] : 2 - order, ++order;
    const auto places = placesOf(room->choice(0, Guest).value());
    for (auto& unit : record.enemyDeckInfo) unit->POSITION_CODE = places.at(unit->DECK_ORDER);
    const auto [won, turns] = fight(entry);

    visit([&, won = won] {
        Room over = *room;
        over.state = Room::State::Over;
        over.cause = Room::Cause::Rules;
        over.seats[Owner].verdict = won ? Result::WIN : Result::LOSE;
        over.seats[Guest].verdict = won ? Result::LOSE : Result::WIN;
        over.save();
        leave(_id); // books it
    });
    if (event.kind() == Event::Kind::OFFICIAL_BATTLE)
        fmt::print("ladder {} {} {} {}\n", _day, rating, word(won), findPlayer(room->seats[Guest].player)->resident);
    call<API_battle_addUnitExp::result>();
    waits(aMatch + aTurn * turns);
    return won;
}

// ---- his evenings

void Newcomer::playEvening() {
    if (_day++) _hall.arrange(_id, "wait day; wait 11h");
    _seconds = 120, _gifts = 0;
    _lost.clear();
    call<API_common_getGlobalInfo::result>(); // the first call of a day brings its presents
    booked("presents", [&] { opensPresents(); });
    takesRewards();
    if (_habits.doesAll) goesAbout();
    _hero = artOf(currentDeck(_id).hero());
    shops();
    grows();
    // At first he keeps to one hero, then he plays them all in turn.
    if (const auto all = heroes(); _day > 4) _hero = all[std::size_t(_day) % all.size()];
    buildsDeck(_hero);

    const auto meets = [&](const std::string& event) {
        booked("versus " + event, [&] { fights(event); });
        takesRewards();
    };
    const int moon = versus::Event("moon").tickets();
    for (int turn = 0; _seconds < 60 * _habits.minutes; ++turn) switch (turn % 5) {
        case 0:
        case 3: goesOnAQuest(); break;
        case 1:
        case 4: meets(_habits.doesAll && turn > 2 && amount("ticket-versus") >= moon ? "moon" : "ladder"); break;
        case 2:
            if (turn < 5)
                meets("free");
            else if (versus::Event("keep").lockFor(_id) == versus::Event::Lock::None)
                meets("keep");
            else
                meets("moon");
        }

    shops();
    grows();
    takesRewards();
    shops();
    const auto servants = units::servantsOf(_id);
    const auto grown = std::ranges::count_if(servants, [](auto& unit) { return unit.level == 5; });
    int steps = 0;
    for (auto& unit : servants) steps += unit.level - 1;
    const auto lasting = std::ranges::count_if(items(), [&](auto& item) {
        return (item.isUnit() || item.kind == "skin" || item.kind == "mini") && amount(item.word);
    });
    fmt::print("day {} {} {} {} {} {} {} {} {} {} {} {}\n", _day, servants.size(), grown, steps, heroes().size(),
               lasting, _gifts, _draws, amount("soul"), amount("gem"), amount("star"), versus::ratingOf(_id));
    std::fflush(stdout);
}
