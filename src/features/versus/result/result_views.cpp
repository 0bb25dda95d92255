/*
 * Fills the sheets of a battle's result, moves them from the old values to the new, and can put
 * them in their end state at once. A sheet's SetUp keeps references into the report, hides the
 * parts and shows the values from before. Animate then fades the parts in and counts up or down
 * through the shared count, which also drives the gauge's sound and sparks. Skip writes the final
 * values whatever Animate has reached. Animate and Skip read the kept references unchecked, so
 * SetUp must have returned true first.
 */
#include "features/versus/result/result_views.hpp"
#include "app/start/app_manager.hpp"
#include "core/util/ratio.hpp"
#include "core/util/tenths.hpp"
#include "core/util/whole_of.hpp"
#include "core/word_list.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/progress_bar.hpp"
#include "features/versus/result/ui_page_result_pvp_rank_effect.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "resources/tweens/observable_tweener.hpp"
#include "ui/dialogs/dialog.hpp"
#include "ui/picture.hpp"
#include <algorithm>
#include <cmath>

COMPONENT(UIObject_PvPResultRankAndRatingView)
COMPONENT(UIObject_PvPResultRatingView)
COMPONENT(UIObject_PvPResultAwordView)
COMPONENT(UIObject_PvPResultFreeBattleView)

using RankView = UIObject_PvPResultRankAndRatingView;
using RatingView = UIObject_PvPResultRatingView;
using AwardView = UIObject_PvPResultAwordView;

// Started in count, and stopped by this same id in endCounting and OnDestroySafety.
static constexpr const char* countingSound = "RES_ID_SE_UI_VALUEADD_LOOP";

// The last call hands over exactly `to`, so the end value does not depend on where the tween's
// last step fell.
static Routine ease(float from, float to, float time, std::function<void(float)> show) {
    co_await ObservableTweener::FloatTweener(from, to, time, TQTweenCalculator::EaseType::easeOutSine).tap(show);
    show(to);
}

// Ratings are whole numbers of tenths. From 1500 to 1523 the gain is 23, shown as a plus and
// tenthsText(23). A gain of 0 gets the plus too; a loss gets no sign here.
static std::string gainText(const API_pvp_endGame::AwardInfo& award) {
    const int gain = award.afterRating - award.beforeRaing;
    return (gain < 0 ? "" : "+") + tenthsText(gain);
}

// ---- all of them

void PvPResultView::describe(Describe<PvPResultView> d) {
    d.field("_parts", &PvPResultView::_parts)
        .field("_gauge", &PvPResultView::_gauge)
        .field("_gaugeEffectRootObject", &PvPResultView::_gaugeEffectRootObject);
}

void PvPResultView::hideParts() {
    for (auto& part : _parts) part->setAlpha(0);
}

// The sheets ask for parts 0 to 2, and `at` throws when the template has fewer. The lambda holds
// its own copy of the handle.
Routine PvPResultView::fadeIn(int part) {
    return ease(0, 1, 0.5f, [widget = _parts.at(part)](float alpha) { widget->setAlpha(alpha); });
}

// Works upwards and downwards. Equal values are shown once, without sound, sparks or delay.
Routine PvPResultView::count(int from, int to, float time, std::function<void(int)> show, bool hasRaised) {
    if (from == to) co_return show(to); // nothing to hear either
    // Without a gauge the count is silent. With one, the effect's root must be set too, as it is
    // used unchecked.
    if (_gauge) {
        _gaugeEffectRootObject->setActive(hasRaised);
        TQAudioManager::Play(countingSound);
    }
    // Rounding up keeps fractions off the label: on the way from 10 to 12, 10.3 shows as 11 and
    // 11.2 already as 12. On the way down from 12 to 10, 10.2 still shows 11, and 10 comes with
    // the tween's end.
    co_await ease(float(from), float(to), time, [show](float value) { show(wholeOf(std::ceil(value))); });
    endCounting();
}

// Runs at the end of count and again from Skip, because a count that is stopped midway never gets
// to its own last line. Calling it with nothing running is fine.
void PvPResultView::endCounting() {
    if (!_gauge) return;
    _gaugeEffectRootObject->setActive(false);
    TQAudioManager::Stop(countingSound);
}

// Needs a gauge and does not check for one. A value of 1750 between 1000 and 2000 gives a share of
// 0.75; values outside the bounds are held at 0 or 1.
void PvPResultView::showGauge(int value, int least, int most) {
    const float share = std::clamp(ratio(double(value) - least, double(most) - least), 0.f, 1.f);
    const float length = _gauge->get<UIWidget>()->size().x - 24; // without its rim
    _gauge->setValue(share);
    // Puts the sparks at the bar's tip, measured from the middle: with a width of 424 the length
    // is 400, so a share of 0.75 gives x = 100 and a share of 0.5 gives 0.
    _gaugeEffectRootObject->setPosition({length * (share - 0.5f), 0, 0});
}

