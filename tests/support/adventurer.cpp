/*
 * Plays the quests by touches, from the home page or a list through a map and a stage into battle
 * and back. setsOut() builds on confirms(), tapsStage(), opensMap() and findsMap(), and the first
 * step that fails ends the chain. goesOnTo() links the pages, as it taps through talks and results
 * until a wanted page stays. winsStage() expects the progress page that setsOut() leaves in front,
 * and repeats beginsWave() and fights() from there.
 */
#include "support/adventurer.hpp"
#include "features/quest/maps/ui_object_quest_cell.hpp"
#include "features/quest/stages/ui_object_stage_cell.hpp"
#include "support/home.hpp"
#include "support/touches.hpp"
#include <algorithm>
#include <cmath>

namespace {

constexpr const char *home = "UIPageMypage_Main", *expeditions = "UIPageQuestSelect",
                     *heroes = "UIPageHeroesQuestSelect", *stages = "UIPageStageSelect",
                     *progress = "UIPageStageProgress";

/// Swipes a list until the cell that `isIt` lies near `middle`, or as near as the list lets it.
template <class Cell> Handle<Object> swipesTo(Player& player, Vec2 middle, Vec2 step, auto isIt) {
    // Cells without an item or outside the active tree are passed over. Null means that no cell
    // shows the wanted item at the moment.
    auto wanted = [&]() -> Object* {
        for (auto* cell : player.screen.world.root().all<Cell>())
            if (cell->Item() && cell->object()->activeInTree() && isIt(*cell->Item())) return cell->object();
        return nullptr;
    };
    // Infinite, so that the first try can't look like a list that has stopped moving.
    float before = HUGE_VALF;
    for (int tries = 0; tries < 40; ++tries) {
        Object* cell = wanted();
        const Vec2 away = cell ? cell->worldPosition().xy() - middle : Vec2{};
        // The signed distance along the swipe: with a step of {-250, 0}, a card 300 to the right
        // gives -300, and a negative value means swiping on.
        const float along = (away.x * step.x + away.y * step.y) / std::hypot(step.x, step.y);
        // Near enough, or moved by less than 1 since the last swipe, which means that the list is
        // at its end.
        if (cell && (std::abs(along) < 240 || std::abs(along - before) < 1)) return cell;
        before = along;
        // While the cell isn't found, the first 20 tries go one way and the other 20 go back.
        const bool back = cell ? along > 0 : tries >= 20;
        swipes(player, middle, back ? middle - step : middle + step);
    }
    return {};
}

} // namespace

bool lineFits(Player& player) {
    const Vec2 size = player.screen.world.root().find("_talkTextLabel")->get<UILabel>()->printedSize();
    // At 27 * 1.6 = 43.2 a line, three lines take 129.6 and four 172.8; the limit of 151.2 lies
    // between.
    return size.y < 3.5f * 27 * 1.6f; // three lines
}

void Adventurer::readsOn() {
    const std::string page = _player.page();
    if (page.starts_with("UIPageTalk_") || page.ends_with("Talk")) {
        // Called before the tap, which would take the line away.
        if (onLine && _player.finds("_moreMark")) onLine();
        _player.tap("btSubText") || _player.tap("btTapArea");
    } else if (page == "UIPageResult_Quest")
        _player.tap("ToNextButton");
    else if (page == "UIPageCommon_ExpResult")
        _player.screen.tap({});
    else if (page == "UIPageCommon_CharaMix") {
        if (!_player.tap("btNext") && !_player.tap("btMix")) _player.screen.tap({0, 300});
    } else if (page == "UIPageCommon_ServantDetail")
        _player.tap("btCancelFront");
    else if (page == "UIPageCommon_GetExp")
        _player.tap("btClose") || _player.tap("btSkip");
}

bool Adventurer::goesOnTo(std::initializer_list<std::string> pages, double most) {
    int still = 0; // frames: a page may open another by itself
    return _player.until(
        [&] {
            // Another page sets the count back to 0, and only then is anything tapped, so a wanted
            // page isn't touched while it settles.
            still = std::ranges::count(pages, _player.page()) ? still + 1 : 0;
            if (!still) readsOn();
            return still == 4;
        },
        most);
}

// ---- to a stage

Handle<Object> Adventurer::findsMap(int map) {
    // Map 3001 is looked for among the heroes, 1001 among the expeditions.
    const std::string list = map / 1000 == 3 ? heroes : expeditions;
    if (!goesOnTo({home, expeditions, heroes, stages})) return {};
    // An open stage list is left first. If that leads to the wrong one of the two lists, the way
    // goes on through the home page.
    if (_player.sees(stages) && !(_player.tap("btBack") && goesOnTo({expeditions, heroes}))) return {};
    if (!_player.sees(list)) {
        if (!_player.sees(home) && !(_player.tap("btBack") && settlesAtHome(_player))) return {};
        if (!opensCell(_player, list == heroes ? "HeroesCell" : "ExpeditionCell") || !goesOnTo({list})) return {};
    }
    return swipesTo<UIObject_QuestCell>(_player, {}, {-250, 0}, [=](auto& card) { return card.QuestID == map; });
}

bool Adventurer::opensMap(int map) {
    const auto card = findsMap(map);
    if (card) _player.tap(card->worldPosition().xy());
    return card && goesOnTo({stages});
}

