#include "resources/loading/tq_resource_manager.hpp"
#include "core/settings/tq_game_settings.hpp"
#include "core/tq_debug.hpp"
#include "core/util/under_way.hpp"
#include "core/util/upper_case.hpp"
#include "engine/draw/assets.hpp"
#include "net/causes.hpp"
#include "resources/loading/resource_files.hpp"
#include "resources/loading/resource_ids.hpp"
#include "resources/loading/tq_asset_bundle_loader.hpp"
#include "resources/loading/tq_data_parser_bundle_info.hpp"
#include "resources/loading/tq_system_manager.hpp"
#include <algorithm>

COMPONENT(TQResourceManager)

using Failure = TQResourceManager::AssetLoadException;

bool TQParsedInfo_ResIDInfo::isLoadFromAssetBundle() const {
    auto settings = TQGameSettings::Instance();
    return _isForceBundle || (settings && settings->enableAssetBundle && !_bundleName.empty());
}

// ---- ids

const TQResourceManager::Row& TQResourceManager::makeLoadInfo(std::string_view resID) {
    try {
        return ResourceIds::now().find(resID);
    } catch (const std::exception&) {
        static const Row none;
        TQDebug::LogError("ResourceIDにありません RES_ID = " + std::string(resID));
        return none;
    }
}

std::string TQResourceManager::GetResIDAtResName(std::string_view resName) {
    return "RES_ID_" + upperCase(std::string(resName.substr(resName.find_last_of("/\\") + 1)));
}

// ---- loading

static Resource loadBuiltIn(const std::string& name) {
    const std::string path = ResourceFiles::builtIn().find(name);
    if (path.empty()) TQDebug::LogError("there is no resource '" + name + "'");
    return path.empty() ? Resource() : ResourceKind::load(path);
}

void TQResourceManager::failNoResource() { throw Failure("リソースのロードに失敗しました", Failure::GET_RESOURCE); }

/// Once the start-up has ended: until then no table is open.
Task<TQResourceManager::Row> TQResourceManager::rowOf(std::string resID) {
    co_await until(&TQSystemManager::IsInit);
    Row row = makeLoadInfo(resID);
    if (!row) throw Failure("該当するリソース情報を取得できませんでした : " + resID, Failure::NOTHING_RESOURCE_INFO);
    co_return row;
}

Task<Resource> TQResourceManager::load(std::string resID, bool isAsync, const std::type_info& wanted) {
    co_return co_await LoadResourceObservableCore(co_await rowOf(resID), isAsync, wanted);
}

Task<Resource> TQResourceManager::LoadResourceObservableCore(Row row, bool isAsync, const std::type_info& wanted) {
    UnderWay loading;
    if (isAsync) co_await nextFrame();
    auto manager = Instance();
    Resource loaded = manager->cached(row->_resourceName, wanted);
    if (!loaded) loaded = co_await manager->loadFromBundle(row, isAsync);
    if (!loaded && (isAsync || wanted == typeid(engine::Template))) // a page has many pictures
        co_await until([path = ResourceFiles::builtIn().find(row->_resourcePath)] {
            return ResourceKind::isHeld(path) || engine::assets::ready(path);
        });
    if (!loaded) loaded = loadBuiltIn(row->_resourcePath);
    if (!loaded) throw Failure("リソースのロードに失敗しました : " + row->_resId, Failure::GET_RESOURCE);
    manager->keep(*row, loaded);
    co_return loaded;
}

Task<Resource> TQResourceManager::loadObject(std::string resID, bool isAsync) {
    const Row row = co_await rowOf(resID);
    switch (row->_packType) {
    case TQParsedInfo_ResIDInfo::WidgetAtlas: co_return co_await LoadSpritePairCore(row, isAsync);
    case TQParsedInfo_ResIDInfo::MultipleSpriteAtlas: co_return co_await LoadEngineSpriteObservableCore(row, isAsync);
    default: co_return co_await LoadResourceObservableCore(row, isAsync);
    }
}

Task<Resource> TQResourceManager::loadFor(std::string resID, const std::type_info& wanted) {
    const Row row = co_await rowOf(resID);
    if (wanted == typeid(Sprite)) co_return co_await LoadEngineSpriteObservableCore(row, false);
    if (row->_packName.empty()) co_return co_await LoadResourceObservableCore(row, false, wanted);
    if (wanted == typeid(engine::Atlas)) co_return co_await atlasOf(row, false);
    co_return co_await loadObject(resID, false);
}

Resource TQResourceManager::loadNow(const std::string& resID) {
    const Row row = makeLoadInfo(resID);
    if (!row) return {};
    if (!row->isLoadFromAssetBundle()) return loadBuiltIn(row->_resourcePath);
    openPackageWith(row->_resourceName); // a movie's picture may lie in another package than the movie
    auto bundle = TQDataParser_BundleInfo::Instance().Parse("BUNDLE_ID", row->_bundleName);
    auto held = bundle ? TQAssetBundleLoader::Instance().getHoldBundle(bundle->_bundleName) : nullptr;
    if (!held) TQDebug::LogError("バンドルファイルがNULLです RES_ID=" + resID);
    return held ? held->LoadAsset(row->_resourceName) : Resource();
}

void TQResourceManager::logFailure(const std::string& resID, const engine::Error& error) {
    TQDebug::LogError("リソースのロードに失敗しました\nResID : " + resID + "\n" + withCauses(error));
}

// ---- the cache

void TQResourceManager::SetEternalyCacheResID(const std::string& resID) {
    if (std::ranges::find(_eternalyCacheName, resID) == _eternalyCacheName.end()) _eternalyCacheName.push_back(resID);
}

Resource TQResourceManager::cached(const std::string& resourceName, const std::type_info& wanted) const {
    auto found = _resourceCache.find(resourceName);
    if (found == _resourceCache.end()) return {};
    return wanted == typeid(void) || wanted == found->second.type() ? found->second : Resource();
}

void TQResourceManager::keep(const TQParsedInfo_ResIDInfo& row, const Resource& loaded) {
    if (std::ranges::find(_eternalyCacheName, row._resId) != _eternalyCacheName.end())
        SetCache(row._resourceName, loaded);
}
