#pragma once
#include "battle/model/mg_def.hpp"
#include "core/records/common.hpp"
#include "engine/io/clock.hpp"
#include "views/units/parsed_data_servant.hpp"
#include <optional>

/// One look of one unit: its own, or a skin.
struct SkinShopInfo {
    enum class SkinIconDiv {
        EMPTY = int(MGDef::SKIN_DIV::NONE),
        EVENT_ONLY = int(MGDef::SKIN_DIV::EVENT),
        SP_COLOR = int(MGDef::SKIN_DIV::SP_COLOR),
        ORIGINAL = int(MGDef::SKIN_DIV::ORIGINAL),
    };

    Ref<API_common::skinInfo> Skin;
    Ref<API_common::charaInfo> Unit; ///< shared by all its looks

    bool HasItem() const { return Skin->OWNER_GET_DIV == 1; }
    /// He hasn't got it, and it has a price.
    bool IsOnSale() const { return !HasItem() && Skin->TICKET_AMOUNT > 0; }
    SkinIconDiv IconDiv() const { return SkinIconDiv(Skin->ICON_DIV); }
    /// None for a sale without an end.
    std::optional<engine::Date> EndDate() const;

    /// The unit as it looks in this one, for its detail page.
    Ref<ParsedData_ServantUniq> ParentServantData() const;
};

struct SkinShopInfoMapper {
    static List<SkinShopInfo> ToSkinShopInfoList(const Ref<API_common::charaInfo>&);
};
