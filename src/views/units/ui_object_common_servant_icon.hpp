#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"
#include "engine/draw/color.hpp"
#include "ui/lists/scroll_item.hpp"
#include "views/units/ui_data_servant_cell_info.hpp"

class UICommonObject_CharacterThumbnail;

/// An owned unit in a list or a deck: its thumbnail, and one value below it. 116 x 152; the items of a list of these
/// are `ParsedData_ServantUniq`. In a page: `NAME 14,200 servant`.
///
/// A tap goes to the page as "objThumbnail", on an empty slot as "NullFrame": `button.object()->above<…>()` is the
/// cell.
class UIObjectCommon_ServantIcon : public TQCustomBehaviour, public IScrollableCell {
public:
    static constexpr const char* RES_ID = "RES_ID_UIOBJECTCOMMON_SERVANTICON";
    static constexpr engine::Color COL_ENABLE{1, 1, 1, 1}, COL_DESNABLE{0.5f, 0.5f, 0.5f, 1};
    enum class INFO_TYPE { COST, SPD, ATK, HP };
    using Unit = Ref<ParsedData_ServantUniq>;

    static void describe(Describe<UIObjectCommon_ServantIcon>);

    /// Shows a unit as it is now, or an empty slot. That one has its footer in any case.
    void SetUpServant(Unit, bool dispCostInfo = true);
    /// The same for a slot of a deck.
    void SetUp(Ref<UIDataServantCellInfo> cellInfo, bool dispCostInfo = true);
    const Unit& ServantUniq() const { return _servant; }
    const Ref<UIDataServantCellInfo>& CellInfo() const { return _cellInfo; }
    /// Told when it has come to show another unit, or none: the time to set its marks.
    Subject<Handle<UIObjectCommon_ServantIcon>> inScreenEvent;

    // What the footer shows, for the next units too

    void ChangeInfo(INFO_TYPE);
    void ChangeCostInfo() { ChangeInfo(INFO_TYPE::COST); }
    void ChangeSpeedInfo() { ChangeInfo(INFO_TYPE::SPD); }
    void ChangeAtkInfo() { ChangeInfo(INFO_TYPE::ATK); }
    void ChangeHpInfo() { ChangeInfo(INFO_TYPE::HP); }
    /// Shows this unit; the footer tells from now on how often a unit can still be placed.
    void SetUpServantCount(Unit);
    void RefreshServantCount() { setFooterInfo(); }
    int LimitCount() const { return _servant ? _servant->LAYOUT_COUNT() : 0; }

    // Marks. They stay when another unit comes.

    /// False greys it. It can still be tapped.
    void setButtonActive(bool);
    void SetSelectedIcon(bool isSelected);
    bool IsSelected() const;
    void SetCostOverIcon(bool isCostOver);
    /// Attack, life and lamps on the thumbnail.
    void SetDrawParameter(bool isDraw);
    /// Empty: none.
    void setLimitDateText(std::string limitDate);
    bool ShowRemoveLabel() const;
    void ShowRemoveLabel(bool);
    bool ShowOtherLabel() const;
    void ShowOtherLabel(bool);
    void SetOtherLabelText(std::string);

    UICommonObject_CharacterThumbnail* CharaThumbnail() const;
    Object* ObjThumbnail() const { return _objThumbnail.get(); }

    void SetValue(const ScrollItem& item) override { SetUpServant(item.as<ParsedData_ServantUniq>()); }
    ScrollItem GetValue() const override { return _servant; }
    Object* GetTransform() override { return object(); }

private:
    void setFooterInfo();

    Handle<UICommonObject_CharacterThumbnail> _thumbnail;
    Handle<Object> _objThumbnail, _nullFrame, _footer, _selectedIcon, _costOverIcon, _removeLabel, _otherView,
        _limitView;
    Handle<UILabel> _captionLabel, _valueLabel, _otherLabel, _limitDateLabel;

    Unit _servant;
    Ref<UIDataServantCellInfo> _cellInfo;
    INFO_TYPE _infoType = INFO_TYPE::COST;
    bool _isCountView = false;
};
