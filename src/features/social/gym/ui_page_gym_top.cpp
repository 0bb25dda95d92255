#include "features/social/gym/ui_page_gym_top.hpp"
#include "app/account_manager.hpp"
#include "app/app_gnavi_static_param.hpp"
#include "app/app_sound.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/grid.hpp"
#include "engine/ui/label.hpp"
#include "features/social/doors/ui_page_message_dialog_message_view_bbs.hpp"
#include "features/social/doors/ui_page_mirvek_other_user_deck_viewer.hpp"
#include "features/social/gym/gym.hpp"
#include "features/social/gym/gym_cells.hpp"
#include "features/social/gym/ui_page_gym_auto_matching_dialog.hpp"
#include "features/social/gym/ui_page_gym_text_dialog.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/calls/refreshed.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "services/url_list.hpp"
#include "ui/dialogs/dialog.hpp"
#include "ui/dialogs/refusal_notice.hpp"
#include "ui/dialogs/sharing.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/dialogs/ui_page_common_yes_no_dialog.hpp"
#include "ui/fit_text.hpp"
#include "ui/lists/ui_list_view.hpp"
#include "ui/navigation/bars.hpp"
#include "ui/screens.hpp"
#include "ui/widgets/ui_common_object_tab_list4.hpp"
#include "ui/widgets/ui_count_badge.hpp"
#include "views/users/ui_object_mirvek_cell.hpp"
#include <algorithm>

using Detail = API_gym_getDetail::result;

static constexpr const char* unassignedPage = "RES_ID_UIPAGEGYM_UNASSIGNED";
static int myID() { return AccountManager::Instance().getUserId(); }

COMPONENT(UIPageGym_Top)

void UIPageGym_Top::describe(Describe<UIPageGym_Top> d) {
    using T = UIPageGym_Top;
    d.field("_gymNameLabel", &T::_nameLabel)
        .field("_idLabel", &T::_idLabel)
        .field("_infoLabel", &T::_infoLabel)
        .field("_memberCountLabel", &T::_memberCountLabel)
        .field("_warPointLabel", &T::_warPointLabel)
        .field("_newRequestCount", &T::_newRequestCount)
        .field("_tabList", &T::_tabList)
        .field("_screenList", &T::_screenList)
        .field("_masterOnly", &T::_masterOnly)
        .field("_ways", &T::_ways)
        .field("_policyButton", &T::_policyButton)
        .field("_makersWarButton", &T::_makersWarButton)
        .field("_masterCell", &T::_masterCell)
        .field("_memberList", &T::_memberList)
        .field("_warList", &T::_warList)
        .field("_logList", &T::_logList);
}

// ---- what it shows

Routine UIPageGym_Top::UIInit() {
    _tabList->SetUp({WORD_LIST::GYM_UI_TITLE, WORD_LIST::GYM_UI_TAB_MEMBERS, WORD_LIST::GYM_UI_TAB_AWARDS,
                     WORD_LIST::GYM_UI_TAB_LOG});
    showTab();
    _result = ContentRoot->Stack().get<Detail>();
    ContentRoot->Stack().set(Ref<Detail>()); // a page that comes later asks anew
    if (_result)
        setUp();
    else
        co_await refresh();
    for (auto& list : {_memberList, _warList, _logList}) co_await list->Shown();
}

void UIPageGym_Top::GNaviSetting() { showBarsBackHome(Bars::GENERAL); }

void UIPageGym_Top::OnResumeStart() {
    GymAgentButton(*_policyButton, _isMaster, policy());
    UIPageAppBase::OnResumeStart();
}

Routine UIPageGym_Top::refresh(std::function<void()> deed) {
    const APIParameters fields{{"user_id", myID()}};
    const auto detail = deed ? co_await refreshed<Detail>(fields) : co_await loadResult<Detail>(fields);
    if (!detail && deed) deed();
    if (!detail) co_return;
    // Beside this routine, which the page may be waiting for before it shows.
    if (detail->ErrorInfo && detail->ErrorInfo->errorCode > 0) {
        run([](Handle<TQUIContentBase> page, auto error) -> Routine {
            co_await sentHome(page, error);
        }(this, detail->ErrorInfo));
    } else if (!detail->gymInfo || detail->gymInfo->id < 1) { // he has left, or was released
        ContentRoot->Stack().set<int>(AGENT_POLICY, detail->myAgentPolicy);
        run(changeMembership(this, unassignedPage, detail->waitingGymInfo));
    } else {
        _result = detail;
        setUp();
    }
}

void UIPageGym_Top::setUp() {
    _isMaster = gym().masterInfo && gym().masterInfo->USER_ID == myID();
    for (auto& button : _masterOnly) button->setActive(_isMaster);
    _ways->reposition();
    _idLabel->setText(formatText(WORD_LIST::GYM_UI_GYM_ID_FORMAT, gym().id));
    _newRequestCount->SetCount(gym().gymNewRequestCount);
    AppGNaviStaticParam::Instance()->GymID = gym().id; // he may have been let in since the navigation last asked
    ContentRoot->Stack().set<int>(GYM_POLICY, gym().policy);
    GymAgentButton(*_policyButton, _isMaster, policy());
    showTexts();
    showMembers();
    showWarAndLog();
}

