#include "pages/tq_ui_content_manager.hpp"
#include "core/tq_debug.hpp"
#include "core/util/under_way.hpp"
#include "net/causes.hpp"
#include "pages/depth_band.hpp"
#include "pages/tq_ui_fader_object_base.hpp"
#include "pages/tq_ui_screen_base.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include <algorithm>

namespace {
constexpr double stuckAfter = 10, fadeAtMost = 3; // seconds
} // namespace

/// Counts a running change, however it ends.
class TQUIContentManager::Change {
public:
    explicit Change(TQUIContentManager& manager) : _manager(manager) { ++_manager._changes; }
    ~Change() { --_manager._changes; }

private:
    TQUIContentManager& _manager;
};

// ---- requests

bool TQUIContentManager::IsStateIdle() const { return !_changes && isFree(); }

bool TQUIContentManager::isFree() const {
    return !_goes && !_newPageInstanceInfo && !(_currentPage && _currentPage->IsBusy());
}

bool TQUIContentManager::isPageChangeEnable(const std::string& refused) {
    std::erase_if(_stackPageList, [](auto& page) { return !page; });
    if (isFree()) return true;
    if (auto& next = _newPageInstanceInfo)
        TQDebug::LogError("PageChangeに失敗: reason=_newPageInstanceInfoが存在する為 RES_ID=" + next->RES_ID +
                          ", subTarget=" + next->how.subTarget + ", layer=" + std::to_string(next->LAYER));
    else
        TQDebug::LogError("PageChangeに失敗: reason=ページ表示待ち中の為 ");
    TQDebug::LogError(refused);
    return false;
}

bool TQUIContentManager::PageOpenMain(const std::string& resID, PageOpening how) {
    if (!isPageChangeEnable("PageOpenに失敗  page=" + resID)) return false;
    how.overFrame |= how.stack && isOverFrame(); // what is opened from there lies there too
    if (how.stack && _currentPage) {
        _stackPageList.push_back(_currentPage);
        _currentPage->HideRequest();
    } else {
        remove(_currentPage);
        for (auto& page : std::exchange(_stackPageList, {})) remove(page);
    }
    openNext(resID, std::move(how));
    return true;
}

bool TQUIContentManager::PageOpenOverFrame(const std::string& resID, PageOpening how) {
    how.stack = how.overFrame = true;
    return PageOpenMain(resID, std::move(how));
}

bool TQUIContentManager::SwapPage(const std::string& resID, PageOpening how) {
    if (!isPageChangeEnable("SwapPageに失敗")) return false;
    how.stack = false, how.overFrame = isOverFrame();
    remove(_currentPage);
    openNext(resID, std::move(how));
    return true;
}

bool TQUIContentManager::BackPageMain(bool backAll) {
    if (!isPageChangeEnable("BackPageに失敗 ページ切り替えが出来ない状態で、BackPage/BackPageAllがコールされました"))
        return false;
    if (_stackPageList.empty()) {
        TQDebug::LogError("BackPageに失敗 スタックされているページがありません");
        return false;
    }
    remove(_currentPage);
    if (backAll) {
        for (std::size_t i = 1; i < _stackPageList.size(); ++i) remove(_stackPageList[i]);
        _stackPageList.resize(1);
    }
    resumeBelow();
    change(-1, false);
    return true;
}

bool TQUIContentManager::ClosePageMain() {
    if (!isPageChangeEnable("BackPageに失敗 ページ切り替えが出来ない状態で、BackPage/BackPageAllがコールされました"))
        return false;
    remove(_currentPage);
    resumeBelow();
    change(-1, false);
    return true;
}

/// Closes the pages that asked for it, wherever they lie.
void TQUIContentManager::closeAsked() {
    if (!isFree()) return;
    bool any = false;
    std::erase_if(_stackPageList, [&](Page page) {
        bool leaves = page && page->_wantsClose;
        if (leaves) remove(page);
        any |= leaves;
        return leaves;
    });
    if (_currentPage && _currentPage->_wantsClose)
        ClosePageMain();
    else if (any)
        change(-1, false);
}

