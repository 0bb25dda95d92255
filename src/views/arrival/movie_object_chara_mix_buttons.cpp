/*
 * Offers the choice over the arrived unit and carries it to the server. setUpButtons picks one of
 * three sets of buttons from the unit's GET_DIV. The buttons that settle something all lead to
 * OnTouchCommon, which locks them, sends the choice, notes it in `TQStackManager` and the queue,
 * and lets the timeline go on. The detail, message and share buttons leave `_isChosen` alone, so
 * the choice stays open after them.
 */
#include "app/app_sound.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "core/records/chara.hpp"
#include "core/records/tutorial.hpp"
#include "core/records/unit.hpp"
#include "core/util/tq_utility.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "features/social/doors/ui_page_message_dialog_write.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/question.hpp"
#include "pages/tq_stack_manager.hpp"
#include "resources/tweens/tweener.hpp"
#include "ui/dialogs/refusal_notice.hpp"
#include "ui/dialogs/ui_page_common_share_dialog.hpp"
#include "views/arrival/movie_object_chara_mix.hpp"
#include "views/units/detail/ui_page_common_servant_detail.hpp"
#include "views/units/unit_texts.hpp"
#include <algorithm>

using Mix = MovieObject_CharaMix;
using Choice = GetCreatureInfo::Choice;
using enum Mix::ANIMATION_PATTERN;

static std::string crystalsText(int count) { return formatText(WORD_LIST::GET_CREATURE_UI_EXCHAGE_CRYSTAL_NUM, count); }

// Sets the pattern that the film would end with before any choice, and the suffix of the motion
// that shows the buttons: "Exchange" makes waitForChoice() play "showUIExchange".
void Mix::setUpButtons() {
    switch (_unit->GET_DIV) {
    case GetCreatureInfo::NEW:
        _animPattern = ANIME_NEW;
        _buttons = "Next";
        _labelBtNext->setText(WORD_LIST::GET_CREATURE_UI_BT_NEXT);
        break;
    case GetCreatureInfo::OWNED:
    case GetCreatureInfo::OWNED_TOO:
        _animPattern = ANIME_OVERLAP;
        _buttons = "Exchange";
        _labelExchangeCrystalNum->setText(crystalsText(_unit->GET_POINT));
        _labelMixCrystalNum->setText(formatText(WORD_LIST::GET_CREATURE_UI_MIX_CRYSTAL_NUM, _unit->EXP_POINT));
        break;
    // Any other value leaves only crystals: a single button, labelled for the exchange, that runs
    // OntouchNextButton just as a new unit's does.
    default:
        _animPattern = ANIME_CRYSTAL;
        _buttons = "Next_max";
        _labelBtNext->setText(WORD_LIST::GET_CREATURE_UI_BT_EXCHANGE);
        _labelExchangeCrystalNext->setText(crystalsText(_unit->GET_POINT));
    }
}

// ---- what becomes of it

void Mix::OntouchNextButton() {
    AppSound::PlaySE(AppSound::SEID::BUTTON_OK);
    // The same button serves new units and those that can only be exchanged, so GET_DIV decides
    // what a press means.
    run(OnTouchCommon(_unit->GET_DIV == GetCreatureInfo::NEW ? Choice::Keep : Choice::Crystals));
}

Routine Mix::OntouchMixButton() {
    AppSound::PlaySE(AppSound::SEID::BUTTON_OK);
    // Asks only when OVER_EXP_POINT is above 0. A no returns before OnTouchCommon, so nothing is
    // sent and the buttons still work.
    if (_unit->OVER_EXP_POINT > 0 &&
        !co_await question(_contentManager->CurrentPage(),
                           formatText(WORD_LIST::SHOP_UI_MIX_CONFIRM_MSG, _unit->OVER_GET_POINT)))
        co_return;
    co_await OnTouchCommon(Choice::Mix);
}

Routine Mix::OntouchExchangeButton() {
    AppSound::PlaySE(AppSound::SEID::BUTTON_OK);
    if (co_await question(_contentManager->CurrentPage(), WORD_LIST::SHOP_UI_EXCHANGE_CONFIRM_MSG))
        co_await OnTouchCommon(Choice::Crystals);
}

