#include "pass_packs_scene.h"

#include "design/goods/sale_bundle_item_data.h"
#include "design/texts/phrases.h"
#include "features/events/live_event.h"
#include "player/profile.h"
#include "player/shop/purchases.h"
#include "screens/cells.h"
#include "screens/popups.h"

REGISTER_COMPONENT(PassPackUI)
REGISTER_COMPONENT(PassPacksScene)

static Gifts Without(ItemType pass, Gifts gifts) {
    std::erase_if(gifts, [pass](const auto& gift) { return gift->ItemType() == pass; });
    return gifts;
}

void PassPackUI::ShowBoughtPass(const Gifts& gifts, ItemType pass) {
    Popups::ShowGifts(Without(pass, gifts), [] { Popups::Notify(Phrases::GetText("event/battle_pass_notification")); });
}

Gifts PassPackUI::GiftsIn(const ShopItemData& row) const { return Without(pass, OfferCardUI::GiftsIn(row)); }

void PassPackUI::ShowBought(const Gifts& gifts) {
    if (Contains(gifts, pass)) ShowBoughtPass(gifts, pass);
    else OfferCardUI::ShowBought(gifts);
}

void PassPacksScene::Refresh() {
    const PassData& pass = LiveEvent::DataOf<PassData>(event);
    const auto& rows = pass.GetConfig().packs.All();
    const auto cards = GetCells<PassPackUI>(*packs, *card, rows.size());
    for (size_t i = 0; i < cards.size(); ++i) {
        cards[i]->pass = pass.GetConfig().passItem;
        cards[i]->Show({.row = rows[i],
                        .title = titles[std::min(i, titles.size() - 1)],
                        .picture = pictures[std::min(i, pictures.size() - 1)],
                        .canTake = Purchases::CanBuy(*rows[i]),
                        .onTaken = {}});
        cards[i]->GetNode().name = "Pack_" + std::to_string(rows[i]->id);
    }
}
