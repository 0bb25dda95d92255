#include "ui/widgets/ui_common_object_tab_list4.hpp"
#include "engine/ui/button.hpp"

COMPONENT(UICommonObject_TabList4)

void UICommonObject_TabList4::describe(Describe<UICommonObject_TabList4> d) {
    using T = UICommonObject_TabList4;
    d.field("_tab1", &T::_tab1).field("_tab2", &T::_tab2).field("_tab3", &T::_tab3).field("_tab4", &T::_tab4);
}

UICommonObject_TabList4::TabObject::TabObject(UICommonObject_Tab4* tab, std::string tabName, int tabNumber,
                                              bool isEnable)
    : TabName(std::move(tabName)), TabNumber(tabNumber), IsEnable(isEnable), Tab4(tab),
      TabObjectName("Tab" + std::to_string(tabNumber + 1)) {}

void UICommonObject_TabList4::SetUp(const std::vector<std::string>& titles, int current) {
    for (int number = TAB_1; number <= TAB_4; ++number) {
        auto tab = GetTab(number);
        if (!tab) continue;
        tab->object()->setActive(number < std::ssize(titles));
        if (number < std::ssize(titles)) tab->InitButton(titles[number], true);
    }
    Select(current);
}

void UICommonObject_TabList4::Select(int tabNumber) {
    _current = tabNumber;
    for (int number = TAB_1; number <= TAB_4; ++number)
        if (auto tab = GetTab(number)) tab->ChangeStatus(number != tabNumber);
}

bool UICommonObject_TabList4::Choose(const UIButton& button) {
    for (int number = TAB_1; number <= TAB_4; ++number)
        if (auto tab = GetTab(number); tab && tab->object() == button.object() && number != _current) {
            Select(number);
            return true;
        }
    return false;
}

void UICommonObject_TabList4::InitTabList(const std::vector<TabObject>& tabs) {
    for (auto& tab : tabs) tab.Tab4->InitButton(tab.TabName, tab.IsEnable);
}

UICommonObject_Tab4* UICommonObject_TabList4::GetTab(int tabNumber) const {
    return (tabNumber == TAB_1 ? _tab1 : tabNumber == TAB_2 ? _tab2 : tabNumber == TAB_3 ? _tab3 : _tab4).get();
}
