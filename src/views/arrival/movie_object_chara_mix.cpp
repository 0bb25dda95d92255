/*
 * Plays the arrival of one unit, driven by named timeline events, taps and the player's choice.
 * SetUp takes the queue's current unit and subscribes to the events. Their handlers move
 * `_touchSequence` along, and onUpdate reads it to decide what a tap skips. `_animPattern` first
 * follows what the server says of the unit and is set again once the choice is settled, so
 * handlers read it when they fire and not when they subscribe. Each ending goes through
 * complete(), whose flag the page waits for.
 */
#include "views/arrival/movie_object_chara_mix.hpp"
#include "engine/ui/label.hpp"
#include "resources/tweens/tweener.hpp"
#include "views/arrival/arrived_skin_view.hpp"
#include <algorithm>

using Mix = MovieObject_CharaMix;
using enum Mix::ANIMATION_PATTERN;
COMPONENT(MovieObject_CharaMix)

constexpr const char* sealClip = "_root.movie_CHM_IconNew";

void Mix::describe(Describe<Mix> d) {
    d.base<TQMovieObjectBase>()
        .field("_lblCreatureName", &Mix::_lblCreatureName)
        .field("_lblCrystalNum", &Mix::_lblCrystalNum)
        .field("_lblCrystalNumAdd", &Mix::_lblCrystalNumAdd)
        .field("_labelBtNext", &Mix::_labelBtNext)
        .field("_labelExchangeCrystalNext", &Mix::_labelExchangeCrystalNext)
        .field("_labelExchangeCrystalNum", &Mix::_labelExchangeCrystalNum)
        .field("_labelMixCrystalNum", &Mix::_labelMixCrystalNum)
        .field("_objOnMovieUI", &Mix::_objOnMovieUI)
        .field("_crystals", &Mix::_crystals)
        .field("_objSkinInfoView", &Mix::_objSkinInfoView)
        .field("_btnShare", &Mix::_btnShare)
        .operation("OntouchNextButton", &Mix::OntouchNextButton)
        .operation("OntouchMixButton", &Mix::OntouchMixButton)
        .operation("OntouchExchangeButton", &Mix::OntouchExchangeButton)
        .operation("OntouchDetailButton", &Mix::OntouchDetailButton)
        .operation("OnTouchBBSButton", &Mix::OnTouchBBSButton)
        .operation("OnTouchShareButton", &Mix::OnTouchShareButton);
}

/// The skin that came with it, or else its own look. None when the server names neither.
static Ref<API_common::skinInfo> lookOf(const API_common::getUnitResult& unit) {
    if (unit.SKIN_INFO) return unit.SKIN_INFO;
    for (auto& skin : unit.charaInfo->SKIN_LIST)
        if (skin->ITEM_CODE == unit.charaInfo->ITEM_CODE) return skin;
    return nullptr;
}

// The queue must still have a current unit, because `_unit` is dereferenced at once. The page's
// UIInit checks that before it calls this.
void Mix::SetUp(Handle<TQUIContentManager> pages, Ref<GetCreatureInfo> queue, SCREEN_PATTERN pattern) {
    _contentManager = pages;
    _getCreatureInfo = std::move(queue);
    _screenPattern = pattern;
    _unit = _getCreatureInfo->GetCurrentUnitData();

    const auto look = lookOf(*_unit);
    _creatureName = look ? look->ITEM_NAME : _unit->charaInfo->ITEM_NAME;
    _creatureBaseFilePath = look ? look->FILE_PATH : std::to_string(_unit->charaInfo->ITEM_CODE);
    // With no look found, the item code stands in for the file path: code 1234 gives
    // RES_ID_I1234_FULL. The picture for the message board is built from the same path.
    switchTexture("movie_CharaMix/movie_CHM_Creature_1_Rep", "RES_ID_I" + _creatureBaseFilePath + "_FULL");
    _lblCreatureName->setText(_creatureName);
    _objSkinInfoView->Show(*_unit);

    // Gives `_animPattern` and `_buttons` their first values, which the timeline's handlers depend
    // on.
    setUpButtons();
    listenToTimeline();
    listenToParticles();
    _isInitEnd = true;
}

