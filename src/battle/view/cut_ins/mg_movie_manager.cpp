#include "battle/view/cut_ins/mg_movie_manager.hpp"
#include "battle/view/cut_ins/movie_objects.hpp"
#include "battle/view/cut_ins/overlays.hpp"
#include "battle/view/cut_ins/ui_page_main_game_cut_in.hpp"
#include "battle/view/hud/plates.hpp"
#include "battle/view/hud/ui_page_main_game.hpp"
#include "battle/view/mg_manager.hpp"
#include "battle/view/mg_template_manager.hpp"
#include "core/records/battle.hpp"
#include "core/tq_debug.hpp"
#include "engine/draw/texture.hpp"
#include "engine/play/animator.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include <fmt/format.h>

COMPONENT(MGMovieManager)
COMPONENT(UIPageMainGame_CutIn)

namespace {

constexpr std::string_view PAGE_ID = "RES_ID_UIPAGECOMMON_";

/// A cut-in's page and its movie are named alike. The first ones stand in the order of `MOVIE_DIV`.
constexpr const char* NAMES[] = {"BATTLESTART", "OVERCOME",      "EXPSORTIEFIN",   "WIN",         "LOSE",   "DRAW",
                                 "TURN",        "CROSSFIRE_SUC", "CROSSFIRE_FAIL", "ASSAULTTIME", "WANTED", "EXPSORTIE",
                                 "CROSSFIRE",   "GUARDIANCUTIN", "CAPTURESUCCESS"};

/// Those that end a battle load their pictures when they open. A guardian's movie is loaded with its hero.
constexpr std::string_view NOT_KEPT[] = {"OVERCOME", "EXPSORTIEFIN", "WIN", "LOSE", "DRAW", "GUARDIANCUTIN"};

std::string figureOf(const MGChrParam& unit) { return "RES_ID_I" + unit.UnitData().FILE_PATH + "_CUTIN"; }

/// Of three, the hero comes last, where he is largest.
ChrList lineUp(ChrList units) {
    const auto hero = std::ranges::find_if(units, &MGChrParam::IsHero);
    if (units.size() == 3 && hero != units.end()) std::rotate(hero, hero + 1, units.end());
    if (units.size() > 3) units.resize(3);
    return units;
}

Object* makeOverlay(const char* resID) {
    if (MGManager::Battle().IsReplay()) return nullptr;
    return MGManager::TemplateManager().make(resID, MGManager::Page<UIPageMainGame>()->Overlay());
}

} // namespace

void MGMovieManager::onCreate() {
    auto& preloader = *get<MGTemplateManager>();
    for (const std::string name : NAMES) {
        preloader.setRequest(std::string(PAGE_ID) + name);
        if (std::ranges::count(NOT_KEPT, name) == 0) preloader.setRequest("RES_ID_MOVIE_" + name);
    }
}

// ---- those with a page

Routine MGMovieManager::play(CutIn cutIn) {
    if (MGManager::Battle().IsReplay()) co_return;
    co_await whenIdle(&MGManager::ContentManager());

    const auto hasEnded = std::make_shared<bool>();
    const auto sender = std::make_shared<TQUIPageCommon_MovieViewer::Sender>();
    sender->_onMovieViewerInitEnd = [self = Handle(this), cutIn, hasEnded](TQUIPageCommon_MovieViewer& viewer) {
        auto& movie = *viewer.GetLFWObject<TQMovieObjectBase>();
        self->direct(movie, cutIn);
        movie.OnEndEventAsObservable().subscribe(&viewer, [hasEnded] { *hasEnded = true; });
        // Some last less than a second: none of their frames may pass before the page is seen.
        movie.OnPlayMovieAsObservable().subscribe(&viewer, [&movie] { movie.pause(); });
        viewer.State().subscribe(&movie, [&movie](auto state) {
            if (state == TQUIObjectBase::STATE::SHOW) movie.resume();
        });
    };
    const std::string page = std::string(PAGE_ID) + cutIn.page;
    if (MGManager::ContentManager().PageOpen(page, {.stack = true, .sender = sender}))
        co_await until([&] { return *hasEnded || sender->IsEnded(); });
    if (!*hasEnded) TQDebug::LogError("a cut-in couldn't be played", page);
}

void MGMovieManager::direct(TQMovieObjectBase& movie, const CutIn& cutIn) {
    if (cutIn.prepare) cutIn.prepare(movie);
    movie.OnPlayMovieAsObservable().subscribe(&movie, [&movie, cutIn] {
        if (!cutIn.sound.empty()) MGManager::PlaySound(cutIn.sound);
        if (!cutIn.label.empty()) movie.clip(TQMovieObjectBase::ROOT_INSTANCE_NAME).playFrom(cutIn.label);
        if (cutIn.started) cutIn.started(movie);
    });
}

