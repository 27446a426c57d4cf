#pragma once
#include "base/ad_service.h"

// A video service whose videos end as soon as they begin.
struct InstantVideos : AdService {
    bool CanShow(AdsPlacementType) const override { return true; }
    void Show(AdsPlacementType, const Callback& answer) override { ++showCount, answer(result); }
    bool IsRemote() const override { return false; }
    int showCount = 0;
    Result result = FINISHED;
};