void Mix::listenToTimeline() {
    using enum TOUCH_SEQUENCE;
    // Integer division picks the frame: a RARE_RANK of 45 stops both star clips at 4, and anything
    // below 20 stops them at 1.
    OnPlayMovieAsObservable().subscribe(this, [this] {
        for (auto* stars : {"_root.movie_CHM_Parts_Rarity", "_root.movie_CHM_Parts_Rarity_back_Rep.halos"})
            clip(stars).stopAt(std::max(_unit->charaInfo->RARE_RANK / 10, 1));
    });
    const auto on = [this](const char* name, auto handler) { event(name).subscribe(this, std::move(handler)); };
    on("MovieStart", [this] { _touchSequence = TOUCH_SKIP_1; });
    on("CreatureNameStart", [this] { _lblCreatureName->get<Tweener>()->Play("show"); });
    on("isIconNewAnimation", [this] {
        if (_animPattern == ANIME_NEW) clip(sealClip).playFrom("Animation");
    });
    on("SwitchOverlapFlow", [this] { waitForChoice(); });
    // This comes after the choice, so `_animPattern` now says what was chosen, and the twins show
    // only for a mix.
    on("CreatureNameEnd", [this] {
        _touchSequence = TOUCH_SKIP_2;
        _lblCreatureName->get<Tweener>()->Play("hide");
        for (auto* twin : {"_root.twinLeft", "_root.twinRight"}) clip(twin).setVisible(_animPattern == ANIME_OVERLAP);
    });
    // A kept unit ends here. The other two patterns play on to the text and, for crystals, to the
    // count.
    on("CreatureNewEnd", [this] {
        if (_animPattern == ANIME_NEW) complete();
    });
    on("setTextMixOrCrystal", [this] {
        _touchSequence = TOUCH_SKIP_3;
        clip("_root.TextMixOrCrystal").stopAt(_animPattern == ANIME_OVERLAP ? "Mix" : "Crystal");
    });
    on("SwitchCrystalGetView",
       [this] { _animPattern == ANIME_CRYSTAL ? root().playFrom("GetCrystalPoint") : complete(); });
    on("CurrentCrystalStart", [this] {
        _lblCrystalNum->setText(std::to_string(_unit->BEFORE_POINT));
        _crystals->Play("show");
    });
    // Runs in `_counting`, so that a skip can end it halfway.
    on("AddCrystalStart", [this] { _counting.run(countCrystals()); });
    // With crystals the film does not complete by itself: it rests in this state until a tap calls
    // complete().
    on("GetCrystalEnd", [this] { _touchSequence = TOUCH_GET_CRYSTAL_END; });
}

/// The rarer the unit, the more is thrown.
void Mix::listenToParticles() {
    constexpr const char* PARTICLE_LIST[] = {"EF_CHM_01", "EF_CHM_01", "EF_CHM_01", "EF_CHM_04", "EF_CHM_05",
                                             "EF_CHM_06", "EF_CHM_05", "EF_CHM_05", "EF_CHM_05"};
    // Ranks 0 to 19 take the first entry, 40 takes the fourth (EF_CHM_04), and anything from 90 up
    // takes the ninth. The clamp keeps the index inside the list.
    const int stars = std::clamp(_unit->charaInfo->RARE_RANK / 10, 1, int(std::size(PARTICLE_LIST)));
    const Handle<Object> thrown = object()->find(PARTICLE_LIST[stars - 1]);
    event("EF_CHM_01_START").subscribe(this, [thrown] { thrown->setActive(true); });
    event("EF_CHM_01_END").subscribe(this, [thrown] { thrown->setActive(false); });
}

// Taps skip nothing while the buttons are up. The timeline stands at OverlapWait until
// OnTouchCommon plays it on from OverlapStart.
void Mix::waitForChoice() {
    _touchSequence = TOUCH_SEQUENCE::TOUCH_NONE;
    root().stopAt("OverlapWait");
    _objOnMovieUI->Play("showUI" + _buttons);
}

Routine Mix::countCrystals() {
    constexpr double time = 0.5;
    _lblCrystalNumAdd->setText("+" + std::to_string(_unit->GET_POINT));
    _crystals->Play("add");
    const double start = frames().time;
    for (double done = 0; done < 1;) {
        co_await nextFrame();
        done = std::min((frames().time - start) / time, 1.0);
        // From 100 with a gain of 50, the label reads 125 after a quarter of a second. `done` is
        // capped at 1, so the last pass shows exactly 150 however late its frame comes.
        _lblCrystalNum->setText(std::to_string(_unit->BEFORE_POINT + int(_unit->GET_POINT * done)));
    }
}

void Mix::complete() {
    root().stop();
    _isComplete = true;
}

// ---- taps

/// A tap counts for what was on when it began: the one that pressed a button skips nothing.
void Mix::onUpdate() {
    if (isTouchStart()) _pressedIn = _touchSequence;
    // If an event changed the state between press and release, the tap is dropped. The exchange
    // clears the state before skipping, so one state is skipped once at most.
    if (isTouchEnd() && _pressedIn == _touchSequence && !_isComplete)
        skip(std::exchange(_touchSequence, TOUCH_SEQUENCE::TOUCH_NONE));
}

void Mix::skip(TOUCH_SEQUENCE what) {
    switch (what) {
    case TOUCH_SEQUENCE::TOUCH_NONE: break;
    // Sets the seal and the name here too, so that their look after the jump does not depend on
    // their events having fired.
    case TOUCH_SEQUENCE::TOUCH_SKIP_1:
        root().playFrom("Skip1_End");
        if (_animPattern == ANIME_NEW) clip(sealClip).stopAt("AnimationEnd");
        _lblCreatureName->get<Tweener>()->Play("show");
        break;
    case TOUCH_SEQUENCE::TOUCH_SKIP_2: _animPattern == ANIME_NEW ? complete() : root().playFrom("Skip2_End"); break;
    case TOUCH_SEQUENCE::TOUCH_SKIP_3:
        if (_animPattern == ANIME_OVERLAP) return complete();
        root().playFrom("Skip3_End");
        // The count must end before the totals are written, or its next frame would overwrite them
        // with a smaller number.
        _counting.end();
        _lblCrystalNum->setText(std::to_string(_unit->BEFORE_POINT + _unit->GET_POINT));
        _lblCrystalNumAdd->setText("+" + std::to_string(_unit->GET_POINT));
        _crystals->Play("show");
        _crystals->Play("add");
        break;
    case TOUCH_SEQUENCE::TOUCH_GET_CRYSTAL_END: complete(); break;
    }
}
