/*
 * Leads a player from the home page to chosen pages and battles. Errand::leads() splits its way at
 * blanks and hands each word to takes(), which tells by the word's form whether to jump to a
 * screen, wait, fight, touch or type; the first word that fails ends the errand. A function in
 * opens runs after the steps, for pages that are opened from code. The set-ups are only stored
 * here: leads() doesn't arrange them, so its caller must do so beforehand.
 */
#include "journeys/errands.hpp"
#include "app/built_in.hpp"
#include "core/records/shop.hpp"
#include "features/home/dialogs/ui_page_mypage_create_instant_yes_no_dialog.hpp"
#include "features/home/guide/ui_page_common_strategist_note.hpp"
#include "features/shop/doors/ui_page_gem.hpp"
#include "pages/calls/app_www_manager.hpp"
#include "pages/calls/iobservable_extensions.hpp"
#include "support/adventurer.hpp"
#include "support/current_pages.hpp"
#include "support/home.hpp"
#include "support/touches.hpp"
#include "ui/dialogs/ui_page_common_ticket_list.hpp"
#include <cstring>

namespace {

// ---- the pages that no player can reach: the game has them, but none of its buttons opens them

void opensNote(Player&) {
    auto sender = std::make_shared<UIPageCommon_StrategistNote::Sender>();
    sender->IsProfileActive = true;
    currentPages().PageOpenOverFrame(UIPageCommon_StrategistNote::RES_ID, {.sender = sender});
}

void opensTickets(Player&) {
    UIPageCommon_TicketList::OpenDialog(currentPages(), UIPageCommon_TicketList::FilterDiv::All);
}

void opensInstantQuestion(Player&) {
    UIPageMypage_CreateInstantYesNoDialog::openDialog(currentPages(), "確認", "すぐに完成させますか？", "",
                                                      [](bool) {});
}

void opensExchangeResult(Player&) {
    auto sender = std::make_shared<UIPageGem_Sender>();
    // The result is filled in by hand, so the page has something to show though nothing was
    // bought.
    auto& bought = *(sender->executeResult.buyItemInfo = std::make_shared<API_shop_execute::buyItemInfo>());
    bought.FILE_PATH = "ticket-draw", bought.BEFORE_AMOUNT = 3, bought.AMOUNT = 8;
    currentPages().PageOpenOverFrame("RES_ID_UIPAGEGEM_RESULT", {.sender = sender});
}

void opensLoadingPage(Player&) {
    // Two seconds of pretended work: the stream then gives its one value, and nobody uses it.
    const auto work = engine::stream<int>([](engine::Out<int> out) -> Routine { co_await seconds(2), out(0); });
    IObservableExtensions::ToLoadSequence(work, &currentPages()).subscribe(&currentPages(), [](engine::Unit) {});
}

/// Its one button ends the game, so he only gets to look at it.
void showsErrorPopup(Player& player) {
    // It is made straight under the screen's object and not through the page manager, so it has to
    // be destroyed here as well.
    const Handle popup = builtInTemplate("templates/UIPageCommon_ErrorPopup")->make(*currentScreen().object());
    player.plays(1);
    popup->destroy();
}

// ---- one that the title page offers to whoever has no account

void opensTakeover(Player& player) { player.open("RES_ID_UIPAGECOMMON_SENDMIGRATIONCODE"); }

// ---- and what the home page opens by itself, on days that seldom fall together

void comesOnABusyDay(Player& player) {
    // The flag, the gift and the prepared answer must all be in place before he goes back to the
    // title, because the next visit to the home page is what meets them. The answer holds for the
    // first mainPage request only.
    AccountManager::Instance().IsFirstMigration = true;
    player.server.arrange("give crane"); // who is met at the next visit
    player.server.at(R"(/appli/user/mainPage.json 1 result={"popUpInfoList":[{"type":1},)"
                     R"({"type":3,"code":1,"filePath":"Questionnaire_Decks"}]})");
    TQUISystemManager::backToTitle();
    entersTown(player);
}

// ---- all of them

#define INTO_BATTLE "btStart btOk StartGameButton CompleatButton waits "
// The blank at the end keeps the words apart when the literals are joined: DEBUG_MENU
// "btMovieTest" becomes two steps, the screen and then the button.
#define DEBUG_MENU "RES_ID_UISCREENDEBUG "

// A row gives the way, then the set-ups if it needs any. The empty row takes no step and leaves
// him on the home page. "100101 btStart btOk" picks stage 100101 and then touches two buttons.
constexpr Errand all[] = {
    {"ShopCell"},
    {"100101 btStart btOk"},
    {"StageMakerCell"},
    {},
    {"PvPCell CellButton ChallengeButton btOk"},
    {"IntrasquadGameCell"},
    {"300101"},
    {"RES_ID_UISCREENTITLE"},
    {"ExpeditionCell"},
    {"WatchingGameCell"},
    {"100202"},
    {"RES_ID_UISCREENHEROESQUESTSELECT"},
    {"btFormation"},
    {"RES_ID_UISCREENOTHER"},
    {"btGym"},

    {"RES_ID_UISCREENOTHER 挨拶設定 UIPageCommon_GreetingSetting"},
    {"RES_ID_UISCREENOTHER ブロック管理"},
    {"RES_ID_UISCREENOTHER 音量設定 UIPageOther_VolumeSetting"},
    {"RES_ID_UISCREENOTHER クオリティ設定 UIPageOther_FPSSetting"},
    {"RES_ID_UISCREENOTHER ユーザー名変更 UIPageOther_NameChange"},
    {"RES_ID_UISCREENOTHER データ引き継ぎと連携 UIPageCommon_RequestNewMigrationCode btOk "
     "UIPageCommon_ConfirmMigrationCode"},
    {"btFormation btLevelUp btOk UIPageCommon_MasteryLevelUp",
     "deck tsubame ram wolf; mastery tsubame 4 8; own scroll-scissors 3"},
    {"btDeshi btnName UIPageMypage_DeshiNameChange", "unwrapped"},
    {"btGym Tab2 btGymAction UIPageCommon_3OptionsDialog", "found 猿組; wait 30m"},
    {"btGym btNameChange UIPageGym_NameChange", "found 猿組"},
    {"btGym btWrite UIPageGym_InfoSetting", "found 猿組"},
    {"100101 btStart UIPageCommon_ChageApDialog", "ap 0"},
    {"100104 " INTO_BATTLE "fights UIPageCommon_OverCome", "deck kagura ram golem wolf"},
    {"100104 btStart btOk EscapeButton UIPageGiveUpDialog"},
    {"100101 " INTO_BATTLE "btDebug btCrossFirePlayer btBack btCrossfire UIPageMainGame_CrossfireDialog"},
    {"100101 " INTO_BATTLE "btMenu btEnd btOk btOk UIPageMainGame_ContinueGem", "own gem 0"},
    {"200101 btStart UIPageStageCostCheck"},
    {"980101 UIPageMainGame_BattleInfomation", "cleared 900310"},
    {"100102 " INTO_BATTLE "btHunt UIPageMainGame_HuntDialog"},
    {"100101 " INTO_BATTLE "btDebug btWin"},
    {"PvPCell CellButton ChallengeButton btOk CompleatButton fights UIPageResult_PvP"},
    {"IntrasquadGameCell NearOrMirvekMatchingButton btOk ChallengeButton UIPageFreeBattle_ChallengerDialog"},
    {"IntrasquadGameCell NearOrMirvekMatchingButton btOk UIPageFreeBattle_ChallengeResponseDialog"},
    {"WatchingGameCell ToSearchButton _battleIDInput=long-battle SearchButton WatchButton btOk "
     "UIPageCommon_AssaultTime"},
    {"StageMakerCell MakeButton NextButton NextButton objThumbnail NextButton NextButton NextButton _input NextButton "
     "btYes btOk CompleatButton fights UIPageResult_StageMaker"},
    {"StageMakerCell MyStageButton ToStockButton UIObject_StageMakeCell btEdit btOk NextButton NextButton objThumbnail "
     "NextButton NextButton NextButton",
     "made 2"},
    {"StageMakerCell PlayButton UIObject_StageMakeCell btShare UIPageStageMaker_SendChallengeDialog"},
    {"StageMakerCell warButton btOk ToStockButton UIObject_StageMakeCell btSetWar btOk btOk UIPageStageMaker_WarTop",
     "found 猿組; made 1"},

    // The developers' pages.
    {"100101 " INTO_BATTLE "btDebug btChange btUnit UIPageMainGame_UnitDebug"},
    {"100101 " INTO_BATTLE "btDebug btDraw UIPageCommon_Draw"},
    {DEBUG_MENU "btResultTest_RankUp UIPageResult_PvP_RankUpEffect"},
    {DEBUG_MENU "btResultTest_RankDown UIPageResult_PvP_RankDownEffect"},
    {DEBUG_MENU "btDownloadTest"},
    {DEBUG_MENU "btGuardianTest"},
    {DEBUG_MENU "btMovieTest"},
    {DEBUG_MENU "btSoundTest"},
    {DEBUG_MENU "btCheckResID UIPageDebug_CheckResID"},
    {DEBUG_MENU "btTextureCheck"},
    {DEBUG_MENU "btBannerCheck"},
    {DEBUG_MENU "btPostTextureTest"},
    {DEBUG_MENU "btSwapTexture"},
    {DEBUG_MENU "btDialogTest"},
    {DEBUG_MENU "btTwitterLogin"},
    {DEBUG_MENU "btWatchingTest"},

    // No button leads to these screens, but a banner may.
    {"RES_ID_UISCREENGEM"},
    {"RES_ID_UISCREENMISSION"},
    {"RES_ID_UISCREENPARTYSELECT"},

    {.opens = opensTakeover},
    {.opens = comesOnABusyDay},
    {.opens = opensNote},
    {.opens = opensTickets},
    {.opens = opensInstantQuestion},
    {.opens = opensExchangeResult},
    {.opens = opensLoadingPage},
    {.opens = showsErrorPopup},
};

// The order of the tests matters: whole words come first, then prefixes, then the first character,
// and whatever is left over is the name of something to touch. False means that the step couldn't
// be taken.
bool takes(Player& player, const std::string& step) {
    Adventurer adventurer(player);
    // Unsigned, since a plain char may be negative for Japanese text: the comparison with 0x80
    // would then never hold, and isdigit must not be given such a value.
    const unsigned char first = step[0];
    if (step == "waits") return adventurer.fighter.waitsForHisTurn();
    if (step == "fights") return player.until(&MGManager::InitEnd) && adventurer.fights();
    // The step counts as taken without a look at whether the screen has come; the waiting is left
    // to the steps after it.
    if (step.starts_with("RES_ID_")) return TQUISystemManager::setScreenChange(step), true;
    if (step.starts_with("UIPage")) return adventurer.goesOnTo({step}, 400);
    // In UTF-8 each character beyond ASCII starts with a byte from 0x80 up, as 挨拶設定 does with
    // 0xE6, so these words are rows of the settings.
    if (first >= 0x80) return adventurer.goesOnTo({"UIPageOther_Top"}) && picksSetting(player, step);
    if (std::isdigit(first)) return adventurer.tapsStage(std::stoi(step));
    // Only on the home page is this a cell of the menu. Elsewhere a name such as
    // UIObject_StageMakeCell falls through and is touched like any button.
    if (step.ends_with("Cell") && player.sees("UIPageMypage_Main"))
        return opensCell(player, step) || opensCell(player, step); // it may lie far

    // Without "=" the position is npos, and substr then gives the whole step as the name.
    const auto equals = step.find('=');
    const std::string name = step.substr(0, equals);
    int calm = 0; // frames in which the page was free
    const bool isTouched = player.until(
        [&] {
            // An empty page or a running call sets the count back to 0, so he touches nothing
            // before the eleventh free look in a row. Until the touch succeeds, readsOn() runs in
            // each round.
            calm = player.page().empty() || AppWWWManager::Instance()->LoadingCount() ? 0 : calm + 1;
            if (calm > 10 && player.tap(name)) return true;
            adventurer.readsOn();
            return false;
        },
        40);
    // The touch may have opened a text field. "_battleIDInput=long-battle" types what the town
    // answers to "long-battle"; a step without "=" types a fixed name.
    if (player.screen.pointer.typing)
        player.type(equals == step.npos ? "猿の門" : player.server.arrange(step.substr(equals + 1)));
    return isTouched;
}

} // namespace

// The table is constant and lasts as long as the program, so the span may be kept.
std::span<const Errand> errands() { return all; }

std::string Errand::leads(Player& player) const {
    // Set anew for each errand and before its first step, so a way without btDebug also switches
    // off what an earlier one had switched on.
    TQGameSettings::Instance()->enableBattleDebug = std::strstr(way, "btDebug");
    std::istringstream steps(way);
    for (std::string step; steps >> step;)
        if (!takes(player, step)) return step;
    // It is reached only when all steps were taken, and it reports no failure: the empty string
    // below speaks for the steps alone.
    if (opens) opens(player);
    return {};
}
