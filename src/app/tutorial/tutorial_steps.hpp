#pragma once
#include "app/tutorial/app_tutorial_manager.hpp"
#include <string_view>

/// What a step of the tutorial shows, and which one follows.
struct TutorialStep {
    using STEP = AppTutorialManager::STEP;

    STEP step;
    std::string_view name;
    const char* screen = nullptr; ///< none: the tutorial ends here
    const char* page = "";        ///< in place of the screen's own first one
    bool forced = true;           ///< the screen comes anew when it is there already
    /// It is a story, before this movie; empty: before whatever the screen has.
    const char* story = nullptr;
    const char* talkPage = nullptr; ///< talks over the screen's page
    std::string_view milestone{};   ///< told to the attribution service when the step is left
    bool listed = true;             ///< else no step leads here, and the end follows

    /// For a number that is no step: one that ends the tutorial.
    static const TutorialStep& of(STEP);
    /// By its name or its number.
    static std::optional<STEP> parse(std::string_view);
    /// Where he goes on who has reached this one.
    static STEP from(STEP);
    static STEP after(STEP);
};