// Ends a count or fade that was cut off. The sheets that override it call it first, then write
// their own final values.
void PvPResultView::Skip() {
    endCounting();
    for (auto& part : _parts) part->setAlpha(1);
}

// Keeps the sound from outliving a sheet that is destroyed in the middle of a count. It touches no
// widget.
void PvPResultView::OnDestroySafety() { TQAudioManager::Stop(countingSound); }

// ---- rank

void RankView::describe(Describe<RankView> d) {
    d.base<PvPResultView>()
        .field("_bootyRatingLabel", &RankView::_bootyRatingLabel)
        .field("_totalRatingLabel", &RankView::_totalRatingLabel)
        .field("_nextRankLabel", &RankView::_nextRankLabel)
        .field("_otherText", &RankView::_otherText)
        .field("_helpText", &RankView::_helpText)
        .field("_beforeRankSymbolSprite", &RankView::_beforeRankSymbolSprite)
        .field("_afterRankSymbolSprite", &RankView::_afterRankSymbolSprite);
}

static std::string symbolOf(const API_pvp_endGame::RankInfo& rank) { return "RES_ID_" + rank.rankFilePath; }

// Both ranks are required because Animate and Skip use them unchecked. On false no widget has been
// changed.
bool RankView::SetUp(const Report& report) {
    AwordInfo = report.awardInfo;
    RankInfo = report.rankInfo;
    if (!AwordInfo || !RankInfo || !RankInfo->beforeRankInfo || !RankInfo->afterRankInfo) return false;
    hideParts();
    _bootyRatingLabel->setText(gainText(*AwordInfo));
    _otherText->setText(RankInfo->otherText);
    _helpText->setText(RankInfo->helpText);
    showPicture(*_beforeRankSymbolSprite, symbolOf(*RankInfo->beforeRankInfo));
    showPicture(*_afterRankSymbolSprite, symbolOf(*RankInfo->afterRankInfo));
    showSymbols(0);
    showRating(AwordInfo->beforeRaing, *RankInfo->beforeRankInfo);
    return true;
}

// The rank passed in sets the scale, so the same rating fills the gauge differently under the old
// and the new rank. With a maxRankRate of 1500 and a rating of 1480, the label tells of the 20
// tenths still to go. A maxRankRate of 0 hides that label, since the difference would be negative.
void RankView::showRating(int rating, const Rank& rank) {
    showGauge(rating, rank.minRankRate, rank.maxRankRate);
    _totalRatingLabel->setText(tenthsText(rating));
    _nextRankLabel->object()->setActive(rank.maxRankRate != 0);
    _nextRankLabel->setText(formatText(WORD_LIST::BATTLE_RESULT_NEXT_RANK_FORMAT, rank.nextRankName,
                                       tenthsText(rank.maxRankRate - rating)));
}

// The two alphas add up to 1: a share of 0.25 leaves the old symbol at 0.75.
void RankView::showSymbols(float shareOfNew) {
    _beforeRankSymbolSprite->setAlpha(1 - shareOfNew);
    _afterRankSymbolSprite->setAlpha(shareOfNew);
}

// The sparks follow the whole battle's change, not this stretch of it, so both halves of a rank
// change agree.
Routine RankView::countIn(Ref<Rank> rank, int from, int to) {
    return count(
        from, to, 1, [=, this](int rating) { showRating(rating, *rank); },
        AwordInfo->afterRating > AwordInfo->beforeRaing);
}

// A change of rank is counted in two stretches, each on its own rank's scale. With the border at
// 1500, a rise from 1480 to 1530 runs 1480 to 1500 under the old rank, then the change, then 1500
// to 1530 under the new one. A fall goes from the old rank's minimum to the new rank's maximum.
// For another rankChangeState nothing is counted, and the new rating appears only with Skip.
Routine RankView::Animate(Handle<TQUIContentBase> page) {
    using enum API_pvp_endGame::RankChange;
    const auto before = RankInfo->beforeRankInfo, after = RankInfo->afterRankInfo;
    const int change = RankInfo->rankChangeState;
    co_await fadeIn(0);
    co_await fadeIn(1);
    if (change == SameRank) co_await countIn(before, AwordInfo->beforeRaing, AwordInfo->afterRating);
    if (change == RankUp || change == RankDown) {
        co_await countIn(before, AwordInfo->beforeRaing, change == RankUp ? before->maxRankRate : before->minRankRate);
        co_await changeRank(page, change == RankUp);
        co_await countIn(after, change == RankUp ? after->minRankRate : after->maxRankRate, AwordInfo->afterRating);
    }
    co_await fadeIn(2);
}

