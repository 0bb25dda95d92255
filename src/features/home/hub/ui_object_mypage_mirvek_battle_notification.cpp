/*
 * Asks the server which followed players are fighting and shows the battles one after the other.
 * StartPolling starts poll, which awaits show for each battle, so two ribbons can't overlap on the
 * one label and button. A tap starts offer beside show, and the two meet again through _offer.
 */
#include "features/home/hub/ui_object_mypage_mirvek_battle_notification.hpp"
#include "app/app_sound.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "app/watch_battle.hpp"
#include "core/records/follow.hpp"
#include "core/word_list.hpp"
#include "engine/play/tween.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "pages/calls/app_www_manager.hpp"
#include "pages/question.hpp"
#include "ui/as_written.hpp"

using Notification = UIObject_MypageMirvekBattleNotification;
COMPONENT(UIObject_MypageMirvekBattleNotification)

void Notification::describe(Describe<Notification> d) {
    d.field("messageLabel", &Notification::messageLabel).field("notificationButton", &Notification::notificationButton);
}

void Notification::StartPolling(Handle<TQUIContentBase> page) {
    _page = page;
    object()->setPosition(CLOSE_POS);
    // In the tutorial nothing is asked, and the ribbon just waits at its closed place.
    if (!inTutorial()) run(poll());
}

Routine Notification::poll() {
    try {
        for (;;) {
            co_await whenFree(_page);
            const auto answer =
                co_await AppWWWManager::Instance()->callWebAPIAsObservable<API_follow_getCurrentBattleList::result>();
            if (!answer || (*answer)->pollingFlg == 0) co_return;
            // At least one second, or a polling of 0 would ask without a pause. A list with
            // battles needs no wait here, as its ribbons take their time: half a second in, up to
            // five in place, half a second out.
            if ((*answer)->userBattleList.empty()) co_await seconds(std::max((*answer)->polling, 1));
            for (auto& battle : (*answer)->userBattleList) {
                co_await whenFree(_page);
                co_await show(
                    {inOneLine(battle->USER_NAME), battle->BATTLE_ID, battle->dispTitle, battle->dispMessage});
            }
        }
    } catch (const CallAPIException&) { // nobody waits for these: the next visit asks again
    }
}

Routine Notification::show(MirvekBattleNotificationInfo battle) {
    // A close that was asked for before this ribbon came doesn't count for it.
    isForceClose = false;
    messageLabel->setText(battle.DispTitle.empty()
                              ? formatText(WORD_LIST::MYPAGE_UI_USER_START_BATTLE, battle.MirvekName)
                              : battle.DispTitle);
    notificationButton->clicked.set(this, [this, battle] {
        // While _offer holds a question, further taps open no second one.
        if (!_offer) _offer = run(offer(battle));
    });
    object()->setActive(true);
    co_await slideTo(OPEN_POS);
    // Counted from the end of the slide, so the ribbon stands still for the full five seconds.
    const double end = frames().time + 5;
    co_await until([&] { return isForceClose || frames().time >= end; });
    // Once tapped, the ribbon stays until the question is answered and what follows is done. The
    // next battle waits as long.
    co_await _offer;
    co_await slideTo(CLOSE_POS);
    object()->setActive(false);
}

Routine Notification::slideTo(Vec3 place) {
    co_await Tween::begin(object(), "position", 0.5f, place, engine::Ease::InOutCirc)->finished.first();
}

Routine Notification::offer(MirvekBattleNotificationInfo battle) {
    AppSound::PlaySE(AppSound::SEID::BUTTON_OK);
    const std::string message = battle.DispMessage.empty()
                                    ? formatText(WORD_LIST::MYPAGE_UI_WATCHING_MESSAGE, asWritten(battle.MirvekName))
                                    : battle.DispMessage;
    if (co_await question(_page, message, WORD_LIST::MYPAGE_UI_WATCHING_TITLE, WORD_LIST::ANSWER_YES,
                          WORD_LIST::ANSWER_NO))
        co_await watchBattle(battle.BattleID);
}
