#pragma once
#include "screens/rewards/list_item_view_ui.h"
#include "screens/watch_ad_button_ui.h"
#include "shop_tabs.h"
#include "ui/image.h"

// A card in the shop: the goods, their price, and whether the player can buy them. Parts that a card lacks are null.
class GoodsCardUI : public Component {
public:
    Ref<Text> title, details, quantity, oldPrice, vipPoints;
    Ref<Text> bonusText;     // the bonus in percent, on a ribbon
    Ref<Text> baseQuantity;  // the quantity without the bonus
    Ref<Text> ownedText;     // how many the player has
    Ref<Text> condition;     // what the player must do first; replaces the buy button
    Ref<Image> image, amountIcon;
    Ref<Node> amountGo, soldOut;
    Ref<ListItemViewUI> gifts;
    Ref<Button> buy;
    Ref<WatchAdButtonUI> video;
    FIELDS(Component, title, details, quantity, oldPrice, vipPoints, bonusText, baseQuantity, ownedText, condition,
           image, amountIcon, amountGo, soldOut, gifts, buy, video)
    OPERATIONS(Component, Buy, ClaimTower, Explain)

    void Show(ShopTab tab, const std::shared_ptr<const ShopItemData>& row);
    virtual void Buy();
    void Explain();
    void ClaimTower();  // gives a tower to players with enough hell stars

private:
    void Pay(const std::shared_ptr<const ShopItemData>& row);
    void ShowGoods();
    void ShowBonus(const Gifts& all);
    void ShowPrice();
    void ShowVipPointsAndOldPrice();
    void OfferVideo(AdsPlacementType placement, const BaseItem& gift, const char* source);
    void ShowTower();
    void ShowReceived(const Gifts& gifts);
    ShopTab m_tab = ShopTab::GEMS;
    std::shared_ptr<const ShopItemData> m_row;
};
