#pragma once
#include "features/offers/offer_period.h"

// Limits the promotion of the Challenger's Crate, a pack with two heroes, to once a day. The promotion is for players
// who have neither hero.
class HeroPackPromotion : public OfferPeriod {
public:
    HeroPackPromotion() : OfferPeriod("02") {}
    bool TryTakeTurn();  // true uses up the day's turn

protected:
    int64_t MaxDuration() const override;
};
