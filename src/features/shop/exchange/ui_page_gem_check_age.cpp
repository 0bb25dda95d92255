#include "features/shop/exchange/ui_page_gem_check_age.hpp"
#include "app/account_manager.hpp"
#include "app/app_gnavi_static_param.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/question.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include <algorithm>

COMPONENT(UIPageGem_CheckAge)

void UIPageGem_CheckAge::describe(Describe<UIPageGem_CheckAge> d) {
    d.field("_labelsBtnAge", &UIPageGem_CheckAge::_labelsBtnAge).field("_labelsAge", &UIPageGem_CheckAge::_labelsAge);
}

Routine UIPageGem_CheckAge::UIInit() {
    _brackets = NeedSenderObject<UIPageGem_Sender>()->AgeInfoList;
    if (_brackets.size() < _labelsAge.size()) throw std::runtime_error("the server named too few age brackets");
    for (std::size_t i = 0; i < _labelsAge.size(); ++i) {
        _labelsAge[i]->setText(_brackets[i]->LimitText);
        _labelsBtnAge[i]->setText(_brackets[i]->ButtonTitle);
    }
    co_return;
}

void UIPageGem_CheckAge::UIButtonClicked(UIButton& button) {
    if (button.name().starts_with("btnAge")) run(choose(button.name().back() - '0'));
}

Routine UIPageGem_CheckAge::choose(int bracket) {
    const auto message = WORD_LIST::SHOP_UI_AGE_LIMIT_MESSAGE + _brackets[bracket - 1]->ButtonTitle + "[-]";
    if (!co_await question(this, message, WORD_LIST::SHOP_UI_AGE_LIMIT_TITLE)) co_return;
    const auto result = co_await loadResult<API_shop_setAge::result>({{"age_div", bracket}});
    if (!result) co_return;
    if (result->errorCd) {
        co_await notice(this, WORD_LIST::NETWORK_ERROR_TITLE, WORD_LIST::SHOP_UI_GACHA_ERROR_NOTICE_MSG);
    } else {
        AccountManager::Instance().UserAgeDiv = bracket;
        const auto chosen = std::ranges::find(_brackets, bracket, &API_shop_getList::AgeInfo::AGE_DIV);
        if (chosen != _brackets.end()) AppGNaviStaticParam::Instance()->PurchaseLimit = (*chosen)->PurchaseMaxAmount;
    }
    Close(); // also after a refusal: there is no other way out, and the exchange asks again the next time
}