Routine MGMovieManager::PlayMovie(MOVIE_DIV kind) {
    // The assault time needs its label, and comes with its turn.
    if (kind != MOVIE_DIV::ASSAULTTIME && unsigned(kind) <= unsigned(MOVIE_DIV::WANTED))
        co_await play({.page = NAMES[int(kind)]});
    else
        TQDebug::LogError("");
}

Routine MGMovieManager::PlayMovieExpSortie(int questDiv) {
    using enum API_battle_getBattleInfo::QuestDiv;
    return play({.page = "EXPSORTIE",
                 .label = questDiv == DefeatTask ? "defeat"
                          : questDiv >= NoTask   ? "none"
                                                 : "capture"});
}

Routine MGMovieManager::PlayMovieTrun(int turn, bool isLast) {
    co_await play({.page = "TURN", .prepare = [=](auto& movie) {
                       auto& lamp = dynamic_cast<MovieObject_Turn&>(movie);
                       isLast ? lamp.setLastTurn() : lamp.setTurnNum(turn);
                   }});

    const auto type = MGManager::BattleData().BTType;
    if (type != BattleType::PvP && type != BattleType::Watching) co_return;
    if (turn == MGBattleInfo::FEVER_TURN) co_await play({.page = "ASSAULTTIME", .label = "succession"});
    if (turn == MGBattleInfo::TWICE_TURN) co_await play({.page = "ASSAULTTIME", .label = "double"});
}

Routine MGMovieManager::PlayMovieCrossFire(bool isEnemy, ChrList units) {
    std::vector<std::string> figures;
    for (auto* unit : lineUp(std::move(units))) figures.push_back(figureOf(*unit));
    return play({.page = "CROSSFIRE",
                 .label = fmt::format("{}_0{}", isEnemy ? "enemy" : "player", figures.size()),
                 .sound = "RES_ID_SE_BATTLE_CUTIN_SMURF_ATTACK",
                 .prepare = [figures](auto& movie) {
                     int slot = 0;
                     for (auto& figure : figures)
                         movie.switchTexture(fmt::format("movie_CrossFire/movie_CF_Chara512_0{}_Rep", ++slot), figure);
                 }});
}

Routine MGMovieManager::PlayMovieCaptureSuccess(MGChrParam& unit) {
    return play({.page = "CAPTURESUCCESS",
                 .sound = "RES_ID_SE_BATTLE_CUTIN_CAPTURE_SUCCESS_GET",
                 .prepare = [figure = figureOf(unit)](auto& movie) {
                     movie.switchTexture("movie_CaptureSuccess/movie_CSC_Creature512_Rep", figure);
                 }});
}

Routine MGMovieManager::PlayMovieGuardian(MGChrParam& owner, std::string_view skillName) {
    const auto guardian = owner.UnitData().GUARDIAN_INFO;
    const bool isEnemy = owner.IsEnemy();
    auto choose = [id = guardian ? guardian->FILE_PATH : ""](auto& movie) {
        dynamic_cast<MovieObject_GuardianCutin&>(movie).SetGuardianID(id);
    };
    auto showName = [name = std::string(skillName), isEnemy](TQMovieObjectBase& movie) {
        if (name.empty()) return;
        if (auto* strip = MGManager::TemplateManager().make("RES_ID_MGOBJECT_SKILLTEXT", *movie.object()->parent()))
            strip->get<MGObject_SkillText>()->SetSkillText(name, isEnemy);
    };
    return play({.page = "GUARDIANCUTIN",
                 .label = isEnemy ? "cutin_enemy" : "cutin_player",
                 .sound = "RES_ID_SE_MOVIE_GUARDIAN",
                 .prepare = choose,
                 .started = showName});
}

// ---- those on the battle's own page

Routine MGMovieManager::PlayMovieAwake(MGChrParam& unit) {
    if (Object* overlay = makeOverlay("RES_ID_MGOBJECT_AWAKECUTIN"))
        co_await overlay->get<MGObject_AwakeCutin>()->SetTexture(
            MGManager::TemplateManager().get<Texture>(figureOf(unit)));
}

Routine MGMovieManager::CreateBattleEvaluation(std::string_view rank) {
    const Handle<Object> word = makeOverlay("RES_ID_MG_EVALUATION");
    if (!word) co_return;
    word->get<Animator>()->play(rank);
    if (!rank.ends_with("Good")) MGManager::PlaySound("RES_ID_SE_UI_GET_ITEM");
    co_await until([word] { return !word || word->get<Animator>()->finished(); });
    if (word) word->destroy();
}
