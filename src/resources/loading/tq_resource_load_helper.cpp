#include "resources/loading/tq_resource_load_helper.hpp"
#include "core/tq_debug.hpp"
#include "core/util/upper_case.hpp"
#include "net/causes.hpp"

void TQResourceLoadHelper::begin(const std::string& name, bool (*fits)(const Resource&)) {
    const std::string id = upperCase(name);
    if (id.empty() || !_templateDic.try_emplace(id).second) return; // the server leaves a path empty for "no picture"
    ++_loading;
    TQResourceManager::LoadResourceObjectAsObservable(id).subscribe(
        &_loads, [=, this](const Resource& loaded) { end(id, fits(loaded) ? loaded : Resource()); },
        [=, this](const engine::Error& error) { fail(id, error); });
}

void TQResourceLoadHelper::end(const std::string& id, Resource loaded) {
    --_loading;
    if (loaded)
        _templateDic[id] = std::move(loaded);
    else
        _templateDic.erase(id);
}

void TQResourceLoadHelper::fail(const std::string& id, const engine::Error& error) {
    const std::string why = withCauses(error);
    why.find(id) == why.npos ? TQDebug::LogError(why, id) : TQDebug::LogError(why);
    end(id, {});
}

const Resource* TQResourceLoadHelper::find(const std::string& resID) const {
    if (resID.empty()) return nullptr;
    auto found = _templateDic.find(upperCase(resID));
    if (found == _templateDic.end()) {
        TQDebug::LogError("Loader.Request()で未要求のIDロード要求が発生 ID=" + resID);
        return nullptr;
    }
    if (!found->second) {
        TQDebug::LogError("Loader.Request()でロード未完了RES_IDに対するロード要求が発生 ID=" + resID);
        return nullptr;
    }
    return &found->second;
}

void TQResourceLoadHelper::failType(const std::string& resID, const std::type_info& wanted, const Resource& loaded) {
    TQDebug::LogError("データ型が不一致です ID=" + resID + ", 要求されたデータ型=" + wanted.name() +
                      ", 実際=" + loaded.type().name());
    throw std::bad_cast();
}

bool TQResourceLoadHelper::IsLoaded(const std::string& name) const {
    auto found = _templateDic.find(upperCase(name));
    return found != _templateDic.end() && found->second;
}

Routine TQResourceLoadHelper::LoadWait() const {
    co_await until([this] { return IsLoadEnd(); });
}

std::vector<std::string> TQResourceLoadHelper::GetNameList() const {
    std::vector<std::string> names;
    for (auto& [id, loaded] : _templateDic)
        if (loaded) names.push_back(id);
    return names;
}
