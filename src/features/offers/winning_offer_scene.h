#pragma once
#include "design/goods/sale_bundle_item_data.h"
#include "screens/rewards/list_item_view_ui.h"
#include "screens/screen.h"
#include "screens/watch_ad_button_ui.h"
#include "ui/text.h"

struct WinningOfferParams {
    int row;
    static constexpr const char* scene = "WinningOfferScene";
};

// Offers a pack after certain victories, for a video or for money. The offer is gone once the player leaves the screen.
class WinningOfferScene : public ScreenWithData<WinningOfferParams> {
public:
    Ref<Text> price, vipPoints;
    Ref<ListItemViewUI> gifts;
    Ref<Button> buy;
    Ref<WatchAdButtonUI> video;
    FIELDS(Screen, price, vipPoints, gifts, buy, video)
    OPERATIONS(Screen, Buy, Leave)

    void OnOpenWith(const WinningOfferParams& won) override;
    void Refresh() override;
    void OnBackKeyPressed() override { Leave(); }
    void Buy();
    void Leave();

private:
    std::shared_ptr<const SaleBundleItemData> m_pack;
    std::shared_ptr<bool> m_isTaken;  // shared with the video, which may outlast the screen
};
