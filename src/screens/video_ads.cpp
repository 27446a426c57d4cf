#include "video_ads.h"

#include "base/local_storage.h"
#include "base/online/backup_client.h"
#include "design/texts/phrases.h"
#include "player/ads_data.h"
#include "player/analytics_data.h"
#include "player/profile.h"
#include "popups.h"
#include "screen_stack.h"

REGISTER_COMPONENT(VideoAds)

VideoAds& VideoAds::Instance() {
    if (!s_instance) Node::Make("Videos").Add<VideoAds>();
    return *s_instance;
}

double VideoAds::SecondsUntilNext() {
    constexpr double kBreath = 1;
    return std::max(Instance().m_lastEnd + kBreath - World::Get().clock.realNow, 0.0);
}

bool VideoAds::CanShow(AdsPlacementType placement) {
    const AdsData& data = Profile<AdsData>();
    if (!data.CanWatchAds(placement)) return false;
    return data.HasRemovedAds() || (AdService::current && AdService::current->CanShow(placement));
}

void VideoAds::Show(AdsPlacementType placement, const Callback& answer, const IsAvailable& isThere) {
    VideoAds& manager = Instance();
    if (manager.m_isBusy) return answer(false);  // the first of two taps has its video
    manager.m_isBusy = true;
    manager.m_request = {placement, answer, isThere};
    manager.Begin(placement);
}

void VideoAds::Begin(AdsPlacementType placement) {
    constexpr float kLongestWait = 15, kVeil = 0.9f;
    const int video = ++m_videoId;
    const AdsData& data = Profile<AdsData>();
    AdService* service = AdService::current.get();
    if (service && service->IsRemote() && !BackupClient::Instance().IsOnline())
        return Finish(video, NO_INTERNET_CONNECT);
    if (!data.CanWatchAds(placement)) return Finish(video, MAX_ADS_PER_DAY);
    if (data.HasRemovedAds()) return Finish(video, FINISHED);
    if (!service || !service->CanShow(placement)) return Finish(video, FAILED);

    m_hasOverlay = service->IsRemote();
    if (m_hasOverlay)
        ScreenStack::Instance().ShowLoading(kVeil, kLongestWait, true,
                                            WhileAlive(this, [this, video] { HandleTimeout(video); }));
    Profile<AnalyticsData>().AddRewardVideoClicks(1);
    service->Show(
        placement, WhileAlive(this, [this, video](AdService::Result result) {
            Finish(video, result == AdService::FINISHED ? FINISHED : result == AdService::SKIPPED ? SKIPPED : FAILED);
        }));
}

void VideoAds::HandleTimeout(int video) {
    m_hasOverlay = false;
    m_timedOut[video] = m_request;
    Finish(video, FAILED);
}

void VideoAds::Finish(int video, Result result) {
    if (m_timedOut.contains(video) && result == FINISHED) Start(RewardingLate(video));
    if (video != m_videoId || !m_isBusy) return;
    ++m_videoId;
    Start(Finishing(result));
}

void VideoAds::ShowReason(Result result) {
    static const std::map<Result, const char*> notices{{FAILED, "popup/no_video"},
                                                       {SKIPPED, "popup/skip_video"},
                                                       {MAX_ADS_PER_DAY, "popup/max_ads_per_day"},
                                                       {NO_INTERNET_CONNECT, "social/connect_internet"},
                                                       {GIFT_TAKEN, "popup/gift_taken"}};
    if (const auto notice = notices.find(result); notice != notices.end())
        Popups::Notify(Phrases::GetText(notice->second));
}

Routine VideoAds::Finishing(Result result) {
    co_await NextFrame();
    m_lastEnd = World::Get().clock.realNow;
    if (std::exchange(m_hasOverlay, false)) ScreenStack::Instance().HideLoading();
    m_isBusy = false;
    const VideoRequest asked = std::exchange(m_request, {});
    if (result == FINISHED) result = GrantReward(asked);
    if (result != FINISHED && asked.callback) RunGuarded("answer to a video", [&] { asked.callback(false); });
    ShowReason(result);
}

Routine VideoAds::RewardingLate(int video) {
    const VideoRequest asked = std::exchange(m_timedOut[video], {});
    m_timedOut.erase(video);
    co_await NextFrame();
    m_lastEnd = World::Get().clock.realNow;
    ShowReason(GrantReward(asked));
}

VideoAds::Result VideoAds::GrantReward(const VideoRequest& asked) {
    if (!Profile<AdsData>().CanWatchAds(asked.placement)) return MAX_ADS_PER_DAY;
    if (asked.isAvailable && !asked.isAvailable()) return GIFT_TAKEN;
    Profile<AdsData>().CountVideo(asked.placement);
    LocalStorage::Get().SetInt("reward_video_count", LocalStorage::Get().GetInt("reward_video_count") + 1);
    Profile<AnalyticsData>().AddRewardVideosWatched(1);
    Watched.RaiseGuarded(asked.placement);
    if (asked.callback) RunGuarded("answer to a video", [&] { asked.callback(true); });
    return FINISHED;
}
