#include "features/formation/deck/party_select_player.hpp"
#include "engine/ui/texture.hpp"

COMPONENT(PartySelect_Player)

void PartySelect_Player::describe(Describe<PartySelect_Player> d) {
    d.field("_charaImage", &PartySelect_Player::_charaImage);
}

void PartySelect_Player::onStart() {
    CharacterTexture.subscribe(this, [this](auto& picture) { _charaImage->setTexture(picture); });
}
