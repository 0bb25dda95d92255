#include "app/account_manager.hpp"
#include "app/app_gnavi_static_param.hpp"
#include "core/records/gym.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/input.hpp"
#include "engine/ui/label.hpp"
#include "features/social/gym/gym.hpp"
#include "features/social/gym/ui_page_gym_auto_matching_dialog.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/calls/refreshed.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "ui/dialogs/check_typed.hpp"
#include "ui/dialogs/refusal_notice.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/fit_text.hpp"
#include "ui/navigation/bars.hpp"
#include "ui/screens.hpp"
#include "ui/with_state_tweens.hpp"
#include "views/users/ui_object_mirvek_cell.hpp"

/// For a player without a gym: he founds one, or looks one up and asks to join it.
class UIPageGym_Unassigned : public WithStateTweens<UIPageAppBase> {
public:
    static void describe(Describe<UIPageGym_Unassigned>);

private:
    /// What he can do about the gym that is shown: ask, nothing as it is full, or withdraw.
    enum STATUS_TYPE { POSSIBLE, IMPOSSIBLE, CANCELLATION };

    Routine UIInit() override;
    void OnResumeStart() override;
    void GNaviSetting() override { showBarsBackHome(Bars::GENERAL); }
    void UIButtonClicked(UIButton&) override;

    int agentPolicy() const { return storedPolicy(*ContentRoot, AGENT_POLICY); }
    STATUS_TYPE status() const;
    void showGym(Ref<API_common::gymInfo>);
    void SetApplicationButton(STATUS_TYPE);
    void chooseAgent();
    Routine establish(std::string name);
    Routine search(std::string typed);
    Routine apply();
    Routine withdraw();

    Handle<UILabel> _gymNameLabel, _detailLabel, _explanationLabel, _applicationLabel;
    Handle<Object> _createView, _gymView;
    Handle<UIInput> _idInput, _nameInput;
    Handle<UIButton> _applicationButton, _agentButton;
    Handle<UIObjectMirvekCell> _cell;

    Ref<API_common::gymInfo> _shownGym;
    int _applicationID = 0; ///< the gym at which he waits
};

COMPONENT(UIPageGym_Unassigned)

void UIPageGym_Unassigned::describe(Describe<UIPageGym_Unassigned> d) {
    using T = UIPageGym_Unassigned;
    d.field("_gymNameLabel", &T::_gymNameLabel)
        .field("_detailLabel", &T::_detailLabel)
        .field("_cell", &T::_cell)
        .field("_explanationLabel", &T::_explanationLabel)
        .field("_applicationLabel", &T::_applicationLabel)
        .field("_createView", &T::_createView)
        .field("_gymView", &T::_gymView)
        .field("_idInput", &T::_idInput)
        .field("_nameInput", &T::_nameInput)
        .field("_applicationButton", &T::_applicationButton)
        .field("_agentButton", &T::_agentButton);
}

Routine UIPageGym_Unassigned::UIInit() {
    AppGNaviStaticParam::Instance()->GymID = 0; // he may have been released since the navigation last asked
    GymAgentButton(*_agentButton, false, agentPolicy());
    const auto asked = ContentRoot->Stack().get<List<API_common::gymInfo>>();
    const auto waitsAt = asked && !asked->empty() ? (*asked)[0] : nullptr;
    if (waitsAt) _applicationID = waitsAt->id;
    showGym(waitsAt);
    co_return;
}

void UIPageGym_Unassigned::OnResumeStart() {
    GymAgentButton(*_agentButton, false, agentPolicy());
    UIPageAppBase::OnResumeStart();
}

UIPageGym_Unassigned::STATUS_TYPE UIPageGym_Unassigned::status() const {
    if (_shownGym->id == _applicationID) return CANCELLATION;
    const auto taken = _shownGym->discipleInfo.size() + _shownGym->waitingDiscipleInfo.size();
    return taken < MAX_MEMBER_COUNT ? POSSIBLE : IMPOSSIBLE;
}

/// None: the view in which he founds one.
void UIPageGym_Unassigned::showGym(Ref<API_common::gymInfo> gym) {
    _shownGym = gym;
    _createView->setActive(!gym);
    _gymView->setActive(bool(gym));
    _gymNameLabel->setText(gym ? gym->name : WORD_LIST::GYM_UIUNASSIGNED);
    if (!gym) return;
    fitText(*_detailLabel, gym->detail, 21);
    if (gym->masterInfo) _cell->UserInfo(cardOfMaster(*gym->masterInfo));
    SetApplicationButton(status());
}

