/*
 * Turns a battle into a list of resource ids, loads them and hands them out by id. Load gathers
 * the ids from the fixed list and the battle's record; each goes through setRequest to
 * SetTemplateStack, which enters it in _loaded once and starts loadOne for it. _loading counts the
 * loads under way, and Load waits until it is back at zero, draws the textures onto the graphics
 * card and sets _complete. After that setRequest does nothing, but SetTemplateStack still loads.
 * The lookups read the same map, by upper-case id.
 */
#include "battle/view/mg_template_manager.hpp"
#include "battle/flow/battle_context.hpp"
#include "battle/view/stage/mg_3d_stage_work.hpp"
#include "battle/view/stage/mg_object_background_root.hpp"
#include "core/tq_debug.hpp"
#include "core/util/upper_case.hpp"
#include "engine/draw/assets.hpp"
#include "engine/draw/texture.hpp"
#include "engine/play/movie.hpp"
#include "engine/window/application.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "resources/loading/tq_resource_manager.hpp"
#include "ui/picture.hpp"
#include <fmt/format.h>
#include <sstream>

COMPONENT(MGTemplateManager)

/// What every battle may make or play, without "RES_ID_".
static constexpr const char* LoaderList = R"(
    MGOBJECT_FLOORROOT MGOBJECT_BACKGROUNDROOT MGOBJECT_3DUNIT MGOBJECT_3DSKILLCOUNT MGOBJECT_3DITEM
    MGOBJECT_BACKGROUND MGOBJECT_INPUTTIMER MGOBJECT_UISPEEDICON MGOBJECT_UIRESERVEICON MGOBJECT_3DSKILLICON
    MGOBJECT_TARGET MGOBJECT_HUNTRAITOTEXT MGOBJECT_CANNOTHUNT MGCUTIN_WDTARGET MGOBJECT_HUNTITEM
    UIOBJECTMAINGAME_DAMAGEDISP UIOBJECTMAINGAME_WEAKDAMAGEDISP UIOBJECTMAINGAME_RESISTDAMAGEDISP
    UIOBJECTMAINGAME_RECOVERYDISP UIOBJECTMAINGAME_EFFECTDISP MG_EVALUATION MGOBJECT_AWAKECUTIN MGOBJECT_SKILLTEXT
    MGOBJECT_SKILLDETAIL MGOBJECT_UIBATTLELOGICON MGOBJECT_UIBATTLELOGICON_ENEMY MGOBJECT_UIMESSAGEPLATE
    UIPAGEMAINGAME_CROSSFIREDIALOG UIPAGEMAINGAME_HUNTDIALOG UIPAGEMAINGAME_BATTLELOG UIPAGEMAINGAME_MENU
    UIPAGEMAINGAME_BATTLEINFOMATION UIPAGECOMMON_OKDIALOG UIPAGECOMMON_YESNODIALOGADDSUB
    MAINGAMESCREEN_DECO_RESERVE_ENEMY_02 MAINGAMESCREEN_DECO_RESERVE_PLAYER_02

    EF0997 EF0998 EF0999 EF0999_01 EF0999_02 EF0999_03 EF1003 EF1005 EF1006 EF1011 EF1012 EF1013 EF1014 EF1015
    EF2001 EF2002 EF2003 EF2004 EF2006 EF2011 EF2013 EF2014 EF2015 EF2016 EF2018 EF2019 EF2020 EF2021 EF2022 EF2023
    EF2024 EF3003 EF3004 EF3008 EF4001 EF4002 EF5015 EF9004 EF9005 EFFECT_MGSPCOLOR
    EF2007_L EF2008_L EF2011_L EF2022_L EF3001_L EF3002_L EF3004_L EF3008_L EF5006 EF5006_L
    EF6998_BEFORE EF6998_AFTER EF6999_BEFORE EF6999_AFTER GETCRYSTAL FAILCRYSTAL ALMOSTCRYSTAL
    EFCARD_LANDS EFCARD_HERO_LANDS EFCARD_WANTED EFCARD_SCRAPS EFCARD_HERO_SCRAPS EFCARD_AWAKES EFCARD_PEBBLES

    SE_0013 SE_1000 SE_ATTACK_STONE SE_ATTACK_STONE_STRONG SE_BATTLEWATCHING_APPLAUSE SE_BATTLEWATCHING_READY
    SE_BATTLE_ABILITY_CHANGE SE_BATTLE_ABILITY_CHANGE_ATTACKOFNUMBER SE_BATTLE_ABILITY_FALLCOUNTER
    SE_BATTLE_ABILITY_RESISTANCE SE_BATTLE_AUDIENCE_CHEER1 SE_BATTLE_AUDIENCE_CHEER2 SE_BATTLE_BUFF_ABILITYDOWN
    SE_BATTLE_BUFF_ABILITYUP SE_BATTLE_BUFF_HEAL SE_BATTLE_BUFF_INVALID SE_BATTLE_BUFF_RESTRAINT SE_BATTLE_BUFF_SHIELD
    SE_BATTLE_BUFF_SHIELD_DAMAGE SE_BATTLE_CUTIN_BATTLE_START SE_BATTLE_CUTIN_CAPTURE_FAILURE
    SE_BATTLE_CUTIN_CAPTURE_FAILURE_RESPONSE SE_BATTLE_CUTIN_CAPTURE_SUCCESS SE_BATTLE_CUTIN_CAPTURE_SUCCESS_GET
    SE_BATTLE_CUTIN_SMURF_ATTACK SE_BATTLE_CUTIN_TURN SE_BATTLE_CUTIN_WAKING_MOVIE SE_BATTLE_ITEM_ADVENT
    SE_BATTLE_PIECE_MOVE SE_BATTLE_RARE_ADVENT SE_BATTLE_STATE_BURN SE_BATTLE_STATE_BURN_DAMAGE
    SE_BATTLE_STATE_INABILITY_ATTACK SE_BATTLE_STATE_POISON SE_BATTLE_STATE_POISON_DAMAGE SE_BATTLE_STATE_SLEEP
    SE_BATTLE_STATE_STONE SE_BATTLE_TIMEPLATE SE_BATTLE_UI_ASSAULTGAUGE_MAX SE_BATTLE_UI_ASSAULTGAUGE_MAX_FLAME_LOOP
    SE_GUARDIAN_INVOCATION SE_GUARDIAN_MAGICSQUARE_ADD SE_GUARDIAN_MAGICSQUARE_COMPLETE
    SE_GUARDIAN_MAGICSQUARE_VANISHING SE_MOVIE_GUARDIAN SE_UI_BUTTON_BACK_OR_CLOSE SE_UI_BUTTON_MAIN
    SE_UI_BUTTON_SELECTING SE_UI_GET_ITEM SE_UI_REMOVE SE_UI_TRANSITION_ENTER SE_UI_VALUEADD SE_UI_WINDOW)";

