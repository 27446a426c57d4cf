#pragma once
#include "design/goods/sale_bundle_item_data.h"
#include "features/shop/goods_card_ui.h"
#include "limited_purchases.h"

class LiveEventData;

// A pack of an event, with its discount if it has one. Some packs cost a video, or nothing.
class EventPackUI : public GoodsCardUI {
public:
    Ref<Text> discount;
    FIELDS(GoodsCardUI, discount)
    using Pack = std::shared_ptr<const SaleBundleItemData>;
    // If the pack contains a hero skin, it is shown instead of `picture`.
    void ShowPack(int index, const Pack& row, const std::string& picture);
    const SaleBundleItemData& GetPack() const { return *m_pack; }
    // Offers the pack for free. If today's limit is reached, counts down to the next day, unless the event ends before
    // then.
    void OfferFree(const LimitedPurchases& taken, const LiveEventData& event);
    void OfferFreeAfter(int64_t secondsLeft);  // counts down, then offers the pack for free
    // Offers the pack for watching a video. Afterwards the card raises claimRequested. If the card no longer exists,
    // the player gets the contents at once, and `onGiven` counts the pack. `isAvailable` checks the pack's own limit.
    // Packs without a limit need neither function.
    void OfferForVideo(AdsPlacementType placement, bool (*isAvailable)(const ShopItemData&) = nullptr,
                       void (*onGiven)(const ShopItemData&) = nullptr);
    void ShowLimit(const std::string& takenCount);  // such as "Taken: 1/3"; hidden if empty
    void Buy() override;
    Event<const Pack&> claimRequested;  // for packs not sold for money: the listener gives the contents

private:
    void OfferFree(bool isAvailable);
    Pack m_pack;
    int m_index = 0;
    bool m_isFree = false;
};

// The packs of an event, without packs for money if there is no store. The tab is hidden if no packs are left.
class PackPageUI : public Component {
public:
    Ref<Node> cards, card, tab;         // cards: parent of the cards, by default this node; card: a template
    std::vector<std::string> pictures;  // used in turn
    FIELDS(Component, cards, card, tab, pictures)

    Event<const EventPackUI::Pack&> claimRequested;
    // Packs that can be taken several times show how often this has happened, if `taken` counts it.
    std::vector<EventPackUI*> Show(Rows<SaleBundleItemData> rows, const LimitedPurchases* taken = nullptr);

private:
    void RequestClaim(const EventPackUI::Pack& pack) { claimRequested.Raise(pack); }
};
