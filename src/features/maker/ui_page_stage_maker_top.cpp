/*
 * Decides what the stage maker's top page offers. UIInit asks the server and sets the buttons for
 * making, contest and war by the answer, keeping the contest's address and the war's state for
 * later presses. Making a stage asks the server again, while goToWar trusts the kept state and
 * reads it unchecked. The war button must therefore stay hidden as long as there is none.
 */
#include "core/records/maker.hpp"
#include "core/settings/tq_game_settings.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/sprite.hpp"
#include "features/maker/stage_actions.hpp"
#include "features/maker/wizard/ui_page_stage_maker_create_base.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/question.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/dialogs/ui_page_common_web_view_dialog.hpp"
#include "ui/navigation/bars.hpp"

/// The stage maker's door: to the wizard, to the others' stages and his own, to the war and the contest.
class UIPageStageMaker_Top : public UIPageStageMaker_Base {
public:
    static void describe(Describe<UIPageStageMaker_Top> d) {
        using Self = UIPageStageMaker_Top;
        d.field("_createButton", &Self::_createButton)
            .field("_createButtonLabel", &Self::_createButtonLabel)
            .field("_contestButton", &Self::_contestButton)
            .field("_warButton", &Self::_warButton)
            .field("_footerSprite", &Self::_footerSprite);
    }

protected:
    Routine UIInit() override {
        const auto info = co_await loadResult<Info>();
        if (!info) co_return;
        // Here an error is only logged, without a notice, and the buttons stay as they are.
        if (info->errorCode) co_return logErrorCode(info->errorCode);

        _createButton->setEnabled(!isBlocked(*info));
        // The label's parent is the strip, shown exactly when the button above is disabled. The
        // text may be set in either case, as it can't be seen while the strip is hidden.
        _createButtonLabel->object()->parent()->setActive(isBlocked(*info));
        if (info->makerInfo) _createButtonLabel->setText(info->makerInfo->CREATE_DIALOG_MESSAGE);

        // The server sends only the part that follows the base URL. If it is empty, _contestUrl
        // stays empty too, and that hides the button below.
        if (info->contestInfo && !info->contestInfo->TRANSITION_URL.empty())
            _contestUrl = TQGameSettings::GetCurrentApiBaseURL() + info->contestInfo->TRANSITION_URL;
        _contestButton->setActive(!_contestUrl.empty());

        _makersWarInfo = info->makersWarInfo;
        _warButton->setActive(_makersWarInfo && !_makersWarInfo->IS_DISABLE);
        if (_warButton->active()) _footerSprite->setSprite(WAR_FOOTER_IMAGE_NAME);
    }

    void UIButtonClicked(UIButton& button) override {
        const std::string& name = button.name();
        if (name == "MakeButton") run(make());
        if (name == "PlayButton") run(leaveFor(this, MAKER::PLAY_TOP));
        if (name == "MyStageButton") run(leaveFor(this, MAKER::MY_STAGE_TOP));
        if (name == "contestButton") UIPageCommon_WebViewDialog::openDialog(*ContentRoot, _contestUrl);
        if (name == "warButton") run(goToWar());
    }

    // The base class leads back to this very page, so this one has to lead home instead.
    void GNaviSetting() override { showBarsBackHome(Bars::GENERAL); }

private:
    using Info = API_maker_getInfo::result;
    static constexpr const char* WAR_FOOTER_IMAGE_NAME = "StageMakerScreen_deco_05";

    // Any status other than 0 blocks, while a reply without makerInfo does not.
    static bool isBlocked(const Info& info) { return info.makerInfo && info.makerInfo->CREATE_ENABLE_STATUS != 0; }

    /// Asks once more, so that no work is begun that can't be saved.
    Routine make() {
        const auto info = co_await loadResult<Info>();
        // Also stops at a missing reply, so info can be read below. makerInfo is read only when
        // isBlocked has found it there.
        if (!co_await isAccepted(this, info)) co_return;
        if (isBlocked(*info))
            co_await notice(this, WORD_LIST::CONFIRMATION_TITLE, info->makerInfo->CREATE_DIALOG_MESSAGE);
        else
            co_await leaveFor(this, MAKER::CREATE_FIELD, UIPageStageMaker_CreateBase::Sender::forStage(0));
    }

    // The order of the tests matters. Without a gym he gets the caution. With a dojo set, master
    // and member alike go to the war. Without one, a member is told so, and the master is asked
    // and on a yes goes to his own stages.
    Routine goToWar() {
        if (!_makersWarInfo->IS_GYM_MEMBER)
            co_await notice(this, WORD_LIST::CONFIRMATION_TITLE, WORD_LIST::STAGE_MAKER_WAR_CAUTION);
        else if (_makersWarInfo->IS_SET_STAGE)
            co_await leaveFor(this, MAKER::WAR_TOP);
        else if (_makersWarInfo->IS_MASTER < 1)
            co_await notice(this, WORD_LIST::CONFIRMATION_TITLE,
                            WORD_LIST::STAGE_MAKER_TOP_WAR_DIALOG_DISCIPLE_MESSAGE);
        else if (co_await question(this, WORD_LIST::STAGE_MAKER_TOP_WAR_DIALOG_MASTER_MESSAGE))
            co_await leaveFor(this, MAKER::MY_STAGE_TOP);
    }

    Handle<UIButton> _createButton;
    Handle<UILabel> _createButtonLabel; ///< on a strip: why nothing can be made
    Handle<Object> _contestButton, _warButton;
    Handle<UISprite> _footerSprite;
    // Empty as long as no contest is known.
    std::string _contestUrl;
    Ref<API_maker_getInfo::makersWarInfo> _makersWarInfo;
};

COMPONENT(UIPageStageMaker_Top)
