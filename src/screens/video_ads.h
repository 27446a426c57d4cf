#pragma once
#include "base/ad_service.h"
#include "engine/engine.h"

// The one way to a video that brings something:
//
//     VideoAds::Show(AdsPlacementType::SHOP_GEM, WhileAlive(this, [this](bool watched) { if (watched) Give(); }));
//
// True only after the whole video; the caller then gives what he promised. In every other case the player has been told
// why. Whoever has bought the videos away gets his gifts at once, within the same limits.
class VideoAds : public Component {
public:
    using Answer = std::function<void(bool isWatched)>;
    static VideoAds& Instance();  // made when there is none

    static void Show(AdsPlacementType placement, const Answer& answer);  // answers once, in a later frame
    static bool CanShow(AdsPlacementType placement);                     // for the look of buttons
    static double SecondsUntilNext();  // two videos follow each other with a short breath; 0: now

    static inline Engine::Event<AdsPlacementType> Watched;

protected:
    void OnCreate() override { s_instance = this; }

private:
    enum Result { FAILED, SKIPPED, FINISHED, MAX_ADS_PER_DAY, NO_INTERNET_CONNECT };
    void Begin(AdsPlacementType placement);
    void Finish(int video, Result result);
    Routine Finishing(Result result);
    void Count();
    AdsPlacementType m_placement{};
    Answer m_answer;
    bool m_isBusy = false, m_hasVeil = false;
    int m_video = 0;  // a late answer of an earlier one counts no more
    double m_lastEnd = -1e9;
    static inline Ref<VideoAds> s_instance;
};
