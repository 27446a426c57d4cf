#pragma once
#include "design/goods/shop_item_data.h"
#include "screens/rewards/list_item_view_ui.h"
#include "screens/time_remain_ui.h"
#include "screens/watch_ad_button_ui.h"
#include "ui/image.h"

// A pack that is offered for a short time. It costs money, or a video.
class OfferCardUI : public Component {
public:
    Ref<Text> title, profitText, price;
    Ref<Image> image;
    Ref<Node> profitGo, soldOut;  // extra: how much more it brings than the same money in the shop
    Ref<ListItemViewUI> gifts;
    Ref<Button> buy;
    Ref<WatchAdButtonUI> video;
    Ref<TimeRemainUI> clock;
    FIELDS(Component, title, profitText, price, image, profitGo, soldOut, gifts, buy, video, clock)
    OPERATIONS(Component, Buy)

    struct Offer {
        std::shared_ptr<const ShopItemData> row;
        std::string title, picture;
        int profit = 0;
        int64_t secondsLeft = 0;  // where each pack has its own end
        bool canTake = false;
        VideoAds::IsAvailable isAvailable = {};  // for a video: a slow one may come when he has it already
        std::function<void()> onTaken = {};      // for a video: counts it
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
