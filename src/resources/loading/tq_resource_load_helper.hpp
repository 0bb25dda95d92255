#pragma once
#include "resources/loading/tq_resource_manager.hpp"

/// Loads all that a page will show, and then gives each by its id. What it loaded stays as long as the helper.
///
///     _loader.Request("RES_ID_UIOBJECT_DECK");
///     _loader.Request<SpritePair>(hero.iconID);
///     co_await _loader.LoadWait();
///     TQCustomBehaviour::CreateWork(*_loader.Get<engine::Template>("RES_ID_UIOBJECT_DECK"), *object());
///
/// A load that fails has ended too: its id is no longer there, and `Get` gives none.
class TQResourceLoadHelper {
public:
    explicit TQResourceLoadHelper(engine::Owner* owner) : _loads(owner) {}

    /// Begins to load it, once.
    template <class T = engine::Template> void Request(const std::string& name) {
        begin(name, [](const Resource& loaded) { return bool(loaded.as<T>()); });
    }
    /// The same, whatever it is.
    void RequestAny(const std::string& name) {
        begin(name, [](const Resource&) { return true; });
    }

    /// The loaded resource, or none with a line in the log. Throws `std::bad_cast` when it is no T.
    template <class T = engine::Template> std::shared_ptr<T> Get(const std::string& resID) const {
        const Resource* loaded = find(resID);
        if (!loaded) return nullptr;
        auto typed = loaded->as<T>();
        if (!typed) failType(resID, typeid(T), *loaded);
        return typed;
    }

    bool IsLoaded(const std::string& name) const;
    /// Has every load ended?
    bool IsLoadEnd() const { return !_loading; }
    Routine LoadWait() const;
    std::vector<std::string> GetNameList() const;

private:
    void begin(const std::string& name, bool (*fits)(const Resource&));
    void end(const std::string& id, Resource loaded);
    void fail(const std::string& id, const engine::Error&);
    const Resource* find(const std::string& resID) const;
    [[noreturn]] static void failType(const std::string& resID, const std::type_info& wanted, const Resource&);

    Scope _loads;
    std::unordered_map<std::string, Resource> _templateDic; ///< by upper-case id; none while it loads
    int _loading = 0;
};