Routine RankView::changeRank(Handle<TQUIContentBase> page, bool isUp) {
    auto symbols = std::make_shared<UIPageResult_PvP_RankEffect::Sender>();
    symbols->_beforeRankResID = symbolOf(*RankInfo->beforeRankInfo);
    symbols->_afterRankResID = symbolOf(*RankInfo->afterRankInfo);
    // Runs beside the dialog, so that the sheet's symbols change while the effect plays. It is
    // kept in a member because Skip has to stop it separately.
    _crossFade = run(crossFade());
    co_await dialog(page, isUp ? UIPageResult_PvP_RankEffect::RES_ID_UP : UIPageResult_PvP_RankEffect::RES_ID_DOWN,
                    symbols);
    // The cross-fade takes 2.5 seconds in all; the second stretch of the count waits for it even
    // if the dialog is done sooner.
    co_await _crossFade;
}

Routine RankView::crossFade() {
    co_await seconds(2);
    co_await ease(0, 1, 0.5f, [this](float share) { showSymbols(share); });
}

void RankView::Skip() {
    PvPResultView::Skip();
    // Must come before showSymbols, or a cross-fade still running would overwrite the alphas set
    // here.
    _crossFade.stop();
    showSymbols(1);
    showRating(AwordInfo->afterRating, *RankInfo->afterRankInfo);
}

// ---- a tournament's rating

void RatingView::describe(Describe<RatingView> d) {
    d.base<PvPResultView>()
        .field("_bootyRatingLabel", &RatingView::_bootyRatingLabel)
        .field("_totalRatingLabel", &RatingView::_totalRatingLabel)
        .field("_medalRankNameLabel", &RatingView::_medalRankNameLabel)
        .field("_medalRankUpdateTimeLabel", &RatingView::_medalRankUpdateTimeLabel)
        .field("_otherText", &RatingView::_otherText)
        .field("_tournamentTextureField", &RatingView::_tournamentTextureField);
}

// Only the rating is counted later; the medal's texts and the tournament's picture are final from
// the start.
bool RatingView::SetUp(const Report& report) {
    AwordInfo = report.awardInfo;
    const auto& tournament = report.tournamentInfo;
    if (!AwordInfo || !tournament) return false;
    hideParts();
    _bootyRatingLabel->setText(gainText(*AwordInfo));
    _medalRankNameLabel->setText(tournament->medalRankName);
    _medalRankUpdateTimeLabel->setText(tournament->medalRankUpdateTimeText);
    _otherText->setText(tournament->otherText);
    showPicture(*_tournamentTextureField,
                AppManager::GetFilePathToResourceID(AppDefine::BG_DALVORA_SYMBOL, tournament->tournamntFilePath));
    showRating(AwordInfo->beforeRaing);
    return true;
}

void RatingView::showRating(int rating) { _totalRatingLabel->setText(tenthsText(rating)); }

Routine RatingView::Animate(Handle<TQUIContentBase>) {
    co_await fadeIn(0);
    co_await fadeIn(1);
    // There are no bounds to cross, so one stretch is enough. hasRaised stays false, so no sparks
    // are asked for.
    co_await count(AwordInfo->beforeRaing, AwordInfo->afterRating, 1, [this](int rating) { showRating(rating); });
    co_await fadeIn(2);
}

void RatingView::Skip() {
    PvPResultView::Skip();
    showRating(AwordInfo->afterRating);
}

// ---- stars and award

void AwardView::describe(Describe<AwardView> d) {
    d.base<PvPResultView>()
        .field("_bonusMarks", &AwardView::_bonusMarks)
        .field("_bonusEffects", &AwardView::_bonusEffects)
        .field("_bootyVmLabel", &AwardView::_bootyVmLabel)
        .field("_gradeLabel", &AwardView::_gradeLabel)
        .field("_nextGradeVmLabel", &AwardView::_nextGradeVmLabel)
        .field("_awardItemLabel", &AwardView::_awardItemLabel)
        .field("_awardItemSprite", &AwardView::_awardItemSprite)
        .field("_gradeUpEffect", &AwardView::_gradeUpEffect)
        .field("_nextViewRoot", &AwardView::_nextViewRoot)
        .field("_lastViewRoot", &AwardView::_lastViewRoot)
        .field("_noStarsObject", &AwardView::_noStarsObject);
}

// The position in this array picks the entry of both _bonusMarks and _bonusEffects, so all three
// must keep the same order. A flag counts only when it is exactly 1.
std::array<bool, 3> AwardView::bonuses() const {
    return {AwordInfo->isWinOnTheCase == 1, AwordInfo->isSuccession == 1, AwordInfo->isMirvekBattle == 1};
}

