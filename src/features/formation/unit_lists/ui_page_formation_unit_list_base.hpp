#pragma once
#include "features/formation/deck/deck_editor.hpp"
#include "features/formation/formation_info.hpp"
#include "ui/with_state_tweens.hpp"
#include "views/units/sort/sort_info.hpp"
#include "views/units/ui_object_common_servant_icon.hpp"
#include "views/units/ui_page_creature_list_base.hpp"

class UIListView;
class UIObject_HeroAffinityView;
class UIObjectFormation_ButtonOnOff;

/// What both lists from which a deck is filled have: the player's servants, the tools that sort and filter them, and a
/// deck of their own, which the editor gets only through `HandBack`.
class UIPageFormation_UnitListBase : public WithStateTweens<UIPageCreatureListBase> {
public:
    using Sender = UIPageFormation_UnitList_Sender;
    static void describe(Describe<UIPageFormation_UnitListBase>);

protected:
    using Servant = Ref<ParsedData_ServantUniq>;
    using Icon = UIObjectCommon_ServantIcon;

    /// The sorted and filtered servants, as this page lists them.
    virtual void Arrange(std::vector<Servant>& servants) const = 0;
    /// Can the hero pay for him?
    virtual bool Fits(const ParsedData_ServantUniq&) const = 0;
    /// A cell was made.
    virtual void SetUpIcon(Icon&) {}

    Routine UIInit() override;
    void UIButtonClicked(UIButton&) override;

    const ParsedData_ServantUniq& hero() const { return *_heroData.heroParam(); }
    int freeCost() const { return hero().COST() - _heroData.GetMainPartyCost(); }
    bool isUpdated() const { return _heroData.Places() != _editorsParty->Places(); }
    static Servant servantOf(const UIButton&);

    /// The deck has changed, or a servant.
    void RefreshServantIcon();
    /// With a button of that caption, unless it is empty.
    void OpenDetail(Servant, std::string caption, std::function<void()> action);
    /// Back to the editor: with this page's deck, or without.
    Routine HandBack();
    Routine toBackPage() { return openDeckEditor(this, hero().Code()); }

    ParsedData_PartyData _heroData;

private:
    Routine SetUnitList();
    void RefreshServantIconMain(Icon&);
    void switchDisplayInfo(int steps);
    Routine search();

    using Toggle = Handle<UIObjectFormation_ButtonOnOff>;
    Handle<UIListView> _list;
    Handle<Object> _nobody;
    Handle<UILabel> _labelDeckName, _labelInfoDisplay;
    Handle<UIObject_HeroAffinityView> _affinityView;
    std::vector<Toggle> _arrayAttribute;
    Toggle _btFilterAffinityToggle;

    Ref<FormationInfo> _formation;
    Ref<ParsedData_PartyData> _editorsParty;
    SortInfo _sortInfo;
    std::size_t _footer = 0; ///< which value the cells show
};
