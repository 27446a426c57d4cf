#pragma once
#include "base_button_ui.h"
#include "screen_part.h"
#include "time_remain_ui.h"
#include "video_ads.h"

// A button that gives a reward for watching a video.
class WatchAdButtonUI : public BaseButtonUI, public ScreenPart {
public:
    Ref<Node> icon;
    Ref<Text> nameLb;
    Ref<TimeRemainUI> remaining;
    FIELDS(BaseButtonUI, icon, nameLb, remaining)
    using BaseButtonUI::SetData;
    void SetData(const std::string& nameBtn, const Delegate<>& onClickBtn, bool isInteractable, bool showsIcon,
                 bool showsName);
    // Makes a tap show a video of this placement. The button is disabled while there is no video or no reward.
    void Offer(AdsPlacementType placement, const VideoAds::Callback& callback,
               const VideoAds::IsAvailable& isAvailable = {});
    // Shows how many videos of this placement are left today. If the player must wait for the next one, shows the time
    // instead: `secondsToNext`, or the time until tomorrow if none is left today.
    void ShowRemaining(int64_t secondsToNext = 0);
    void Watch();
    void Refresh() override;

private:
    AdsPlacementType m_placement{};
    VideoAds::Callback m_callback;
    VideoAds::IsAvailable m_isAvailable;
};
