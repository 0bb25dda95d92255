#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "resources/loading/tq_resource_load_helper.hpp"

class BattleContext;
class MGChrParam;

/// Loads all that a battle can show or play before it begins, and keeps it to the end: no blow waits for the disk.
class MGTemplateManager : public TQCustomBehaviour {
public:
    static void describe(Describe<MGTemplateManager>) {}

    /// Ends when all of it is there, or has failed.
    Routine Load(const BattleContext& battle);
    bool IsComplete() const { return _complete; }

    /// One more thing to wait for: for the battle's components, when they are created. Ignored once it is complete.
    template <class T = engine::Template> void setRequest(const std::string& resID) {
        if (!_complete) _loader.Request<T>(resID);
    }
    /// A template, `SpritePair`, `Sprite` or texture. None, with a line in the log, when it wasn't loaded.
    template <class T = engine::Template> std::shared_ptr<T> get(const std::string& resID) const {
        return _loader.Get<T>(resID);
    }
    bool has(const std::string& resID) const { return _loader.IsLoaded(resID); }
    /// An object of this template below `parent`, or none.
    Object* make(const std::string& resID, Object& parent) const;

private:
    void requestUnit(const MGChrParam&);

    TQResourceLoadHelper _loader{this};
    bool _complete = false;
};