void TQUIContentManager::remove(Page page) {
    if (page) _removePageList.push_back(page);
}

/// The page below the current one takes its place, if there is one.
void TQUIContentManager::resumeBelow() {
    _currentPage = {};
    while (!_currentPage && !_stackPageList.empty()) {
        _currentPage = _stackPageList.back();
        _stackPageList.pop_back();
    }
    if (_currentPage) _currentPage->ResumeRequest();
}

void TQUIContentManager::openNext(const std::string& resID, PageOpening how) {
    int layer = GetPanelOffset(how.overFrame);
    if (how.sender) how.sender->begin();
    _currentPage = {};
    _newPageInstanceInfo = {resID, layer, how};
    try {
        OnPageOpenStart(resID, how);
    } catch (const std::exception& e) {
        TQDebug::LogError(e.what(), resID);
    }
    change(how.faderID, how.stack);
}

int TQUIContentManager::GetPanelOffset(bool) const {
    int top = 0;
    for (auto& page : _stackPageList)
        if (page) top = std::max(top, page->PanelDepthOffset());
    return top + depthBand;
}

bool TQUIContentManager::IsCurrent(std::initializer_list<std::string_view> names) const {
    return _currentPage && std::ranges::find(names, _currentPage->name()) != names.end();
}

Handle<TQUIFaderObjectBase> TQUIContentManager::GetFader(int index) const {
    return index >= 0 && index < int(_faderObjects.size()) ? _faderObjects[index] : nullptr;
}

// ---- a change, from the request to its end

Routine TQUIContentManager::stateShowWait(int faderID, bool faderSkip) {
    Change running(*this);
    auto fader = GetFader(faderID);
    if (fader) {
        if (!faderSkip) co_await fade(fader, true);
        co_await StackCloseWait();
        co_await CurrentInstanceWait();
        co_await CurrentShowWait();
        co_await fade(fader, false);
    } else {
        co_await CurrentInstanceWait();
        co_await StackCloseWait();
        co_await CurrentShowWait();
    }
    OnCompletePageChange();
}

/// A fader that has gone, or that is hidden and stands still, holds nothing up.
Routine TQUIContentManager::fade(Handle<TQUIFaderObjectBase> fader, bool fill) {
    if (!fader) co_return;
    fader->setFaderModeFill(fill);
    double end = frames().time + fadeAtMost;
    co_await until([=, this] { return !fader || fader->isIdle() || frames().time >= end; });
}

Routine TQUIContentManager::CurrentInstanceWait() {
    if (_currentPage || !_newPageInstanceInfo) co_return;
    unsigned asked = frames().frame;
    Page page = co_await makePage(*_newPageInstanceInfo);
    if (!page && frames().frame == asked)
        co_await nextFrame(); // its opener hears of it after its own call has returned
    if (page) {
        _currentPage = page;
        _leftEmpty = false;
        co_await until([page] { return !page || page->IsInitComplete() || page->IsInitFailed(); });
    }
    if (!page || page->IsInitFailed()) co_return openFailed();
    page->ShowRequest();
    _newPageInstanceInfo.reset();
}

Task<TQUIContentManager::Page> TQUIContentManager::makePage(PageInstanceInfo info) {
    Handle<Object> made;
    try {
        if (auto found = co_await loadTemplate(info.RES_ID)) made = CreateWork(*found, TransParent());
        if (auto* page = made ? made->get<TQUIContentBase>() : nullptr) {
            page->setPageInfo(this, info.LAYER, info.how.subTarget, info.how.sender);
            page->_overFrame = info.how.overFrame;
            co_return page;
        }
        TQDebug::LogError("インスタンス化に失敗 " + info.RES_ID);
    } catch (const std::exception&) {
        TQDebug::LogError("インスタンス化に失敗 " + info.RES_ID + ": " + withCauses(std::current_exception()));
    }
    if (made) made->destroy();
    co_return Page();
}

