#pragma once
#include "base/ad_service.h"

// A remote video service, whose videos end when a test calls their callbacks.
struct ManualVideos : AdService {
    bool CanShow(AdsPlacementType) const override { return true; }
    void Show(AdsPlacementType, const Callback& answer) override { pendingCallbacks.push_back(answer); }
    std::vector<Callback> pendingCallbacks;
};