// The field's and area's records are used without a test, so both must be set before this is
// called. The battle itself is read only before the first wait.
Routine MGTemplateManager::Load(const BattleContext& battle) {
    auto& record = battle.Record();
    std::istringstream names(LoaderList);
    // Extraction splits at any white space, so line breaks and blank lines in the list mean
    // nothing. EF0997 is requested as RES_ID_EF0997.
    for (std::string name; names >> name;) setRequest("RES_ID_" + name);
    MG3dStageWork::loadFloorModel(*this, record.fieldInfo->MODEL_INDEX);
    requestIfThere(MGObject_BackgroundRoot::pictureOf(*record.areaInfo));
    requestIfThere(MGObject_BackgroundRoot::effectOf(*record.areaInfo));
    for (bool isEnemy : {false, true})
        for (MGChrParam* unit : battle.BattleInfo.All(isEnemy)) requestUnit(*unit);
    for (auto& item : record.captureItemInfo)
        if (item && !item->FILE_PATH.empty()) {
            setRequest(itemIconResID(item->FILE_PATH));
            setRequest("RES_ID_GETCRYSTAL_MAIN_I" + item->FILE_PATH);
            setRequest("RES_ID_FAILCRYSTAL_MAIN_I" + item->FILE_PATH);
        }
    for (auto* items : {&record.fieldInfo->FIELD_DROP_INFO, &record.fieldInfo->FIELD_ITEM_LIST})
        for (auto& item : *items)
            if (item && !item->FILE_PATH.empty()) setRequest("RES_ID_ENGINE_SPRITE_I" + item->FILE_PATH + "_ICON");
    // Every request of the battle has to be made above this line to be waited for here. A load
    // that fails is counted off too, so a missing resource doesn't hold the battle up.
    co_await until([this] { return _loading == 0; });

    // A picture goes to the card when it is first drawn, which would be in the midst of a blow.
    constexpr int perFrame = 4;
    // Without a display there is nothing to put the pictures on, and the step is skipped.
    if (engine::Application::of(*this).display().width > 0)
        for (int count = 0; auto& texture : engine::assets::textures()) {
            // Called for its effect alone: asking for the id makes the texture on the graphics
            // card.
            texture->id();
            // Spreads the work over frames, so that the screen keeps moving. Ten textures pause
            // after the fourth and the eighth.
            if (++count % perFrame == 0) co_await nextFrame();
        }
    _complete = true;
}

