#pragma once
#include "base/types/ads_type.h"

#include <functional>
#include <memory>

// Where videos come from. Features do not ask it themselves: VideoAds keeps the day's limits and counts.
class AdService {
public:
    enum Result { FAILED, SKIPPED, FINISHED };  // SKIPPED: closed before its end
    using Callback = std::function<void(Result)>;
    static inline std::unique_ptr<AdService> current;  // without one there are no videos

    virtual ~AdService() = default;
    virtual bool CanShow(AdsPlacementType placement) const = 0;
    virtual void Show(AdsPlacementType placement, const Callback& callback) = 0;  // answers once
    virtual bool IsRemote() const { return true; }  // its videos come through the internet and need a while
};
