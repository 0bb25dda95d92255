#include "features/maker/wizard/ui_page_stage_maker_create_base.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "features/maker/wizard/choices.hpp"
#include "pages/calls/load_result.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/navigation/bars.hpp"

using Page = UIPageStageMaker_CreateBase;

namespace {

/// Each step's page, and what its help says.
const struct {
    const char *resID, *helpTitle = "", *help = "";
} StepDic[] = {
    {MAKER::TOP},
    {MAKER::CREATE_FIELD, WORD_LIST::STAGE_MAKER_CREATE_STEP1_TIPS_TITLE,
     WORD_LIST::STAGE_MAKER_CREATE_STEP1_TIPS_MESSAGE},
    {"RES_ID_UIPAGESTAGEMAKER_CREATEITEMSELECT", WORD_LIST::STAGE_MAKER_CREATE_STEP2_TIPS_TITLE,
     WORD_LIST::STAGE_MAKER_CREATE_STEP2_TIPS_MESSAGE},
    {"RES_ID_UIPAGESTAGEMAKER_CREATEUNITSELECT", WORD_LIST::STAGE_MAKER_CREATE_STEP3_TIPS_TITLE,
     WORD_LIST::STAGE_MAKER_CREATE_STEP3_TIPS_MESSAGE},
    {"RES_ID_UIPAGESTAGEMAKER_CREATEELECTION", WORD_LIST::STAGE_MAKER_CREATE_STEP4_TIPS_TITLE,
     WORD_LIST::STAGE_MAKER_CREATE_STEP4_TIPS_MESSAGE},
    {"RES_ID_UIPAGESTAGEMAKER_CREATEAISELECT", WORD_LIST::STAGE_MAKER_CREATE_STEP5_TIPS_TITLE,
     WORD_LIST::STAGE_MAKER_CREATE_STEP5_TIPS_MESSAGE},
    {"RES_ID_UIPAGESTAGEMAKER_CREATEOTHEROPTION", WORD_LIST::STAGE_MAKER_CREATE_STEP6_TIPS_TITLE,
     WORD_LIST::STAGE_MAKER_CREATE_STEP6_TIPS_MESSAGE},
};

/// The sequences of the transitions.
constexpr const char* TransitonDic[] = {"", "Start", "Next", "Back", "BackStart"};

/// The rows of option buttons, by how their names begin.
constexpr std::pair<std::string_view, int CreateStageInfo::*> OPTION_ROWS[] = {
    {"FieldEffectButton", &CreateStageInfo::FieldEffect}, {"TurnButton", &CreateStageInfo::FieldTurn},
    {"PercentButton", &CreateStageInfo::ItemPercent},     {"ThoughtButton", &CreateStageInfo::Thought},
    {"DepthButton", &CreateStageInfo::ThinkDepth},        {"GuardianButton", &CreateStageInfo::Guardian}};

int& settingOf(const UIObject_StageMakerButton& option, CreateStageInfo& stage) {
    for (auto [row, setting] : OPTION_ROWS)
        if (option.name().starts_with(row)) return stage.*setting;
    throw std::logic_error(option.name() + " belongs to no row");
}

} // namespace

Ref<Page::Sender> Page::Sender::forStage(int code) {
    auto sender = std::make_shared<Sender>();
    sender->StageId = code;
    return sender;
}

Routine Page::UIInit() {
    const auto sender = NeedSenderObject<Sender>();
    _stageInfo = sender->StageInfo;
    if (!_stageInfo) {
        const auto stage = co_await loadResult<API_maker_getEditInfo::result>({{"stage_code", sender->StageId}});
        if (!stage || stage->backgroundList.empty()) throw std::runtime_error("there is no stage to work on");
        _stageInfo = std::make_shared<CreateStageInfo>(stage);
    }
    showOptions();
    co_await InitStep();
}

Routine Page::ShowUI() {
    const auto how = NeedSenderObject<Sender>()->Transition;
    return how == TRANSITION::NONE ? UIPageStageMaker_Base::ShowUI() : play(TransitonDic[int(how)]);
}

Routine Page::CloseUI() {
    return _endTransition == TRANSITION::NONE ? UIPageStageMaker_Base::CloseUI()
                                              : play(TransitonDic[int(_endTransition)]);
}

/// It is left by its own buttons only.
void Page::GNaviSetting() { hideBars(); }

void Page::UIButtonClicked(UIButton& button) {
    if (button.name() == "NextButton")
        run(tryNext());
    else if (button.name() == "BackButton") {
        store();
        run(goBack());
    } else if (button.name() == "InfoButton")
        run(notice(this, StepDic[_step].helpTitle, StepDic[_step].help));
    else if (auto* option = button.get<UIObject_StageMakerButton>()) {
        settingOf(*option, *_stageInfo) = option->Value();
        showOptions();
    } else
        StepButtonClicked(button);
}

void Page::showOptions() {
    for (auto* option : object()->all<UIObject_StageMakerButton>())
        option->SetOn(settingOf(*option, *_stageInfo) == option->Value());
}

Routine Page::tryNext() {
    store();
    const std::string why = objection();
    return why.empty() ? goNext() : notice(this, WORD_LIST::STAGE_MAKER_SETTING_FAILURE_TITLE, why);
}

Routine Page::goTo(STEP step) {
    const auto sender = std::make_shared<Sender>();
    sender->StageInfo = _stageInfo;
    sender->Transition = step > _step ? TRANSITION::START : TRANSITION::BACK_START;
    _endTransition = step > _step ? TRANSITION::NEXT : TRANSITION::BACK;
    return leaveFor(this, StepDic[step].resID, sender);
}
