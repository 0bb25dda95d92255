#pragma once
#include "app/app_custom_behaviour.hpp"
#include "core/records/pvp.hpp"
#include "core/widgets.hpp"

class TQUIContentBase;
namespace engine {
class UIParticles;
class UIProgressBar;
} // namespace engine

/// One of the sheets that tell what a versus battle has brought. Its three parts come one after the other.
class PvPResultView : public AppCustomBehaviour {
public:
    using Report = API_pvp_endGame::result;
    static void describe(Describe<PvPResultView>);

    /// Lays out how things stood before, and hides the parts. False when the report lacks what it tells of.
    virtual bool SetUp(const Report&) = 0;
    /// `page`: that on which it lies. Whoever stops this calls `Skip`.
    virtual Routine Animate(Handle<TQUIContentBase> page) = 0;
    /// Shows how things stand now.
    virtual void Skip();

protected:
    void hideParts();
    Routine fadeIn(int part);
    /// Shows the values on their way. Before a gauge it sounds, and sparks when the battle `hasRaised` the value.
    Routine count(int from, int to, float time, std::function<void(int)> show, bool hasRaised = false);
    void showGauge(int value, int least, int most);

    Ref<API_pvp_endGame::AwardInfo> AwordInfo;

private:
    void OnDestroySafety() override;
    void endCounting();

    std::vector<Handle<UIWidget>> _parts;
    Handle<engine::UIProgressBar> _gauge; ///< not all have one
    Handle<Object> _gaugeEffectRootObject;
};

/// After an official battle: the rating, and the rank that may change with it.
class UIObject_PvPResultRankAndRatingView : public PvPResultView {
public:
    static void describe(Describe<UIObject_PvPResultRankAndRatingView>);
    bool SetUp(const Report&) override;
    Routine Animate(Handle<TQUIContentBase> page) override;
    void Skip() override;

private:
    using Rank = API_pvp_endGame::RankInfo;
    void showRating(int rating, const Rank&);
    void showSymbols(float shareOfNew);
    Routine countIn(Ref<Rank>, int from, int to);
    Routine changeRank(Handle<TQUIContentBase> page, bool isUp);
    Routine crossFade();

    Handle<UILabel> _bootyRatingLabel, _totalRatingLabel, _nextRankLabel, _otherText, _helpText;
    Handle<UISprite> _beforeRankSymbolSprite, _afterRankSymbolSprite;
    Ref<API_pvp_endGame::OfficialGameRankInfo> RankInfo;
    engine::Running _crossFade;
};

/// After a tournament's battle: its own rating, and the medal that the player's place is worth.
class UIObject_PvPResultRatingView : public PvPResultView {
public:
    static void describe(Describe<UIObject_PvPResultRatingView>);
    bool SetUp(const Report&) override;
    Routine Animate(Handle<TQUIContentBase>) override;
    void Skip() override;

private:
    void showRating(int);

    Handle<UILabel> _bootyRatingLabel, _totalRatingLabel, _medalRankNameLabel, _medalRankUpdateTimeLabel, _otherText;
    Handle<UITexture> _tournamentTextureField;
};

/// After both: the bonuses, the stars and the grade that they lead to, and the event's award.
class UIObject_PvPResultAwordView : public PvPResultView {
public:
    static void describe(Describe<UIObject_PvPResultAwordView>);
    bool SetUp(const Report&) override;
    Routine Animate(Handle<TQUIContentBase>) override;
    void Skip() override;

private:
    using Grade = API_pvp_endGame::GradeInfo;
    /// In the order of the marks.
    std::array<bool, 3> bonuses() const;
    bool isGradeUp() const;
    void showStars(int stars, const Grade&);
    void showIsLastGrade(bool);
    Routine countIn(Ref<Grade>, int from, int to, float time);
    Routine countStars();

    std::vector<Handle<UIWidget>> _bonusMarks;
    std::vector<Handle<Object>> _bonusEffects;
    Handle<UILabel> _bootyVmLabel, _gradeLabel, _nextGradeVmLabel, _awardItemLabel;
    Handle<UISprite> _awardItemSprite;
    Handle<Object> _gradeUpEffect, _nextViewRoot, _lastViewRoot;
    Handle<Object> _noStarsObject; ///< says why there are none
};

/// After a free battle: only the word, won or lost. It moves by itself, and nobody waits for that.
class UIObject_PvPResultFreeBattleView : public PvPResultView {
public:
    static void describe(Describe<UIObject_PvPResultFreeBattleView> d) { d.base<PvPResultView>(); }
    bool SetUp(const Report&) override { return true; }
    Routine Animate(Handle<TQUIContentBase>) override { co_return; }
};
