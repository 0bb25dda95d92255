#pragma once
#include "core/game.hpp"
#include "core/records/battle.hpp"
#include "core/widgets.hpp"

/// What lies on a panel, until a unit steps on it.
class MGObject_3dItem : public Component {
public:
    using Item = Ref<API_battle_getBattleInfo::FIELD_DROP_INFO>;
    static void describe(Describe<MGObject_3dItem>);

    /// It falls onto its place, unless `atOnce`.
    void show(Item, bool atOnce);
    const Item& item() const { return _item; }

private:
    Handle<UISprite> _sprite;
    Handle<Animator> _animator;
    Item _item;
};
