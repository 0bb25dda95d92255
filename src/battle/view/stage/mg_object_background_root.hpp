#pragma once
#include "core/records/battle.hpp"
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"

class MG3dStageWork;

/// The place in which a battle is fought: a picture behind the stage. It can't follow the camera, so it steps back into
/// the dark while that is away.
class MGObject_BackgroundRoot : public TQCustomBehaviour {
public:
    using Area = API_battle_getBattleInfo::areaInfo;
    static void describe(Describe<MGObject_BackgroundRoot>);

    /// The resource ids of an area's picture and effect. Where there is no such, the template's picture stays.
    static std::string pictureOf(const Area& area) { return "RES_ID_I" + area.QUEST_AREA_FILE_PATH + "_BATTLE"; }
    static std::string effectOf(const Area& area) { return "RES_ID_" + area.QUEST_AREA_EFFECT_PATH; }

    void setUp(const Area&, MG3dStageWork&);
    void onUpdate() override;

private:
    Handle<UITexture> _texture;
    Handle<MG3dStageWork> _stage;
};
