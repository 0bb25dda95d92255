/*
 * Connects a page with its buttons and its parts. Clicks pass only while touch is enabled, and
 * orders go to the parts of a group. A busy part makes the whole page busy, so the flag is worked
 * out anew when a part leaves the list.
 */
#include "pages/tq_ui_page_base.hpp"
#include "engine/ui/button.hpp"
#include "net/api/tq_kpi_manager_base.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "pages/tq_ui_sub_parts_base.hpp"
#include <algorithm>

void TQUIPageBase::onStart() {
    // After `UIInitEnd`, so that a button which got its handler there keeps it.
    State().subscribe(this, [this](STATE now) {
        // This state comes once in a life, so the page is tracked once, however often it is hidden
        // and resumed.
        if (now != STATE::SHOW_TRG_WAIT) return;
        updateButtonDelegate();
        if (auto trackers = TQKpiManagerBase::Instance()) trackers->TrackingUiPage(name());
    });
    // Comes after the subscription, so that no state set during the start is missed.
    TQUIContentBase::onStart();
}

bool TQUIPageBase::CheckBusyState() { return IsSubPageBusy(-1) || TQUIContentBase::CheckBusyState(); }

void TQUIPageBase::ButtonClickedBase(engine::UIButton& button) {
    if (IsTouchEnable()) UIButtonClicked(button);
}

TQUISubPartsBase* TQUIPageBase::AddSubParts(const engine::Template& part, Object& parent, int groupID) {
    return join(*CreateWork(part, parent), groupID);
}

TQUISubPartsBase* TQUIPageBase::AddSubParts(const engine::Template& part, Object& parent, Vec3 position, int groupID) {
    return join(*CreateWork(part, parent, position), groupID);
}

TQUISubPartsBase* TQUIPageBase::join(Object& made, int groupID) {
    auto* part = made.get<TQUISubPartsBase>();
    // When this escapes from UIInit, the opening of the page fails.
    if (!part) throw std::runtime_error(made.name + " is no page part");
    part->InitSubParts(groupID, *this);
    return part;
}

void TQUIPageBase::OnDestroyObject(TQUISubPartsBase& part) {
    if (std::erase(_subPageList, Handle<TQUISubPartsBase>(&part))) UpdateBusy();
}

/// Works on a copy: what is told of an order may end a part.
template <class F> void TQUIPageBase::each(int groupID, F f) {
    // Each handle is still checked, as an earlier order may have destroyed a part. With parts in
    // groups 0, 0 and 1, an order to 0 reaches two of them, one to -1 all three.
    for (auto& part : std::vector(_subPageList))
        if (part && (groupID < 0 || part->GroupID() == groupID)) f(*part);
}
void TQUIPageBase::SubShowRequest(int groupID) {
    each(groupID, [](auto& part) { part.ShowRequest(); });
}
void TQUIPageBase::SubHideRequest(int groupID) {
    each(groupID, [](auto& part) { part.HideRequest(); });
}
void TQUIPageBase::SubResumeRequest(int groupID) {
    each(groupID, [](auto& part) { part.ResumeRequest(); });
}
void TQUIPageBase::SubCloseRequest(int groupID) {
    each(groupID, [](auto& part) { part.CloseRequest(); });
}
void TQUIPageBase::SubSetState(int groupID, int state) {
    each(groupID, [=](auto& part) { part.setState(state); });
}
// Without parts, or with only ones that have gone, the answer is false.
bool TQUIPageBase::IsSubPageBusy(int groupID) const {
    return std::ranges::any_of(_subPageList, [=](auto& part) {
        return part && (groupID < 0 || part->GroupID() == groupID) && part->IsBusy();
    });
}