/// The pending page can't be made, or went before it was there.
void TQUIContentManager::openFailed() {
    auto sender = _newPageInstanceInfo->how.sender;
    _newPageInstanceInfo.reset();
    remove(_currentPage);
    resumeBelow();
    if (sender) sender->finish(TQUIContentBase::SenderBase::END::NEVER_CAME);
}

Routine TQUIContentManager::StackCloseWait() {
    for (auto& page : std::vector(_removePageList))
        if (page) page->CloseRequest();
    co_await until([this] { return _removePageList.empty(); });
}

Routine TQUIContentManager::CurrentShowWait() {
    co_await until([this] { return !_currentPage || !_currentPage->IsBusy(); });
}

// ---- each frame

void TQUIContentManager::onUpdate() {
    deleteClosed();
    closeAsked();
    cutStuckChange();
    if (_changes || _currentPage || !_pageCount) return;
    if (!_stackPageList.empty()) { // the page in front was destroyed
        resumeBelow();
        change(-1, false);
    } else if (!std::exchange(_leftEmpty, true))
        OnEmpty();
}

/// What is told of a deletion may open pages here.
void TQUIContentManager::deleteClosed() {
    std::vector<Page> stay;
    for (auto& page : std::exchange(_removePageList, {}))
        if (page && page->IsDeleteWait())
            page->DeleteRequest();
        else if (page)
            stay.push_back(page);
    _removePageList.insert(_removePageList.begin(), stay.begin(), stay.end());
}

/// A change that neither moves nor waits for something from outside is stuck. The page that holds it up is destroyed.
void TQUIContentManager::cutStuckChange() {
    auto look = [this] {
        unsigned seen = _changes * 2 + bool(_newPageInstanceInfo);
        auto add = [&](const Page& page) { seen = seen * 31 + (page ? unsigned(page->State().get()) : 30); };
        add(_currentPage);
        std::ranges::for_each(_removePageList, add);
        return seen;
    };
    auto* inside = _currentPage ? _currentPage->get<TQUIContentManager>() : nullptr; // a screen waits for its own pages
    bool waits = UnderWay::count() || (inside && inside->isChanging());
    unsigned before = std::exchange(_seen, look());
    _still = _seen != before || waits || IsStateIdle() ? 0 : _still + frames().delta;
    if (_still < stuckAfter) return;
    _still = 0;
    bool initialises = _currentPage && _newPageInstanceInfo; // the old ones aren't asked to close before it is there
    auto stuck = initialises || _removePageList.empty() ? std::vector{_currentPage} : _removePageList;
    for (auto& page : stuck) {
        if (!page || !page->IsBusy()) continue;
        TQDebug::LogError("a change of pages is stuck, so this page is destroyed", page->name());
        page->object()->destroy();
    }
}

void TQUIContentManager::OnDestroySafety() {
    _goes = true; // its pages are told after it, and may ask for new ones
    if (_newPageInstanceInfo && !_currentPage && _newPageInstanceInfo->how.sender)
        _newPageInstanceInfo->how.sender->finish(TQUIContentBase::SenderBase::END::NEVER_CAME);
}

/// Does another screen take this one's place?
static bool isReplaced(const TQUIScreenBase& screen) {
    auto system = TQUISystemManager::Instance();
    return system && (!system->requested().empty() || system->CacheStackManager().CurrentPage().get() != &screen);
}

/// Only the application's own place and the screens must always show something.
void TQUIContentManager::OnEmpty() {
    auto* screen = get<TQUIScreenBase>();
    if (screen ? !isReplaced(*screen) : bool(get<TQUISystemManager>())) backToTitle();
}

Task<std::shared_ptr<engine::Template>> TQUIContentManager::loadTemplate(std::string resID) {
    auto loaded = co_await TQResourceManager::LoadResourceAsObservable<engine::Template>(resID);
    co_return loaded.value_or(nullptr);
}

Routine whenIdle(Handle<TQUIContentManager> manager) {
    co_await until([manager] { return !manager || manager->IsStateIdle(); });
}
