#include "features/home/hub/ui_object_my_page_recent_state_info.hpp"
#include "core/records/readings.hpp"
#include "engine/ui/label.hpp"
#include "pages/tq_ui_content_base.hpp"
#include "resources/tweens/tweener.hpp"

COMPONENT(UIObject_MyPageRecentStateInfo)

void UIObject_MyPageRecentStateInfo::describe(Describe<UIObject_MyPageRecentStateInfo> d) {
    d.field("label", &UIObject_MyPageRecentStateInfo::label).field("tween", &UIObject_MyPageRecentStateInfo::tween);
}

Routine UIObject_MyPageRecentStateInfo::tell(List<API_user_mainPage::activityInfo> lines,
                                             Handle<TQUIContentBase> page) {
    if (lines.empty()) co_await tween->PlayAndEndWait("Hide"); // what he has said before is no longer true
    co_await seconds(1);
    for (auto& line : lines) {
        co_await tween->PlayAndEndWait("Hide"); // the first, too: he may have spoken before
        label->setText(withLineBreaks(line->ACTIVITY_TEXT));
        co_await tween->PlayAndEndWait("Show");
        for (int second = 0; second < 5; ++second) { // behind the day's pages nobody reads it
            co_await whenFree(page);
            co_await seconds(1);
        }
    }
}
