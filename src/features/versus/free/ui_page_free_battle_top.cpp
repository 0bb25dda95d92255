/*
 * Lets the player choose a kind of deck and a way to an opponent, then opens the choice of a hero
 * with a sender that carries both. `heroChoice` fills in what all the ways share.
 * `setDalvoraMatching` adds the watchword and the place for three of them, while `lookNearby` sets
 * its own fields and opens the page itself. All of them read `info`, which `UIInit` loads, and
 * `_entering` keeps the buttons still while one of the three is under way.
 */
#include "features/versus/doors/ui_page_free_battle_top.hpp"
#include "app/start/app_manager.hpp"
#include "core/records/pvp.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "features/quest/doors/ui_page_character_select.hpp"
#include "features/versus/entering.hpp"
#include "features/versus/free/ui_page_free_battle_password_setting.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "resources/tweens/tweener.hpp"
#include "ui/api_error_code_check.hpp"
#include "ui/button_sounds.hpp"
#include "ui/dialogs/dialog.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/navigation/bars.hpp"
#include "ui/picture.hpp"
#include "ui/screens.hpp"

/// Battles that leave the rating alone. The player chooses the kind of deck, and one of four ways to an opponent: a
/// watchword, chance, the disciples, or those nearby.
class UIPageFreeBattle_Top : public UIPageAppBase {
public:
    using DeckType = UIPageFreeBattle_Top_DeckType;
    // These go out as the `EventCode` of the hero choice: the second for the disciples, the first
    // for a watchword or chance. The nearby way sets neither.
    static constexpr int EVENT_CODE_FREE_BATTLE = 4001, EVENT_CODE_DESHI_BATTLE = 4002;
    static void describe(Describe<UIPageFreeBattle_Top>);

private:
    Routine UIInit() override;
    Routine HideUI() override;
    Routine ResumeUI() override;
    void UIButtonClicked(UIButton&) override;
    void PlaySE_ButtonPressed(const UIButton&) override;
    void GNaviSetting() override { showBarsBackHome(Bars::HERO); }

    void chooseDeck(DeckType);
    Ref<UIPageCharacterSelect_Sender> heroChoice() const;
    Routine askForWatchword();
    Routine setDalvoraMatching(std::string watchword, bool isDeshiBattle);
    void lookNearby();

    Handle<Tweener> _tweener;
    Handle<Object> _provisionDeckToggleMark, _customDeckToggleMark;
    Handle<UISprite> _getItemSprite;
    Handle<UILabel> _getItemCountLabel;

    Ref<API_pvp_getFreeBattleInfo::result> info;
    DeckType _deckType{};
    // Holds the way being entered by watchword, chance or disciples. `lookNearby` isn't a routine
    // and doesn't use it.
    engine::Running _entering;
    bool _nextIsNearOrMirvekMatching = false; ///< only for that way the cards slide aside
};
COMPONENT(UIPageFreeBattle_Top)

using Page = UIPageFreeBattle_Top;

void Page::describe(Describe<Page> d) {
    d.field("_tweener", &Page::_tweener)
        .field("_provisionDeckToggleMark", &Page::_provisionDeckToggleMark)
        .field("_customDeckToggleMark", &Page::_customDeckToggleMark)
        .field("_getItemSprite", &Page::_getItemSprite)
        .field("_getItemCountLabel", &Page::_getItemCountLabel);
}

Routine Page::UIInit() {
    info = co_await loadResult<API_pvp_getFreeBattleInfo::result>();
    if (!info) throw Declined(); // maintenance
    API_ErrorCodeCheck::DoOnCostOverOpenDialog(info->errorCd,
                                               [] { TQUISystemManager::setScreenChange(SCREEN_LIST::MYPAGE); });
    // A first choice made for the player, so that one mark is lit and `_deckType` agrees with it
    // before any tap.
    chooseDeck(DeckType::CustomDeck);
    _getItemCountLabel->setText(formatText("{0}/{1}", info->currentNearbyBattleReward, info->maxNearbyBattleReward));
    // A code of 0 or less means no item, and the sprite is then left alone.
    if (const int reward = info->nearbyBattleRewardItemCode; reward > 0)
        showPicture(*_getItemSprite, itemIconResID(std::to_string(reward)));
}

Routine Page::HideUI() {
    if (_nextIsNearOrMirvekMatching) co_await _tweener->PlayAndEndWait("State0");
}

Routine Page::ResumeUI() {
    // Reads the flag and clears it in one step. The cards slide back once after the nearby way,
    // and a later return from another page plays nothing.
    if (std::exchange(_nextIsNearOrMirvekMatching, false)) co_await _tweener->PlayAndEndWait("State99");
}

void Page::PlaySE_ButtonPressed(const UIButton& button) {
    // The nearby button isn't named here because `lookNearby` plays a sound of its own.
    playButtonSound(button, {.main = {"PasswordMatchingButton", "RandomMatchingButton", "DeshiBattleButton"},
                             .selecting = {"ProvisionDeckButton", "CustomDeckButton", "InfoButton", "btInfo"}});
}

