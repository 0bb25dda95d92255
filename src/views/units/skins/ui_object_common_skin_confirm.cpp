/*
 * Carries one purchase from the question to the answer. UIInit fills the texts from the sender's
 * record, lets ask decide whether btOk can be pressed, and then loads the pictures. A tap on btOk
 * runs buy, which either marks the record as owned and closes, or shows why it failed and leaves
 * the dialog open. The gem counts live in AppGNaviStaticParam and are shared beyond this dialog.
 */
#include "views/units/skins/ui_object_common_skin_confirm.hpp"
#include "app/app_define.hpp"
#include "app/app_gnavi_static_param.hpp"
#include "core/records/shop.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "features/shop/doors/goods_changed.hpp"
#include "pages/calls/load_result.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "views/units/skins/skin_limit.hpp"
#include "views/units/ui_common_object_character_thumbnail.hpp"

COMPONENT(UIObjectCommon_SkinConfirm)

using Dialog = UIObjectCommon_SkinConfirm;

void Dialog::describe(Describe<Dialog> d) {
    d.field("_backTexture", &Dialog::_backTexture)
        .field("_mainTexture", &Dialog::_mainTexture)
        .field("_thumbnail", &Dialog::_thumbnail)
        .field("_nameLabel", &Dialog::_nameLabel)
        .field("_priceLabel", &Dialog::_priceLabel)
        .field("_priceNameLabel", &Dialog::_priceNameLabel)
        .field("_limitLabel", &Dialog::_limitLabel)
        .field("_gemLabel", &Dialog::_gemLabel)
        .field("_compensationLabel", &Dialog::_compensationLabel)
        .field("_confirmLabel", &Dialog::_confirmLabel)
        .field("_notice", &Dialog::_notice)
        .field("btOk", &Dialog::btOk);
}

Routine Dialog::UIInit() {
    _sender = NeedSenderObject<Sender>();
    const API_common::skinInfo& skin = *_sender->SkinInfo;
    _nameLabel->setText(skin.ITEM_NAME);
    _priceLabel->setText(std::to_string(skin.TICKET_AMOUNT) + skin.TICKET_UNIT_NAME);
    _priceNameLabel->setText(skin.TICKET_ITEM_NAME);
    _limitLabel->setText(skinLimitText(skin, " "));
    UpdateGemCount(AppGNaviStaticParam::Instance()->GemCount, AppGNaviStaticParam::Instance()->CompensationGem);
    // Stands before the wait below, so that the text and the state of btOk do not depend on the
    // pictures.
    ask();

    const std::string picture = "RES_ID_I" + skin.FILE_PATH + "_FULL";
    constexpr const char *back = "RES_ID_TWITTER_CREATURE_BG", *frame = "RES_ID_COMMONUI_THUMB_FRAME_SKIN";
    Loader().Request<Texture>(picture);
    Loader().Request<Texture>(back);
    Loader().Request<SpritePair>(frame);
    co_await Loader().LoadWait();
    _mainTexture->setTexture(Loader().Get<Texture>(picture));
    _backTexture->setTexture(Loader().Get<Texture>(back));
    const auto card = CharacterThumbnailInfoMapper::ToCharacterThumbnailInfo(skin);
    // Must be set before the thumbnail gets the card, because it draws as soon as a new unit is
    // handed to it.
    card->OverrideFrameSpritePair = Loader().Get<SpritePair>(frame);
    _thumbnail->CharacterInfo(card);
}

/// The record is as old as the page that it came for. The gems may have been spent since, or bought.
static int held(const API_common::skinInfo& skin) {
    // Only the free gem is counted from the shared state; for any other ticket the record's own
    // count decides.
    return skin.TICKET_ITEM_CODE == AppDefine::FREE_GEM ? AppGNaviStaticParam::Instance()->GemCount
                                                        : skin.OWNER_TICKET_AMOUNT;
}

void Dialog::ask() {
    const API_common::skinInfo& skin = *_sender->SkinInfo;
    // Having exactly the price is enough: at 300, a player with 300 can buy, and one with 299
    // finds btOk disabled.
    const bool canPay = held(skin) >= skin.TICKET_AMOUNT;
    btOk->setEnabled(canPay);
    // A missing unit only warns and does not block the purchase. If the player lacks both the
    // tickets and the unit, the text speaks of the tickets.
    _notice->setActive(!canPay || !_sender->HasOriginal);
    if (!canPay)
        _confirmLabel->setText(formatText(WORD_LIST::SKIN_CONFIRM_UI_LACK, skin.TICKET_ITEM_NAME));
    else if (!_sender->HasOriginal)
        _confirmLabel->setText(WORD_LIST::SKIN_CONFIRM_UI_NOT_HAVE_ORIGINAL);
    else
        _confirmLabel->setText(formatText(WORD_LIST::SKIN_CONFIRM_UI_BUY_MESSAGE, skin.ITEM_NAME));
}

void Dialog::UIButtonClicked(UIButton& button) {
    // While a purchase runs both buttons are ignored, so a second tap sends no second order and
    // btNo cannot close the dialog under the running routine.
    if (_buying) return;
    if (button.name() == "btNo") Close();
    if (button.name() == "btOk") _buying = run(buy());
}

Routine Dialog::buy() {
    const auto result = co_await loadResult<API_shop_execute::result>(
        {{"shop_item_id", _sender->SkinInfo->SHOP_ITEM_CODE}, {"shop_item_buy_count", 1}});
    // Without a result the counts, the record and the dialog stay as they were.
    if (!result) co_return;
    // Done for a refusal too, and before ask, which judges by the gem count stored here.
    UpdateGemCount(result->CurrentGem, result->CompensationGem);
    if (result->resultCode) {
        ask();                                    // the gems may have gone elsewhere
        ContentRoot->Stack().set(GoodsChanged{}); // or its week is over, and others are on sale
        co_return co_await notice(this, WORD_LIST::SHOP_UI_PURCHASE_FAILURE_ERROR_TITLE, result->resultMessage);
    }
    // Set before the notice is awaited, so the record is already right while the message is up. 1
    // is the value that the skin cell's Show takes for owned.
    _sender->SkinInfo->OWNER_GET_DIV = 1;
    co_await notice(this, WORD_LIST::SHOP_UI_GACHA_DONE_NOTICE_TITLE, result->resultMessage);
    Close();
}

void Dialog::UpdateGemCount(int gem, int compensationGem) {
    const std::string& counted = _sender->SkinInfo->TICKET_UNIT_NAME;
    _gemLabel->setText(std::to_string(gem) + counted);
    _compensationLabel->setText(formatText(WORD_LIST::SKIN_UI_COMPENSATION_GEM, compensationGem, counted));
    AppGNaviStaticParam::Instance()->GemCount = gem;
    AppGNaviStaticParam::Instance()->CompensationGem = compensationGem;
}
