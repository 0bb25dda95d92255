// What the town tells unasked: news, pop-ups, notifications, and its pages of text.
#include "core/records/notice.hpp"
#include "core/records/questionnaire.hpp"
#include "core/records/user.hpp"
#include "town/frame/area.hpp"
#include "town/frame/days.hpp"
#include "town/shop/goods.hpp"

namespace town {

namespace {

constexpr int deckQuestion = 1;

/// Seconds until "21:00" comes next, or the next "week", or those of "3d".
int secondsUntil(const std::string& when) {
    if (when == "week") return int(endOfWeek() - now());
    if (when.ends_with('d')) return int(std::stoi(when) * aDay);
    const Time today = startOfDay(dayOf()) + (std::stoi(when) + 14) % 24 * anHour; // a day begins at 10:00
    return int(today - now() + (today > now() ? 0 : aDay));
}

void getPushInfo(const Call&, API_notice_getPushInfo::result& to) {
    for (auto& row : table("notices")) {
        auto& push = to.pushList.add();
        push.id = row.number("id");
        push.text = row["text"];
        push.notice_time = secondsUntil(row["when"]);
    }
}

void addPopUps(const Call& call, API_user_mainPage::result& to) {
    using enum API_common::PopUpType;
    const int player = call.player, days = findPlayer(player)->days;
    auto popUp = [&](API_common::popUpInfo info) { to.popUpInfoList.add() = std::move(info); };
    if (days >= 3 && note(player, "notices.ask_from") <= dayOf())
        popUp({.type = Questionnaire, .code = deckQuestion, .filePath = "Questionnaire_Decks"});
    if (tallyOf(player, "win").total >= 10 && firstTime(player, "notices.review")) popUp({.type = Review});
    if (days >= 4 && firstTime(player, "notices.calendar")) popUp({.type = WebPage, .webViewPath = "web/calendar"});
    to.isNewInformation = days >= 2 && firstTime(player, "notices.news");
    to.infoCount = !note(player, "notices.read");
}

void answerQuestion(const Call& call, API_questionnaire_execute::result& to) {
    constexpr int never = 1'000'000;
    if (call.number("code") != deckQuestion) refuse(to.errorCode);
    setNote(call.player, "notices.ask_from",
            call.number("select") == API_questionnaire_execute::Later ? dayOf() + 1 : never);
}

std::string news(const Call& call) {
    if (call.player != -1) setNote(call.player, "notices.read", 1);
    return contentText("web-information.txt");
}

/// What begins and ends in the next seven days.
std::string calendar(const Call&) {
    std::string page = "# イベントカレンダー\n";
    for (int day = dayOf(); day < dayOf() + 7; ++day) {
        const Time start = startOfDay(day);
        std::string lines;
        if (dayOfSeason(start) == 1) lines += fmt::format("・第{}シーズン 開幕\n", seasonOf(start));
        if (day == dayOf() || weekOf(start) != weekOf(start - aDay / 2))
            lines += "・闇商人: " + (*table("shop-boxes").find("week", weekOfFour(start)))["name"] + "\n";
        for (auto [kind, events] : {std::pair{"ダルボラ", "versus-events"}, {"遠征", "quest-maps"}})
            for (auto& event : table(events)) {
                const auto days = Days::of(event);
                if (!days || days->areAll() || !days->contain(start)) continue;
                const char* remark = dayOfSeason(start) == days->first  ? "（初日）"
                                     : dayOfSeason(start) == days->last ? "（最終日）"
                                                                        : "";
                lines += fmt::format("・{}: {}{}\n", kind, replaced(event["name"], "\n", " "), remark);
            }
        page += "\n## " + dateText(start, "M月d日") + " 10:00から\n" + (lines.empty() ? "・いつもの町\n" : lines);
    }
    return page;
}

std::string presentHistory(const Call& call) {
    struct Taken {
        std::string title, word;
        int amount;
        Time sent;
    };
    std::string lines;
    for (auto& [title, word, amount, sent] : db().all<Taken>(
             "select title, word, amount, sent from present where player = ? and taken and kind != 'overflow' "
             "order by id desc limit 50", // what comes back again and again was received once
             call.player))
        if (const Item* what = findItem(word)) // it may have left the table since
            lines += fmt::format("\n## {}　{}\n{} ×{}\n", dateText(sent, "yyyy年M月d日"), title, what->name, amount);
    return "# プレゼント履歴\n" + (lines.empty() ? "\nまだ、受け取ったものはありません。\n" : lines);
}

const Area area([](Town& town) {
    // It is asked for before the session is checked: a refusal would end the game before the title.
    town.onOpen<API_notice_getPushInfo::result>(getPushInfo);
    town.addTo<API_user_mainPage::result>(addPopUps);
    town.on<API_questionnaire_execute::result>(answerQuestion);

    town.page("web/information", news);
    town.page("web/calendar", calendar);
    town.page("web/presentHistory", presentHistory);
    town.page("web/howtoplay", [](auto&) { return contentText("web-howtoplay.txt"); });
    town.page("web/trade.html", [](auto&) { return contentText("web-trade.txt"); });
    town.page("web/shikin.html", [](auto&) { return contentText("web-shikin.txt"); });
});

} // namespace

} // namespace town
