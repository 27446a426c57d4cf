#pragma once
#include "design/goods/sale_bundle_item_data.h"
#include "features/shop/goods_card_ui.h"

// A pack of an event, with its discount, where there is one. Some cost a video, or nothing.
class EventPackUI : public GoodsCardUI {
public:
    Ref<Text> saleOff;
    FIELDS(GoodsCardUI, saleOff)
    using Pack = std::shared_ptr<const SaleBundleItemData>;
    // A pack with new clothes shows them instead of the picture.
    void ShowPack(int place, const Pack& row, const std::string& picture);
    const SaleBundleItemData& GetPack() const { return *m_pack; }
    void OfferForNothing(bool isThere);
    void OfferGift(int64_t secondsLeft);  // a part of what he has bought before; it may open later
    void OfferForVideo(AdsPlacementType place);
    void Note(const std::string& words);  // in place of the price before
    void Buy() override;
    Event<const Pack&> earned;  // without a price: whoever shows the card gives it

private:
    Pack m_pack;
    int m_place = 0;
    bool m_isGift = false;
};

// What an event sells. Where nothing is sold for money, such packs are not shown, nor a tab without any.
class PackPageUI : public Component {
public:
    Ref<Node> cards, card, tab;         // cards: else the page itself; card: a template
    std::vector<std::string> pictures;  // in turn
    FIELDS(Component, cards, card, tab, pictures)

    Event<> changed;  // he has bought something
    Event<const EventPackUI::Pack&> earned;
    std::vector<EventPackUI*> Show(Rows<SaleBundleItemData> rows);

private:
    void Tell() { changed.Raise(); }
    void TellEarned(const EventPackUI::Pack& pack) { earned.Raise(pack); }
};
