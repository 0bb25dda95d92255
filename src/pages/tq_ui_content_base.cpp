#include "pages/tq_ui_content_base.hpp"
#include "core/tq_debug.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/panel.hpp"
#include "engine/ui/touch_area.hpp"
#include "pages/depth_band.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include <algorithm>

namespace {
constexpr int protectionDepth = depthBand - 1;

/// Every T below an object, hidden ones too.
template <class T, class F> void each(Object& object, F f) {
    for (auto& c : object.components())
        if (T* t = dynamic_cast<T*>(c.get())) f(*t);
    for (auto& child : object.children()) each<T>(*child, f);
}
} // namespace

void TQUIContentBase::SenderBase::finish(END how) {
    if (_end != END::NONE) return;
    _end = how;
    try {
        OnEnd(how);
    } catch (const std::exception& e) {
        TQDebug::LogError(e.what());
    }
}

void TQUIContentBase::SenderBase::ClosePage() {
    _closes = true;
    if (_page) _page->Close();
}

void TQUIContentBase::setPageInfo(Handle<TQUIContentManager> manager, int layer, const std::string& subTarget,
                                  Ref<SenderBase> sender) {
    ContentRoot = manager;
    setPageTarget(subTarget);
    _panelDepthOffset = layer;
    setSeen(false);
    _senderObject = std::move(sender);
    if (!_senderObject) return;
    _senderObject->_page = this;
    _wantsClose = _senderObject->_closes;
}

/// A page that still loads isn't to be seen: the one before it is there as long.
void TQUIContentBase::setSeen(bool seen) {
    auto* panel = get<engine::UIPanel>();
    if (!panel) return;
    if (!seen) _alpha = panel->alpha();
    panel->setAlpha(seen ? _alpha : 0);
}

void TQUIContentBase::onStart() {
    State().subscribe(this, [this](STATE now) {
        if (now == STATE::INIT) guarded("UIInit_LibSealed", [this] { UIInit_LibSealed(); });
        if (now == STATE::INIT_END) {
            UpdatePanelDepth();
            guarded("UIInitEnd_LibSealed", [this] { UIInitEnd_LibSealed(); });
        }
        if (now == STATE::SHOW) setSeen(true);
        // Who taps a little early, at what he sees coming up, means it.
        if (now == STATE::SHOW || now == STATE::RESUME) _readFrom = frames().unscaledTime + seenAfter;
        if (now == STATE::IDLE) _readFrom = std::min(_readFrom, frames().unscaledTime);
    });
    Busy().subscribe(this, [this] { updateTouchProtection(); });
    TQUIObjectBase::onStart();
}

void TQUIContentBase::OnDestroySafety() {
    _wantsClose = true; // no idle check while its parts go
    guarded("UIOnDelete", [this] { UIOnDelete(); });
    using END = SenderBase::END;
    if (_senderObject)
        _senderObject->finish(IsInitFailed() ? END::NEVER_CAME : IsDeleteWait() ? END::CLOSED : END::DESTROYED);
}

void TQUIContentBase::DeleteRequest() { object()->destroy(); }

void TQUIContentBase::Close() {
    _wantsClose = true;
    if (ContentRoot) ContentRoot->closeAsked();
}

bool TQUIContentBase::IsTouchEnable() const {
    return !IsBusy() && !_wantsClose && !TQUISystemManager::isLeaving() &&
           (!ContentRoot || ContentRoot->IsCurrent(*this));
}

double TQUIContentBase::readFrom() const {
    constexpr double onItsWay = 0.5; // seconds
    return leadsOn() ? 0 : _readFrom + (comesByItself() ? onItsWay : 0);
}

void TQUIContentBase::setButtons(bool active, std::initializer_list<std::string_view> names) {
    each<engine::UIButton>(*object(), [&](engine::UIButton& button) {
        if (names.size() == 0 || std::ranges::find(names, button.name()) != names.end()) button.setEnabled(active);
    });
}

void TQUIContentBase::updateButtonDelegate() {
    each<engine::UIButton>(*object(), [this](engine::UIButton& button) {
        if (!button.clicked.empty()) return;
        button.clicked.subscribe(this, [this](Handle<engine::UIButton> pressed) {
            guarded("UIButtonClicked", [&] { ButtonClickedBase(*pressed); });
        });
    });
}

void TQUIContentBase::UpdatePanelDepth() {
    each<engine::UIPanel>(
        *object(), [this](engine::UIPanel& panel) { panel.setDepth(_panelDepthOffset + panel.depth() % depthBand); });
}

void TQUIContentBase::CreateTouchProtectionPanel() {
    if (_protectionColliderObject) return;
    _protectionColliderObject = object()->create("UITouchProtectionPanel");
    _protectionColliderObject->add<engine::UIPanel>()->setDepth(protectionDepth);
    _protectionColliderObject->create("Collider")->add<engine::UITouchArea>()->setSize({680, 1280});
}

void TQUIContentBase::updateTouchProtection() {
    if (_protectionColliderObject) _protectionColliderObject->setActive(isTouchProtected());
}

Routine whenFree(Handle<TQUIContentBase> page) {
    const auto isFree = [page] { return page->IsTouchEnable() && page->ContentRoot->IsStateIdle(); };
    while (!isFree()) co_await engine::frameEnd(); // the next touches come before the next routines
}
