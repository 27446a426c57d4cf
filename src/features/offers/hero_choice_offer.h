#pragma once
#include "offer_period.h"

class SaleBundleItemData;

// A pack of heroes whom the player chooses, for those who have paid before. It is on the map for two days, and again
// after a pause of three.
class HeroChoiceOffer : public OfferPeriod {
public:
    static std::shared_ptr<const SaleBundleItemData> Pack();

    HeroChoiceOffer() : OfferPeriod("01") {}
    void Reopen();
    bool IsOpen() const;

protected:
    int64_t MaxDuration() const override;
};
