#include "features/versus/matching/ui_page_dalvora_matching_wait.hpp"
#include "app/battle_entry.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "core/word_list.hpp"
#include "engine/play/tween.hpp"
#include "engine/ui/button.hpp"
#include "features/versus/entering.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/question.hpp"
#include "pages/tq_stack_manager.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "services/adjust.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/navigation/bars.hpp"
#include "ui/screens.hpp"
#include "ui/talk/ui_object_wait_option_npc_talk_view.hpp"

COMPONENT(UIPageDalvoraMatchingWait)

using Page = UIPageDalvoraMatchingWait;
using Joined = API_pvp_joinWait::result;

namespace {

/// The last search's farewell. It outlives its page, and the next search waits for it: it gives up any seat.
constexpr const char* FAREWELL = "STACK_MATCHING_FAREWELL";

/// The plain fields of an answer are the owner's.
template <class Answer> Match matchOf(const Answer& answer, bool isOwner) {
    const auto info = MatchingPlayerInfoMapper::ToMatchingPlayerInfo;
    const Match::Side owner{info(answer.userInfo, answer.deckName), answer.heroFilePath},
        guest{info(answer.joinUserInfo, answer.joinDeckName), answer.joinHeroFilePath};
    return {isOwner ? owner : guest, isOwner ? guest : owner, answer.isOnTheCase == 1, answer.isMirvek == 1,
            answer.isSuccession == 1};
}

} // namespace

void Page::describe(Describe<Page> d) {
    d.base<TQUIPageCommon_MovieViewer>()
        .field("_fadePanel", &Page::_fadePanel)
        .field("_viewObject", &Page::_viewObject)
        .field("_footerObject", &Page::_footerObject)
        .field("_cancelButton", &Page::_cancelButton)
        .field("_waitOptionTalkView", &Page::_waitOptionTalkView);
}

// ---- coming and going

Routine Page::UIInit() {
    _sender = NeedSenderObject<Sender>();
    _battleData = BattleEntry::GetData();
    if (!_battleData) throw std::runtime_error("no battle was entered");
    co_return;
}

Routine Page::ShowUI() {
    _search = run(search());
    run(offerCancel());
    co_await fadeThroughBlack(_fadePanel, _viewObject, true);
}

void Page::OnResumeStart() { hideBars(); }

Routine Page::CloseUI() {
    TQStackManager::set(FAREWELL, AppWWWManager::Instance()->run([]() -> Routine {
        co_await orNothing(callOf<API_pvp_endGame::result>(forcedEnd()));
    }));
    return fadeThroughBlack(_fadePanel, _viewObject, false);
}

Routine Page::offerCancel() {
    co_await seconds(1.5);
    _cancelButton->object()->setActive(true);
}

// ---- the search

Routine Page::search() {
    if (const auto farewell = TQStackManager::get<engine::Running>(FAREWELL)) co_await *farewell;
    do {
        if (auto match = co_await findOpponent()) {
            run(StartGame(*match));
            co_return;
        }
        if (_isRefused) {
            co_await notice(this, WORD_LIST::DALVORA_UI_NO_PARTICIPATION, WORD_LIST::DALVORA_UI_NO_LONGER_OPEN);
            break;
        }
    } while (!co_await question(this, WORD_LIST::DALVORA_UI_MATCHING_NOT_FIND_MESSAGE,
                                WORD_LIST::DALVORA_UI_MATCHING_NOT_FIND_TITLE, WORD_LIST::DALVORA_UI_MATCHING_LEAVE,
                                WORD_LIST::ANSWER_YES));
    Close();
}

APIParameters Page::withPool(APIParameters fields) const {
    fields["a_cd"] = std::to_string(_sender->DalvoraCode);
    if (!_sender->Password.empty()) fields["password"] = _sender->Password;
    if (_sender->IsFrendBattle)
        fields["d_div"] =
            std::to_string(_sender->IsUseProvisionDeck ? API_pvp_startGame::LentDecks : API_pvp_startGame::OwnDecks);
    if (_sender->EventCode) fields["e_cd"] = std::to_string(_sender->EventCode);
    return fields;
}

