#pragma once
#include "base/ad_service.h"
#include "engine/engine.h"

// The one way to a video that brings something:
//
//     VideoAds::Show(AdsPlacementType::SHOP_GEM, [gift](bool watched) { if (watched) Give(gift); });
//
// True only after the whole video; the caller then gives what he promised, whether or not his screen is still there. In
// every other case the player has been told why. A video that needs too long to come is answered with false, and once
// more if it is watched after all. Meanwhile another one may have brought the last gift of the day, or one that comes
// only once: whoever promises such a gift says whether it is still there. Whoever has bought the videos away gets his
// gifts at once, within the same limits.
class VideoAds : public Component {
public:
    using Callback = std::function<void(bool isWatched)>;
    static VideoAds& Instance();  // made when there is none

    using IsAvailable = std::function<bool()>;
    static void Show(AdsPlacementType placement, const Callback& callback,
                     const IsAvailable& isAvailable = {});  // in a later frame; false at once while another one runs
    static bool CanShow(AdsPlacementType placement);        // for the look of buttons
    static double SecondsUntilNext();                       // two videos follow each other with a short breath; 0: now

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
    std::map<int, VideoRequest> m_timedOut;  // those that nobody waits for any more
    bool m_isBusy = false, m_hasOverlay = false;
    int m_videoId = 0;  // its number
    double m_lastEnd = -1e9;
    static inline Ref<VideoAds> s_instance;
};
