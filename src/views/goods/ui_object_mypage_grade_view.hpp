#pragma once
#include "core/records/common.hpp"
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"

/// The place of the player's grade among the ranks: the last that is marked so; -1 when none is, or without a record.
int currentRankIndex(const Ref<API_common::deliveryInfo>&);

/// The grade of his daily supplies, and how far it is to the next.
class UIObject_MypageGradeView : public TQCustomBehaviour {
public:
    static void describe(Describe<UIObject_MypageGradeView>);
    void SetGladeView(const Ref<API_common::deliveryInfo>&);

private:
    Handle<UIProgressBar> gaugeSlider;
    Handle<UILabel> nowGradeLabel;
};
