#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"

/// Shows whichever picture of a character it was last given.
class PartySelect_Player : public TQCustomBehaviour {
public:
    static void describe(Describe<PartySelect_Player>);

    ReactiveProperty<std::shared_ptr<Texture>> CharacterTexture;

private:
    void onStart() override;

    Handle<UITexture> _charaImage;
};
