#pragma once
#include "core/records/chara.hpp"
#include "core/word_list.hpp"
#include "pages/calls/app_www_manager.hpp"
#include "pages/ui_mask_dialog_sender.hpp"

/// What versus and quest pages answer alike to error codes in their results.
struct API_ErrorCodeCheck {
    using ERROR_CODE = API_chara_setMainDeck::ERROR_CODE;
    using enum API_chara_setMainDeck::ERROR_CODE;

    /// Tells the player that a deck costs too much, when the code says so; `onClose` runs once he has read it.
    static void DoOnCostOverOpenDialog(int errorCode, std::function<void()> onClose = {}) {
        if (errorCode == COST_OVER)
            AppWWWManager::OpenDialog(std::make_shared<UIMaskDialogOKSender>(
                WORD_LIST::NETWORK_ERROR_TITLE, WORD_LIST::MYPAGE_UI_COST_OVER_DIALOG, std::move(onClose)));
    }
};
