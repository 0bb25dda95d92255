#include "pages/tq_ui_system_manager.hpp"
#include "core/tq_debug.hpp"
#include "core/util/upper_case.hpp"
#include "resources/loading/tq_system_manager.hpp"

COMPONENT(TQUISystemManager)

static const char* const title = "RES_ID_UISCREENTITLE";

TQUIContentManager& TQUISystemManager::CacheStackManager() const {
    if (auto* manager = get<TQUIContentManager>()) return *manager;
    throw std::runtime_error("the system manager stands without a content manager");
}

std::string TQUISystemManager::CurrentSceneName() const { return upperCase(_CurrentSceneName); }

bool TQUISystemManager::IsExecOpenReqest() { return !Instance()->CacheStackManager().IsStateIdle(); }

bool TQUISystemManager::isLeaving() {
    auto system = Instance();
    return system && !system->_requestSceneName.empty() && system->CacheStackManager().IsStateIdle();
}

/// The old screen has gone, or is going, and the new one isn't there yet.
bool TQUISystemManager::isBetween() const {
    auto& screens = CacheStackManager();
    return !screens.CurrentPage() && !screens.IsStateIdle();
}

void TQUISystemManager::setScreenChange(const std::string& sceneName, ScreenChange how) {
    auto system = Instance();
    std::string name = upperCase(sceneName);
    if (name == title) return backToTitle();
    if (!system->_requestSceneName.empty())
        return TQDebug::LogError("setScreenChange: リクエストがある為、Screen切替NGです :" + system->_requestSceneName);
    if (system->isBetween()) // whoever asks is on its way out
        return TQDebug::LogError("setScreenChange: 画面Open中の為、Screen切替NGです :False");
    if (!how.isForceSamePage && how.subPage.empty() && name == system->CurrentSceneName()) return;
    system->request(sceneName, std::move(how));
}

void TQUISystemManager::backToTitle() {
    auto system = Instance();
    if (!system) return; // the application ends
    if (system->_requestSceneName == title || (system->isBetween() && system->CurrentSceneName() == title)) return;
    system->request(title, {});
}

void TQUISystemManager::request(const std::string& sceneName, ScreenChange how) {
    OnScreenChageExecute(sceneName);
    _requestSceneName = sceneName, _request = std::move(how);
}

void TQUISystemManager::onStart() { run(boot()); }

Routine TQUISystemManager::boot() {
    co_await until(&TQSystemManager::IsInit);
    std::vector<Handle<Object>> left; // by whoever arranged the scene
    for (auto& o : CacheStackManager().TransParent().children())
        if (o->activeInTree() && o->get<TQUIContentBase>()) left.emplace_back(o.get());
    for (auto& o : left)
        if (o) o->destroy();
    if (!_BootSceneName.empty()) setScreenChange(_BootSceneName);
}

void TQUISystemManager::onUpdate() {
    auto& screens = CacheStackManager();
    if (_requestSceneName.empty() || !TQSystemManager::IsInit() || !screens.IsStateIdle()) return;
    auto how = _request;
    if (!screens.PageOpen(_requestSceneName, {.sender = how.sender, .subTarget = how.subPage})) return;
    _CurrentSceneName = std::exchange(_requestSceneName, {});
    _request = {};
}
