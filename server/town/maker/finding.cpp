// Lists of stages, one stage's details, and what players think of it.
#include "core/records/maker.hpp"
#include "core/records/user.hpp"
#include "town/maker/war.hpp"
#include "town/social/follows.hpp"
#include "town/social/gyms.hpp"
#include "town/units/units.hpp"
#include <algorithm>

namespace town::maker {

namespace {

constexpr std::size_t longestList = 50, mostFavourites = 10;
using enum API_maker_getStageList::ListType;

int goodsOf(const Stage& stage) { return stage.good + marksOn(stage.code, goodMark, stage.author); }

bool isSought(const Stage& stage, const Call& call) {
    const std::string text = trimmed(call["free_text"]);
    auto holdsText = [&](const std::string& in) { return in.find(text) != in.npos; };
    if (!text.empty()) return holdsText(Design::withId(stage.design).title) || holdsText(nameOf(stage.author));
    return call.number("stage_code", -1) == stage.code || call.number("user_id", -1) == stage.author;
}

std::vector<Stage> listFor(const Call& call, API_maker_getStageList::ListType type) {
    const int player = call.player;
    std::vector<Stage> stages;
    if (type == FAVORITE) {
        for (int code : marksOf(player, favouriteMark))
            if (const auto stage = Stage::find(code)) stages.insert(stages.begin(), *stage);
    } else
        stages = type == RELEASE || type == STOCK ? Stage::of(player) : Stage::all(Status::RELEASE);

    auto belongs = [&](const Stage& stage) {
        switch (type) {
        case NEW: return stage.author != player;
        case RECOMMENDED: return stage.author != player && !isMarked(player, clearedMark, stage.code);
        case MIRVEK: return follows(player, stage.author);
        case SEARCH: return isSought(stage, call);
        case STOCK: return stage.status != Status::RELEASE;
        default: return (type == RELEASE || type == FAVORITE) && stage.status == Status::RELEASE;
        }
    };
    std::erase_if(stages, [&](auto& stage) { return !belongs(stage) || hasBlocked(player, stage.author); });
    if (type == RECOMMENDED) std::ranges::stable_sort(stages, std::greater(), goodsOf);
    if (stages.size() > longestList) stages.resize(longestList);
    return stages;
}

void getStageList(const Call& call, API_maker_getStageList::result& to) {
    to.stageCount = int(Stage::of(call.player).size());
    to.stageLimitCount = mostStages;
    for (auto& stage : listFor(call, API_maker_getStageList::ListType(call.number("list_type")))) {
        auto& card = to.stageList.add();
        showOnCard(card, Design::withId(stage.design), stage.author);
        card.STAGE_CODE = stage.code;
        card.STATUS = stage.status;
        card.CHALLENGER_COUNT = stage.tried + marksOn(stage.code, triedMark, stage.author);
        card.WINNER_COUNT = stage.cleared + marksOn(stage.code, clearedMark, stage.author);
        card.GOOD_COUNT = goodsOf(stage);
        card.CHALLENGER_FLG = isMarked(call.player, triedMark, stage.code);
        card.WINNER_FLG = isMarked(call.player, clearedMark, stage.code);
        card.GOOD_FLG = isMarked(call.player, goodMark, stage.code);
        card.FAVORITE_FLG = isMarked(call.player, favouriteMark, stage.code);
    }
}

void describe(API_maker_getStageInfo::stageInfo& info, const Design& design, int viewer) {
    info.TITLE = design.title;
    info.LIMIT_TURN = design.turnLimit();
    info.FIELD_EFFECT_DIV = design.effect;
    for (auto& fighter : design.lineUp()) {
        auto& entry = info.enemyDeckList.add();
        showTo(viewer, *(entry.charaInfo = fighter->charaInfo));
        entry.DECK_ORDER = fighter->DECK_ORDER;
        entry.POSITION_CODE = fighter->POSITION_CODE;
    }
}

void getStageInfo(const Call& call, API_maker_getStageInfo::result& to) {
    if (const auto own = Dojo::of(gymOf(call.player))) to.currentMakerswarStageCode = own->source;
    if (call.has("war_stage_id")) {
        const auto dojo = Dojo::find(call.number("war_stage_id"));
        if (!dojo) refuse(to.errorCode, ERROR_STAGE_DELETE);
        describe(made(to.stageInfo), Design::withId(dojo->design), call.player);
        return dojo->show(*to.stageInfo, call.player);
    }
    const auto stage = Stage::findFor(call.player, call.number("stage_code"));
    if (!stage) refuse(to.errorCode, ERROR_STAGE_DELETE);
    describe(made(to.stageInfo), Design::withId(stage->design), call.player);
    to.stageInfo->STAGE_CODE = stage->code;
    to.stageInfo->STATUS = stage->status;
    to.stageInfo->makerswarChallengeable = 1; // the start button hangs on it
    to.canSetMakerswarFlg = stage->author == call.player && isMaster(call.player);
}

bool isPublished(int code) {
    const auto stage = Stage::find(code);
    return stage && stage->status == Status::RELEASE;
}

void setGood(const Call& call, API_maker_setGood::result& to) {
    const int code = call.number("stage_code"), action = call.number("action_div");
    if (action == Remove) return (void)unmark(call.player, goodMark, code);
    if (action != Add || !isPublished(code) || !isMarked(call.player, triedMark, code)) refuse(to.errorCode);
    mark(call.player, goodMark, code);
}

void setFavorite(const Call& call, API_maker_setFavorite::result& to) {
    const int code = call.number("stage_code"), action = call.number("action_div");
    if (action != Add && action != Remove) refuse(to.errorCode);
    if (call.has("war_stage_id")) return pinDojo(call.player, call.number("war_stage_id"), action == Add, to.errorCode);
    if (action == Remove) return (void)unmark(call.player, favouriteMark, code);
    if (!isPublished(code)) refuse(to.errorCode, ERROR_STAGE_DELETE);
    mark(call.player, favouriteMark, code);
    if (listFor(call, FAVORITE).size() > mostFavourites) refuse(to.errorCode, ERROR_MAX_LIMIT_FAVORIT);
}

void addToMenu(const Call& call, API_user_mainPage::result& to) {
    const auto fresh = std::ranges::count_if(Stage::all(Status::RELEASE), [&](auto& stage) {
        return stage.published > now() - 3 * aDay && stage.author != call.player &&
               !hasBlocked(call.player, stage.author) && !isMarked(call.player, triedMark, stage.code);
    });
    if (fresh) made(made(to.MenuInfo).MakerCellInfo).SUB_TEXT = fmt::format("新着ステージ {}", fresh);
}

const Area area([](Town& town) {
    town.on<API_maker_getStageList::result>(getStageList);
    town.on<API_maker_getStageInfo::result>(getStageInfo);
    town.on<API_maker_setGood::result>(setGood);
    town.on<API_maker_setFavorite::result>(setFavorite);
    town.addTo<API_user_mainPage::result>(addToMenu);
});

} // namespace

} // namespace town::maker
