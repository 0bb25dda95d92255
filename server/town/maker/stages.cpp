// Making stages, and publishing them.
#include "town/maker/stages.hpp"
#include "core/records/maker.hpp"
#include "town/maker/war.hpp"
#include "town/shop/goods.hpp"
#include "town/social/boards.hpp"
#include "town/social/gyms.hpp"
#include <algorithm>

namespace town::maker {

namespace {

constexpr int firstCode = 100001, mostPublished = 5, rewardedStages = 5;
const std::string selectStages =
    "select code, author, design, status, published, tried, cleared, good from made_stage ";

/// Seconds are too coarse to say which of two changes was the later.
int nextChange() { return nextNumber("maker.change", 1); }

Stage addStage(int author, const Design& design) {
    const int code = nextNumber("maker.code", firstCode);
    db().run("insert into made_stage values (?, ?, ?, ?, 0, 0, 0, 0, ?)", code, author, design.store(),
             Status::NO_CLEAR, nextChange());
    return *Stage::find(code);
}

void wipe(const Stage& stage, std::initializer_list<std::string_view> marks) {
    for (auto kind : marks) db().run("delete from mark where kind = ? and target = ?", kind, stage.code);
}
void wipeAllMarks(const Stage& stage) { wipe(stage, {triedMark, clearedMark, goodMark, favouriteMark}); }

/// His own stage, as long as it isn't published.
std::optional<Stage> editable(const Call& call) {
    const auto stage = Stage::find(call.number("stage_code"));
    return stage && stage->author == call.player && stage->status != Status::RELEASE ? stage : std::nullopt;
}

bool isFull(int player) { return Stage::of(player).size() >= mostStages; }

// ---- making

void getInfo(const Call& call, API_maker_getInfo::result& to) {
    made(to.makerInfo).CREATE_ENABLE_STATUS = isFull(call.player);
    if (isFull(call.player)) to.makerInfo->CREATE_DIALOG_MESSAGE = "ステージがいっぱいです。どれかを削除してください。";
    made(to.contestInfo).TRANSITION_URL = "web/contest.html";
    auto& war = made(to.makersWarInfo);
    war.IS_GYM_MEMBER = gymOf(call.player) != 0;
    war.IS_MASTER = isMaster(call.player);
    war.IS_SET_STAGE = Dojo::of(gymOf(call.player)).has_value();
}

void getEditInfo(const Call& call, API_maker_getEditInfo::result& to) {
    const auto stage = editable(call);
    const Design design = stage ? Design::withId(stage->design) : Design::blank();
    to.STAGE_CODE = stage ? stage->code : 0;
    to.TITLE = design.title;
    to.FIELD_EFFECT_DIV = design.effect;
    to.LIMIT_TURN_DIV = design.turns;
    to.FIELD_ITEM_DROP_RATE_DIV = design.drops;
    to.ENEMY_PLAYER_THINK_DIV = design.thought;
    to.ENEMY_PLAYER_THINK_RANK_DIV = design.depth;
    to.GUARDIAN_DIV = design.guardian;
    for (auto* option : optionsOf("back")) {
        auto& back = to.backgroundList.add();
        back.BACKGROUND_CODE = option->number("value");
        back.FILE_PATH = (*option)["option"];
        back.LIMITED_FLG = (*option)["means"] == "LIMITED_FLG=1";
        back.SELECTED_FLG = back.BACKGROUND_CODE == design.back;
    }
    for (auto* option : optionsOf("tag")) {
        auto& tag = to.tagList.add();
        tag.TAG_CODE = option->number("value");
        tag.SELECTED_FLG = int(std::ranges::count(design.tags, tag.TAG_CODE));
    }
    for (auto& offered : fieldItems()) {
        auto& item = to.fieldDropItemList.add();
        item.ITEM_CODE = offered->ITEM_CODE;
        item.FILE_PATH = offered->FILE_PATH;
        item.SELECTED_FLG = int(std::ranges::count(design.items, item.ITEM_CODE));
    }
    for (std::size_t i = 0; i < design.units.size(); ++i) {
        auto& unit = to.enemyDeckList.add();
        unit.DECK_ORDER = int(i) + 1;
        unit.ITEM_CODE = design.units[i];
        unit.POSITION_CODE = design.positions[i];
    }
}

void setEditInfo(const Call& call, API_maker_setEditInfo::result& to) {
    const auto design = Design::sentWith(call);
    if (!design) refuse(to.errorCode);
    if (call.number("stage_code", -1) == 0) {
        if (isFull(call.player)) refuse(to.errorCode);
        to.STAGE_CODE = addStage(call.player, *design).code;
        return;
    }
    auto stage = editable(call);
    if (!stage) refuse(to.errorCode);
    wipeAllMarks(*stage); // they were earned on another stage
    db().run("update made_stage set design = ? where code = ?", design->store(), stage->code);
    stage->setStatus(Status::NO_CLEAR);
    to.STAGE_CODE = stage->code;
}

// ---- publishing

constexpr const char *tries = "maker.tries", *likes = "maker.likes";

/// Residents come by, ten minutes apart. Every other one clears it and likes it.
void inviteVisitors(const Stage& stage) {
    int count = 0;
    for (int visitor :
         {residentId("akari"), residentId("kota"), residentId("denji"), residentId("hora"), residentId("kurou")}) {
        ++count;
        plan({now() + count * 10 * aMinute, visitor, count % 2 ? likes : tries, stage.author, stage.code});
    }
}

void visit(const Deed& deed) {
    if (!Stage::findFor(deed.who, deed.about)) return;
    mark(deed.who, triedMark, deed.about);
    if (deed.what != likes) return;
    mark(deed.who, clearedMark, deed.about);
    mark(deed.who, goodMark, deed.about);
}

void publish(Stage& stage) {
    int others = 0;
    for (auto& other : Stage::of(stage.author))
        if (other.status == Status::RELEASE && ++others >= mostPublished) {
            other.setStatus(Status::RELEASE_STOP);
            wipe(other, {favouriteMark});
        }
    stage.setStatus(Status::RELEASE);
    if (!firstTime(stage.author, fmt::format("maker.published {}", stage.code))) return;
    if (tallyOf(stage.author, "stage-published").total < rewardedStages)
        send(stage.author, "stage", {.goods = Good{"medal-gym"}});
    tally(stage.author, "stage-published");
    inviteVisitors(stage);
}

void setStageStatus(const Call& call, API_maker_setStageStatus::result& to) {
    using enum API_maker_setStageStatus::Action;
    auto stage = Stage::find(call.number("stage_code"));
    if (!stage || stage->author != call.player) refuse(to.errorCode);
    const int action = call.number("action_div");
    if (action == Delete) {
        wipeAllMarks(*stage);
        clearBoard({BoardKind::StageMaker, stage->code});
        db().run("delete from made_stage where code = ?", stage->code);
    } else if (action != Publish || stage->status == Status::NO_CLEAR)
        refuse(to.errorCode);
    else if (stage->status != Status::RELEASE)
        publish(*stage);
}

/// The table has the newest first.
void addResidentsStages() {
    auto& rows = table("maker-stages");
    for (auto& row : rows) {
        const int author = residentId(row["author"]);
        const Stage stage = addStage(author, Design::of(row));
        if (row.number("dojo")) Dojo::set(gymOf(author), stage, row.number("tried"), row.number("cleared"));

        const bool isPublished = !row["days"].empty();
        const Time published = founded() - row.number("days") * aDay;
        db().run("update made_stage set status = ?, published = ?, tried = ?, cleared = ?, good = ?, changed = ? "
                 "where code = ?",
                 isPublished ? Status::RELEASE : Status::RELEASE_WAIT, published, row.number("tried"),
                 row.number("cleared"), row.number("good"), -row.place, stage.code);
        if (!row["author says"].empty())
            pin({BoardKind::StageMaker, stage.code}, author, row["author says"], published);
    }
}

const Area area([](Town& town) {
    town.table("made_stage", "code integer primary key, author integer, design integer, status integer, "
                             "published time, tried integer, cleared integer, good integer, changed integer");
    town.index("made_stage", "author");
    town.once("maker.stages", addResidentsStages, Turn::Late);
    nameBoards(BoardKind::StageMaker, [](int code) -> std::optional<std::string> {
        if (const auto stage = Stage::find(code)) return Design::withId(stage->design).title;
        return {};
    });

    town.on<API_maker_getInfo::result>(getInfo);
    town.on<API_maker_getEditInfo::result>(getEditInfo);
    town.on<API_maker_setEditInfo::result>(setEditInfo);
    town.on<API_maker_setStageStatus::result>(setStageStatus);
    town.page("web/contest.html", [](auto&) { return contentText("maker-contest.txt"); });
    town.onDeed(tries, visit);
    town.onDeed(likes, visit);

    // "made 3": so many stages like the residents' first, cleared and waiting
    town.setUp("made", [](int player, const std::string& count) {
        for (int left = wholeNumber(count).value(); left > 0; --left)
            addStage(player, Design::of(*table("maker-stages").begin())).setStatus(Status::RELEASE_WAIT);
    });
});

} // namespace

std::optional<Stage> Stage::find(int code) { return db().one<Stage>(selectStages + "where code = ?", code); }

std::optional<Stage> Stage::findFor(int player, int code) {
    const auto stage = find(code);
    return stage && (stage->author == player || stage->status == Status::RELEASE) ? stage : std::nullopt;
}

std::vector<Stage> Stage::all(Status status) {
    return db().all<Stage>(selectStages + "where status = ? order by changed desc", status);
}

std::vector<Stage> Stage::of(int author) {
    return db().all<Stage>(selectStages + "where author = ? order by changed desc", author);
}

void Stage::setStatus(Status to) {
    status = to;
    if (to == Status::RELEASE) published = now();
    db().run("update made_stage set status = ?, published = ?, changed = ? where code = ?", status, published,
             nextChange(), code);
}

int marksOn(int target, std::string_view kind, int author) {
    return db().value("select count(*) from mark where kind = ? and target = ? and player != ?", kind, target, author);
}

int nextNumber(std::string_view series, int first) {
    const int number = note(theTown, series, first);
    setNote(theTown, series, number + 1);
    return number;
}

} // namespace town::maker
