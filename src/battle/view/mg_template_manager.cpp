#include "battle/view/mg_template_manager.hpp"
#include "battle/flow/battle_context.hpp"
#include "engine/draw/texture.hpp"

COMPONENT(MGTemplateManager)

/// What every battle may make, without "RES_ID_".
static constexpr const char* LoaderList[] = {
    "UIOBJECTMAINGAME_DAMAGEDISP",
    "UIOBJECTMAINGAME_WEAKDAMAGEDISP",
    "UIOBJECTMAINGAME_RESISTDAMAGEDISP",
    "UIOBJECTMAINGAME_RECOVERYDISP",
    "UIOBJECTMAINGAME_EFFECTDISP",
    "MG_EVALUATION",
    "MGOBJECT_AWAKECUTIN",
    "MGOBJECT_HUNTITEM",
    "MGOBJECT_SKILLTEXT",
    "MGOBJECT_SKILLDETAIL",
    "MGOBJECT_UIBATTLELOGICON",
    "MGOBJECT_UIBATTLELOGICON_ENEMY",
    "MGOBJECT_UIMESSAGEPLATE",
};

Routine MGTemplateManager::Load(const BattleContext& battle) {
    auto request = [this]<class T>(const std::string& name) {
        if (TQResourceManager::HasResourceID("RES_ID_" + name)) setRequest<T>("RES_ID_" + name);
    };
    for (auto* name : LoaderList) request.operator()<engine::Template>(name);
    for (auto* side : {"ENEMY", "PLAYER"})
        setRequest<SpritePair>(std::string("RES_ID_MAINGAMESCREEN_DECO_RESERVE_") + side + "_02");
    for (bool isEnemy : {false, true})
        for (MGChrParam* unit : battle.BattleInfo.All(isEnemy)) {
            const std::string id = "RES_ID_I" + unit->UnitData().FILE_PATH;
            setRequest<SpritePair>(id + "_ICON");
            setRequest<SpritePair>(id + "_SPDICON");
            setRequest<engine::Texture>(id + "_CUTIN");
        }
    for (auto& item : battle.Record().captureItemInfo)
        if (item) setRequest<SpritePair>("RES_ID_I" + item->FILE_PATH + "_ICON");
    co_await _loader.LoadWait();
    _complete = true;
}

Object* MGTemplateManager::make(const std::string& resID, Object& parent) const {
    auto loaded = get(resID);
    return loaded ? loaded->make(parent) : nullptr;
}
