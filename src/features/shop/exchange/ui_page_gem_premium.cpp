/*
 * Loads the offer for the premium pass, shows it and sells it. Everything after loading depends on
 * `_apiResult`: the purchase button stays off until it has come, and a press then compares its
 * price with the player's paid gems. Enough gems lead through a question to the purchase, too few
 * to an offer to go to the gem page. `checkPass` stands apart from the page and sets a button and
 * its caption by whether the player holds a pass.
 */
#include "features/shop/exchange/ui_page_gem_premium.hpp"
#include "app/app_gnavi_static_param.hpp"
#include "core/records/user.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/texture.hpp"
#include "features/shop/doors/ui_page_gem.hpp"
#include "features/shop/exchange/purchase.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/calls/refreshed.hpp"
#include "pages/calls/unusable_answer.hpp"
#include "pages/question.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/picture.hpp"

COMPONENT(UIPageGem_Premium)

void UIPageGem_Premium::describe(Describe<UIPageGem_Premium> d) {
    d.field("_bannerTexture", &UIPageGem_Premium::_bannerTexture)
        .field("_catchCopyLabel", &UIPageGem_Premium::_catchCopyLabel)
        .field("_premiumPeriodLabel", &UIPageGem_Premium::_premiumPeriodLabel)
        .field("_requireGemLabel", &UIPageGem_Premium::_requireGemLabel)
        .field("_btnPremium", &UIPageGem_Premium::_btnPremium);
}

Routine UIPageGem_Premium::UIInit() {
    // A press on this button reads `_apiResult`, which is still null here, so it stays off until
    // `load` has an answer.
    _btnPremium->setEnabled(false);
    // The request is not awaited, so the page's opening doesn't wait for the server.
    run(load());
    co_return;
}

Routine UIPageGem_Premium::load() {
    APIParameters fields;
    // The item code is sent only if the sender names one. Without a sender, or with a code of 0,
    // the request goes out with no fields.
    if (auto sender = GetSenderObject<Sender>(); sender && sender->TargetItemCode)
        fields["shop_item_code"] = std::to_string(sender->TargetItemCode);
    _apiResult = co_await loadResult<API_shop_getPremiumInfo::result>(fields);
    // After a failed request the button stays off, so no click can reach the null result.
    if (!_apiResult) co_return;
    if (_apiResult->premiumPeriod.empty()) unusable_answer::tell();
    _catchCopyLabel->setText(_apiResult->CatchCopy);
    _premiumPeriodLabel->setText(_apiResult->premiumPeriod);
    _requireGemLabel->setText(std::to_string(_apiResult->requireGemCount) + WORD_LIST::UNIT_GEM);
    _btnPremium->setEnabled(_apiResult->isEnable == 1);
    showPicture(*_bannerTexture, "RES_ID_" + _apiResult->BannerFilePath);
}

void UIPageGem_Premium::UIButtonClicked(UIButton& button) {
    if (button.name() == "btnClose")
        Close();
    else if (button.name() == "btnPremium")
        run(AppGNaviStaticParam::Instance()->CompensationGem >= _apiResult->requireGemCount ? buy() : offerGems());
}

Routine UIPageGem_Premium::buy() {
    if (!co_await question(this, formatText(WORD_LIST::SHOP_UI_PURCHASE_CONFIRMATION, _apiResult->itemName))) co_return;
    const auto result = co_await purchase(this, _apiResult->shopItemCode, _apiResult->shopItemCode);
    if (!result) co_return;
    // An answer without a date leaves the stored one as it was. `checkPass` falls back on that
    // date when its own request fails.
    if (!result->premiumDate.empty()) AppGNaviStaticParam::Instance()->PremiumDate = result->premiumDate;
    // Switched off before the notice is awaited, so the pass can't be bought a second time while
    // the page is still there.
    _btnPremium->setEnabled(false);
    co_await notice(this, WORD_LIST::SHOP_UI_GACHA_DONE_NOTICE_TITLE, result->resultMessage);
    Close();
}

Routine UIPageGem_Premium::offerGems() {
    if (!co_await question(this, WORD_LIST::SHOP_UI_COMPENSATION_GEM_LACK, WORD_LIST::SHOP_UI_GACHA_CONFIRM_TITLE,
                           WORD_LIST::ANSWER_YES, WORD_LIST::ANSWER_NO))
        co_return;
    co_await whenFree(this);
    ContentRoot->SwapPage(UIPageGem_Sender::RES_ID, {.sender = std::make_shared<UIPageGem_Sender>()});
}

// Returns whether the player holds the pass, and lets `offer` be pressed only if he doesn't.
// `isRefresh` chooses which of the two ways of asking the server is used.
Task<bool> checkPass(Handle<UIButton> offer, Handle<UILabel> caption, bool isRefresh) {
    using Pass = API_user_checkPremium::result;
    const auto pass = isRefresh ? co_await refreshed<Pass>() : co_await loadResult<Pass>();
    const auto state = AppGNaviStaticParam::Instance();
    // Without an answer the stored end date decides. It must lie ahead: 0 seconds left already
    // counts as no pass.
    const bool has = pass ? pass->isPremium == 1 : state->SecondsUntil(state->PremiumDate) > 0;
    offer->setEnabled(!has);
    caption->setText(has ? WORD_LIST::DALVORA_UI_UNDER_CONTRACT : WORD_LIST::DALVORA_UI_CONTRACT);
    co_return has;
}
