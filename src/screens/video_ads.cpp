#include "video_ads.h"

#include "base/local_storage.h"
#include "base/online/backup_client.h"
#include "battle/battle_setup.h"
#include "design/texts/phrases.h"
#include "newer_cloud_save.h"
#include "player/ads_data.h"
#include "player/analytics_data.h"
#include "player/profile.h"
#include "player/saving/cloud_copy.h"
#include "popups.h"
#include "screen_stack.h"

REGISTER_COMPONENT(VideoAds)

VideoAds& VideoAds::Instance() {
    if (!s_instance) Node::Make("Videos").Add<VideoAds>();
    return *s_instance;
}

double VideoAds::SecondsUntilNext() {
    constexpr double kPause = 1;
    return std::max(Instance().m_lastEnd + kPause - World::Get().clock.realNow, 0.0);
}

bool VideoAds::CanShow(AdsPlacementType placement) {
    const AdsData& data = Profile<AdsData>();
    if (!data.CanWatchAds(placement)) return false;
    return data.HasRemovedAds() || (AdService::current && AdService::current->CanShow(placement));
}

const char* VideoAds::PriceIcon() { return Profile<AdsData>().HasRemovedAds() ? "Icons/gift" : "Icons/video"; }
const char* VideoAds::PriceKey() {
    return Profile<AdsData>().HasRemovedAds() ? "event/free_name" : "button/reward_video_claim";
}

void VideoAds::Show(AdsPlacementType placement, const Callback& callback, const IsAvailable& isAvailable) {
    VideoAds& videos = Instance();
    if (videos.m_isBusy) return callback(false);  // ignore a second tap
    // In a battle and on its result, the question waits for the world map: it must not take the player out of the
    // battle, and the gift belongs to what the battle has brought to this game.
    const bool isInBattle = ScreenStack::Instance().MainScreenName() == BattleSetup::scene;
    if (const SavedCopy& newer = CloudCopy::NewerCopy(); !newer.document.empty() && !isInBattle) {
        callback(false);  // first, since the caller may open its screen again, which belongs below the question
        return ScreenStack::Instance().PopUp(NewerCloudSave{newer});
    }
    videos.m_isBusy = true;
    videos.m_request = {placement, callback, isAvailable};
    videos.Begin(placement);
}

void VideoAds::Begin(AdsPlacementType placement) {
    constexpr float kTimeout = 15, kOverlayAlpha = 0.9f;
    const int videoId = ++m_videoId;
    const AdsData& data = Profile<AdsData>();
    AdService* service = AdService::current.get();
    if (service && service->IsRemote() && !BackupClient::Instance().IsOnline())
        return Finish(videoId, NO_INTERNET_CONNECT);
    if (!data.CanWatchAds(placement)) return Finish(videoId, MAX_ADS_PER_DAY);
    if (data.HasRemovedAds()) return Finish(videoId, FINISHED);
    if (!service || !service->CanShow(placement)) return Finish(videoId, FAILED);

    m_hasOverlay = service->IsRemote();
    if (m_hasOverlay)
        ScreenStack::Instance().ShowLoading(kOverlayAlpha, kTimeout, true,
                                            WhileAlive(this, [this, videoId] { HandleTimeout(videoId); }));
    Profile<AnalyticsData>().CountRewardVideoClick();
    service->Show(
        placement, WhileAlive(this, [this, videoId](AdService::Result result) {
            Finish(videoId, result == AdService::FINISHED ? FINISHED : result == AdService::SKIPPED ? SKIPPED : FAILED);
        }));
}

void VideoAds::HandleTimeout(int videoId) {
    m_hasOverlay = false;
    m_timedOut[videoId] = m_request;
    Finish(videoId, FAILED);
}

void VideoAds::Finish(int videoId, Result result) {
    if (m_timedOut.contains(videoId) && result == FINISHED) Start(RewardingLate(videoId));
    if (videoId != m_videoId || !m_isBusy) return;
    ++m_videoId;
    Start(Finishing(result));
}

void VideoAds::ShowReason(Result result) {
    static const std::map<Result, const char*> messages{{FAILED, "popup/no_video"},
                                                        {SKIPPED, "popup/skip_video"},
                                                        {MAX_ADS_PER_DAY, "popup/max_ads_per_day"},
                                                        {NO_INTERNET_CONNECT, "social/connect_internet"},
                                                        {GIFT_TAKEN, "popup/gift_taken"}};
    if (const auto message = messages.find(result); message != messages.end())
        Popups::Notify(Phrases::GetText(message->second));
}

Routine VideoAds::Finishing(Result result) {
    co_await NextFrame();
    m_lastEnd = World::Get().clock.realNow;
    if (std::exchange(m_hasOverlay, false)) ScreenStack::Instance().HideLoading();
    m_isBusy = false;
    const VideoRequest request = std::exchange(m_request, {});
    if (result == FINISHED) result = GrantReward(request);
    if (result != FINISHED && request.callback) RunGuarded("answer to a video", [&] { request.callback(false); });
    ShowReason(result);
}

Routine VideoAds::RewardingLate(int videoId) {
    const VideoRequest request = std::exchange(m_timedOut[videoId], {});
    m_timedOut.erase(videoId);
    co_await NextFrame();
    m_lastEnd = World::Get().clock.realNow;
    ShowReason(GrantReward(request));
}

VideoAds::Result VideoAds::GrantReward(const VideoRequest& request) {
    if (!Profile<AdsData>().CanWatchAds(request.placement)) return MAX_ADS_PER_DAY;
    if (request.isAvailable && !request.isAvailable()) return GIFT_TAKEN;
    Profile<AdsData>().CountVideo(request.placement);
    LocalStorage::Get().SetInt("reward_video_count", LocalStorage::Get().GetInt("reward_video_count") + 1);
    Profile<AnalyticsData>().CountRewardVideoWatched();
    Watched.RaiseGuarded(request.placement);
    if (request.callback) RunGuarded("answer to a video", [&] { request.callback(true); });
    return FINISHED;
}
