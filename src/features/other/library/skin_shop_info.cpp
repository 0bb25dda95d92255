#include "features/other/library/skin_shop_info.hpp"
#include "views/goods/sale_end.hpp"

std::optional<engine::Date> SkinShopInfo::EndDate() const { return saleEnd(Skin->END_DATE); }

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
