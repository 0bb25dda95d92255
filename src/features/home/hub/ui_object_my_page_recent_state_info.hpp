#pragma once
#include "core/records/user.hpp"
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"

class Tweener;

/// What the disciple says: one line after the other, and the last one stays.
class UIObject_MyPageRecentStateInfo : public TQCustomBehaviour {
public:
    static void describe(Describe<UIObject_MyPageRecentStateInfo>);
    void SetRecentStateInfo(List<API_user_mainPage::activityInfo> infoList) { _telling.anew()->run(tell(infoList)); }

private:
    Routine tell(List<API_user_mainPage::activityInfo>);

    Handle<UILabel> label;
    Handle<Tweener> tween;
    Scope _telling{this};
};
