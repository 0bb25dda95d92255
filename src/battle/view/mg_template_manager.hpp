#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "resources/loading/resource.hpp"
#include "resources/loading/sprite_pair.hpp"
#include <unordered_map>

class BattleContext;
class MGChrParam;

/// Loads all that a battle can show or play before it begins, and keeps it to the end: no blow waits for the disk.
/// Pictures are decoded in the background, and are on the graphics card before the cover goes.
class MGTemplateManager : public TQCustomBehaviour {
public:
    static void describe(Describe<MGTemplateManager>) {}

    /// Ends when all of it is there, or has failed.
    Routine Load(const BattleContext& battle);
    bool IsComplete() const { return _complete; }

    /// One more thing to wait for: for the battle's components, when they are created. A movie comes with its pictures,
    /// a sound with its clip. Ignored once it is complete.
    void setRequest(const std::string& resID);
    /// The same at any time. Once it is complete, nobody waits for it: ask `has`.
    void SetTemplateStack(const std::string& resID);
    /// A template, `SpritePair`, `Sprite` or texture. None, with a line in the log, when it wasn't loaded.
    template <class T = engine::Template> std::shared_ptr<T> get(const std::string& resID) const {
        return find(resID).as<T>();
    }
    bool has(const std::string& resID) const;
    /// An object of this template below `parent`, or none.
    Object* make(const std::string& resID, Object& parent) const;
    /// Plays a clip that it holds as a voice. False when it holds none of this id.
    bool PlayVoice(const std::string& resID) const;

private:
    void requestUnit(const MGChrParam&);
    void requestIfThere(const std::string& resID);
    Routine loadOne(std::string resID);
    Resource find(const std::string& resID) const;

    std::unordered_map<std::string, Resource> _loaded; ///< by upper-case id; none while it loads, or if that failed
    std::vector<Resource> _moviePictures;
    int _loading = 0;
    bool _complete = false;
};