int UIPageGym_Top::policy() const { return storedPolicy(*ContentRoot, _isMaster ? GYM_POLICY : AGENT_POLICY); }

void UIPageGym_Top::showTexts() {
    _nameLabel->setText(gym().name);
    fitText(*_infoLabel, gym().detail, 21);
}

MirvekUserInfo::GymButton UIPageGym_Top::buttonFor(int userID, bool waits) const {
    if (waits) return {.text = WORD_LIST::GYM_UI_APPROVAL_TITLE, .isEnable = _isMaster, .isJudge = true};
    if (_isMaster) return {userID == myID() ? WORD_LIST::GYM_UI_DISSOLUTION : WORD_LIST::GYM_UI_BUTTON_RELEASE};
    return {userID == myID() ? WORD_LIST::GYM_UI_BUTTON_WITHDRAWAL : ""};
}

void UIPageGym_Top::showMembers() {
    auto cardOf = [this](const API_common::userInfo& record, bool waits) {
        auto user = MirvekInfoMapper::ToMirvekGymInfo(record);
        user->gymButton = buttonFor(user->UserID, waits);
        return user;
    };
    if (gym().masterInfo) {
        const auto master = cardOfMaster(*gym().masterInfo);
        master->gymButton = buttonFor(master->UserID, false);
        _masterCell->UserInfo(master);
    }
    List<MirvekUserInfo> members;
    for (auto& disciple : gym().discipleInfo) members.add(cardOf(*disciple, false));
    for (auto& applicant : gym().waitingDiscipleInfo) members.add(cardOf(*applicant, true));
    _memberList->Update(members);
    _memberCountLabel->setText(formatText(WORD_LIST::GYM_UI_DISHI_COUNT, gym().discipleInfo.size(), MAX_MEMBER_COUNT));
}

void UIPageGym_Top::showWarAndLog() {
    _makersWarButton->setEnabled(_result->makerDisableFlg == 0);
    if (_result->makersWarDisable > 0)
        for (int tab : {UICommonObject_TabList4::TAB_3, UICommonObject_TabList4::TAB_4})
            _tabList->GetTab(tab)->DisableButton("？？？");

    _warPointLabel->setText(
        formatText(WORD_LIST::GYM_UI_AWARD_POINT, _result->seasonName, _result->bestWarPoint, _result->warPoint));
    List<GymWarStep> steps;
    for (auto& reward : _result->warRewardList) steps.add() = {reward, reward == _result->warRewardList.items().back()};
    _warList->Update(steps);
    _logList->Update(_result->memberLogList);
}

void UIPageGym_Top::showTab() {
    for (int tab = 0; tab < std::ssize(_screenList); ++tab) _screenList[tab]->setActive(tab == _tabList->Current());
}

// ---- its buttons

void UIPageGym_Top::UIButtonClicked(UIButton& button) {
    if (!_result) return;
    if (_tabList->Choose(button)) {
        AppSound::PlaySE(AppSound::SEID::SELECT);
        showTab();
    }
    const std::string& name = button.name();
    if (name == "btInfo") run(explainGyms(this));
    if (name == "btNameChange") run(edit(UIPageGym_TextDialog::RES_ID_NAMECHANGE, &API_common::gymInfo::name));
    if (name == "btWrite") run(edit(UIPageGym_TextDialog::RES_ID_INFOSETTING, &API_common::gymInfo::detail));
    if (name == "btMessage") openBoard(*ContentRoot, {MessageTargetCodeDiv::Gym, gym().id, gym().name});
    if (name == "btShare") share();
    if (name == "btAgent") choosePolicy();
    if (name == "btGymAction") run(actOn(itemOf<MirvekUserInfo>(button)));
    if (name == "bt_makersWar") TQUISystemManager::setScreenChange(SCREEN_LIST::STAGE_MAKER, {.isForceSamePage = true});
    if (auto master = gym().masterInfo; master && name == "btMasterDeck")
        openDeckViewer(*ContentRoot, master->USER_ID, master->USER_NAME, true);
    UIObjectMirvekCell::OpenBoardOrDeck(*ContentRoot, button);
}

Routine UIPageGym_Top::edit(const char* dialogID, Text API_common::gymInfo::* text) {
    auto edited = std::make_shared<UIPageGym_TextDialog::Sender>();
    edited->ID = gym().id;
    edited->Text = gym().*text;
    co_await dialog(this, dialogID, edited);
    gym().*text = edited->Text;
    showTexts();
}

void UIPageGym_Top::choosePolicy() {
    using Dialog = UIPageGym_AutoMatchingDialog;
    auto sender = std::make_shared<Dialog::Sender>(_isMaster ? Dialog::MASTER : Dialog::DISCIPLE, gym().id, policy());
    ContentRoot->PageOpenOverFrame(Dialog::RES_ID_DIALOG, {.sender = sender});
}

