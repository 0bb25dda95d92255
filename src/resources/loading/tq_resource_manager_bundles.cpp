#include "core/settings/tq_game_settings.hpp"
#include "core/settings/tq_resource_build_settings.hpp"
#include "core/tq_debug.hpp"
#include "engine/draw/assets.hpp"
#include "resources/loading/resource_ids.hpp"
#include "resources/loading/text_asset.hpp"
#include "resources/loading/tq_asset_bundle_loader.hpp"
#include "resources/loading/tq_data_parser_bundle_info.hpp"
#include "resources/loading/tq_resource_manager.hpp"

using Failure = TQResourceManager::AssetLoadException;
using Manifest = TQResourceManager::Manifest;
using Loader = TQAssetBundleLoader;

namespace {

Loader& loader() { return Loader::Instance(); }

/// Counts a request for a package, until it ends.
class Request {
public:
    explicit Request(std::string name) : _name(std::move(name)) { loader().countUpRequest(_name); }
    Request(const Request&) = delete;
    ~Request() { loader().countDownRequest(_name); }

private:
    std::string _name;
};

Observable<Loader::Bundle> fetch(const TQResourceManager::ManifestInfo& from, const TQParsedInfo_BundleInfo& row) {
    return loader().loadBundle(from.BaseURL + TQResourceManager::TargetPlatform() + "/" + row._bundleName,
                               row._bundleName, Loader::BundleLoadMode(row._loadMode),
                               from.Manifest->GetAssetBundleHash(row._bundleName));
}

} // namespace

// ---- manifests

Observable<std::vector<Manifest>> TQResourceManager::LoadSettingManifestAsObservable(std::string mainSignature,
                                                                                     std::string resSignature) {
    return engine::stream([=, manager = Handle(this)] { return manager->loadManifests(mainSignature, resSignature); });
}

Task<std::vector<Manifest>> TQResourceManager::loadManifests(std::string mainSignature, std::string resSignature) {
    MainProjBundleSigneture = mainSignature, ResProjBundleSigneture = resSignature;
    _manifestInfoList.clear();
    engine::assets::whenMissing = &openPackageWith;
    auto settings = TQResourceBuildSettings::Instance();
    std::vector<ManifestInfo> wanted;
    if (TQGameSettings::Instance()->enableAssetBundle && !settings->MainBundleHeaderName.empty())
        wanted.push_back({settings->MainBundleID, settings->MainBundleHeaderName,
                          TQGameSettings::GetCurrentMainProjectAssetBundleURL() + mainSignature + "/"});
    if (!settings->SubBundleHeaderName.empty())
        wanted.push_back({settings->SubBundleID, settings->SubBundleHeaderName,
                          TQGameSettings::GetCurrentResourceProjectAssetBundleURL() + resSignature + "/"});
    std::vector<Manifest> loaded;
    for (auto& info : wanted) {
        if (info.ManifestID <= 0) continue;
        loaded.push_back(info.Manifest = co_await LoadManifestObservable(info));
        _manifestInfoList.push_back(info);
    }
    co_return loaded;
}

Task<Manifest> TQResourceManager::LoadManifestObservable(ManifestInfo info) {
    const std::string folder = info.BaseURL + TargetPlatform();
    const Request request(info.ManifestName);
    try {
        auto package = co_await loader().loadBundle(folder + info.ManifestName, info.ManifestName,
                                                    Loader::BundleLoadMode::DownloadOnly, "");
        auto text = (*package)->LoadAsset("AssetBundleManifest").as<TextAsset>();
        if (!text) throw Failure("バンドルからマニフェストが取得できませんでした", Failure::GET_MANIFEST);
        TQDebug::Log("マニフェストの取得に成功 : " + info.ManifestName);
        co_return std::make_shared<const AssetBundleManifest>(text->text);
    } catch (const Failure&) {
        throw;
    } catch (...) {
        throw Failure("マニフェストバンドルの取得に失敗しました", std::current_exception(),
                      Failure::GET_MANIFEST_BUNDLE);
    }
}

/// Of the package's project; the last when several have its number.
const TQResourceManager::ManifestInfo* TQResourceManager::manifestOf(const Bundle& row) const {
    const ManifestInfo* found = nullptr;
    for (auto& info : _manifestInfoList)
        if (row && info.ManifestID == row->_parentBundle) found = &info;
    return found;
}

