#pragma once
#include "offer_period.h"

class SaleBundleItemData;

// The pack of HeroChoiceScene, for players who have paid before. The offer is open for two days, closed for three, and
// so on until the player buys the pack.
class HeroChoiceOffer : public OfferPeriod {
public:
    static std::shared_ptr<const SaleBundleItemData> Pack();

    HeroChoiceOffer() : OfferPeriod("01") {}
    void Reopen();
    bool IsOpen() const;

protected:
    int64_t MaxDuration() const override;
};
