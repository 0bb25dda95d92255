#pragma once
#include "battle/skills/entity_base.hpp"

namespace Skill {

/// A new entity of class `E` from a record.
template <class E> EntityRef makeEntity(MGChrParam& owner, const Ref<API_common::skillEffectInfo>& info) {
    auto entity = std::make_shared<E>(owner, info);
    entity->_copy = [](const EntityBase& from) -> EntityRef {
        return std::make_shared<E>(static_cast<const E&>(from));
    };
    return entity;
}

using MakeEntity = EntityRef (*)(MGChrParam& owner, const Ref<API_common::skillEffectInfo>&);
void enterEffect(MGDef::SKILL::SKILL_EFFECT_DIV, MakeEntity);

/// Enters a kind of effect, with one line in its own file:
/// `static const Skill::Effect<Entity> kind(SKILL_EFFECT_DIV::CODE0022_RECOVERY);`
template <class E> struct Effect {
    explicit Effect(MGDef::SKILL::SKILL_EFFECT_DIV div) { enterEffect(div, &makeEntity<E>); }
};

/// The prototype of one effect record; none for a kind without a class.
EntityRef getParsedEffectInfo(MGChrParam& owner, const Ref<API_common::skillEffectInfo>& info);

} // namespace Skill
