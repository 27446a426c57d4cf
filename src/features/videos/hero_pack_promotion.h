#pragma once
#include "features/offers/offer_period.h"

// Once a day a promotion may tell of the shop's pack of challengers, to who has none of its heroes. There is none yet.
class HeroPackPromotion : public OfferPeriod {
public:
    HeroPackPromotion() : OfferPeriod("02") {}
    bool TryTakeTurn();  // false: not today; else it counts as told

protected:
    int64_t MaxDuration() const override;
};
