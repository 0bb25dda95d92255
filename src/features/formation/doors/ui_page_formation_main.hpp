#pragma once
#include "pages/tq_ui_content_base.hpp"

/// The heroes and their decks: the first page of the screen `SCREEN_LIST::FORMATION`.
struct UIPageFormation_Main_Sender : TQUIContentBase::SenderBase {
    static constexpr const char* RES_ID = "RES_ID_UIPAGEFORMATION_MAIN";
    enum class OPEN_MODE { DEFAULT, REQUEST_LEVELUP };

    explicit UIPageFormation_Main_Sender(int heroItemCode = -1) : TargetHeroItemCode(heroItemCode) {}

    int TargetHeroItemCode;                  ///< whose decks show first; -1: the current hero's
    OPEN_MODE OpenMode = OPEN_MODE::DEFAULT; ///< he may be asked at once whether that hero is to be promoted
};
