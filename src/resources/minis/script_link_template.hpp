#pragma once
#include "core/game.hpp"

/// Puts a copy of another template below its own when it starts, and leaves.
class Script_LinkTemplate : public Component {
public:
    static void describe(Describe<Script_LinkTemplate>);

    std::string LinkTemplate; ///< the name of a built-in template
    /// For whoever makes templates: a running client always develops, and always leaves.
    bool FlagAutoDevelop = false, FlagDeleteScript = false;

    /// Makes the copy now, unless a child has its name.
    void Develop();
    /// Destroys that child.
    void TemplateLinkDestroy();

    void onStart() override { Develop(), destroy(); }

private:
    Object* linked() const;
};
