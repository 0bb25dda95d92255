/*
 * Shows the film of one arrival as a page and decides what opens after it. UIInit fetches the
 * queue from the manager's `Stack()` and prepares the paused movie, OnShowStart lets it run and
 * waits for its end, and CompleteMovie then goes by the sender's pattern and by how the film
 * ended. presentUnits drives such pages from outside for a whole list. It shares the queue with
 * them, so each choice must move the queue on in just one of the two places.
 */
#include "views/arrival/ui_page_common_chara_mix.hpp"
#include "app/app_gnavi_static_param.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "features/shop/doors/present_drawn_unit.hpp"
#include "pages/tq_stack_manager.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "resources/tweens/tweener.hpp"
#include "ui/navigation/bars.hpp"
#include "views/arrival/movie_object_chara_mix.hpp"
#include "views/units/detail/ui_page_common_servant_detail.hpp"

using Page = UIPageCommon_CharaMix;
using enum CharaMixScreenPattern;
COMPONENT(UIPageCommon_CharaMix)

void Page::describe(Describe<Page> d) { d.field("_movieObject", &Page::_movieObject).field("_btBBS", &Page::_btBBS); }

static Ref<Page::Sender> senderOf(CharaMixScreenPattern pattern) {
    auto sender = std::make_shared<Page::Sender>();
    sender->Pattern = pattern;
    return sender;
}

bool Page::OpenMovie(TQUIContentManager& pages, CharaMixScreenPattern pattern, bool isStack) {
    return pages.PageOpen(RES_ID, {.stack = isStack, .sender = senderOf(pattern)});
}

bool Page::SwapMovie(TQUIContentManager& pages, CharaMixScreenPattern pattern) {
    return pages.SwapPage(RES_ID, {.sender = senderOf(pattern)});
}

Routine Page::UIInit() {
    const auto queue = ContentRoot->Stack().get<GetCreatureInfo>();
    // The movie dereferences the current unit, so an empty or finished queue has to stop the page
    // here.
    if (!queue || !queue->GetCurrentUnitData()) throw std::runtime_error("there is no unit to present");
    if (inTutorial()) _btBBS->setActive(false);
    _movieObject->pause(); // until it is seen
    _movieObject->SetUp(ContentRoot, queue, NeedSenderObject<Sender>()->Pattern);
    co_await until([this] { return _movieObject->IsInitialEnd(); });
}

void Page::OnShowStart() {
    hideBars();
    _movieObject->resume();
    run(WaitMovieComplete());
}

Routine Page::ShowUI() { return get<Tweener>()->PlayAndEndWait("Show"); }
Routine Page::CloseUI() { return get<Tweener>()->PlayAndEndWait("Hide"); }

Routine Page::WaitMovieComplete() {
    co_await until([this] { return _movieObject->IsComplete(); });
    // What follows opens or closes pages, so it waits until nothing else occupies this one.
    co_await whenFree(this);
    CompleteMovie();
}

void Page::CompleteMovie() {
    const auto pattern = NeedSenderObject<Sender>()->Pattern;
    const auto queue = ContentRoot->Stack().get<GetCreatureInfo>();

    if (_movieObject->GetDiv() == MovieObject_CharaMix::ANIMATION_PATTERN::ANIME_CRYSTAL) {
        // Comes before the branches, because they ask for the unit after this one.
        queue->SetNextUnit();
        if (pattern == GACHA)
            presentDrawnUnit(*ContentRoot);
        else if (pattern == PRESENT && queue->GetCurrentUnitData())
            SwapMovie(*ContentRoot, PRESENT);
        else
            Close();
    } else if (pattern == GACHA) {
        ContentRoot->PageOpen("RES_ID_UIPAGEGACHA_RESULT");
    } else if (pattern == QUEST) {
        const auto unit = queue->GetCurrentUnitData();
        showFromBefore(*unit);
        UIPageCommon_ServantDetail::openServantDetail_getResult(*ContentRoot, unit,
                                                                {.isPlayLvUpAnimation = true, .isSwapPage = true});
        queue->SetNextUnit();
    } else {
        // The queue stays where it is: presentUnits still needs this unit for its detail page and
        // moves on by itself.
        Close();
    }
}

Routine presentUnits(Handle<TQUIContentBase> page, List<API_common::getUnitResult> units) {
    const auto navigation = AppGNaviStaticParam::Instance()->NowDrawMode();
    const auto queue = std::make_shared<GetCreatureInfo>(units);
    page->ContentRoot->Stack().set(queue);

    co_await whenFree(page);
    while (queue->GetCurrentUnitData()) {
        // Cleared before each opening. If the page does not open, or closes with nothing chosen,
        // the value is still NO_CHOICE and the loop ends.
        TQStackManager::set(GetCreatureInfo::STACK_GET_CREATURE_RESULT, GetCreatureInfo::NO_CHOICE);
        Page::OpenMovie(*page->ContentRoot, PRESENT, true);
        co_await whenFree(page);
        const int choice = *TQStackManager::get<int>(GetCreatureInfo::STACK_GET_CREATURE_RESULT);
        if (choice == GetCreatureInfo::NO_CHOICE) break;
        // After crystals the page swaps itself for the next unit without coming back here. Of
        // three units, say the first is exchanged and the second kept: control returns once, with
        // Keep as the choice and the index at 1, and the detail shown is the second's.
        if (choice == GetCreatureInfo::Choice::Crystals) continue; // the queue has moved on

        const auto unit = queue->GetCurrentUnitData();
        if (choice == GetCreatureInfo::Choice::Keep) showFromBefore(*unit);
        UIPageCommon_ServantDetail::openServantDetail_getResult(
            *page->ContentRoot, unit, {.isPlayLvUpAnimation = choice == GetCreatureInfo::Choice::Mix});
        co_await whenFree(page);
        queue->SetNextUnit();
    }
    // Reached however the loop ends, so the music's volume and the navigation's mode are set back
    // after a break too.
    TQAudioManager::SetVolumeAtType(AUDIO_TYPE::BGM, 1);
    AppGNaviStaticParam::Instance()->SetDrawMode(navigation);
}
