// Nothing uses it yet.
#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"

struct SpritePair;

/// A deck as a choice of parties would list it.
struct PartySelect_PartyInfo {
    struct CharacterInfo {
        std::string _characterThumbnailResID;
        std::shared_ptr<SpritePair> _cacheCharacterThumbnailSpritePair; ///< once it is loaded
    };

    std::string _deckName;
    std::vector<CharacterInfo> _characterInfoList;
};

/// Shows whichever picture of a character it was last given.
class PartySelect_Player : public TQCustomBehaviour {
public:
    static void describe(Describe<PartySelect_Player>);

    ReactiveProperty<std::shared_ptr<Texture>> CharacterTexture;

private:
    void onStart() override;

    Handle<UITexture> _charaImage;
};
