#pragma once

/// The tutorial's steps and stages, by the numbers that client and server know them by.
struct TutorialPlan {
    enum STEP : int {
        S0000_INITIAL = 0,
        S0010_OPENING = 10,
        S0030_TALK = 30,
        S0040_BATTLE = 40,
        S0050_TALK = 50,
        S0060_TIPS = 60,
        S0070_QUEST = 70,
        S0080_TALK = 80,
        S0090_PROGRESS = 90,
        S0100_ELECTION = 100,
        S0110_BATTLE = 110,
        S0120_RESULT = 120,
        S0130_TALK = 130,
        S0150_STRATEGIST_TRIAL = 150,
        S0180_TALK = 180,
        S0190_MYPAGE = 190,
        S0200_SHOP = 200,
        S0210_GACHA = 210,
        S0211_GACHA_SELECT = 211,
        S0220_SHOP = 220,
        S0230_MYPAGE = 230,
        S0240_FORMATION = 240,
        S0250_MYPAGE = 250,
        S0260_MOVIE = 260,
        S0990_FINISHED = 990,
    };
    static constexpr STEP START_STEP = S0000_INITIAL, FINAL_STEP = S0990_FINISHED;
    static constexpr int TUTORIAL_QUEST_MAP_ID = 9003, TUTORIAL_QUEST_STAGE_ID = 900310,
                         STRATEGIST_TRIAL_QUEST_CODE = 9701, STRATEGIST_TRIAL_STAGE_CODE = 970101;
};

/// Likewise the steps of a lesson.
enum class LessonStep { NONE = 0, AREA = 10, BATTLE = 30, RESULT = 40 };