void UIPageGym_Unassigned::SetApplicationButton(STATUS_TYPE status) {
    const char* const explanations[] = {
        WORD_LIST::GYM_UI_APPLICATION_DETAIL,
        WORD_LIST::GYM_UI_IMPOSSIBLE_DETAIL,
        WORD_LIST::GYM_UI_CANCELLATION_DETAIL,
    };
    _applicationButton->setEnabled(status != IMPOSSIBLE);
    _applicationLabel->setText(status == CANCELLATION ? WORD_LIST::GYM_UI_BUTTON_CANCELLATION
                                                      : WORD_LIST::GYM_UI_BUTTON_POSSIBLE);
    _explanationLabel->setText(explanations[status]);
}

void UIPageGym_Unassigned::UIButtonClicked(UIButton& button) {
    const std::string& name = button.name();
    if (name == "btInfo") run(explainGyms(this));
    if (name == "btAgent") chooseAgent();
    if (name == "btEstablishment") run(establish(_nameInput->value()));
    if (name == "btSearch") run(search(_idInput->value()));
    if (name == "btApplication") run(status() == CANCELLATION ? withdraw() : apply());
    if (name == "btCloseGym") showGym(nullptr);
    UIObjectMirvekCell::OpenBoardOrDeck(*ContentRoot, button);
}

void UIPageGym_Unassigned::chooseAgent() {
    using Dialog = UIPageGym_AutoMatchingDialog;
    ContentRoot->PageOpenOverFrame(Dialog::RES_ID_DIALOG,
                                   {.sender = std::make_shared<Dialog::Sender>(Dialog::DISCIPLE, 0, agentPolicy())});
}

Routine UIPageGym_Unassigned::establish(std::string name) {
    if (!co_await checkTyped(this, name, WORD_LIST::NETWORK_ERROR_TITLE)) co_return;
    const auto answer = co_await loadResult<API_gym_create::result>({{"name", name}});
    if (!answer || co_await sentHome(this, answer->ErrorInfo)) co_return;
    co_await notice(this, WORD_LIST::GYM_UI_TITLE, WORD_LIST::GYM_UI_ESTABLISHMENT);
    co_await changeMembership(this, "RES_ID_UIPAGEGYM_TOP");
}

Routine UIPageGym_Unassigned::search(std::string typed) {
    const auto answer = co_await loadResult<API_gym_search::result>({{"gym_id", typed}});
    if (!answer || co_await sentHome(this, answer->ErrorInfo)) co_return;
    if (answer->gymInfo && answer->gymInfo->id > 0)
        showGym(answer->gymInfo);
    else
        co_await notice(this, WORD_LIST::CONFIRMATION_TITLE, WORD_LIST::GYM_UI_SEARCH_ERROR);
}

Routine UIPageGym_Unassigned::apply() {
    const auto answer = co_await loadResult<API_gym_request::result>({{"gym_id", _shownGym->id}});
    if (!answer) co_return;
    if (co_await toldRefusal(this, answer->ErrorInfo)) {
        const auto state = AppGNaviStaticParam::Instance();
        co_await state->waitAWhileFor(state->ResetGlobalInfo(), 3);
        if (state->GymID) co_await changeMembership(this, "RES_ID_UIPAGEGYM_TOP"); // his agent has found him one
        co_return;
    }
    _applicationID = _shownGym->id;
    co_await notice(this, WORD_LIST::CONFIRMATION_TITLE, WORD_LIST::GYM_UI_APPLICATION_COMPLETE);
    SetApplicationButton(CANCELLATION);
}

Routine UIPageGym_Unassigned::withdraw() {
    const int myID = AccountManager::Instance().getUserId();
    const auto answer = co_await loadResult<API_gym_discipleUpdate::result>(
        {{"gym_id", _applicationID}, {"user_id", myID}, {"status", int(UPDATE_TYPE::REJECTION)}});
    if (!answer) co_return;
    // It was judged meanwhile: the screen finds out how.
    if (co_await toldRefusal(this, answer->ErrorInfo))
        co_return TQUISystemManager::setScreenChange(SCREEN_LIST::GYM, {.isForceSamePage = true});
    _applicationID = 0;
    ContentRoot->Stack().set(List<API_common::gymInfo>());
    // His agent is off now if that was the last gym for it.
    if (const auto detail = co_await refreshed<API_gym_getDetail::result>({{"user_id", myID}}))
        ContentRoot->Stack().set<int>(AGENT_POLICY, detail->myAgentPolicy);
    co_await notice(this, WORD_LIST::CONFIRMATION_TITLE, WORD_LIST::GYM_UI_BUTTON_CANCEL_COMPLETE);
    showGym(nullptr);
}
