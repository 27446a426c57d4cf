#pragma once
#include "features/offers/offer_card_ui.h"
#include "pass_data.h"
#include "screens/screen.h"

// A pack that may contain a pass. A bought pass is active at once, so it is not shown among the gifts.
class PassPackUI : public OfferCardUI {
public:
    ItemType pass = ItemType::None;
    static void ShowBoughtPass(const Gifts& gifts, ItemType pass);

protected:
    Gifts GiftsIn(const ShopItemData& row) const override;
    void ShowBought(const Gifts& gifts) override;
};

// Sells a pass and levels for it.
class PassPacksScene : public Screen {
public:
    EventType event = EventType::NONE;
    Ref<Node> packs, card;                      // card: a template
    std::vector<std::string> titles, pictures;  // of the packs
    FIELDS(Screen, event, packs, card, titles, pictures)
    void Refresh() override;
};
