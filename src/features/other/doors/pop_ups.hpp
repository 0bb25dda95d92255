#pragma once
#include "pages/tq_ui_content_base.hpp"

// What the server may have the home page ask the player. Both open over the frame.

/// Would he write a review? It takes no arguments.
inline constexpr const char* RES_ID_REVIEW_POPUP = "RES_ID_UIPAGECOMMON_REVIEWPOPUP";

struct UIPageCommon_QuestionnairePopUp_Sender : TQUIContentBase::SenderBase {
    static constexpr const char* RES_ID = "RES_ID_UIPAGECOMMON_QUESTIONNAIREPOPUP";

    std::string imageFilePath; ///< the question is a picture: "RES_ID_" and this
    int code = 0;
};