bool Adventurer::tapsStage(int stage) {
    auto isIt = [=](auto& listed) { return listed.StageID == stage; };
    const bool isListed =
        _player.sees(stages) && std::ranges::any_of(_player.screen.world.root().all<UIObject_StageCell>(),
                                                    [&](auto* cell) { return isIt(*cell->Item()); });
    // Stage 100101 belongs to map 1001.
    if (!isListed && !opensMap(stage / 100)) return false;
    const auto cell = swipesTo<UIObject_StageCell>(_player, {0, -28}, {0, 150}, isIt);
    if (cell) _player.tap(cell->worldPosition().xy());
    return bool(cell);
}

bool Adventurer::confirms(int stage) {
    constexpr const char *cost = "UIPageStageCostCheck", *choice = "UIPageCharacterSelect";
    // The cost page may be left out, so either page is accepted and the cost is confirmed only
    // when it is asked.
    return tapsStage(stage) && _player.waitsFor("UIPageStageConfirmation") && _player.tap("btStart") &&
           goesOnTo({cost, choice}) && (_player.sees(choice) || (_player.tap("OKButton") && goesOnTo({choice})));
}

bool Adventurer::setsOut(int stage) { return confirms(stage) && _player.tap("btOk") && goesOnTo({progress}); }

// ---- through it

bool Adventurer::beginsWave() {
    return _player.tap("StartGameButton") && goesOnTo({"UIPageElection"}) && _player.tap("CompleatButton") &&
           _player.until(&MGManager::InitEnd) && (fighter.waitsForHisTurn(600) || Fighter::isOver());
}

bool Adventurer::throwsAt(const MGChrParam& foe) {
    auto& turn = MGManager::TurnInputData();
    // If the foe is the one moving in this turn, the throw goes to the panel he is heading for,
    // otherwise to where he stands.
    const int panel = turn.Id(true) == foe.DeckID() ? turn.PanelID(true) : foe.FieldNumber();
    if (!_player.tap("btHunt") || !_player.waitsFor("UIPageMainGame_HuntDialog")) return false;
    // Two steps are enough to get from the first kind to the third; the comparison stops the taps
    // once the last one is chosen.
    for (int i = 0; i < 2; ++i) { // to the best of three kinds
        _player.plays(0.5);
        if (MGManager::TurnInputData()._huntItemID <
            MGManager::Battle().Record().captureItemInfo.items().back()->ITEM_CODE)
            _player.tap("btAllowRight");
    }
    _player.plays(0.5);
    fighter.taps(panel, true);
    return _player.until([&] { return !_player.finds("UIPageMainGame_HuntDialog"); }, 3);
}

bool Adventurer::fights() {
    // The limit of 60 turns keeps a battle that never ends from hanging the test; the return value
    // then tells that it isn't over.
    for (int turn = 0; turn < 60 && fighter.waitsForHisTurn(); ++turn) {
        auto& info = MGManager::BattleInfo();
        const MGChrParam* weak = nullptr;
        for (const MGChrParam* foe : info.Field(true))
            if (foe->IsBoss() && foe->CanHuntFlg() && !foe->IsDead() && foe->HpNow() <= 6) weak = foe;
        // Without a bottle he plays an ordinary turn, even if the boss is weak enough.
        const bool throws = weak && info.GetHaveItem();
        if (!(throws ? throwsAt(*weak) : fighter.playsATurn())) break;
    }
    return Fighter::isOver();
}

bool Adventurer::losesHisHero() {
    auto heroOf = [](bool isEnemy) {
        const auto field = MGManager::BattleInfo().Field(isEnemy);
        return (*std::ranges::find_if(field, &MGChrParam::IsHero))->FieldNumber();
    };
    for (int turn = 0; turn < 60 && fighter.waitsForHisTurn(); ++turn) {
        // Columns are mirrored: an opposing hero on field 3 stands in column 0, so his own goes to
        // 2, and one on field 4 is faced from 1.
        const int front = 2 - heroOf(true) % 3; // the opponent's field is turned round
        heroOf(false) == front ? void(_player.tap("btNoMove")) : fighter.drags(heroOf(false), front);
        _player.plays(1);
    }
    return Fighter::isOver() && !hasWon();
}

bool Adventurer::hasWon() { return MGManager::BattleInfo().GetResult() == MGDef::RESULT::WIN; }

bool Adventurer::winsStage() {
    constexpr const char* offer = "UIPageCommon_YesNoDialogAddSub";
    bool won = true;
    // The progress page comes back before each further wave, so the loop ends once a list is in
    // front. `won` then holds the last wave's result.
    while (_player.sees(progress)) {
        if (!beginsWave() || !fights()) return false;
        won = hasWon();
        if (!goesOnTo({offer, progress, stages, expeditions, heroes})) return false;
        // The offer to continue is declined, and the way must then lead to one of the other pages.
        if (_player.sees(offer) && !(_player.tap("btNo") && goesOnTo({progress, stages, expeditions, heroes})))
            return false;
    }
    return won;
}

bool Adventurer::resumes() {
    _player.start();
    return entersTown(_player) && _player.waitsFor("UIPageCommon_YesNoDialog") && _player.tap("btOk");
}
