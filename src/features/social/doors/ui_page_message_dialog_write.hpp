#pragma once
#include "core/records/common.hpp"
#include "core/widgets.hpp"
#include "core/word_list.hpp"
#include "features/social/doors/message_target_info.hpp"
#include "pages/tq_ui_content_base.hpp"

struct UIPageMessageDialog_Write_Sender : TQUIContentBase::SenderBase {
    static constexpr const char* RES_ID_DIALOG = "RES_ID_UIPAGEMESSAGEDIALOG_WRITE";

    std::string DefaultMessage;
    std::shared_ptr<Texture> TwitterPostTexture; ///< is shown behind the dialog, and may go with a tweet
    ::MessageTargetInfo MessageTargetInfo;
    bool IsPermissionTargetChange = true;
    std::function<void()> OnPostMessage; ///< told after a post, when the dialog has gone
    int BettleID = 0;                    ///< the battle that the message is about

    Ref<API_common::BbsInfo> Posted; ///< the dialog's answer

protected:
    void OnEnd(END how) override {
        if (how == END::CLOSED && Posted && OnPostMessage) OnPostMessage();
    }
};

/// Opens the dialog in which the player writes a message, above the current page and the navigation. False when that
/// can't be now.
bool openWriteDialog(TQUIContentManager&, Ref<UIPageMessageDialog_Write_Sender>);

/// What stands in a message for a battle that its readers can watch.
inline std::string replayToken(int battleID) { return formatText(WORD_LIST::MESSAGE_UI_REPLAY_ID, battleID); }