void UIPageGym_Top::share() {
    const char* text = WORD_LIST::GYM_UI_SHARE;
    run(shareWithFriends(this, {formatText(text, gym().id), URL_LIST::GetURL(URL_DEF::OFFICIAL_SITE), {}}));
}

// ---- who belongs

Routine UIPageGym_Top::actOn(Ref<MirvekUserInfo> user) {
    if (user->gymButton.isJudge) return judge(user->UserID);
    if (user->UserID != myID()) return release(user->UserID);
    return _isMaster ? disband() : leave();
}

/// True: it was done.
Task<bool> UIPageGym_Top::tellOutcome(Ref<API_common::errorInfo> error, std::string done) {
    if (co_await toldRefusal(this, error)) co_return false;
    co_await notice(this, WORD_LIST::CONFIRMATION_TITLE, done);
    co_return true;
}

Routine UIPageGym_Top::judge(int userID) {
    auto verdict = std::make_shared<UIPageCommon_3OptionsDialog::Sender>();
    verdict->_title = WORD_LIST::GYM_UI_JUDGMENT_TITLE;
    verdict->_message = WORD_LIST::GYM_UI_JUDGMENT_MESSAGE;
    verdict->_rightText = WORD_LIST::ANSWER_YES;
    verdict->_leftText = WORD_LIST::GYM_UI_BUTTON_DISMISSAL;
    co_await dialog(this, UIPageCommon_3OptionsDialog::RES_ID_DIALOG, verdict);
    if (!verdict->IsAnswered()) co_return;

    const UPDATE_TYPE status = verdict->IsYes() ? UPDATE_TYPE::APPROVAL : UPDATE_TYPE::REJECTION;
    const auto answer = co_await loadResult<API_gym_discipleUpdate::result>(
        {{"gym_id", gym().id}, {"user_id", userID}, {"status", int(status)}});
    if (!answer) co_return;
    const bool isDone =
        co_await tellOutcome(answer->ErrorInfo, verdict->IsYes() ? WORD_LIST::GYM_UI_APPROVAL_MESSAGE
                                                                 : WORD_LIST::GYM_UI_REJECTION_COMPLETE);
    co_await refresh([=, this] {
        if (isDone) seat(userID, verdict->IsYes());
    });
}

/// The applicant or disciple belongs from now on, or no longer.
void UIPageGym_Top::seat(int userID, bool belongs) {
    auto &disciples = gym().discipleInfo.items(), &applicants = gym().waitingDiscipleInfo.items();
    const auto isHe = [=](auto& user) { return user->USER_ID == userID; };
    if (belongs)
        std::ranges::copy_if(applicants, std::back_inserter(disciples), isHe);
    else
        std::erase_if(disciples, isHe);
    std::erase_if(applicants, isHe);
    showMembers();
}

Routine UIPageGym_Top::release(int userID) {
    if (!co_await question(this, WORD_LIST::GYM_UI_CANCELLATION_MESSAGE, WORD_LIST::CONFIRMATION_TITLE,
                           WORD_LIST::ANSWER_YES, WORD_LIST::ANSWER_NO))
        co_return;
    const auto answer = co_await loadResult<API_gym_discipleLeave::result>({{"user_id", userID}});
    if (!answer) co_return;
    const bool isDone = co_await tellOutcome(answer->ErrorInfo, WORD_LIST::GYM_UI_WITHDRAWAL_COMPLETE_ISMASTER);
    co_await refresh([=, this] {
        if (isDone) seat(userID, false);
    });
}

Routine UIPageGym_Top::leave() {
    if (!co_await question(this, WORD_LIST::GYM_UI_WITHDRAWAL_MESSAGE, WORD_LIST::CONFIRMATION_TITLE,
                           WORD_LIST::ANSWER_YES, WORD_LIST::ANSWER_NO))
        co_return;
    const auto answer = co_await loadResult<API_gym_discipleLeave::result>({{"user_id", myID()}});
    if (!answer) co_return;
    const bool left = co_await tellOutcome(answer->ErrorInfo, WORD_LIST::GYM_UI_WITHDRAWAL_COMPLETE);
    co_await refresh([=, this] {
        if (left) run(changeMembership(this, unassignedPage));
    });
}

Routine UIPageGym_Top::disband() {
    if (!co_await question(this, WORD_LIST::GYM_UI_DISSOLUTION_MESSAGE, WORD_LIST::GYM_UI_DISSOLUTION_TITLE,
                           WORD_LIST::ANSWER_YES, WORD_LIST::ANSWER_NO))
        co_return;
    const auto answer = co_await loadResult<API_gym_delete::result>({{"gym_id", gym().id}});
    if (!answer) co_return;
    const bool gone = co_await tellOutcome(answer->ErrorInfo, WORD_LIST::GYM_UI_DISSOLUTION_COMPLETE);
    co_await (gone ? changeMembership(this, unassignedPage) : refresh([] {}));
}
