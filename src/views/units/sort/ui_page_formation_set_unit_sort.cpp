/*
 * Lets the player edit a copy of the settings and hands it back when confirmed. chooseSort puts
 * the caller's settings into a Sender and awaits the dialog. UIInit copies them into _info, each
 * press changes that copy, and show sets the toggles from it. Only confirm writes to the Sender,
 * so leaving by btBack gives back the settings as they were, and false.
 */
#include "views/units/sort/ui_page_formation_set_unit_sort.hpp"
#include "app/app_sound.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/input.hpp"
#include "ui/dialogs/dialog.hpp"
#include "ui/ui_animator_page_app_base.hpp"
#include "views/units/sort/ui_object_formation_button_on_off.hpp"

class UIPageFormation_SetUnitSort : public UIAnimatorPageAppBase {
public:
    static constexpr const char* RES_ID = "RES_ID_UIPAGEFORMATION_SETUNITSORT";

    struct Sender : SenderBase {
        SortInfo info;
        bool isConfirmed = false;
    };

    static void describe(Describe<UIPageFormation_SetUnitSort> d) {
        using T = UIPageFormation_SetUnitSort;
        d.field("_btSortAscend", &T::_btSortAscend)
            .field("_btSortDescend", &T::_btSortDescend)
            .field("_arraySort", &T::_arraySort)
            .field("_arrayAttribute", &T::_arrayAttribute)
            .field("_arrayCost", &T::_arrayCost)
            .field("_keywordInput", &T::_keywordInput);
    }

private:
    using Toggle = Handle<UIObjectFormation_ButtonOnOff>;

    Routine UIInit() override {
        _info = NeedSenderObject<Sender>()->info;
        show();
        co_return;
    }

    void show() {
        _btSortAscend->SetBool(_info.isAscend);
        _btSortDescend->SetBool(!_info.isAscend);
        // At most one is lit, the one whose place equals the key, so the toggles must stand in the
        // order of BTN_SORT.
        for (std::size_t i = 0; i < _arraySort.size(); ++i) _arraySort[i]->SetBool(i == _info.key);
        for (std::size_t i = 0; i < _arrayAttribute.size(); ++i) _arrayAttribute[i]->SetBool(_info.filterAttr[i]);
        for (std::size_t i = 0; i < _arrayCost.size(); ++i) _arrayCost[i]->SetBool(_info.filterCost[i]);
    }

    void UIButtonClicked(UIButton& button) override {
        if (button.name() == "btBack") Close();
        if (button.name() == "btSortConfirm") confirm();
        // Back to no key and all filters on, but the direction is kept. The dialog stays open, and
        // this too counts only once confirmed.
        if (button.name() == "btSortCancel") _info = {.isAscend = _info.isAscend};
        if (const Toggle toggle = button.get<UIObjectFormation_ButtonOnOff>()) press(toggle);
        // Lets the toggles follow what was changed in _info alone, such as the reset above or the
        // sort key that was lit before.
        show();
    }

    void press(Toggle toggle) {
        // These two work as a pair: pressing the lit one changes nothing and makes no sound, and
        // show puts the other one out.
        if (toggle == _btSortAscend || toggle == _btSortDescend) {
            if (!toggle->isOn()) AppSound::PlaySE(AppSound::SEID::SELECT);
            _info.isAscend = toggle == _btSortAscend;
            return;
        }
        // Must come before the loops, which read the new state. Pressing the lit sort key turns it
        // off, and so leaves NONE.
        toggle->Press();
        for (std::size_t i = 0; i < _arraySort.size(); ++i)
            if (toggle == _arraySort[i]) _info.key = toggle->isOn() ? SortInfo::BTN_SORT(i) : SortInfo::NONE;
        for (std::size_t i = 0; i < _arrayAttribute.size(); ++i) _info.filterAttr[i] = _arrayAttribute[i]->isOn();
        for (std::size_t i = 0; i < _arrayCost.size(); ++i) _info.filterCost[i] = _arrayCost[i]->isOn();
    }

    void confirm() {
        auto sender = NeedSenderObject<Sender>();
        sender->info = _info;
        // Goes after the copy of _info, which would otherwise overwrite the typed words with the
        // old ones.
        sender->info.searchText = _keywordInput->value();
        sender->isConfirmed = true;
        Close();
    }

    Toggle _btSortAscend, _btSortDescend;
    std::vector<Toggle> _arraySort, _arrayAttribute, _arrayCost;
    Handle<UIInput> _keywordInput;
    SortInfo _info;
};

COMPONENT(UIPageFormation_SetUnitSort)

Task<bool> chooseSort(Handle<TQUIContentBase> page, SortInfo& info) {
    auto choice = std::make_shared<UIPageFormation_SetUnitSort::Sender>();
    choice->info = info;
    co_await dialog(page, UIPageFormation_SetUnitSort::RES_ID, choice);
    // Needs no look at isConfirmed: without a confirmation, choice still holds the settings put in
    // above.
    info = choice->info;
    co_return choice->isConfirmed;
}
