#pragma once
#include "list_item_view_ui.h"
#include "screens/popups.h"
#include "screens/screen.h"
#include "ui/grid.h"
#include "ui/text.h"

// Shows what the player has got, equal things as one. It may offer to double them for a video.
class RewardGiftPopupScene : public ScreenWithData<ReceivedGifts> {
public:
    Ref<ListItemViewUI> listItemViewUI;
    Ref<Text> descriptionLb, titleLb;
    Ref<Node> btnWatchAds, scrollBarTrack;  // track: of the bar that tells of more rows
    Ref<Rect> panel, view;                  // both are this much higher for the second row; more rows are scrolled
    float rowHeight = 0;
    int columns = 5;
    FIELDS(Screen, listItemViewUI, descriptionLb, titleLb, btnWatchAds, scrollBarTrack, panel, view, rowHeight, columns)
    OPERATIONS(Screen, WatchAdsClick)
    void OnOpenWith(const ReceivedGifts& received) override;
    void Refresh() override;
    void WatchAdsClick();

private:
    void LoadUI();
    ReceivedGifts m_received;
};
