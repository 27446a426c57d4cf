#pragma once
#include "base/ad_service.h"

// Videos that come through the internet, and are over when a test answers for them.
struct ManualVideos : AdService {
    bool CanShow(AdsPlacementType) const override { return true; }
    void Show(AdsPlacementType, const Callback& answer) override { pendingCallbacks.push_back(answer); }
    std::vector<Callback> pendingCallbacks;
};
