#pragma once
#include "screens/rewards/list_item_view_ui.h"
#include "screens/watch_ad_button_ui.h"
#include "shop_tabs.h"
#include "ui/image.h"

// Something for sale: what it is, what it costs, and whether the player can have it. Some parts are missing on cards
// that do not need them.
class GoodsCardUI : public Component {
public:
    Ref<Text> title, details, quantity, oldPrice, vipPoints;
    Ref<Text> bonusText;     // on its ribbon: how much more there is in it
    Ref<Text> baseQuantity;  // the quantity without that
    Ref<Text> ownedText;     // how many the player has
    Ref<Text> condition;     // what he has to do before he can buy it; stands in place of the button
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
    void ClaimTower();  // a tower, for having enough violet stars

private:
    void Pay(const std::shared_ptr<const ShopItemData>& row);
    void ShowGoods();
    void ShowBonus(const Gifts& all);
    void ShowPrice();
    void ShowVipPointsAndOldPrice();
    void OfferVideo(AdsPlacementType place, const BaseItem& gift, const char* source);
    void ShowTower();
    static void Give(const Gifts& gifts, const char* source);
    ShopTab m_tab = ShopTab::GEMS;
    std::shared_ptr<const ShopItemData> m_row;
};
