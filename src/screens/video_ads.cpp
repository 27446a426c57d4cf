#include "video_ads.h"

#include "base/online/backup_client.h"
#include "base/settings.h"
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
    return data.IsHasRemoveAd() || (AdService::current && AdService::current->CanShow(placement));
}

void VideoAds::Show(AdsPlacementType placement, const Answer& answer, const IsThere& isThere) {
    VideoAds& manager = Instance();
    if (manager.m_isBusy) return answer(false);  // the first of two taps has its video
    manager.m_isBusy = true;
    manager.m_asked = {placement, answer, isThere};
    manager.Begin(placement);
}

void VideoAds::Begin(AdsPlacementType placement) {
    constexpr float kLongestWait = 15, kVeil = 0.9f;
    const int video = ++m_video;
    const AdsData& data = Profile<AdsData>();
    AdService* service = AdService::current.get();
    if (service && service->IsRemote() && !BackupClient::Instance().IsOnline())
        return Finish(video, NO_INTERNET_CONNECT);
    if (!data.CanWatchAds(placement)) return Finish(video, MAX_ADS_PER_DAY);
    if (data.IsHasRemoveAd()) return Finish(video, FINISHED);
    if (!service || !service->CanShow(placement)) return Finish(video, FAILED);

    m_hasVeil = service->IsRemote();
    if (m_hasVeil)
        ScreenStack::Instance().ShowLoading(kVeil, kLongestWait, true,
                                            WhileAlive(this, [this, video] { GiveUp(video); }));
    Profile<AnalyticsData>().AddNumberClickAdsReward(1);
    service->Show(
        placement, WhileAlive(this, [this, video](AdService::Result result) {
            Finish(video, result == AdService::FINISHED ? FINISHED : result == AdService::SKIPPED ? SKIPPED : FAILED);
        }));
}

void VideoAds::GiveUp(int video) {
    m_hasVeil = false;
    m_late[video] = m_asked;
    Finish(video, FAILED);
}

void VideoAds::Finish(int video, Result result) {
    if (m_late.contains(video) && result == FINISHED) Start(PayingLate(video));
    if (video != m_video || !m_isBusy) return;
    ++m_video;
    Start(Finishing(result));
}

void VideoAds::Explain(Result result) {
    static const std::map<Result, const char*> notices{{FAILED, "popup/no_video"},
                                                       {SKIPPED, "popup/skip_video"},
                                                       {MAX_ADS_PER_DAY, "popup/max_ads_per_day"},
                                                       {NO_INTERNET_CONNECT, "social/connect_internet"},
                                                       {GIFT_TAKEN, "popup/gift_taken"}};
    if (const auto notice = notices.find(result); notice != notices.end())
        Popups::Tell(Phrases::GetText(notice->second));
}

Routine VideoAds::Finishing(Result result) {
    co_await NextFrame();
    m_lastEnd = World::Get().clock.realNow;
    if (std::exchange(m_hasVeil, false)) ScreenStack::Instance().HideLoading();
    m_isBusy = false;
    const Asked asked = std::exchange(m_asked, {});
    if (result == FINISHED) result = Pay(asked);
    if (result != FINISHED && asked.answer) Guard("answer to a video", [&] { asked.answer(false); });
    Explain(result);
}

Routine VideoAds::PayingLate(int video) {
    const Asked asked = std::exchange(m_late[video], {});
    m_late.erase(video);
    co_await NextFrame();
    m_lastEnd = World::Get().clock.realNow;
    Explain(Pay(asked));
}

VideoAds::Result VideoAds::Pay(const Asked& asked) {
    if (!Profile<AdsData>().CanWatchAds(asked.placement)) return MAX_ADS_PER_DAY;
    if (asked.isThere && !asked.isThere()) return GIFT_TAKEN;
    Profile<AdsData>().CountAds(asked.placement);
    Settings::Get().SetInt("reward_video_count", Settings::Get().GetInt("reward_video_count") + 1);
    Profile<AnalyticsData>().AddNumberWatchAdsReward(1);
    Watched.RaiseGuarded(asked.placement);
    if (asked.answer) Guard("answer to a video", [&] { asked.answer(true); });
    return FINISHED;
}
