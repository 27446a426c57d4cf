#pragma once
#include "base/ad_service.h"

// Videos that come through the internet, and are over when a test answers for them.
struct SlowVideos : AdService {
    bool CanShow(AdsPlacementType) const override { return true; }
    void Show(AdsPlacementType, const Answer& answer) override { asked.push_back(answer); }
    std::vector<Answer> asked;
};