// Builds the ids from the unit's paths, so they must agree with the names used where they are
// played. A path of 12 gives RES_ID_I12_ICON, RES_ID_I12_SPDICON and RES_ID_I12_CUTIN.
void MGTemplateManager::requestUnit(const MGChrParam& unit) {
    const Text& path = unit.UnitData().FILE_PATH;
    setRequest("RES_ID_ENGINE_SPRITE_I" + path + "_ICON");
    for (auto* ending : {"_ICON", "_SPDICON", "_CUTIN"}) setRequest("RES_ID_I" + path + ending);
    // A unit with an effect path brings six more: the effect and its _BAD variant, which
    // MGSceneView::CreateAttributeEffect plays for a resisted blow, and four sounds.
    if (const Text& blow = unit.EffectFilePath(); !blow.empty()) {
        for (auto* ending : {"", "_BAD"}) setRequest("RES_ID_" + blow + ending);
        for (auto* ending : {"", "_MOTION", "_WEAK", "_STRONG"}) setRequest("RES_ID_SE_" + blow + ending);
    }
    if (unit.IsHero())
        for (int voice = 1; voice <= 8; ++voice) setRequest(fmt::format("RES_ID_SE_VOICE_I{}_{:02}", path, voice));
    if (auto& guardian = unit.UnitData().GUARDIAN_INFO) {
        const std::string plain = "RES_ID_MOVIE_GUARDIANCUTIN", own = plain + "_I" + guardian->FILE_PATH;
        // A guardian without a cut-in of its own gets the common one, so just one of the two is
        // loaded.
        setRequest(TQResourceManager::HasResourceID(own) ? own : plain);
        // Leaves the whole method, so anything added for all units belongs above the guardian's
        // part.
        if (guardian->EFFECT_FILE_PATH.empty()) return;
        for (auto* beginning : {"RES_ID_", "RES_ID_SE_"}) setRequest(beginning + guardian->EFFECT_FILE_PATH);
    }
}

// For pictures that not every area has: an unknown id is dropped here, before it gets an entry in
// the map.
void MGTemplateManager::requestIfThere(const std::string& resID) {
    if (TQResourceManager::HasResourceID(resID)) setRequest(resID);
}

void MGTemplateManager::setRequest(const std::string& resID) {
    if (!_complete) SetTemplateStack(resID);
}

void MGTemplateManager::SetTemplateStack(const std::string& resID) {
    const std::string id = upperCase(resID);
    // The empty entry is made before the load starts, so a second request for the same id stops
    // here, whether the first is still loading, done or failed. A failed id is therefore not tried
    // again.
    if (!_loaded.try_emplace(id).second) return;
    run(loadOne(id));
    const bool isSound = id.starts_with("RES_ID_SE_") || id.starts_with("RES_ID_BGM_");
    // A sound needs its clip as well: RES_ID_SE_UI_WINDOW brings RES_ID_SE_UI_WINDOW_SOUNDDATA if
    // there is one. The clip's id has the sound prefix too, so the call below looks once more for
    // a longer name and ends when there is none.
    if (const std::string clip = id + "_SOUNDDATA"; isSound && TQResourceManager::HasResourceID(clip))
        SetTemplateStack(clip);
}

// The id is taken by value because the routine goes on after the caller's string is gone.
Routine MGTemplateManager::loadOne(std::string id) {
    ++_loading;
    try {
        const Resource loaded = (co_await TQResourceManager::LoadResourceObjectAsObservable(id, true)).value();
        _loaded[id] = loaded;
        // A movie's pictures are asked for before the load is counted off, and kept in
        // _moviePictures beside it. A source with a slash names an atlas by the part before it:
        // ui/button asks for the atlas ui, and plain button for a single texture.
        if (auto movie = loaded.as<engine::Movie>())
            for (auto& [name, source] : movie->pictures) {
                const auto slash = source.find('/');
                _moviePictures.push_back(slash == source.npos
                                             ? Resource(engine::assets::texture(source))
                                             : Resource(engine::assets::atlas(source.substr(0, slash))));
            }
    } catch (const std::exception& error) {
        // The error is logged and goes no further, so the count below is still lowered. If it
        // weren't, Load would wait forever. The id keeps its empty entry.
        TQDebug::LogError(error.what(), id);
    }
    --_loading;
}

bool MGTemplateManager::has(const std::string& resID) const {
    auto found = _loaded.find(upperCase(resID));
    // An entry alone isn't enough: it is empty while the load runs and after a failure, and both
    // count as not there.
    return found != _loaded.end() && found->second;
}

Resource MGTemplateManager::find(const std::string& resID) const {
    if (has(resID)) return _loaded.at(upperCase(resID));
    TQDebug::LogError("the battle hasn't loaded this", resID);
    return {};
}

Object* MGTemplateManager::make(const std::string& resID, Object& parent) const {
    auto loaded = get(resID);
    return loaded ? loaded->make(parent) : nullptr;
}

bool MGTemplateManager::PlayVoice(const std::string& resID) const {
    // Asks has first, because get would write a line in the log for a missing id, and a missing
    // voice is an ordinary case here.
    const auto clip = has(resID) ? get<engine::AudioClip>(resID) : nullptr;
    if (clip) TQAudioManager::Play(resID, clip, AUDIO_TYPE::VOICE, 1);
    return bool(clip);
}
