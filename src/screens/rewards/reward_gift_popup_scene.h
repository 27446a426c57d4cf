#pragma once
#include "list_item_view_ui.h"
#include "screens/popups.h"
#include "screens/screen.h"
#include "ui/grid.h"
#include "ui/text.h"

// Shows what the player has received; equal items are merged. It may offer to double the items for a video.
class RewardGiftPopupScene : public ScreenWithData<ReceivedGifts> {
public:
    Ref<ListItemViewUI> listItemViewUI;
    Ref<Text> descriptionLb, titleLb, buttonLb;
    Ref<Node> btnWatchAds, scrollBarTrack;  // scrollBarTrack: hidden if there is nothing to scroll
    Ref<Rect> panel, view;                  // both grow by rowHeight for a second row; further rows are scrolled
    float rowHeight = 0;
    int columns = 5;
    FIELDS(Screen, listItemViewUI, descriptionLb, titleLb, buttonLb, btnWatchAds, scrollBarTrack, panel, view,
           rowHeight, columns)
    OPERATIONS(Screen, WatchAdsClick)
    void OnOpenWith(const ReceivedGifts& received) override;
    void Refresh() override;
    void WatchAdsClick();

private:
    void ShowItems();
    ReceivedGifts m_received;
};
