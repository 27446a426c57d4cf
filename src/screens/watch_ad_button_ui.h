#pragma once
#include "base_button_ui.h"
#include "screen_part.h"
#include "time_remain_ui.h"
#include "video_ads.h"

// Gives something for watching a video.
class WatchAdButtonUI : public BaseButtonUI, public ScreenPart {
public:
    Ref<Node> icon;
    Ref<Text> nameLb;
    Ref<TimeRemainUI> remaining;
    FIELDS(BaseButtonUI, icon, nameLb, remaining)
    using BaseButtonUI::SetData;
    void SetData(const std::string& nameBtn, const Delegate<>& onClickBtn, bool isInteractable, bool isShowIcon,
                 bool isShowName);
    // The usual case: it shows a video of this place and is grey while there is none, or no gift for it any more.
    void Offer(AdsPlacementType placement, const VideoAds::Callback& callback,
               const VideoAds::IsAvailable& isAvailable = {});
    // Says how many videos of that place he has left today, or when there will be another one: tomorrow, or after the
    // seconds that the place has to wait.
    void ShowRemaining(int64_t secondsToNext = 0);
    void Watch();
    void Refresh() override;

private:
    AdsPlacementType m_placement{};
    VideoAds::Callback m_callback;
    VideoAds::IsAvailable m_isAvailable;
};
