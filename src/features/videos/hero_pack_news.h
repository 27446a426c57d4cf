#pragma once
#include "features/offers/offer_span.h"

// Once a day a promotion may tell of the shop's pack of challengers, to who has none of its heroes. There is none yet.
class HeroPackNews : public OfferSpan {
public:
    HeroPackNews() : OfferSpan("02") {}
    bool TakeTurn();  // false: not today; else it counts as told

protected:
    int64_t Longest() const override;
};
