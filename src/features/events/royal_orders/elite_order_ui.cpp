#include "elite_order_ui.h"

#include "design/base_data.h"
#include "design/goods/sale_bundle_item_data.h"
#include "design/texts/phrases.h"
#include "player/base_user.h"
#include "player/shop/purchases.h"
#include "royal_orders_data.h"
#include "screens/popups.h"

REGISTER_COMPONENT(EliteOrderUI)

static std::shared_ptr<const SaleBundleItemData> Row() {
    return BaseData::Instance().GetLocalData<SaleBundleItemData>(LocalDataType::BATTLE_ORDER_ELITE_BUNDLE, 0);
}

void EliteOrderUI::Show() {
    const auto row = Row();
    const Gifts inside = Purchases::GiftsOf(*row);
    const bool isOwned = Profile<RoyalOrdersData>().IsHolder();
    gifts->SetData(inside);
    gain->Write(Phrases::GetDescription(inside));
    price->WritePlain(row->GetLocalPrice());
    buy->GetNode().SetActive(!isOwned);
    buy->interactable = Purchases::CanBuy(*row);
    owned->SetActive(isOwned);
}

void EliteOrderUI::Buy() {
    Purchases::Buy(Row(), WhileAlive(this, [this](bool isBought, const Gifts& got) {
                       if (!isBought) return;
                       Popups::ShowGiftPopup(got);
                       Show();
                       bought.Raise();
                   }));
}
