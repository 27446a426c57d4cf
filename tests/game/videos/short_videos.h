#pragma once
#include "base/ad_service.h"

// Videos that are over as soon as they begin.
struct ShortVideos : AdService {
    bool CanShow(AdsPlacementType) const override { return true; }
    void Show(AdsPlacementType, const Answer& answer) override { ++shown, answer(FINISHED); }
    bool IsRemote() const override { return false; }
    int shown = 0;
};
