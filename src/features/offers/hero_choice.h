#pragma once
#include "offer_span.h"

class SaleBundleItemData;

// A pack of heroes whom the player chooses, for those who have paid before. It is on the map for two days, and again
// after a pause of three.
class HeroChoice : public OfferSpan {
public:
    static std::shared_ptr<const SaleBundleItemData> Pack();

    HeroChoice() : OfferSpan("01") {}
    void ShowAgain();
    bool IsOpen() const;

protected:
    int64_t Longest() const override;
};
