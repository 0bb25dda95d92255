// What players ask of gyms, and whether they may.
#include "core/records/gym.hpp"
#include "town/frame/area.hpp"
#include "town/social/gym_association.hpp"
#include "town/social/gym_rewards.hpp"
#include "town/social/gyms.hpp"
#include <algorithm>

namespace town {

namespace {

using Error = Ref<API_common::errorInfo>;

constexpr int longestName = 12, longestDetail = 80, highestPolicy = 3;

/// The gym that the call names, which must be the caller's to run.
Gym ownGym(const Call& call, Error& error) {
    const auto gym = findGym(call.number("gym_id"));
    if (!gym || gym->master != call.player) refuse(error, "マスターだけができます。");
    return *gym;
}

const std::string& checked(const std::string& text, int longest, Error& error) {
    if (trimmed(text).empty() || lengthOf(text) > longest)
        refuse(error, fmt::format("1〜{}文字で入力してください。", longest));
    if (hasForbiddenWord(text)) refuse(error, "入力された文字列は使用できません");
    return text;
}

std::string nameIn(const Call& call, Error& error) {
    return replaced(checked(call["name"], longestName, error), "\n", " ");
}
int policyIn(const Call& call) { return std::clamp(call.number("policy"), 0, highestPolicy); }

void mustBeFree(int player, Error& error) {
    if (gymOf(player)) refuse(error, "すでにジムに所属しています。");
}

void create(const Call& call, API_gym_create::result& to) {
    made(to.gymInfo);
    mustBeFree(call.player, to.ErrorInfo);
    to.gymInfo = gymInfo(call.player, foundGym(call.player, nameIn(call, to.ErrorInfo)));
}

void search(const Call& call, API_gym_search::result& to) { to.gymInfo = gymInfo(call.player, call.number("gym_id")); }

void request(const Call& call, API_gym_request::result& to) {
    const int gym = call.number("gym_id");
    mustBeFree(call.player, to.ErrorInfo);
    if (!findGym(gym)) refuse(to.ErrorInfo, "指定したジムが見つかりませんでした");
    if (awaitedGym(call.player) == gym) return;
    if (isFull(gym)) refuse(to.ErrorInfo, "このジムの入門枠は一杯です");
    applyTo(gym, call.player);
}

void discipleUpdate(const Call& call, API_gym_discipleUpdate::result& to) {
    using enum API_gym_discipleUpdate::UPDATE_TYPE;
    const int applicant = call.number("user_id"), status = call.number("status"), gym = call.number("gym_id");
    const bool withdraws = applicant == call.player && status == REJECTION;
    if (!withdraws) ownGym(call, to.ErrorInfo);
    if (!gym || awaitedGym(applicant) != gym) refuse(to.ErrorInfo, "この入門希望は、もうありません。");
    if (status == APPROVAL) return admit(applicant);
    association::hasParted(applicant, gym);
    setFree(applicant);
}

void discipleLeave(const Call& call, API_gym_discipleLeave::result& to) {
    const int disciple = call.number("user_id"), master = masterOf(disciple);
    if (!master || (call.player != disciple && call.player != master)) refuse(to.ErrorInfo, "門下生ではありません。");
    association::hasParted(disciple, gymOf(disciple));
    setFree(disciple);
}

void edit(const Call& call, API_gym_edit::result& to) {
    Gym gym = ownGym(call, to.ErrorInfo);
    if (call.has("name")) gym.name = nameIn(call, to.ErrorInfo);
    if (call.has("detail")) gym.detail = checked(call["detail"], longestDetail, to.ErrorInfo);
    if (call.has("policy")) gym.policy = policyIn(call);
    db().run("update gym set name = ?, detail = ?, policy = ? where id = ?", gym.name, gym.detail, gym.policy, gym.id);
    if (call.has("policy")) association::policyWasSet(gym.id);
}

void deleteGym(const Call& call, API_gym_delete::result& to) { disband(ownGym(call, to.ErrorInfo).id); }

void setAgent(const Call& call, API_gym_setAgent::result&) {
    if (agentPolicy(call.player) == policyIn(call)) return;
    setNote(call.player, "social.agent", policyIn(call));
    association::agentWasSet(call.player);
}

void getDetail(const Call& call, API_gym_getDetail::result& to) {
    const int me = call.player, gym = gymOf(me);
    to.gymInfo = gymInfo(me, gym);
    to.myAgentPolicy = agentPolicy(me);
    if (awaitedGym(me)) to.waitingGymInfo.add(gymInfo(me, awaitedGym(me)));
    if (!gym) return;
    markRequestsSeen(me);

    const auto war = warPointsOf(gym);
    to.makersWarDisable = !war;
    to.seasonName = fmt::format("{}月", monthOf() % 12 + 1);
    to.warPoint = war ? war->points : 0;
    to.bestWarPoint = war ? war->best : 0;
    to.warRewardList = warRewardsOf(me);
    sendWarRewards(me);

    using Line = std::tuple<int, Time, std::string>;
    for (auto& [id, at, text] : db().all<Line>("select id, at, text from gym_log where gym = ? order by id desc", gym))
        to.memberLogList.add() = {id, dateText(at, "yyyy/MM/dd HH:mm") + "\n" + text};
}

/// Each of their answers has its `ErrorInfo`, also when all went well.
template <class R> void offer(Town& town, void (*answer)(const Call&, R&)) {
    town.on<R>([answer](const Call& call, R& to) {
        made(to.ErrorInfo);
        answer(call, to);
    });
}

const Area area([](Town& town) {
    offer(town, create);
    offer(town, search);
    offer(town, request);
    offer(town, discipleUpdate);
    offer(town, discipleLeave);
    offer(town, edit);
    offer(town, deleteGym);
    offer(town, setAgent);
    offer(town, getDetail);
});

} // namespace

} // namespace town
