#pragma once
#include "base/ad_service.h"
#include "engine/engine.h"

// Shows rewarded videos:
//
//     VideoAds::Show(AdsPlacementType::SHOP_GEM, [gift](bool watched) { if (watched) Give(gift); });
//
// The callback gets true after a complete video, and must then give the reward, even if the caller's screen has closed.
// Otherwise it gets false, and the player sees a message with the reason.
//
// If another device has a newer game, Show asks which one to keep, and the callback gets false: the reward would be
// lost if the player then took the other game. A second tap shows the video.
//
// If a video takes too long to load, the callback gets false, and later also true if the player watches the video after
// all. By then the reward may have been taken in another way; `isAvailable` checks that. Players who have bought the
// removal of ads get the reward at once, within the same daily limits.
class VideoAds : public Component {
public:
    using Callback = std::function<void(bool isWatched)>;
    static VideoAds& Instance();  // creates it on first use

    using IsAvailable = std::function<bool()>;
    // Calls back in a later frame, or with false at once if another video is running or the player must choose a game.
    static void Show(AdsPlacementType placement, const Callback& callback, const IsAvailable& isAvailable = {});
    static bool CanShow(AdsPlacementType placement);  // to enable or disable buttons
    static double SecondsUntilNext();                 // there is a short pause between two videos; 0: now
    // For buttons: a film and "Watch", or a gift and "Free" for players who have removed ads.
    static const char* PriceIcon();
    static const char* PriceKey();

    static inline Engine::Event<AdsPlacementType> Watched;

protected:
    void OnCreate() override { s_instance = this; }

private:
    enum Result { FAILED, SKIPPED, FINISHED, MAX_ADS_PER_DAY, NO_INTERNET_CONNECT, GIFT_TAKEN };
    struct VideoRequest {
        AdsPlacementType placement{};
        Callback callback = {};
        IsAvailable isAvailable = {};
    };
    void Begin(AdsPlacementType placement);
    void HandleTimeout(int videoId);
    void Finish(int videoId, Result result);
    Routine Finishing(Result result);
    Routine RewardingLate(int videoId);
    Result GrantReward(const VideoRequest& request);
    static void ShowReason(Result result);
    VideoRequest m_request;
    std::map<int, VideoRequest> m_timedOut;  // by video id; their callbacks have already got false
    bool m_isBusy = false, m_hasOverlay = false;
    int m_videoId = 0;  // of the current video
    double m_lastEnd = -1e9;
    static inline Ref<VideoAds> s_instance;
};
