#include "app/tutorial/tutorial_steps.hpp"
#include "core/util/whole_number.hpp"
#include "features/quest/doors/ui_page_tutorial_tips_disp.hpp"
#include "services/adjust.hpp"
#include "ui/screens.hpp"
#include "ui/talk/ui_page_talk_app_talk.hpp"
#include "ui/ui_screen_result.hpp"
#include <algorithm>

namespace {

using STEP = TutorialStep::STEP;

constexpr auto talk = "RES_ID_UIScreenTalkStory", movieBack = "RES_ID_UIPAGETALK_STORYMOVIEBACK",
               battle = "RES_ID_UISCREENMAINGAME", tutorial = "RES_ID_UIScreenTutorial";
constexpr auto battleTalk = "RES_ID_UIPAGETUTORIAL_BATTLETALK", electionTalk = "RES_ID_UIPAGETUTORIAL_ELECTIONTALK",
               tipsTalk = UIPageTalk_AppTalk::RES_ID_TIPS;

#define ROW(NAME) .step = AppTutorialManager::NAME, .name = #NAME
constexpr TutorialStep stepList[] = {
    {ROW(S0000_INITIAL)},
    {ROW(S0010_OPENING), .screen = "RES_ID_UIScreenRegist", .forced = false},
    {ROW(S0030_TALK), .screen = talk, .page = movieBack, .story = "movie_StoryBack"},
    {ROW(S0040_BATTLE), .screen = battle, .forced = false, .talkPage = battleTalk},
    {ROW(S0050_TALK), .screen = talk, .page = movieBack, .story = "movie_StoryBackCut"},
    {ROW(S0060_TIPS), .screen = tutorial, .page = UIPageTutorial_TipsDisp_Sender::RES_ID},
    {ROW(S0070_QUEST), .screen = SCREEN_LIST::QUEST},
    {ROW(S0080_TALK), .screen = talk, .forced = false, .story = ""},
    {ROW(S0090_PROGRESS), .screen = "RES_ID_UIScreenStageProgress", .talkPage = electionTalk},
    {ROW(S0100_ELECTION), .screen = "RES_ID_UIScreenElection", .talkPage = electionTalk},
    {ROW(S0110_BATTLE), .screen = battle, .forced = false, .talkPage = battleTalk,
     .milestone = Adjust::ADJUST_EVENT_TUTORIAL_GAME},
    {ROW(S0120_RESULT), .screen = UIScreenResult::RES_ID, .forced = false, .listed = false},
    {ROW(S0130_TALK), .screen = talk, .page = movieBack, .story = "movie_StoryBackCut"},
    {ROW(S0150_STRATEGIST_TRIAL), .screen = SCREEN_LIST::QUEST},
    {ROW(S0180_TALK), .screen = talk, .page = movieBack, .story = "movie_StoryBackCut"},
    {ROW(S0190_MYPAGE), .screen = SCREEN_LIST::MYPAGE, .talkPage = tipsTalk},
    {ROW(S0200_SHOP), .screen = SCREEN_LIST::SHOP, .talkPage = electionTalk},
    {ROW(S0210_GACHA), .screen = SCREEN_LIST::SHOP, .milestone = Adjust::ADJUST_EVENT_TUTORIAL_GACHA},
    {ROW(S0211_GACHA_SELECT), .listed = false},
    {ROW(S0220_SHOP), .screen = SCREEN_LIST::SHOP, .talkPage = electionTalk},
    {ROW(S0230_MYPAGE), .screen = SCREEN_LIST::MYPAGE, .talkPage = tipsTalk},
    {ROW(S0240_FORMATION), .screen = SCREEN_LIST::FORMATION, .milestone = Adjust::ADJUST_EVENT_TUTORIAL_CYCLE},
    {ROW(S0250_MYPAGE), .screen = SCREEN_LIST::MYPAGE, .talkPage = tipsTalk},
    {ROW(S0260_MOVIE), .screen = tutorial, .page = "RES_ID_UIPAGETITLE_OPENINGMOVIE",
     .milestone = Adjust::ADJUST_EVENT_TUTORIAL_STORY},
    {ROW(S0990_FINISHED), .milestone = Adjust::ADJUST_EVENT_TUTORIAL_FINISH},
};
#undef ROW

} // namespace

const TutorialStep& TutorialStep::of(STEP step) {
    static constexpr TutorialStep unknown{.step = {}, .name = {}, .listed = false};
    auto row = std::ranges::find(stepList, step, &TutorialStep::step);
    return row == std::end(stepList) ? unknown : *row;
}

std::optional<STEP> TutorialStep::parse(std::string_view text) {
    if (auto row = std::ranges::find(stepList, text, &TutorialStep::name); row != std::end(stepList)) return row->step;
    if (const auto number = wholeNumber(text)) return STEP(*number);
    return {};
}

STEP TutorialStep::from(STEP step) { return step == AppTutorialManager::START_STEP ? after(step) : step; }

STEP TutorialStep::after(STEP step) {
    if (of(step).listed)
        for (auto& row : stepList)
            if (row.step > step && row.listed) return row.step;
    return AppTutorialManager::FINAL_STEP;
}
