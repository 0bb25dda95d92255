#pragma once
#include "ui/widgets/ui_common_object_tab4.hpp"

/// A row of up to four tabs. Their presses reach the page by their names, "Tab1" to "Tab4".
class UICommonObject_TabList4 : public TQCustomBehaviour {
public:
    static void describe(Describe<UICommonObject_TabList4>);

    enum TAB_NUMBER { TAB_1, TAB_2, TAB_3, TAB_4 };

    /// What a page knows of one of its tabs.
    struct TabObject {
        TabObject(UICommonObject_Tab4* tab, std::string tabName, int tabNumber, bool isEnable);

        std::string TabName; ///< its title
        int TabNumber;
        bool IsEnable;
        Handle<UICommonObject_Tab4> Tab4;
        std::string TabObjectName; ///< the name of its button
    };

    /// Gives the tabs their titles, hides those that get none, and makes one the current one.
    void SetUp(const std::vector<std::string>& titles, int current = TAB_1);
    int Current() const { return _current; }
    void Select(int tabNumber);
    /// For `UIButtonClicked`: true when the button is one of the tabs and not the current one, which it is from now on.
    bool Choose(const UIButton&);

    void InitTabList(const std::vector<TabObject>& tabs);
    /// The last one for a number that is none of the first three.
    UICommonObject_Tab4* GetTab(int tabNumber) const;

private:
    Handle<UICommonObject_Tab4> _tab1, _tab2, _tab3, _tab4;
    int _current = TAB_1;
};
