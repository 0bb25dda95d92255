#pragma once
#include "core/tq_manager_base.hpp"
#include "core/tq_system_exception.hpp"
#include "resources/resource.hpp"
#include "resources/tq_data_parser_res_id_info.hpp"
#include <unordered_map>

/// Finds and loads whatever has a resource id: "RES_ID_" and its name, in any case. What it gives is shared, and lives
/// as long as anyone holds it.
///
///     auto page = co_await TQResourceManager::LoadResourceAsObservable<engine::Template>("RES_ID_UIPAGETITLE_MAIN");
///
/// A load ends with the resource or an `AssetLoadException`. It waits for the end of the start-up.
class TQResourceManager : public TQManagerBase<TQResourceManager> {
public:
    using Row = std::shared_ptr<const TQParsedInfo_ResIDInfo>;

    class AssetLoadException : public TQSystemException {
    public:
        using TQSystemException::TQSystemException;
        enum ERROR_CODE {
            GET_MANIFEST = 13001,
            GET_MANIFEST_BUNDLE = 13002,
            GET_BUNDLE = 13003,
            GET_RESOURCE = 13004,
            GET_BUNDLE_RESOURCE = 13005,
            GET_ATLAS = 13006,
            MISMATCH_PACK_TYPE = 13007,
            GET_ATLAS_ENGINE_SPRITE = 13008,
            GET_NONPACK_ENGINE_SPRITE = 13009,
            NOTHING_RESOURCE_INFO = 13010,
        };
    };

    static void describe(Describe<TQResourceManager>) {}

    // Ids

    /// What an id stands for, or none.
    static Row makeLoadInfo(std::string_view resID);
    static bool HasResourceID(std::string_view resID) { return bool(makeLoadInfo(resID)); }
    /// The id of a file's name, whose folder doesn't count.
    static std::string GetResIDAtResName(std::string_view resName);

    // Loading

    /// The resource itself: a template, a texture, a sound …
    template <class T>
    static Observable<std::shared_ptr<T>> LoadResourceAsObservable(std::string resID, bool isAsync = false) {
        return typed<T>(load(std::move(resID), isAsync, typeid(T)), true);
    }
    /// What a page shows of it: a picture that lies in an atlas comes as `SpritePair` or `Sprite`, all else as it is.
    /// None when that is no T.
    template <class T>
    static Observable<std::shared_ptr<T>> LoadResourceObjectAsObservable(std::string resID, bool isAsync = false) {
        return typed<T>(loadObject(std::move(resID), isAsync), false);
    }

    /// Calls back once, with the id as it was given: none when it can't be loaded or is no T.
    template <class T = engine::Template, class F>
    static Subscription GetObject(engine::Owner* owner, const std::string& resID, F callback) {
        auto told =
            std::make_shared<engine::Function<void(const std::string&, std::shared_ptr<T>)>>(std::move(callback));
        return typed<T>(load(resID, false, typeid(T)), false)
            .subscribe(
                owner, [=](const std::shared_ptr<T>& loaded) { (*told)(resID, loaded); },
                [=](const engine::Error& error) {
                    logFailure(resID, error);
                    (*told)(resID, nullptr);
                });
    }

    // What stays loaded for good

    void SetEternalyCacheResID(const std::string& resID);
    void SetCache(const std::string& resourceName, Resource loaded) {
        _resourceCache.emplace(resourceName, std::move(loaded));
    }
    bool IsCached(const std::string& resourceName) const { return _resourceCache.contains(resourceName); }
    template <class T> std::shared_ptr<T> GetCacheResource(const std::string& resourceName) const {
        auto cached = _resourceCache.find(resourceName);
        return cached == _resourceCache.end() ? nullptr : cached->second.template as<T>();
    }
    void DeleteCache(const std::string& resourceName) { _resourceCache.erase(resourceName); }
    void CacheClear() { _resourceCache.clear(); }

private:
    /// `wanted` decides only whether a cached resource serves.
    static Observable<Resource> load(std::string resID, bool isAsync, const std::type_info& wanted);
    static Observable<Resource> loadObject(std::string resID, bool isAsync);
    static void logFailure(const std::string& resID, const engine::Error&);
    static Routine loadInto(std::string resID, bool isAsync, const std::type_info& wanted, engine::Out<Resource> out);
    Resource cached(const std::string& resourceName, const std::type_info& wanted) const;
    void keep(const TQParsedInfo_ResIDInfo&, const Resource&);
    [[noreturn]] static void failNoResource();

    template <class T> static Observable<std::shared_ptr<T>> typed(const Observable<Resource>& loads, bool must) {
        return loads.map([must](const Resource& loaded) {
            auto typed = loaded.as<T>();
            if (!typed && must) failNoResource();
            return typed;
        });
    }

    std::vector<std::string> _eternalyCacheName;
    std::unordered_map<std::string, Resource> _resourceCache;
};
