#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"

/// A hero in a player's profile: in a frame that grows richer with his level, and with the number of his wins.
class UICommonObject_ProfileHeroIcon : public TQCustomBehaviour {
public:
    static void describe(Describe<UICommonObject_ProfileHeroIcon>);

    /// `filepath` names the hero's pictures. One that the player hasn't got is `disabled`, and stays grey.
    void SetUp(const std::string& filepath, int level, int count, bool disabled);

private:
    Handle<UISprite> _charaSprite, _frameSprite;
    Handle<UILabel> _countLabel;
};
