#pragma once
#include "design/goods/sale_bundle_item_data.h"
#include "features/shop/goods_card_ui.h"
#include "limited_purchases.h"

class LiveEventData;

// A pack of an event, with its discount, where there is one. Some cost a video, or nothing.
class EventPackUI : public GoodsCardUI {
public:
    Ref<Text> discount;
    FIELDS(GoodsCardUI, discount)
    using Pack = std::shared_ptr<const SaleBundleItemData>;
    // A pack with new clothes shows them instead of the picture.
    void ShowPack(int index, const Pack& row, const std::string& picture);
    const SaleBundleItemData& GetPack() const { return *m_pack; }
    // Once more tomorrow, where a day has a limit and the event lasts so long.
    void OfferFree(const LimitedPurchases& taken, const LiveEventData& event);
    void OfferFreeAfter(int64_t secondsLeft);  // for nothing, as soon as these are over
    // Whoever limits the pack, besides the day's videos, says whether it is still there, and counts it.
    void OfferForVideo(AdsPlacementType placement, bool (*isAvailable)(const ShopItemData&) = nullptr,
                       void (*onGiven)(const ShopItemData&) = nullptr);
    void ShowLimit(const std::string& countText);  // "1/3"; nothing when it is empty
    void Buy() override;
    Event<const Pack&> claimRequested;  // without a price: whoever shows the card gives it

private:
    void OfferFree(bool isAvailable);
    Pack m_pack;
    int m_index = 0;
    bool m_isFree = false;
};

// What an event sells. Where nothing is sold for money, such packs are not shown, nor a tab without any.
class PackPageUI : public Component {
public:
    Ref<Node> cards, card, tab;         // cards: else the page itself; card: a template
    std::vector<std::string> pictures;  // in turn
    FIELDS(Component, cards, card, tab, pictures)

    Event<const EventPackUI::Pack&> claimRequested;
    std::vector<EventPackUI*> Show(Rows<SaleBundleItemData> rows);

private:
    void RequestClaim(const EventPackUI::Pack& pack) { claimRequested.Raise(pack); }
};
