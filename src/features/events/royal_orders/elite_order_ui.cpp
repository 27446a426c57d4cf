#include "elite_order_ui.h"

#include "base/types/item_type.h"
#include "design/design_table.h"
#include "design/goods/sale_bundle_item_data.h"
#include "design/texts/phrases.h"
#include "player/profile.h"
#include "player/shop/purchases.h"
#include "royal_orders_data.h"
#include "screens/popups.h"

REGISTER_COMPONENT(EliteOrderUI)

static const DesignTable eliteOrders("EventDataLoader/battleOrderEliteBundleText",
                                     ItemsById<SaleBundleSpecialItemData>(SetItemTypes(ItemType::BattleOrderBundle)));

void EliteOrderUI::Refresh() {
    const auto row = eliteOrders[0];
    const Gifts inside = Purchases::GiftsOf(*row);
    const bool isOwned = Profile<RoyalOrdersData>().HasPass();
    gifts->SetData(inside);
    giftText->SetText(Phrases::GetDescription(inside));
    price->SetPlainText(row->GetLocalPrice());
    buy->GetNode().SetActive(!isOwned);
    buy->interactable = Purchases::CanBuy(*row);
    owned->SetActive(isOwned);
}

void EliteOrderUI::Buy() {
    Purchases::Buy(eliteOrders[0], Purchases::IfBought(this, [](const Gifts& got) { Popups::ShowGifts(got); }));
}