// ---- packages

TQResourceManager::Bundle TQResourceManager::GetBundleInfo(const std::string& bundleName) {
    auto row = TQDataParser_BundleInfo::Instance().Parse("BUNDLE_NAME", bundleName);
    if (!row) TQDebug::LogError(bundleName + "の情報がありません");
    return row;
}

Task<Loader::Bundle> TQResourceManager::LoadAllDependenciesBundleObservable(Bundle row) {
    auto known = manifestOf(row);
    if (!known) throw Failure("マニフェストがnull", Failure::GET_BUNDLE);
    const ManifestInfo manifest = *known;
    try {
        for (auto& name : manifest.Manifest->GetAllDependencies(row->_bundleName)) {
            auto needed = GetBundleInfo(name);
            if (!needed) throw std::runtime_error("バンドル情報がnull");
            loader().countUpRequest(name); // never down again: it stays for whoever needs it next
            co_await fetch(manifest, *needed);
        }
        co_return *co_await fetch(manifest, *row);
    } catch (...) {
        throw Failure("バンドルの取得に失敗しました", std::current_exception(), Failure::GET_BUNDLE);
    }
}

/// None when the resource lies in no package that can be had now.
Task<Resource> TQResourceManager::loadFromBundle(Row row, bool isAsync) {
    if (row->_bundleName.empty() || _manifestInfoList.empty()) co_return Resource();
    const Bundle bundle = TQDataParser_BundleInfo::Instance().Parse("BUNDLE_ID", row->_bundleName);
    if (!manifestOf(bundle)) co_return Resource();
    const Request request(bundle->_bundleName);
    Loader::Bundle package;
    try {
        package = co_await LoadAllDependenciesBundleObservable(bundle);
    } catch (...) {
        throw Failure("バンドルからのロードに失敗しました", std::current_exception(), Failure::GET_BUNDLE_RESOURCE);
    }
    if (isAsync) co_await until([path = package->find(row->_resourceName)] { return engine::assets::ready(path); });
    auto loaded = package->LoadAsset(row->_resourceName);
    if (!loaded) throw Failure("リソースのロードに失敗しました : " + row->_resId, Failure::GET_RESOURCE);
    co_return loaded;
}

Observable<TQResourceManager::Bundle> TQResourceManager::downloadBundleFilesObservable(Bundle row) {
    return engine::stream([row, manager = Handle(this)] { return manager->download(row); });
}
Task<TQResourceManager::Bundle> TQResourceManager::download(Bundle row) {
    const Request request(row ? row->_bundleName : "");
    co_await LoadAllDependenciesBundleObservable(row);
    co_return row;
}

Routine TQResourceManager::synchronizedReady(std::string resID, std::function<void()> action) {
    const Row row = co_await rowOf(resID);
    if (!row->isLoadFromAssetBundle()) co_return action();
    const Bundle bundle = TQDataParser_BundleInfo::Instance().Parse("BUNDLE_ID", row->_bundleName);
    const Request request(bundle ? bundle->_bundleName : "");
    co_await LoadAllDependenciesBundleObservable(bundle);
    action();
}

/// Templates and movies name pictures that lie in packages, and can't wait for one to be opened.
void TQResourceManager::openPackageWith(const std::string& name) {
    auto manager = Instance();
    if (!manager || manager->_manifestInfoList.empty()) return;
    const Row& row = ResourceIds::now().find(GetResIDAtResName(name));
    if (!row || row->_bundleName.empty()) return;
    const Bundle bundle = TQDataParser_BundleInfo::Instance().Parse("BUNDLE_ID", row->_bundleName);
    if (auto manifest = manager->manifestOf(bundle))
        loader().holdStored(bundle->_bundleName, manifest->Manifest->GetAssetBundleHash(bundle->_bundleName));
}

/// Also true when no manifest names it: a wrong row of the table has nothing to fetch, and keeps nobody from the game.
bool TQResourceManager::isDownloadedBundle(const Bundle& row) const {
    const ManifestInfo* manifest = manifestOf(row);
    const std::string hash = manifest ? manifest->Manifest->GetAssetBundleHash(row->_bundleName) : "";
    if (!hash.empty()) return loader().isStored(row->_bundleName, hash);
    TQDebug::LogError("BUNDLE_INFO_MST has the package " + row->_bundleName + ", and no manifest");
    return true;
}
