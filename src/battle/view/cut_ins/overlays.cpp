#include "battle/view/cut_ins/overlays.hpp"
#include "battle/view/mg_manager.hpp"
#include "engine/play/animator.hpp"
#include "engine/ui/texture.hpp"
#include "resources/movies/tq_util_animator_helper.hpp"

COMPONENT(MGObject_AwakeCutin)
COMPONENT(MGObject_Crossfire_cutin)

void MGObject_AwakeCutin::describe(Describe<MGObject_AwakeCutin> d) {
    d.field("_textureList", &MGObject_AwakeCutin::_textureList).operation("Destroy", &MGObject_AwakeCutin::Destroy);
}

Routine MGObject_AwakeCutin::SetTexture(std::shared_ptr<Texture> figure) {
    for (auto& widget : _textureList) widget->setTexture(figure);
    MGManager::PlaySound("RES_ID_SE_BATTLE_CUTIN_WAKING_MOVIE");
    co_await nextFrame();
}

void MGObject_Crossfire_cutin::describe(Describe<MGObject_Crossfire_cutin> d) {
    d.field("_animatorHelper", &MGObject_Crossfire_cutin::_animatorHelper)
        .field("_animator", &MGObject_Crossfire_cutin::_animator);
}

void MGObject_Crossfire_cutin::SetAnimationFlg(bool isEnemy, int number) {
    _animator->set("IsEnemy", isEnemy);
    _animator->set("number", number);
}
