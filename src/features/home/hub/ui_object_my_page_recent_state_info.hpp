#pragma once
#include "core/records/user.hpp"
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"

class TQUIContentBase;
class Tweener;

/// What the disciple says: one line after the other, as long as its page is in front, and the last one stays.
class UIObject_MyPageRecentStateInfo : public TQCustomBehaviour {
public:
    static void describe(Describe<UIObject_MyPageRecentStateInfo>);
    void SetRecentStateInfo(List<API_user_mainPage::activityInfo> infoList, Handle<TQUIContentBase> page) {
        _telling.anew()->run(tell(infoList, page));
    }

private:
    Routine tell(List<API_user_mainPage::activityInfo>, Handle<TQUIContentBase> page);

    Handle<UILabel> label;
    Handle<Tweener> tween;
    Scope _telling{this};
};