void Page::UIButtonClicked(UIButton& button) {
    const std::string& name = button.name();
    // The deck buttons are blocked as well, so the kind of deck can't change while a way is being
    // entered.
    if (_entering) return;
    if (name == "ProvisionDeckButton") chooseDeck(DeckType::ProvisionDeck);
    if (name == "CustomDeckButton") chooseDeck(DeckType::CustomDeck);
    if (name == "PasswordMatchingButton") _entering = run(askForWatchword());
    // Chance is a match by watchword too, with one fixed word: all who choose it give the same one
    // and so can meet.
    if (name == "RandomMatchingButton")
        _entering = run(setDalvoraMatching(WORD_LIST::FREE_BATTLE_RANDOM_MATCH_PASS, false));
    // Without an area for the disciples the button does nothing. `setDalvoraMatching` relies on
    // this test, as it dereferences the area.
    if (name == "DeshiBattleButton" && info->myMascotBattleAreaInfo) _entering = run(setDalvoraMatching("", true));
    if (name == "NearOrMirvekMatchingButton") lookNearby();
    if (name == "InfoButton")
        run(notice(this, WORD_LIST::FREE_BATTLE_DECK_SELECT_TITLE, WORD_LIST::FREE_BATTLE_DECK_SELECT_MESSAGE));
    if (name == "btInfo")
        run(notice(this, WORD_LIST::RESULT_FREE_BATTLE_UI_MAIN_TIPS_TITLE,
                   WORD_LIST::RESULT_FREE_BATTLE_UI_MAIN_TIPS_MSG));
}

void Page::chooseDeck(DeckType type) {
    _deckType = type;
    _provisionDeckToggleMark->setActive(type == DeckType::ProvisionDeck);
    _customDeckToggleMark->setActive(type == DeckType::CustomDeck);
}

// Makes a new sender on each call, so nothing from an earlier way is left in it. The callers add
// their own fields and may replace the background.
Ref<UIPageCharacterSelect_Sender> Page::heroChoice() const {
    auto choice = std::make_shared<UIPageCharacterSelect_Sender>();
    choice->DalvoraBGName = AppManager::GetFilePathToResourceID(AppDefine::BG_DALVORA_BATTLE, info->DALVORA_FILE_PATH);
    choice->IsUseProvisionDeck = _deckType == DeckType::ProvisionDeck;
    return choice;
}

Routine Page::askForWatchword() {
    auto asked = std::make_shared<UIPageFreeBattle_PasswordSetting::Sender>();
    asked->PasswordRegex = info->PASSWORD_REGEX;
    asked->PasswordRegexText = info->PASSWORD_REGEX_TEXT;
    asked->InviteTextTemplate = info->inviteMessage;
    co_await dialog(this, UIPageFreeBattle_PasswordSetting::RES_ID, asked);
    // Asks whether there is an answer, not whether it has text: an empty watchword goes on to the
    // match, and only a cancelled dialog ends here.
    if (asked->Password) co_await setDalvoraMatching(*asked->Password, false);
}

// Not a coroutine itself: the sender is filled at once, during the call, and the routine handed
// back is that of the hero choice.
Routine Page::setDalvoraMatching(std::string watchword, bool isDeshiBattle) {
    const auto choice = heroChoice();
    choice->Password = watchword;
    choice->IsFrendBattle = true;
    if (isDeshiBattle) {
        const auto& area = *info->myMascotBattleAreaInfo;
        choice->EventCode = EVENT_CODE_DESHI_BATTLE;
        choice->MapCode = area.BATTLE_MAP_CODE;
        choice->DalvoraCode = area.BATTLE_AREA_CODE;
        // Replaces the background that `heroChoice` took from `info`, since the disciples have an
        // area of their own.
        choice->DalvoraBGName = area.BATTLE_AREA_FILE_PATH;
    } else {
        choice->EventCode = EVENT_CODE_FREE_BATTLE;
        choice->MapCode = info->map_code;
        choice->DalvoraCode = info->dalvora_code;
    }
    return chooseHeroForMatch(this, choice);
}

void Page::lookNearby() {
    TQAudioManager::Play("RES_ID_SE_UI_Transition_Enter");
    const auto choice = heroChoice();
    choice->IsNearBattle = true;
    choice->FreeBattleDalvoraCode = info->dalvora_code;
    choice->FreeBattleMapCode = info->map_code;
    // The kind of deck goes along in full here, besides the yes or no that `heroChoice` has
    // already set.
    choice->SettingDeckType = _deckType;
    choice->WaitTime = info->WAIT_TIME;
    choice->ItemCode = info->nearbyBattleRewardItemCode;
    enterVersusBattle(false);
    // Must be set before the page opens, because `HideUI` reads it when this page gives way. If
    // the opening is refused, the flag is taken back, or a later `HideUI` or `ResumeUI` would move
    // the cards for another way.
    _nextIsNearOrMirvekMatching = true;
    if (!ContentRoot->PageOpen(choice->RES_ID, {.stack = true, .sender = choice})) _nextIsNearOrMirvekMatching = false;
}
