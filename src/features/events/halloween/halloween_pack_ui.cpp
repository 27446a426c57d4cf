#include "halloween_pack_ui.h"

#include "design/localize_utils.h"

REGISTER_COMPONENT(HalloweenPackUI)

void HalloweenPackUI::ShowPack(const std::shared_ptr<const SaleBundleItemData>& row, const std::string& picture) {
    Show(ShopTab::PACKS, row);
    image->sprite = picture;
    gifts->SetData(row->GetRawGiftsItemsData(false));  // chance decides when it is bought
    buy->GetNode().name = "Buy_" + std::to_string(row->Id);
    saleOff->Write(LocalizeUtils::GetText("event/sale_off", {row->GetSaleOffPercentDisplay()}));
    before->Write(LocalizeUtils::GetText("event/halloween_reg_price", {row->GetPreviousLocalPrice()}));
}