Routine Mix::OnTouchCommon(Choice choice) {
    // The flag is raised before the first wait, so a second press, on this button or another,
    // sends nothing while the server is still answering.
    if (std::exchange(_isChosen, true)) co_return;
    for (auto* button : _objOnMovieUI->object()->all<UIButton>()) {
        button->setEnabled(false);
        button->setState(UIButton::State::Normal); // they go in a moment: grey, they would flicker
    }
    // In the tutorial the choice travels with the progress call, which names the step as well.
    // Both calls send the unit's temporary ID and the choice as an int.
    if (inTutorial()) {
        const auto result = co_await loadResult<API_tutorial_manageProgress::result>(
            {{"pid", int(AppTutorialManager::S0211_GACHA_SELECT)}, {"tmp_id", _unit->ID}, {"result_div", int(choice)}});
        if (!result) co_return;
        setGachaSelectResult(choice, result->LevelUpInfo);
    } else {
        const auto result = co_await loadResult<API_chara_selectOverlapProcessing::result>(
            {{"tmp_id", _unit->ID}, {"result_div", int(choice)}, {"get_flg", 1}});
        if (!result) co_return;
        // A negative ResultDiv means that the choice was refused. passOver() completes the film
        // itself, so the rest of this routine must not play it on.
        if (result->ResultDiv < 0) co_return co_await passOver();
        setGachaSelectResult(choice, result->LevelUpInfo);
    }
    // Only now may the timeline go on: the handlers after OverlapStart read the `_animPattern`
    // that setGachaSelectResult has just set.
    root().playFrom("OverlapStart");
    _objOnMovieUI->PlayAlone("hideUI");
}

/// The server has it no longer: another device has settled it. Nothing is gained, and the next one comes.
Routine Mix::passOver() {
    co_await refusalNotice(_contentManager->CurrentPage());
    // Noted as crystals, so that the page and presentUnits move on to the next unit. Converted()
    // is not called, because no crystals came that later units would have to count on.
    TQStackManager::set(GetCreatureInfo::STACK_GET_CREATURE_RESULT, int(Choice::Crystals));
    _animPattern = ANIME_CRYSTAL;
    complete();
}

// Translates the choice into the ending that GetDiv() reports and passes its effect to the queue.
// Keeping a unit changes nothing there. A mix whose answer brings no record of the unit leaves the
// queue's copy as it is.
void Mix::setGachaSelectResult(Choice choice, const GetCreatureInfo::Unit& levelUpInfo) {
    TQStackManager::set(GetCreatureInfo::STACK_GET_CREATURE_RESULT, int(choice));
    _animPattern = choice == Choice::Keep ? ANIME_NEW : choice == Choice::Mix ? ANIME_OVERLAP : ANIME_CRYSTAL;
    if (choice == Choice::Crystals) _getCreatureInfo->Converted();
    if (choice == Choice::Mix && levelUpInfo && levelUpInfo->charaInfo) _getCreatureInfo->Mixed(*levelUpInfo);
}

// ---- to look at it, and to tell others

void Mix::OntouchDetailButton() {
    AppSound::PlaySE(AppSound::SEID::BUTTON_OK);
    UIPageCommon_ServantDetail::openServantDetail_getResult(*_contentManager, _unit, {});
}

Routine Mix::OnTouchBBSButton() {
    AppSound::PlaySE(AppSound::SEID::BUTTON_OK);
    // Held from before the waits, since another page may be the current one by the time the
    // pictures are there.
    const auto page = _contentManager->CurrentPage();
    const std::string pictures[] = {"RES_ID_TWITTER_CREATURE_BG", "RES_ID_I" + _creatureBaseFilePath + "_FULL"};
    TQResourceLoadHelper loader(this);
    {
        AppWWWManager::Loading loading;
        for (auto& picture : pictures) loader.Request<Texture>(picture);
        co_await loader.LoadWait();
    }
    auto post = std::make_shared<UIPageMessageDialog_Write_Sender>();
    const char* const news[] = {WORD_LIST::GET_CREATURE_UI_BBS_TITLE_GACHA, WORD_LIST::GET_CREATURE_UI_BBS_TITLE_QUEST,
                                WORD_LIST::GET_CREATURE_UI_BBS_TITLE_PRESENT};
    // The pattern's number is the index, so the titles must stand in the order of
    // CharaMixScreenPattern, and a new pattern needs a title of its own.
    post->DefaultMessage = formatText(news[int(_screenPattern)], _creatureName);
    post->IsPermissionTargetChange = false;
    // If either picture failed to load, the dialog still opens, with the text alone.
    if (std::ranges::all_of(pictures, [&](auto& picture) { return loader.IsLoaded(picture); }))
        post->TwitterPostTexture = TQUtility::combineTextureFromRenderTexture(
            {loader.Get<Texture>(pictures[0]), loader.Get<Texture>(pictures[1])});
    co_await whenFree(page);
    openWriteDialog(*_contentManager, post);
}

Routine Mix::OnTouchShareButton() {
    AppSound::PlaySE(AppSound::SEID::BUTTON_OK);
    const auto page = _contentManager->CurrentPage();
    const auto unit = _unit->charaInfo;
    const auto share = co_await loadResult<API_unit_getShareInfo::result>({{"item_code", unit->ITEM_CODE}});
    if (!share) co_return;

    // The answer may come while something else lies over the page, so the dialog waits its turn.
    co_await whenFree(page);
    UIPageCommon_ShareDialog::openDialog(*_contentManager, _btnShare, getShareWord(*unit, share->secretText));
}
