#include "order_row_ui.h"

#include "base/payment_service.h"
#include "base/types/item_type.h"
#include "design/design_table.h"
#include "design/goods/sale_bundle_item_data.h"
#include "design/texts/phrases.h"
#include "player/shop/purchases.h"
#include "screens/popups.h"

REGISTER_COMPONENT(OrderRowUI)

static const DesignTable skipPacks("EventDataLoader/battleOrderSkipBundleText",
                                   ItemsById<SaleBundleItemData>(SetItemTypes(ItemType::BattleOrderSkip)));

void OrderRowUI::Show(Quest& order) {
    QuestRowUI::Show(order);
    const bool canSkip = PaymentService::current && !order.IsComplete() && !order.IsClaimed();
    skip->GetNode().SetActive(canSkip);
    if (canSkip) go->GetNode().SetActive(false);
}

void OrderRowUI::Skip() {
    Popups::Ask({.text = Phrases::GetText("event/battle_order_ask_complete_now") + "\n\n" +
                         Phrases::GetDescription(Purchases::GiftsOf(*skipPacks[0])),
                 .yes = skipPacks[0]->GetLocalPrice(),
                 .answer = WhileAlive(this, [this, order = m_quest](bool isYes) {
                     if (isYes && order) BuySkip(order);
                 })});
}

// The pack carries the order's ID, since this row may show another order when the payment is confirmed.
void OrderRowUI::BuySkip(const Ref<Quest>& order) {
    const auto pack = std::make_shared<SaleBundleItemData>(*skipPacks[0]);
    pack->id = order->Id();
    const auto claim = WhileAlive(this, [this, order] {
        if (order) claimRequested.Raise(*order);
    });
    Purchases::Buy(pack, Purchases::IfBought(this, [claim](const Gifts& got) { Popups::ShowGifts(got, claim); }));
}
