/*
 * Hands over the waiting presents in turn. The list belongs to the home page, and this page works
 * on its first entry: showFirst draws it, receive claims it from the server, and the home page's
 * ReceivePresent then moves the list on. That repeats until the list is empty and the page closes.
 * While _receiving runs, the buttons do nothing.
 */
#include "app/app_gnavi_static_param.hpp"
#include "app/app_sound.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "core/records/present.hpp"
#include "engine/ui/button.hpp"
#include "features/home/home_senders.hpp"
#include "features/home/hub/ui_page_mypage_main.hpp"
#include "features/home/presents/present_strip.hpp"
#include "features/home/presents/ui_object_mypage_present_dialog.hpp"
#include "features/shop/doors/ui_page_gem_premium.hpp"
#include "pages/calls/load_result.hpp"
#include "resources/tweens/tweener.hpp"
#include "ui/dialogs/refusal_notice.hpp"
#include "ui/ui_animator_page_app_base.hpp"
#include "views/arrival/ui_page_common_chara_mix.hpp"
#include "views/goods/ui_object_mypage_present_cell.hpp"

/// Hands over the home page's presents, one after the other, and goes when the last is taken.
class UIPageMypage_Present : public UIAnimatorPageAppBase {
public:
    using Sender = UIPageMypage_Present_Sender;

    static void describe(Describe<UIPageMypage_Present> d) { d.field("_dialog", &UIPageMypage_Present::_dialog); }

protected:
    Routine UIInit() override;
    void OnResumeStart() override;
    void UIButtonClicked(UIButton&) override;

private:
    // Read anew from the home page at each call and not kept here, so it shows at once what
    // ReceivePresent has changed.
    const List<API_user_mainPage::presentInfo>& waiting() const { return _main->MainPageInfo()->presentList; }
    void showFirst();
    Routine receive();

    Handle<UIObject_MypagePresentDialog> _dialog;
    Handle<UIPageMypage_Main> _main;
    engine::Running _receiving;
};
COMPONENT(UIPageMypage_Present)

Routine UIPageMypage_Present::UIInit() {
    const auto sender = NeedSenderObject<Sender>();
    _main = sender->main;
    // The page can't be opened without a present, as showFirst takes entry 0 without a check.
    if (waiting().empty()) throw std::runtime_error("no present waits");
    Loader().Request(UIObject_MypagePresentCell::RES_ID);
    // The template has to be there before showFirst, which fetches it for the strip's cells.
    co_await Loader().LoadWait();
    _dialog->GradeLabelText(sender->GradeLabelText);
    showFirst();
}

/// He may have bought the pass meanwhile.
void UIPageMypage_Present::OnResumeStart() {
    UIAnimatorPageAppBase::OnResumeStart();
    _dialog->ShowPremium();
}

void UIPageMypage_Present::UIButtonClicked(UIButton& button) {
    // Bars the arrows and the offer too, from the claim until the next present has popped up.
    if (_receiving) return;
    if (button.name() == "btnRight") _dialog->Strip().moveRight();
    if (button.name() == "btnLeft") _dialog->Strip().moveLeft();
    if (button.name() == "btnPremium") openPremium(*ContentRoot);
    if (button.name() == "btnReceive" || button.name() == "btnSuppliedReceive") _receiving = run(receive());
}

void UIPageMypage_Present::showFirst() {
    _dialog->DialogInfo(*waiting()[0], *Loader().Get(UIObject_MypagePresentCell::RES_ID));
}

static APIParameters claimOf(const API_user_mainPage::presentInfo& present) {
    APIParameters fields;
    // Raised before use, so the keys begin at 1: three goods give reg_id1, reg_id2 and reg_id3,
    // with a request_count of 3.
    int count = 0;
    for (auto& item : present.PRESENT_ITEM_LIST)
        fields["reg_id" + std::to_string(++count)] = std::to_string(item->REG_ID);
    fields["request_count"] = std::to_string(count);
    return fields;
}

Routine UIPageMypage_Present::receive() {
    const auto got = co_await loadResult<API_present_receivePresent::result>(claimOf(*waiting()[0]));
    // A failed call leaves the present where it is, and he can press the button again.
    if (!got) co_return;
    ContentRoot->Stack().set(GoodsChanged{});
    // A refusal takes the place of the sound but doesn't end the routine: the balances are still
    // updated and the present still leaves the list.
    if (!co_await toldRefusal(this, got->ErrorInfo)) AppSound::PlaySE(AppSound::SEID::GET_COIN);
    auto state = AppGNaviStaticParam::Instance();
    // The answer holds the new totals, not what was added, so they replace the old ones.
    state->VimCount = got->CurrentVm;
    state->GemCount = got->CurrentGem;
    if (got->deliveryInfo && got->deliveryInfo->deliveryPoint > 0) _main->updateGladeView(got->deliveryInfo);

    if (!got->presentCharaList.empty()) {
        co_await presentUnits(this, got->presentCharaList);
        // In the tutorial the next step takes over from here: the list isn't moved on, and this
        // page doesn't close itself.
        if (auto tutorial = AppTutorialManager::Instance(); tutorial->IsTutorialMode())
            co_return tutorial->CallNextStep(*ContentRoot);
    }
    // Must come before the check and showFirst, or the present just taken would be shown and
    // claimed again.
    _main->ReceivePresent();
    if (waiting().empty()) co_return Close();

    // The next one pops up, and takes no tap before it is seen: a hasty second one was meant for this.
    showFirst();
    // Awaited within receive, so _receiving holds until the animation has ended.
    co_await _dialog->get<Tweener>()->PlayAndEndWait("Next");
}
