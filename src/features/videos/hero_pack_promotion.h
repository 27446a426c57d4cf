#pragma once
#include "features/offers/offer_period.h"

// Limits the promotion of the Challenger's Crate to once a day. It is for players who have none of the pack's heroes.
class HeroPackPromotion : public OfferPeriod {
public:
    HeroPackPromotion() : OfferPeriod("02") {}
    bool TryTakeTurn();  // true uses up the day's turn

protected:
    int64_t MaxDuration() const override;
};
