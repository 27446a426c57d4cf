#pragma once
#include "design/goods/shop_item_data.h"
#include "screens/rewards/list_item_view_ui.h"
#include "screens/time_remain_ui.h"
#include "screens/watch_ad_button_ui.h"
#include "ui/image.h"

// A card with a temporary offer, for money or for a video.
class OfferCardUI : public Component {
public:
    Ref<Text> title, profitText, price;
    Ref<Image> image;
    Ref<Node> profitBadge, soldOut;  // profitBadge: the extra value, compared with shop prices
    Ref<ListItemViewUI> gifts;
    Ref<Button> buy;
    Ref<WatchAdButtonUI> video;
    Ref<TimeRemainUI> clock;
    FIELDS(Component, title, profitText, price, image, profitBadge, soldOut, gifts, buy, video, clock)
    OPERATIONS(Component, Buy)

    struct Offer {
        std::shared_ptr<const ShopItemData> row;
        std::string title, picture;
        int profit = 0;
        int64_t secondsLeft = 0;  // shown if above 0
        bool canTake = false;
        VideoAds::IsAvailable isAvailable = {};  // for a video: false once the player has the pack
        std::function<void()> onTaken = {};      // for a video: records that the pack is taken
    };
    void Show(const Offer& offer);
    void Buy();

protected:
    virtual Gifts GiftsIn(const ShopItemData& row) const;
    virtual void ShowBought(const Gifts& gifts);

private:
    static void GiveForVideo(const Offer& offer);
    Offer m_offer;
};
