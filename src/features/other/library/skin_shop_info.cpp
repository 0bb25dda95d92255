#include "features/other/library/skin_shop_info.hpp"

std::optional<engine::Date> SkinShopInfo::EndDate() const {
    constexpr int never = 9999;
    const auto end = engine::Date::read(Skin->END_DATE);
    return end && end->year != never ? end : std::nullopt;
}

Ref<ParsedData_ServantUniq> SkinShopInfo::ParentServantData() const {
    Unit->FILE_PATH = Skin->FILE_PATH;
    Unit->ITEM_NAME = Skin->ITEM_NAME;
    Unit->ITEM_DETAIL = Skin->ITEM_DETAIL;
    return std::make_shared<ParsedData_ServantUniq>(Unit);
}

List<SkinShopInfo> SkinShopInfoMapper::ToSkinShopInfoList(const Ref<API_common::charaInfo>& unit) {
    List<SkinShopInfo> looks;
    for (auto& skin : unit->SKIN_LIST) looks.add() = {skin, unit};
    return looks;
}