// True only when this battle crosses the old grade's upper bound. With a bound of 10, going from 8
// to 10 counts, while 8 to 9 and 10 to 12 do not.
bool AwardView::isGradeUp() const {
    const int next = AwordInfo->beforeGradeInfo->maxGradeVm;
    return AwordInfo->beforeVm < next && AwordInfo->afterVm >= next;
}

bool AwardView::SetUp(const Report& report) {
    constexpr engine::Color BONUS_ENABLE_COLOR{1, 1, 1, 1}, BONUS_DISABLE_COLOR{0.5f, 0.5f, 0.5f, 1};
    AwordInfo = report.awardInfo;
    if (!AwordInfo || !AwordInfo->beforeGradeInfo || !AwordInfo->afterGradeInfo) return false;
    hideParts();
    for (std::size_t i = 0; bool applies : bonuses()) {
        for (auto* widget : _bonusMarks.at(i++)->object()->all<UIWidget>())
            widget->setColor(applies ? BONUS_ENABLE_COLOR : BONUS_DISABLE_COLOR);
    }
    _bootyVmLabel->setText(std::to_string(AwordInfo->afterVm - AwordInfo->beforeVm));
    _noStarsObject->setActive(AwordInfo->afterVm == AwordInfo->beforeVm);
    showStars(AwordInfo->beforeVm, *AwordInfo->beforeGradeInfo);
    // A player who only now rises into the last grade still sees the way to the next one;
    // countStars switches the view when the bound is reached.
    showIsLastGrade(AwordInfo->isMaxGrade == 1 && !isGradeUp());

    const auto& item = AwordInfo->awardItemInfo;
    // Three cases: no item, an item with the number gained, and an item of which 0 were gained,
    // which gets the text about the possession limit.
    _awardItemLabel->setText(!item ? WORD_LIST::NOTHING
                             : item->itemAcquisitionNum
                                 ? formatText("{0}x{1}", item->itemName, item->itemAcquisitionNum)
                                 : formatText(WORD_LIST::BATTLE_RESULT_POSSESSION_UPPER_LIMIT, item->itemName));
    showPicture(*_awardItemSprite,
                item ? AppManager::GetFilePathToResourceID(AppDefine::DALVORA_TICKET_ICON, item->itemFilePath) : "");
    return true;
}

// The second label holds what is still missing: 8 stars with a maximum of 10 give 2.
void AwardView::showStars(int stars, const Grade& grade) {
    showGauge(stars, grade.minGradeVm, grade.maxGradeVm);
    _gradeLabel->setText(grade.gradeName);
    _nextGradeVmLabel->setText(std::to_string(grade.maxGradeVm - stars));
}

void AwardView::showIsLastGrade(bool isLast) {
    _nextViewRoot->setActive(!isLast);
    _lastViewRoot->setActive(isLast);
}

Routine AwardView::countIn(Ref<Grade> grade, int from, int to, float time) {
    return count(
        from, to, time, [=, this](int stars) { showStars(stars, *grade); }, AwordInfo->afterVm > AwordInfo->beforeVm);
}

// Takes a second of counting either way. Without a new grade it is one stretch, or none in the
// last grade. With a new grade starting at 10, going from 8 to 13 runs 8 to 10, changes the grade,
// then runs 10 to 13. Grades jumped over in between are not shown.
Routine AwardView::countStars() {
    const auto before = AwordInfo->beforeGradeInfo, after = AwordInfo->afterGradeInfo;
    const bool endsInLast = AwordInfo->isMaxGrade == 1;
    if (!isGradeUp()) {
        if (!endsInLast) co_await countIn(before, AwordInfo->beforeVm, AwordInfo->afterVm, 1);
        co_return;
    }
    co_await countIn(before, AwordInfo->beforeVm, before->maxGradeVm, 0.5f);
    // Set here because no second stretch follows when the new grade is the last, and showStars
    // would then not renew the name.
    _gradeLabel->setText(after->gradeName);
    _gradeUpEffect->setActive(true);
    showIsLastGrade(endsInLast);
    if (!endsInLast) co_await countIn(after, after->minGradeVm, AwordInfo->afterVm, 0.5f);
}

Routine AwardView::Animate(Handle<TQUIContentBase>) {
    co_await fadeIn(0);
    for (std::size_t i = 0; bool applies : bonuses()) _bonusEffects.at(i++)->setActive(applies);
    // Leaves time for the effects, and is left out when no bonus applies.
    if (std::ranges::count(bonuses(), true)) co_await seconds(0.5);
    co_await fadeIn(1);
    co_await countStars();
    co_await fadeIn(2);
}

// Sets values and views only. Bonus and grade effects that had not yet started are not started
// here.
void AwardView::Skip() {
    PvPResultView::Skip();
    showStars(AwordInfo->afterVm, *AwordInfo->afterGradeInfo);
    showIsLastGrade(AwordInfo->isMaxGrade == 1);
}
