#include "watch_ad_button_ui.h"

#include "design/texts/phrases.h"
#include "player/ads_data.h"
#include "player/days/daily.h"
#include "player/profile.h"

REGISTER_COMPONENT(WatchAdButtonUI)

void WatchAdButtonUI::SetData(const std::string& nameBtn, const Delegate<>& onClickBtn, bool isInteractable,
                              bool isShowIcon, bool isShowName) {
    SetData(onClickBtn);
    interactable = isInteractable;
    if (icon) icon->SetActive(isShowIcon);
    if (!nameLb) return;
    nameLb->Write(nameBtn);
    nameLb->GetNode().SetActive(isShowName);
}

void WatchAdButtonUI::Offer(AdsPlacementType placement, const VideoAds::Answer& answer,
                            const VideoAds::IsThere& isThere) {
    m_placement = placement;
    m_answer = answer, m_isThere = isThere;
    SetData(Bind<&WatchAdButtonUI::Watch>(this));
    Refresh();
}

void WatchAdButtonUI::ShowLeft(int64_t secondsToNext) {
    const AdsData& videos = Profile<AdsData>();
    if (secondsToNext == 0 && !videos.CanWatchAds(m_placement)) secondsToNext = Profile<Daily>().SecondsToNextDay();
    if (secondsToNext > 0) return left->SetTimeRemain(secondsToNext, TimeRemainFormatType::DDHHMMSS);
    left->StopUpdateTimeRemain();
    const std::string count = videos.LeftToday(m_placement);
    left->Get<Text>()->Write(Phrases::GetText("event/free_name") + (count.empty() ? "" : " (" + count + ")"));
}

void WatchAdButtonUI::Refresh() {
    if (m_answer) interactable = VideoAds::CanShow(m_placement) && (!m_isThere || m_isThere());
}

void WatchAdButtonUI::Watch() { VideoAds::Show(m_placement, m_answer, m_isThere); }
