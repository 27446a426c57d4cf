#pragma once
#include "features/offers/offer_span.h"

// Who has none of the heroes in the shop's pack of challengers hears of it once a day.
class HeroPackNews : public OfferSpan {
public:
    HeroPackNews() : OfferSpan("02") {}
    bool IsDue();  // and counts as told

protected:
    int64_t Longest() const override;
};
