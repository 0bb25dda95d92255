#pragma once
#include "core/tq_manager_base.hpp"
#include "core/tq_system_exception.hpp"
#include "engine/ui/texture.hpp"
#include "resources/loading/asset_bundle.hpp"
#include "resources/loading/name_hash.hpp"
#include "resources/loading/sprite_pair.hpp"
#include <unordered_map>

class TQParsedInfo_BundleInfo;
class TQParsedInfo_ResIDInfo;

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

    /// What an id stands for, or none. Good as long as the databases stay open.
    static const Row& makeLoadInfo(std::string_view resID);
    static bool HasResourceID(std::string_view resID) { return bool(makeLoadInfo(resID)); }
    /// The id of a file's name, whose folder doesn't count.
    static std::string GetResIDAtResName(std::string_view resName);

    // Loading

    /// The resource itself: a template, a texture, a sound …
    template <class T>
    static Observable<std::shared_ptr<T>> LoadResourceAsObservable(std::string resID, bool isAsync = false) {
        return typed<T>(engine::stream([=] { return load(resID, isAsync, typeid(T)); }), true);
    }
    /// What a page shows of it: a picture that lies in an atlas comes as `SpritePair` or `Sprite`, all else as it is.
    /// None when that is no T.
    template <class T>
    static Observable<std::shared_ptr<T>> LoadResourceObjectAsObservable(std::string resID, bool isAsync = false) {
        return typed<T>(LoadResourceObjectAsObservable(std::move(resID), isAsync), false);
    }

    /// The same, whatever it is.
    static Observable<Resource> LoadResourceObjectAsObservable(std::string resID, bool isAsync = false) {
        return engine::stream([=] { return loadObject(resID, isAsync); });
    }

    /// The two with a callback, which a failure doesn't reach: that goes to the log.
    template <class T, class F>
    static Subscription LoadResource(engine::Owner* owner, std::string resID, F callback, bool isAsync = false) {
        return LoadResourceAsObservable<T>(std::move(resID), isAsync).subscribe(owner, std::move(callback));
    }
    template <class T, class F>
    static Subscription LoadResourceObject(engine::Owner* owner, std::string resID, F callback, bool isAsync = false) {
        return LoadResourceObjectAsObservable<T>(std::move(resID), isAsync).subscribe(owner, std::move(callback));
    }

    /// Calls back once, with the id as it was given: none when it can't be loaded or is no T. For a picture in an atlas
    /// that may also be the `engine::Atlas`. The callback may take the id's `Row` as a third argument.
    template <class T = engine::Template, class F>
    static Subscription GetObject(engine::Owner* owner, const std::string& resID, F callback) {
        auto told = std::make_shared<engine::Function<void(const std::string&, std::shared_ptr<T>)>>(
            [callback = std::move(callback)](const std::string& id, std::shared_ptr<T> loaded) mutable {
                if constexpr (std::is_invocable_v<F&, const std::string&, std::shared_ptr<T>>)
                    callback(id, loaded);
                else
                    callback(id, loaded, loaded ? makeLoadInfo(id) : Row());
            });
        return typed<T>(engine::stream([=] { return loadFor(resID, typeid(T)); }), false)
            .template recover<std::exception>([=](const std::exception&) {
                logFailure(resID, std::current_exception());
                return engine::just(std::shared_ptr<T>());
            })
            .subscribe(owner, [=](const std::shared_ptr<T>& loaded) { (*told)(resID, loaded); });
    }

    /// For who must have it within a frame. `synchronizedReady` brings its package here, runs the action and closes the
    /// package again; it throws when there is none. `synchronizedLoad` then gives the texture or the text, or none.
    Routine synchronizedReady(std::string resID, std::function<void()> action);
    template <class T> static std::shared_ptr<T> synchronizedLoad(const std::string& resID) {
        return loadNow(resID).as<T>();
    }

    // Pictures on widgets. What loads ends with its widget.

    using SpritePair = ::SpritePair;
    template <class T> using Callback = std::function<void(const std::string& resID, std::shared_ptr<T>)>;

    static Observable<std::shared_ptr<SpritePair>> LoadSpritePairAsObservable(std::string resID, bool isAsync = false);
    static Observable<std::shared_ptr<Sprite>> LoadEngineSpriteObservable(std::string resID, bool isAsync = false);
    template <class F>
    static Subscription LoadSpritePair(engine::Owner* owner, std::string resID, F callback, bool isAsync = false) {
        return LoadSpritePairAsObservable(std::move(resID), isAsync).subscribe(owner, std::move(callback));
    }
    template <class F>
    static Subscription LoadEngineSprite(engine::Owner* owner, std::string resID, F callback, bool isAsync = false) {
        return LoadEngineSpriteObservable(std::move(resID), isAsync).subscribe(owner, std::move(callback));
    }

    /// Shows the picture and enables the widget. With `updateDimension` it also takes the picture's size.
    static Observable<std::shared_ptr<engine::Atlas>> SetSpriteAsObservable(std::string resID, engine::UISprite* widget,
                                                                            bool updateDimension = false);
    static void SetSprite(const std::string& resID, engine::UISprite* widget, bool updateDimension = false) {
        SetSprite(resID, {}, widget, updateDimension);
    }
    static void SetSprite(const std::string& resID, Callback<engine::Atlas> callback, engine::UISprite* widget,
                          bool updateDimension = false);

    static Observable<std::shared_ptr<engine::Texture>> SetTextureAsObservable(std::string resID,
                                                                               engine::UITexture* widget,
                                                                               bool updateDimension = false);
    static void SetTexture(const std::string& resID, engine::UITexture* widget, bool updateDimension = false) {
        SetTexture(resID, {}, widget, updateDimension);
    }
    static void SetTexture(const std::string& resID, Callback<engine::Texture> callback, engine::UITexture* widget,
                           bool updateDimension = false);

    /// The same for whichever of the two the widget is. Another one is told back as none, with a line in the log.
    static void LoadImage(const std::string& resID, std::function<void(const std::string&, Resource)> callback,
                          engine::UIWidget* widget, bool updateDimension = false);

    // Packages

    using Manifest = std::shared_ptr<const AssetBundleManifest>;
    struct ManifestInfo {
        int ManifestID;           ///< 1 the main project, 2 the resource project
        std::string ManifestName; ///< the file of the package that holds it
        std::string BaseURL;      ///< where the project's packages lie
        TQResourceManager::Manifest Manifest{};
    };
    using Bundle = std::shared_ptr<const TQParsedInfo_BundleInfo>;

    /// Loads the manifests of both projects, as far as the settings name them, and tells them. From then on their
    /// resources come from packages.
    Observable<std::vector<Manifest>> LoadSettingManifestAsObservable(std::string mainProjBundleSigneture,
                                                                      std::string resProjBundleSigneture);

    /// What the package table has of that name, or none.
    static Bundle GetBundleInfo(const std::string& bundleName);
    /// Fetches a package, with all that it needs, and tells its row.
    Observable<Bundle> downloadBundleFilesObservable(Bundle row);
    bool isDownloadedBundle(const Bundle& row) const;

    static std::string TargetPlatform() { return "Android/"; }
    std::string MainProjBundleSigneture, ResProjBundleSigneture;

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
    // The same by rows: what the operations above do when they have found one.

    /// `wanted` decides only whether a cached resource serves.
    static Task<Resource> LoadResourceObservableCore(Row row, bool isAsync,
                                                     const std::type_info& wanted = typeid(void));
    static Task<std::shared_ptr<SpritePair>> LoadSpritePairCore(Row row, bool isAsync);
    static Task<std::shared_ptr<Sprite>> LoadEngineSpriteObservableCore(Row row, bool isAsync);
    static Task<std::shared_ptr<engine::Atlas>> SetSpiteCore(Row row, Handle<engine::UISprite> widget,
                                                             bool updateDimension);
    static Task<std::shared_ptr<engine::Texture>> SetTextureCore(Row row, Handle<engine::UITexture> widget,
                                                                 bool updateDimension);

    static Task<Row> rowOf(std::string resID);
    template <class T, class... A> static Task<T> withRow(std::string resID, Task<T> (*core)(Row, A...), A... a) {
        co_return co_await core(co_await rowOf(resID), a...);
    }
    template <class T, class... A> static Observable<T> byRow(std::string resID, Task<T> (*core)(Row, A...), A... a) {
        return engine::stream([=] { return withRow(resID, core, a...); });
    }
    static Task<Resource> load(std::string resID, bool isAsync, const std::type_info& wanted);
    static Task<Resource> loadObject(std::string resID, bool isAsync);
    static Task<Resource> loadFor(std::string resID, const std::type_info& wanted);
    static Resource loadNow(const std::string& resID);
    static Task<std::shared_ptr<engine::Atlas>> atlasOf(Row row, bool isAsync);
    static void logFailure(const std::string& resID, const engine::Error&);
    [[noreturn]] static void failNoResource();

    template <class T> static Observable<std::shared_ptr<T>> typed(const Observable<Resource>& loads, bool must) {
        return loads.map([must](const Resource& loaded) {
            auto typed = loaded.as<T>();
            if (!typed && must) failNoResource();
            return typed;
        });
    }

    Task<std::vector<Manifest>> loadManifests(std::string mainSignature, std::string resSignature);
    Task<Manifest> LoadManifestObservable(ManifestInfo info);
    const ManifestInfo* manifestOf(const Bundle& row) const;
    /// Count a request for it meanwhile, and until its resources are taken.
    Task<std::shared_ptr<AssetBundle>> LoadAllDependenciesBundleObservable(Bundle row);
    Task<Resource> loadFromBundle(Row row, bool isAsync);
    Task<Bundle> download(Bundle row);
    static void openPackageWith(const std::string& name);

    Resource cached(const std::string& resourceName, const std::type_info& wanted) const;
    void keep(const TQParsedInfo_ResIDInfo&, const Resource&);

    std::vector<ManifestInfo> _manifestInfoList;
    std::vector<std::string> _eternalyCacheName;
    std::unordered_map<std::string, Resource, NameHash, std::equal_to<>> _resourceCache;
};
