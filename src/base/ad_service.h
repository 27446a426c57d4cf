#pragma once
#include "base/types/ads_type.h"

#include <functional>
#include <memory>

// Plays video ads. Features call VideoAds instead, which also enforces the daily limits.
class AdService {
public:
    enum Result { FAILED, SKIPPED, FINISHED };  // SKIPPED: the player closed the video early
    using Callback = std::function<void(Result)>;
    static inline std::unique_ptr<AdService> current;  // null: no videos

    virtual ~AdService() = default;
    virtual bool CanShow(AdsPlacementType placement) const = 0;
    virtual void Show(AdsPlacementType placement, const Callback& callback) = 0;  // calls back exactly once
    virtual bool IsRemote() const { return true; }  // videos load from the internet and take a while
};
