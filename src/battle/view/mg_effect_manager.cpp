#include "battle/view/mg_effect_manager.hpp"
#include "battle/view/mg_template_manager.hpp"
#include "core/tq_debug.hpp"
#include "resources/loading/tq_resource_manager.hpp"

COMPONENT(MGEffectManager)

void MGEffectManager::PlayEffect(Vec3 position, std::string resID, Object* parent, effectCreateCallback callback,
                                 bool isLoop) {
    if (isLoop || !IsSaveLoading) run(EffectPlay(position, std::move(resID), parent, std::move(callback)));
}

Routine MGEffectManager::EffectPlay(Vec3 position, std::string resID, Handle<Object> parent,
                                    effectCreateCallback callback) {
    auto& kept = _effectTemplate[resID];
    if (auto* preloaded = get<MGTemplateManager>(); !kept && preloaded && preloaded->has(resID))
        kept = preloaded->get(resID);
    if (!kept && _failed.contains(resID)) co_return;
    try {
        if (!kept) kept = (co_await TQResourceManager::LoadResourceAsObservable<engine::Template>(resID)).value();
    } catch (const std::exception& error) {
        if (_failed.insert(resID).second) TQDebug::LogError(error.what(), resID);
        co_return;
    }
    Object* effect = CreateWork(*kept, parent ? *parent : *object()->parent(), position);
    if (callback) callback(*effect);
}