Page::Found Page::findOpponent() {
    const auto rooms =
        co_await answerOf(callOf<API_pvp_getOpponentList::result>(withPool({{"m_cd", _sender->MapCode}})));
    if (rooms->tipsInfo && !_waitOptionTalkView->Data.get())
        _waitOptionTalkView->Data = WaitOptionNPCTalkDataMapper::ToWaitOptionNPCTalkData(*rooms->tipsInfo, Loader());
    if (rooms->opponentUserInfo.empty()) co_return co_await host();
    co_return co_await join(rooms->opponentUserInfo[0]->bID);
}

Page::Found Page::join(int room) {
    const auto answer = co_await answerOf(callOf<API_pvp_joinGame::result>(withDeck({{"b_id", room}}, *_sender)));
    if (answer->errorCd) co_return std::nullopt;
    _battleData->BTID = room;
    _battleData->IsOwner = false;
    co_return matchOf(*answer, false);
}

Page::Found Page::host() {
    const auto room = co_await answerOf(
        callOf<API_pvp_startGame::result>(withDeck(withPool({{"b_div", API_pvp_startGame::FreeBattle}}), *_sender)));
    _isRefused = !room->bID;
    if (_isRefused) co_return std::nullopt;
    _battleData->BTID = room->bID;
    _battleData->IsOwner = true;
    const auto answer = co_await waitForGuest(room->bID);
    if (answer->errorCd) co_return std::nullopt;
    co_return matchOf(*answer, true);
}

void Page::UIButtonClicked(engine::UIButton& button) {
    if (&button == _cancelButton.get() && _search) run(cancel());
}

Routine Page::cancel() {
    TQAudioManager::Play("RES_ID_SE_UI_Button_Back_or_Close");
    _search.stop();
    const auto answer = co_await loadResult<Joined>({{"b_id", _battleData->BTID}, {"isCheckCancel", 1}});
    if (!answer || answer->uid < 1 || answer->errorCd) co_return Close();
    co_await notice(this, WORD_LIST::DALVORA_UI_LEAVE_FAILURE, WORD_LIST::DALVORA_UI_LEAVE_FAILURE_MESSAGE);
    const Match match = matchOf(*answer, true);
    co_await StartGame({match.own, match.enemy});
}

// ---- matched

Routine Page::StartGame(Match match) {
    co_await whenFree(this);
    TQAudioManager::Play("RES_ID_BGM_PVP_LOCALBATTLE");
    if (AppTutorialManager::Instance()->IsTutorialEnd())
        Adjust::tqTrackEvent(_sender->IsFrendBattle ? Adjust::ADJUST_EVENT_PVP_FREE
                                                    : Adjust::ADJUST_EVENT_PVP_OFFICIAL);

    engine::Tween::begin(_footerObject.get(), "position", 0.5f, Vec3{0, -640, 0}, engine::Ease::InCubic);
    const auto hasLeft = std::make_shared<bool>();
    _waitOptionTalkView->OnClose = [hasLeft] { *hasLeft = true; };
    _waitOptionTalkView->IsMatching = true;
    co_await until([&] { return *hasLeft; });

    movieObject->clip(TQMovieObjectBase::ROOT_INSTANCE_NAME).playFrom("Matching_set");
    co_await movieObject->OnEndEventAsObservable().first();

    const auto intro = std::make_shared<TQUIPageCommon_MovieViewer::Sender>();
    intro->_onMovieViewerInitEnd = [match](TQUIPageCommon_MovieViewer& viewer) {
        viewer.GetLFWObject<MovieObject_Matching_Vs>()->SetMatch(match);
    };
    co_await whenFree(this);
    ContentRoot->PageOpen("RES_ID_UIPageCommon_Matching_Vs", {.stack = true, .sender = intro});
    co_await whenFree(this); // only when the intro couldn't be made: his opponent waits all the same
    TQUISystemManager::setScreenChange(SCREEN_LIST::ELECTION);
}
