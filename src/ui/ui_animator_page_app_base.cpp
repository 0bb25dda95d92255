/*
 * Plays the template's motion when a page opens or closes, and holds the page until that motion
 * has ended. The start hooks clear the end flag and set `bShow`; the routines wait for the flag,
 * which the trigger callback sets, before the base class goes on. Each hook must therefore run
 * before its routine. A page without an animator gets neither motion, sound nor wait.
 */
#include "ui/ui_animator_page_app_base.hpp"
#include "app/app_sound.hpp"
#include "core/util/tq_utility.hpp"
#include "engine/play/animator.hpp"
#include "resources/movies/tq_util_animator_helper.hpp"

/// No motion takes longer. One that never tells its end doesn't keep the page.
static constexpr double longestMotion = 3;

TQUtil_AnimatorHelper* UIAnimatorPageAppBase::pageAnimator() {
    if (_pageAnimatorHelper || !get<engine::Animator>()) return _pageAnimatorHelper.get();
    _pageAnimatorHelper = TQUtility::GetOrAddComponent<TQUtil_AnimatorHelper>(object());
    _pageAnimatorHelper->setTriggerCallback([this](auto) { _isPageAnimationEnd = true; });
    return _pageAnimatorHelper.get();
}

void UIAnimatorPageAppBase::move(bool show) {
    auto* animator = pageAnimator();
    if (!animator) return;
    // Cleared before the parameter changes, or the end of the last motion would pass for the end
    // of this one.
    _isPageAnimationEnd = false;
    animator->setBool("bShow", show);
    AppSound::PlaySE(AppSound::SEID::DIALOG_OPEN);
}

Routine UIAnimatorPageAppBase::motionEnd() {
    if (!pageAnimator()) co_return;
    // The limit counts from the first wait: begun at 10 s, it gives up at 13 s.
    for (const double end = frames().time + longestMotion; !_isPageAnimationEnd && frames().time < end;)
        co_await nextFrame();
}

void UIAnimatorPageAppBase::OnShowStart() {
    move(true);
    UIPageAppBase::OnShowStart();
}

Routine UIAnimatorPageAppBase::ShowUI() {
    co_await motionEnd();
    co_await UIPageAppBase::ShowUI();
}

void UIAnimatorPageAppBase::OnCloseStart() {
    move(false);
    UIPageAppBase::OnCloseStart();
}

Routine UIAnimatorPageAppBase::CloseUI() {
    co_await motionEnd();
    co_await UIPageAppBase::CloseUI();
}
