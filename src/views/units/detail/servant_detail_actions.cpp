// What the player does to a unit on its page. Each asks the server, and then changes the unit's record likewise.
#include "core/records/api_error_code.hpp"
#include "core/word_list.hpp"
#include "features/other/doors/ui_page_other_library_full_image.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/calls/paged_read.hpp"
#include "pages/question.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "services/ov_client.hpp"
#include "ui/dialogs/dialog.hpp"
#include "ui/dialogs/refusal_notice.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/dialogs/ui_page_common_share_dialog.hpp"
#include "views/units/detail/release_steps.hpp"
#include "views/units/detail/ui_common_object_servant_detail_back.hpp"
#include "views/units/detail/ui_common_object_servant_detail_front_param.hpp"
#include "views/units/detail/ui_page_common_servant_detail.hpp"
#include "views/units/locks/lock_on.hpp"
#include "views/units/locks/ui_page_common_unit_search.hpp"
#include "views/units/skins/ui_object_common_skin_confirm.hpp"
#include "views/units/unit_texts.hpp"

using Page = UIPageCommon_ServantDetail;

// Guards come before the question: levelling must be allowed by the sender, the level below its
// maximum and the balance at least the cost. If one of them fails, it ends silently. `cost` and
// `level` are taken once here, so the question and the later subtraction use the same figures,
// whatever the record says by then.
Routine Page::levelUp() {
    const int cost = GetLevelupDustPoint(unit()), level = unit().LEVEL();
    if (!_sender->_isLevelup || level >= unit().MAX_LEVEL() || _haveCrystal < cost) co_return;
    // The player reads levels one lower than the record holds them. With 500 crystals, a cost of
    // 200 and a record at level 3, the arguments are 500, 300, 200, 2 and 3.
    const std::string message = formatText(WORD_LIST::CREATURE_DETAIL_UI_CONFIRM_LEVEL_UP_MSG, _haveCrystal,
                                           _haveCrystal - cost, cost, level - 1, level);
    if (!co_await question(this, message, WORD_LIST::CREATURE_DETAIL_UI_CONFIRM_LEVEL_UP_TITLE, WORD_LIST::ANSWER_YES,
                           WORD_LIST::ANSWER_CANCEL))
        co_return;
    co_await whenFree(this);
    const auto result = co_await loadResult<API_unit_levelUp::result>({{"chara_id", unit().uniqID()}});
    if (!result || result->successFlg != 1) {
        co_await refusalNotice(this);
        // A refusal may mean that the balance held here is stale, so the setting is read anew, put
        // back on the stack and drawn. If that read brings nothing, the old figures stay.
        const auto now = co_await readSetting<API_unit_getListSetting::result>({}, IfItFails::Throw);
        if (!now) co_return;
        ContentRoot->Stack().set(now);
        _haveCrystal = now->dustPoint; // some were spent elsewhere
        co_return updateSetup();
    }

    // The new balance is worked out here, not read from the answer. The setting on the stack gets
    // the same figure, if there is one, so that both stay in step.
    _haveCrystal -= cost;
    if (const auto setting = ContentRoot->Stack().get<API_unit_getListSetting::result>())
        setting->dustPoint = _haveCrystal;
    _backServant->UpdateCrystalText(_haveCrystal);
    // Has to run before `Levelup()`: the gauge aims at the record's level plus one, and would aim
    // a level too far afterwards.
    co_await _backServant->PlayGauge(unit());
    unit().Levelup();
    updateSetup();
    tellOpener();
    // Takes the level already raised, since `AnimeLevelupPlay` counts back from it to the step
    // just taken.
    co_await _backServant->AnimeLevelupPlay(unit().LEVEL());
}

