#include "app/string_manager.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/input.hpp"
#include "features/maker/dialogs/ui_page_stage_maker_image_dialog.hpp"
#include "features/maker/stage_actions.hpp"
#include "features/maker/wizard/choices.hpp"
#include "features/maker/wizard/ui_page_stage_maker_create_base.hpp"
#include "pages/calls/load_result.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"

/// Step 6: a title and tags. It saves the stage, and offers the test that its author must win before he publishes it.
class UIPageStageMaker_CreateOtherOption : public UIPageStageMaker_CreateBase {
public:
    UIPageStageMaker_CreateOtherOption() : UIPageStageMaker_CreateBase(STEP6) {}
    static void describe(Describe<UIPageStageMaker_CreateOtherOption> d) {
        d.field("_input", &UIPageStageMaker_CreateOtherOption::_input);
    }

private:
    using Tag = UIObject_StageMakerItem;

    Routine InitStep() override {
        _input->setValue(_stageInfo->Title);
        Tag::CheckCodes(*object(), _stageInfo->TagIconList);
        limitTags();
        co_return;
    }

    void StepButtonClicked(UIButton& button) override {
        if (auto* tag = button.get<Tag>()) tag->setCheck(!tag->IsCheck());
        limitTags();
    }

    void limitTags() {
        const bool hasRoom = Tag::CheckedCodes(*object()).size() < CreateStageInfo::MAX_TAG_BUTTONSELECT_COUT;
        for (auto* tag : object()->all<Tag>()) tag->setButtonEnable(hasRoom || tag->IsCheck());
    }

    void store() override {
        _stageInfo->Title = _input->value();
        _stageInfo->TagIconList = Tag::CheckedCodes(*object());
    }

    LOSS QuitLoss() const override { return _isSaved ? LOSS::NONE : LOSS::STAGE; }

    std::string objection() const override {
        using enum StringManager::CHECK_RESULT;
        const auto result = StringManager::check(_stageInfo->Title);
        if (result == WHITE_SPACE_ERROR || result == NO_INPUT_ERROR) return WORD_LIST::STAGE_MAKER_NO_TITLE;
        return result == NONE ? "" : WORD_LIST::NG_WORD_UI_MESSAGE;
    }

    /// When the server refuses, all stays as it is: he can go back, mend it, and save again.
    Routine goNext() override {
        const auto saved = co_await loadResult<API_maker_setEditInfo::result>(_stageInfo->SaveForm());
        if (!saved) co_return;
        if (saved->errorCode) {
            logErrorCode(saved->errorCode);
            co_return co_await notice(this, WORD_LIST::STAGE_MAKER_SETTING_FAILURE_TITLE,
                                      WORD_LIST::STAGE_MAKER_SAVE_FAILURE);
        }
        _stageInfo->StageId = saved->STAGE_CODE; // saved once more, it is the same stage
        _isSaved = true;
        if (co_await UIPageStageMaker_ImageDialog::askToTest(this))
            co_await chooseHero(this, enterStage(saved->STAGE_CODE, false, MAKER::TOP));
        else
            co_await leaveFor(this, MAKER::TOP);
    }

    Handle<UIInput> _input;
    bool _isSaved = false; ///< he can't change it here any more
};

COMPONENT(UIPageStageMaker_CreateOtherOption)
