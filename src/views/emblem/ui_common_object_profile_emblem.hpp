#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"

class UIObject_Emblem;

/// A decoration in a player's profile: its name, and its emblem once he has won it.
class UICommonObject_ProfileEmblem : public TQCustomBehaviour {
public:
    static void describe(Describe<UICommonObject_ProfileEmblem>);

    /// `filepath` is the emblem's id. One that can't be read is left out, with a line in the log.
    void SetUp(const std::string& filepath, std::string name, bool getFlg);

private:
    Handle<UIObject_Emblem> _emblem;
    Handle<UILabel> _nameLabel;
};
