/*
 * Lets the player pick a navigator and sends the choice to the server on closing. UIInit loads
 * those on offer, wraps each in a NavigatorChoice and selects one; a click on a cell selects
 * another. Both go through SetView, which alone sets _chosen, the marks and the text, so these
 * agree. CloseButton starts save, and clicks are ignored while _saving holds.
 */
#include "app/app_sound.hpp"
#include "core/records/readings.hpp"
#include "core/records/user.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "features/shop/doors/ui_page_gem_premium.hpp"
#include "pages/calls/load_result.hpp"
#include "ui/dialogs/refusal_notice.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/lists/ui_list_view.hpp"

/// A navigator to choose.
struct NavigatorChoice {
    Ref<API_user_getNaviCharacterList::naviCharaInfo> info;
    // Written by SetView for all choices at once; the cell only reads it.
    bool isChosen = false;
};

class UIObject_NavigatorCell : public ListCell<NavigatorChoice> {
public:
    static void describe(Describe<UIObject_NavigatorCell> d) {
        using Cell = UIObject_NavigatorCell;
        d.field("_label", &Cell::_label).field("_onSprite", &Cell::_onSprite).field("_offSprite", &Cell::_offSprite);
    }

private:
    void Show(NavigatorChoice& choice) override {
        _label->setText(choice.info->CHARA_NAME);
        // Exactly one of the two sprites is on.
        _onSprite->setActive(choice.isChosen);
        _offSprite->setActive(!choice.isChosen);
    }

    Handle<UILabel> _label;
    Handle<Object> _onSprite, _offSprite;
};
COMPONENT(UIObject_NavigatorCell)

/// Who gives the day's advice. The server hears the choice when the dialog is closed.
class UIPageMypageDialog_NavigatorSelect : public UIAnimatorPageAppBase {
public:
    static void describe(Describe<UIPageMypageDialog_NavigatorSelect> d) {
        using Dialog = UIPageMypageDialog_NavigatorSelect;
        d.field("_list", &Dialog::_list).field("_labelCharaText", &Dialog::_labelCharaText);
    }

protected:
    Routine UIInit() override;
    void UIButtonClicked(UIButton&) override;

private:
    void SetView(Ref<NavigatorChoice> chosen);
    Routine save();

    Handle<UIListView> _list;
    Handle<UILabel> _labelCharaText;
    List<NavigatorChoice> _choices;
    Ref<NavigatorChoice> _chosen;
    engine::Running _saving;
};
using Dialog = UIPageMypageDialog_NavigatorSelect;
COMPONENT(UIPageMypageDialog_NavigatorSelect)

Routine Dialog::UIInit() {
    const auto offered = co_await loadResult<API_user_getNaviCharacterList::result>();
    if (!offered) co_return;
    // SetView needs a choice to show, so an empty offer can't go on from here.
    if (offered->naviCharaList.empty()) throw std::runtime_error("no navigator is offered");
    Ref<NavigatorChoice> first;
    for (auto& navigator : offered->naviCharaList) {
        _choices.add().info = navigator;
        // The server may name no current navigator; then none of them counts as his.
        const bool isHis = offered->currentNavi && offered->currentNavi->NAVI_CHARA_CODE == navigator->NAVI_CHARA_CODE;
        // The first on offer stands in until his turns up. With the codes 5, 8, 9 and 8 as the
        // current one, this takes 5, then 8, and stays there; with no match it stays at 5.
        if (!first || isHis) first = _choices.items().back();
    }
    _list->Show(_choices);
    // SetView refreshes the list, so the list has to be shown first.
    co_await _list->Shown();
    SetView(first);
}

void Dialog::SetView(Ref<NavigatorChoice> chosen) {
    _chosen = std::move(chosen);
    // Compares the references and not the codes, so only the very entry that was chosen gets the
    // mark.
    for (auto& choice : _choices) choice->isChosen = choice == _chosen;
    _list->Refresh();
    _labelCharaText->setText(withLineBreaks(_chosen->info->CHARA_DETAIL));
}

void Dialog::UIButtonClicked(UIButton& button) {
    // While the choice is being sent, another click could change it or send it a second time.
    if (_saving) return;
    // Only a button inside a cell yields a choice; the named buttons below are outside the list.
    if (auto choice = itemOf<NavigatorChoice>(button)) {
        AppSound::PlaySE(AppSound::SEID::SELECT);
        SetView(choice);
    }
    if (button.name() == "CloseButton") _saving = run(save());
    if (button.name() == "Sprite_banner") openPremium(*ContentRoot, 0, true);
    if (button.name() == "btInfo")
        run(notice(this, WORD_LIST::MYPAGE_NAVIGATOR_SELECT_TIPS_TITLE, WORD_LIST::MYPAGE_NAVIGATOR_SELECT_TIPS_MSG));
}

Routine Dialog::save() {
    // When the offer couldn't be loaded there is nothing to send, and the dialog just closes.
    if (!_chosen) co_return Close();
    const auto saved =
        co_await loadResult<API_user_setNaviCharacter::result>({{"navi_chara_code", _chosen->info->NAVI_CHARA_CODE}});
    // Closes only when an answer came and it held no refusal to tell. Otherwise the dialog stays,
    // and CloseButton can be pressed again once this routine has ended.
    if (saved && !co_await toldRefusal(this, saved->ErrorInfo)) Close();
}
