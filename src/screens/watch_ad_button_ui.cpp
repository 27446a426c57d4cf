#include "watch_ad_button_ui.h"

#include "design/texts/phrases.h"
#include "player/ads_data.h"
#include "player/days/daily_state.h"
#include "player/profile.h"

REGISTER_COMPONENT(WatchAdButtonUI)

void WatchAdButtonUI::SetData(const std::string& nameBtn, const Delegate<>& onClickBtn, bool isInteractable,
                              bool showsIcon, bool showsName) {
    SetData(onClickBtn);
    interactable = isInteractable;
    if (icon) icon->SetActive(showsIcon);
    if (!nameLb) return;
    nameLb->SetText(nameBtn);
    nameLb->GetNode().SetActive(showsName);
}

void WatchAdButtonUI::Offer(AdsPlacementType placement, const VideoAds::Callback& callback,
                            const VideoAds::IsAvailable& isAvailable) {
    m_placement = placement;
    m_callback = callback;
    m_isAvailable = isAvailable;
    SetData(Bind<&WatchAdButtonUI::Watch>(this));
    Refresh();
}

void WatchAdButtonUI::ShowRemaining(int64_t secondsToNext) {
    const AdsData& videos = Profile<AdsData>();
    if (secondsToNext == 0 && !videos.CanWatchAds(m_placement))
        secondsToNext = Profile<DailyState>().SecondsToNextDay();
    if (secondsToNext > 0) return remaining->StartCountdown(secondsToNext, TimeRemainFormatType::DDHHMMSS);
    remaining->Stop();
    const std::string count = videos.RemainingTodayText(m_placement);
    remaining->Get<Text>()->SetText(Phrases::GetText("event/free_name") + (count.empty() ? "" : " (" + count + ")"));
}

void WatchAdButtonUI::Refresh() {
    if (m_callback) interactable = VideoAds::CanShow(m_placement) && (!m_isAvailable || m_isAvailable());
}

void WatchAdButtonUI::Watch() { VideoAds::Show(m_placement, m_callback, m_isAvailable); }
