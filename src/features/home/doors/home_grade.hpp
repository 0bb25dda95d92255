#pragma once
#include "core/records/common.hpp"
#include "pages/tq_ui_content_base.hpp"

/// Tells the home page of the player's new grade, when it lies among these pages.
void updateGladeView(TQUIContentManager&, const Ref<API_common::deliveryInfo>&);

/// The table of all grades and their supplies. It opens over the frame.
struct UIPageMypageDialog_SuppliedProductInfo_Sender : TQUIContentBase::SenderBase {
    static constexpr const char* RES_ID = "RES_ID_UIPAGEMYPAGEDIALOG_SUPPLIEDPRODUCTINFO";
    explicit UIPageMypageDialog_SuppliedProductInfo_Sender(Ref<API_common::deliveryInfo> info)
        : DeliveryInfo(std::move(info)) {}

    Ref<API_common::deliveryInfo> DeliveryInfo;
};
