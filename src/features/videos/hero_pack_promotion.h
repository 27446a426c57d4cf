#pragma once
#include "features/offers/offer_period.h"

// Offers the Challenger's Crate, a pack with two heroes, in place of a daily video. The player gets the video's gift
// also without buying the pack. Like all offers that open by themselves, it waits for its turn.
class HeroPackPromotion : public OfferPeriod {
public:
    static constexpr int kRow = 12;
    HeroPackPromotion() : OfferPeriod("02") {}
    bool TryTakeTurn();  // true uses up the turn

protected:
    int64_t MaxDuration() const override;
};
