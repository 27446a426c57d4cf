#pragma once
#include "offer_period.h"

class SaleBundleItemData;

// The pack of HeroChoiceScene, for players who have paid before. The map offers it for two days, then again after a
// pause of three days.
class HeroChoiceOffer : public OfferPeriod {
public:
    static std::shared_ptr<const SaleBundleItemData> Pack();

    HeroChoiceOffer() : OfferPeriod("01") {}
    void Reopen();
    bool IsOpen() const;

protected:
    int64_t MaxDuration() const override;
};
