#pragma once
#include "core/records/chara.hpp"
#include "core/widgets.hpp"
#include "ui/lists/list_cell.hpp"

class UIObjectCommon_ServantIcon;

/// A servant that can be sold: how often still, and until when.
class UIObjectShop_SaleCell : public ListCell<API_chara_getSaleList::SaleCharaInfo> {
public:
    static void describe(Describe<UIObjectShop_SaleCell>);

    /// "2018年5月6日 23:59まで"; empty for what is no date.
    static std::string getLimitDateTExt(const std::string& endDate);

private:
    void Show(API_chara_getSaleList::SaleCharaInfo&) override;

    Handle<UIObjectCommon_ServantIcon> _icon;
    Handle<UILabel> _limitLabel;
};
