#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"

struct MessageInfo;

/// A message's blossom and how many it has got.
class UIObject_FavoriteView : public TQCustomBehaviour {
public:
    static void describe(Describe<UIObject_FavoriteView>);

    /// Follows this message, and no longer the one before.
    void Follow(MessageInfo&);

private:
    Handle<Object> _unFavoritedView, _favoritedView, _blossom;
    Handle<UILabel> _favoriteNumLabel, _favoritedNumLabel;
    Scope _following{this};
};