// Needs a sender with `_sellModeInfo`. The local `sale` shares that object, so what is written to
// it below is also seen by whoever else holds it, and it outlasts a closing of the page.
Routine Page::spoil() {
    const auto sale = _sender->_sellModeInfo;
    const std::string left =
        sale->LimitNum > 0 ? formatText(WORD_LIST::CREATURE_DETAIL_UI_TIMES_LIMIT, sale->RemainNum) : "";
    // With 300 crystals, an offer of 120 and a record at level 4, the arguments are 300, 420, 120,
    // 3 and 0: all three steps taken are given up.
    const std::string message =
        formatText(WORD_LIST::CREATURE_DETAIL_UI_CONFIRM_EXCHANGE_MSG, _haveCrystal,
                   _haveCrystal + sale->ExchangeCrystal, sale->ExchangeCrystal, unit().LEVEL() - 1, 0, left);
    if (!co_await question(this, message, WORD_LIST::CREATURE_DETAIL_UI_CONFIRM_EXCHANGE_TITLE, WORD_LIST::ANSWER_YES,
                           WORD_LIST::ANSWER_CANCEL))
        co_return;
    co_await whenFree(this);
    const auto result = co_await loadResult<API_chara_sellChara::result>({{"chara_id", unit().uniqID()}});
    if (!result) co_return;

    if (!result->errorCd && result->charaInfo) {
        // The record is replaced, not altered. An opener that kept its own reference still has the
        // old one, and learns of the new one through `AfterSellAction`.
        _sender->_servantInfo = std::make_shared<ParsedData_ServantUniq>(result->charaInfo);
        _haveCrystal = sale->DustPoint = result->afterDustPoint;
        // Zero makes `CanSell()` false but leaves `IsEnable()` true, so the sale stays in view
        // with its button off.
        sale->ExchangeCrystal = 0;
        if (sale->LimitNum > 0) --sale->RemainNum;
        updateSetup();
    } else if (result->errorCd == int(API_ERROR_CODE::A_OUT_OF_PERIOD)) {
        co_await notice(this, WORD_LIST::CREATURE_DETAIL_UI_RESULT_EXCHANGE_LIMIT_TITLE,
                        WORD_LIST::CREATURE_DETAIL_UI_RESULT_EXCHANGE_LIMIT_MSG);
        Close();
    } else
        co_await refusalNotice(this);
    // Runs after success, refusal and closing alike, but not when no answer came at all. The
    // number is already lowered: 2 left before a successful spoil is passed on as 1.
    if (sale->AfterSellAction) sale->AfterSellAction(result, sale->RemainNum);
}

Routine Page::switchSkin(Ref<API_common::skinInfo> skin) {
    // Recorded before the server is asked, so it counts attempts, refused ones too.
    orvanta_analytics::OVClient::GetInstance().RegisterEvent("change_skin");
    const auto result = co_await loadResult<API_chara_setSkin::result>(
        {{"chara_id", unit().uniqID()}, {"skin_item_code", skin->ITEM_CODE}});
    if (!result || result->errorCode) co_return co_await refusalNotice(this);
    unit().Wear(*skin);
    co_await initTexture();
    updateSetup();
    // Comes after the redraw, because the cell to centre on is chosen anew when the front is set
    // up. The `false` lets the list slide there.
    _front->CenterOnShownSkin(false);
    tellOpener();
    TQAudioManager::Play("RES_ID_SE_UI_Attach");
}

Routine Page::buySkin(Ref<API_common::skinInfo> skin) {
    auto purchase = std::make_shared<UIObjectCommon_SkinConfirm::Sender>();
    purchase->SkinInfo = skin;
    purchase->HasOriginal = unit().IsOwned();
    co_await dialog(this, UIObjectCommon_SkinConfirm::RES_ID_DIALOG, purchase);
    // The dialog shares this skin record, and the outcome is read from it: any value but 1 ends
    // here, with nothing redrawn and the opener not told.
    if (skin->OWNER_GET_DIV != 1) co_return;
    updateSetup();
    tellOpener();
}

Routine Page::lockOn() {
    if (co_await toggleLock(this, unit().ChrInfo())) _front->setUpLockonButton(unit().ChrInfo()->OWNER_LOCK_FLG);
}

Routine Page::search() {
    auto ways = std::make_shared<UIPageCommon_UnitSearch::Sender>();
    ways->TargetCharaInfo = unit().ChrInfo();
    // Holds the front itself, so a lock changed in the dialog redraws just the lock and not the
    // whole card.
    ways->UpdateCallback = [front = _front](int lockFlg) { front->setUpLockonButton(lockFlg); };
    co_await dialog(this, UIPageCommon_UnitSearch::RES_ID, ways);
}

Task<std::string> Page::getShareInfo() {
    // One successful answer serves every later share from this page. A failed one leaves
    // `_shareInfo` empty, so the next call asks again, and the text is meanwhile made without the
    // secret part.
    if (!_shareInfo) _shareInfo = co_await loadResult<API_unit_getShareInfo::result>({{"item_code", unit().Code()}});
    co_await whenFree(this);
    co_return getShareWord(*unit().ChrInfo(), _shareInfo ? _shareInfo->secretText : "");
}

Routine Page::share(Handle<Object> button) {
    const std::string message = co_await getShareInfo();
    UIPageCommon_ShareDialog::openDialog(*ContentRoot, button.get(), message);
}

Routine Page::showFullImage() {
    auto picture = std::make_shared<UIPageOther_LibraryFullImage_Sender>();
    picture->FILE_PATH = unit().FILE_PATH();
    picture->ShareMessage = co_await getShareInfo();
    co_await dialog(this, picture->RES_ID, picture);
}
