/*
 * Turns a delivery record into a filled bar and a rank name. The current rank is looked up as an
 * index first, and the bar then measures the points between that rank's threshold and the next
 * one's. In the tutorial the record is not read at all.
 */
#include "views/goods/ui_object_mypage_grade_view.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "core/util/upper_case.hpp"
#include "core/word_list.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/progress_bar.hpp"
#include <algorithm>

COMPONENT(UIObject_MypageGradeView)

int currentRankIndex(const Ref<API_common::deliveryInfo>& info) {
    // A missing record and an empty list both start at -1, so the loop ends before it touches
    // `info`.
    int index = info ? int(info->deliveryRankList.size()) - 1 : -1;
    while (index >= 0 && info->deliveryRankList[index]->CURRENT_FLG <= 0) --index;
    return index;
}

void UIObject_MypageGradeView::describe(Describe<UIObject_MypageGradeView> d) {
    d.field("gaugeSlider", &UIObject_MypageGradeView::gaugeSlider)
        .field("nowGradeLabel", &UIObject_MypageGradeView::nowGradeLabel);
}

void UIObject_MypageGradeView::SetGladeView(const Ref<API_common::deliveryInfo>& info) {
    if (inTutorial()) {
        gaugeSlider->setValue(1);
        return nowGradeLabel->setText(WORD_LIST::GRADE_VIEW_UI_MIRVEK_DALVORA);
    }
    const int current = currentRankIndex(info);
    // Without a marked rank the bar and the label keep what they showed.
    if (current < 0) return;
    const auto& ranks = info->deliveryRankList;
    const int from = ranks[current]->REQUIRE_POINT;
    // Ranks at 100 and 300 with 150 points: the range is 200 and the bar stands at 50 / 200 =
    // 0.25. The last rank has no next one, gets 0 and so a full bar.
    const int range = current + 1 < int(ranks.size()) ? ranks[current + 1]->REQUIRE_POINT - from : 0;
    gaugeSlider->setValue(range > 0 ? std::clamp(float(info->deliveryPoint - from) / range, 0.f, 1.f) : 1);
    nowGradeLabel->setText(upperCase(ranks[current]->RANK_NAME));
}
