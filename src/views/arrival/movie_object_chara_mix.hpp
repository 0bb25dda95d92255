#pragma once
#include "core/widgets.hpp"
#include "resources/movies/tq_movie_object_base.hpp"
#include "views/arrival/chara_mix_screen_pattern.hpp"
#include "views/arrival/get_creature_info.hpp"

class ArrivedSkinView;
class TQUIContentManager;
class Tweener;

/// A unit steps out from behind the doors of a shadow theatre, and waits until the player has chosen what becomes of
/// it. The server hears his choice; then the unit bows, joins its twin, or turns into crystals. Taps skip what only
/// moves.
class MovieObject_CharaMix : public TQMovieObjectBase {
public:
    using SCREEN_PATTERN = CharaMixScreenPattern;
    enum class ANIMATION_PATTERN { ANIME_NEW, ANIME_OVERLAP, ANIME_CRYSTAL };

    static void describe(Describe<MovieObject_CharaMix>);
    std::string MovieName() const override { return "MOVIE_CHARAMIX"; }

    /// Presents the queue's current unit: the movie begins with this. Its buttons open their pages on `pages`.
    void SetUp(Handle<TQUIContentManager> pages, Ref<GetCreatureInfo> queue, SCREEN_PATTERN);
    bool IsComplete() const { return _isComplete; }
    /// How it ends.
    ANIMATION_PATTERN GetDiv() const { return _animPattern; }

    void onUpdate() override;

private:
    /// What a tap does now.
    enum class TOUCH_SEQUENCE { TOUCH_NONE, TOUCH_SKIP_1, TOUCH_SKIP_2, TOUCH_SKIP_3, TOUCH_GET_CRYSTAL_END };

    // How it plays
    void listenToTimeline();
    void listenToParticles();
    void skip(TOUCH_SEQUENCE);
    void waitForChoice();
    Routine countCrystals();
    void complete();
    engine::MovieClip& root() { return clip(ROOT_INSTANCE_NAME); }

    // Its buttons
    void setUpButtons();
    void OntouchNextButton();
    Routine OntouchMixButton();
    Routine OntouchExchangeButton();
    void OntouchDetailButton();
    Routine OnTouchBBSButton();
    Routine OnTouchShareButton();
    Routine OnTouchCommon(GetCreatureInfo::Choice);
    Routine passOver();
    void setGachaSelectResult(GetCreatureInfo::Choice, const GetCreatureInfo::Unit& levelUpInfo);

    Handle<UILabel> _lblCreatureName, _lblCrystalNum, _lblCrystalNumAdd;
    Handle<UILabel> _labelBtNext, _labelExchangeCrystalNext, _labelExchangeCrystalNum, _labelMixCrystalNum;
    Handle<Tweener> _objOnMovieUI, _crystals;
    Handle<ArrivedSkinView> _objSkinInfoView;
    Handle<Object> _btnShare;

    Handle<TQUIContentManager> _contentManager;
    Ref<GetCreatureInfo> _getCreatureInfo;
    GetCreatureInfo::Unit _unit; ///< as it came
    std::string _creatureName, _creatureBaseFilePath;
    std::string _buttons; ///< what follows "showUI" and "hideUI" in the names of their motions
    SCREEN_PATTERN _screenPattern{};
    ANIMATION_PATTERN _animPattern{};
    TOUCH_SEQUENCE _touchSequence{}, _pressedIn{};
    bool _isChosen = false, _isComplete = false;
    Scope _counting{this};
};
