/*
 * Gathers what a caller has, be it a finished unit record, a plain `charaInfo` or the result of a
 * gain, into one sender and opens the detail page with it. Each opener sets just the fields that
 * concern its case and leaves the others at the sender's defaults. All three end in `openPage`,
 * which picks the way of opening. They return false when there is no unit to show.
 */
#include "pages/tq_ui_content_manager.hpp"
#include "views/units/detail/ui_page_common_servant_detail.hpp"

using Page = UIPageCommon_ServantDetail;

bool Page::openServantDetail(TQUIContentManager& pages, Ref<ParsedData_ServantUniq> unit, OwnedOptions how) {
    auto sender = std::make_shared<Sender>();
    sender->_servantInfo = std::move(unit);
    sender->_textPageJump = std::move(how.textPageJump);
    sender->_eventPageJump = std::move(how.eventPageJump);
    sender->_eventLevelup = std::move(how.eventLevelup);
    sender->_isSkinListEnable = true;
    // Selling and levelling exclude each other: an offer in `how` turns levelling off.
    sender->_isLevelup = !how.sellModeInfo;
    sender->_sellModeInfo = how.sellModeInfo;
    sender->_isShowSkinListFirst = how.isShowSkinListFirst;
    sender->_isSwitchingSkinEnabled = how.isSwitchingSkinEnabled;
    sender->_isOptionUIEnabled = how.isOptionUIEnabled;
    return openPage(pages, sender);
}

bool Page::openServantDetail_charaInfo(TQUIContentManager& pages, Ref<API_common::charaInfo> info, RecordOptions how) {
    // Checked before wrapping, since the wrapped record would no longer be null and `openPage`
    // would let it through.
    if (!info) return false;
    auto sender = std::make_shared<Sender>();
    sender->_servantInfo = std::make_shared<ParsedData_ServantUniq>(std::move(info));
    sender->_textPageJump = std::move(how.textPageJump);
    sender->_isDetailButton = how.isDetailButton;
    sender->_isLevelup = how.isLevelup;
    sender->_isSkinListEnable = how.isSkinListEnable;
    sender->_isShowSkinListFirst = how.isShowSkinListFirst;
    sender->_isSwitchingSkinEnabled = how.isSwitchingSkinEnabled;
    sender->_isOptionUIEnabled = false;
    return openPage(pages, sender);
}

bool Page::openServantDetail_getResult(TQUIContentManager& pages, Ref<API_common::getUnitResult> result,
                                       ResultOptions how) {
    if (!result || !result->charaInfo) return false;
    auto sender = std::make_shared<Sender>();
    // Has to precede the move in the next statement, which leaves `result` empty.
    sender->_servantInfo = std::make_shared<ParsedData_ServantUniq>(result->charaInfo);
    sender->_unitResult = std::move(result);
    sender->_isPlayLvUpAnimation = how.isPlayLvUpAnimation;
    sender->_isShowSkinListFirst = how.isShowSkinListFirst;
    sender->_isOptionUIEnabled = false;
    return openPage(pages, sender, how.isSwapPage);
}

bool Page::openPage(TQUIContentManager& pages, Ref<Sender> sender, bool isSwap) {
    if (!sender->_servantInfo) return false;
    // A swap is asked for by `openServantDetail_getResult` alone; the other openers leave `isSwap`
    // out.
    return isSwap ? pages.SwapPage(RES_ID, {.sender = sender}) : pages.PageOpenOverFrame(RES_ID, {.sender = sender});
}
